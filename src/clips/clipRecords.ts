import { truncate } from '../core/truncate';
import { isRecord, isText } from '../outsideData/checks';
import { newId } from '../state/newId';

/** A text that the learner keeps from outside an episode. It never leaves this machine. */
export interface Clip {
  readonly id: string;
  /** Of a web page, or `mac-app:` and the application that the text was picked from. */
  readonly url: string;
  /** ISO 8601. */
  readonly savedAt: string;
  /** What was kept. Never empty. */
  readonly exact: string;
  readonly title: string;
  /** The text just before, and just after. */
  readonly prefix: string;
  readonly suffix: string;
  /** Absent while the clip lies in no folder. */
  readonly folderId?: string;
}

export interface ClipFolder {
  readonly id: string;
  readonly name: string;
  /** ISO 8601. */
  readonly createdAt: string;
}

export const LONGEST_FOLDER_NAME = 40;

export const newClipId = newId;

/** Null where the record is unfit for use. */
export function readClip(stored: unknown): Clip | null {
  if (!isRecord(stored)) return null;
  const { id, url, savedAt, exact, folderId } = stored;
  const [title, prefix, suffix] = [stored.title, stored.prefix, stored.suffix].map(
    (text) => text ?? '',
  );
  if (![id, url, savedAt, exact, title, prefix, suffix].every(isText) || exact === '') return null;
  const clip = { ...stored, title, prefix, suffix } as unknown as Clip;
  return folderId === undefined || isText(folderId) ? clip : withoutFolder(clip);
}

export function withoutFolder({ folderId: _, ...clip }: Clip): Clip {
  return clip;
}

export function readClipFolder(stored: unknown): ClipFolder | null {
  if (!isRecord(stored)) return null;
  const { id, name, createdAt } = stored;
  return isText(id) && isText(name) && name && isText(createdAt) ? { id, name, createdAt } : null;
}

/** Empty where nothing is left of the name. */
export const folderNameOf = (typed: string): string =>
  truncate(typed.trim(), LONGEST_FOLDER_NAME).trim();
