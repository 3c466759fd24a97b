/*
 * Turns a text picked in an application, or typed by hand, into a clip that still lacks its
 * `savedAt`. Typed text takes the shape of a pick first, so both can go through `clipFromPick`.
 */
import type { SelectionPick } from '../bridge/channels/lens';
import { truncate } from '../core/truncate';
import { type Clip, newClipId } from './clipRecords';
import { CONTEXT_LENGTH } from './clipsKept';

const TYPED_BUNDLE_ID = 'app.tessaline.typed';
const LATE_HALF = /^[\udc00-\udfff]/;

/** The end of a text. It never begins with half a character. */
const endOf = (text: string) => text.slice(-CONTEXT_LENGTH).replace(LATE_HALF, '');

/**
 * The set drops a window named like its app: `Notes` and ` Notes ` give just `Notes`.
 */
export function joinAppWindow(app: string, window: string): string {
  const names = new Set([app.trim(), window.trim()]);
  return [...names].filter(Boolean).join(' · ');
}

/**
 * Empty names fall through to the next choice. `toWellFormed` comes first because
 * `encodeURIComponent` throws on a lone surrogate.
 */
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
  text,
  truncated,
  rect: null,
  before: '',
  after: '',
  app: 'Tessaline',
  bundleId: TYPED_BUNDLE_ID,
  window: '手动输入',
  via: 'typed',
});
