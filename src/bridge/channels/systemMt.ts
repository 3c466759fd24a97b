import { call } from '../channel';

export type SystemMtStatus = 'installed' | 'needsDownload' | 'unsupported';

/** The texts of a question, in the interface's source language. */
export interface SystemMtGuide {
  readonly title: string;
  readonly detail: string;
  readonly ok: string;
  readonly cancel: string;
}

/** The translator that comes with macOS. Elsewhere every pair of languages is unsupported. */
export const systemMt = {
  status: call<[from: string, to: string], SystemMtStatus>('systemMt:status'),
  /** As many texts as were given, in their order. */
  translate: call<[texts: readonly string[], from: string, to: string], readonly string[]>(
    'systemMt:translate',
  ),
  /** Offers to open the system's language settings; answers whether they were opened. */
  guide: call<[question: SystemMtGuide], boolean>('systemMt:guide'),
};
