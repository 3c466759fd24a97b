import type { DownloadItem } from 'electron';
import { isRecord, isTextList } from '../../../src/outsideData/checks';

/** What the browser needs to go on with a download in another run. */
export interface ResumeState {
  /** The address asked for and those it led to. */
  readonly urlChain: readonly string[];
  readonly mimeType: string;
  readonly length: number;
  readonly lastModified: string;
  readonly eTag: string;
  readonly startTime: number;
}

export const resumeStateOf = (item: DownloadItem): ResumeState => ({
  urlChain: item.getURLChain(),
  mimeType: item.getMimeType(),
  length: item.getTotalBytes(),
  lastModified: item.getLastModifiedTime(),
  eTag: item.getETag(),
  startTime: item.getStartTime(),
});

export function readResumeState(value: unknown): ResumeState | undefined {
  if (!isRecord(value)) return undefined;
  const { urlChain, mimeType, length, lastModified, eTag, startTime } = value;
  if (!isTextList(urlChain) || urlChain.length === 0 || typeof length !== 'number')
    return undefined;
  return {
    urlChain,
    length,
    mimeType: typeof mimeType === 'string' ? mimeType : '',
    lastModified: typeof lastModified === 'string' ? lastModified : '',
    eTag: typeof eTag === 'string' ? eTag : '',
    startTime: typeof startTime === 'number' ? startTime : 0,
  };
}

/**
 * Without a mark the server cannot tell whether it still has the same file, and each answer may
 * carry other advertisements.
 */
export const canContinue = ({ eTag, lastModified }: ResumeState): boolean =>
  eTag !== '' || lastModified !== '';
