import { truncate } from '../text/truncate';
import { type Clip, newClipId } from './clipRecords';

/** A text from another application, from the screen, or typed by hand. */
export interface SelectionPick {
  readonly text: string;
  /** The text was longer. */
  readonly truncated: boolean;
  /** Where it stands on the screen, where that is known. */
  readonly rect: {
    readonly x: number;
    readonly y: number;
    readonly width: number;
    readonly height: number;
  } | null;
  /** The text just before and just after it. */
  readonly before: string;
  readonly after: string;
  readonly app: string;
  readonly bundleId: string;
  /** The title of its window. */
  readonly window: string;
  /** Read directly, by a copy, or typed by hand. */
  readonly via: 'ax' | 'copy' | 'typed';
}

const CONTEXT_LENGTH = 32;
const TYPED_BUNDLE_ID = 'app.tessaline.typed';
const LATE_HALF = /^[\udc00-\udfff]/;

/** The end of a text. It never begins with half a character. */
const endOf = (text: string) => text.slice(-CONTEXT_LENGTH).replace(LATE_HALF, '');

function joinAppWindow(app: string, window: string): string {
  const names = new Set([app.trim(), window.trim()]);
  return [...names].filter(Boolean).join(' · ');
}

export const clipFromPick = (
  {
    text,
    before,
    after,
    app,
    bundleId,
    window,
  }: Pick<SelectionPick, 'text' | 'before' | 'after' | 'app' | 'bundleId' | 'window'>,
  id = newClipId(),
): Omit<Clip, 'savedAt'> => ({
  id,
  url: `mac-app:${encodeURIComponent((bundleId || app || 'unknown').toWellFormed())}`,
  title: joinAppWindow(app, window) || '别的 App',
  exact: text,
  prefix: endOf(before),
  suffix: truncate(after, CONTEXT_LENGTH),
});

export const typedPick = (text: string, truncated: boolean): SelectionPick => ({
  ...{ text, truncated, rect: null, before: '', after: '' },
  ...{ app: 'Tessaline', bundleId: TYPED_BUNDLE_ID, window: '手动输入', via: 'typed' },
});
