// The scripts and empty files that the filter lists name. They run in pages where the learner is
// signed in, so only the bytes that somebody has looked at are taken: `npm run filters` notes the
// newest revision and its digest.
import { createHash } from 'node:crypto';
import pinned from './resources.json';

export interface FilterResources {
  readonly address: string;
  readonly sha256: string;
}

/** Null until a revision has been noted; the lists work without, only less well. */
export const FILTER_RESOURCES: FilterResources | null = pinned.sha256 ? pinned : null;

export const digestOf = (text: string): string => createHash('sha256').update(text).digest('hex');
