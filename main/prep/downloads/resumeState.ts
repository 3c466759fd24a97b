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

/** Where an address leads now. */
export interface Lead {
  /** The address asked for and those it led to. */
  readonly urlChain: readonly string[];
  readonly eTag: string;
}

export const isSamePlace = (one: Pick<Lead, 'urlChain'>, other: Pick<Lead, 'urlChain'>): boolean =>
  one.urlChain.at(-1) === other.urlChain.at(-1);

/**
 * Without a mark the server cannot tell whether it still has the same file, and each answer may
 * carry other advertisements. Elsewhere, only an equal tag tells. The browser wants to know how much
 * is still to come, too.
 */
export const canContinue = (state: ResumeState, offset: number, lead: Lead): boolean =>
  offset < state.length &&
  (isSamePlace(state, lead)
    ? state.eTag !== '' || state.lastModified !== ''
    : state.eTag !== '' && state.eTag === lead.eTag);
