/*
 * Checks that reports from the view are let through, cut down to known fields, or refused. A few
 * valid pieces are built once, and the table spoils one property at a time or adds an unknown one.
 * The last test joins `fitTracks` to the parser, whose limit on tracks it must meet.
 */
import { expect, test } from 'vitest';
import { fitTracks, parseWebEvent } from './viewMessages';

const tick = {
  type: 'tick',
  t: 1200,
  at: 1_790_000_000_000,
  paused: false,
  rate: 1,
  ad: false,
  dur: 316,
  id: 'abcdefghijk',
  muted: false,
  volume: 1,
  blocked: false,
  channel: 'Example Channel',
};
const cue = { index: 0, begin: 0, end: 900, text: 'hello', ruby: [] };
const track = { lang: 'en', label: 'English', kind: 'manual', cues: [cue] };
const episode = { platform: 'youtube', id: 'abcdefghijk', title: 'A', primary: track };
/**
 * A malformed episode isn't dropped in silence like other reports: it becomes this status text.
 */
const refused = { type: 'status', text: '字幕加载失败：内容不对' };
const choice = { lang: 'ja', label: 'Japanese', kind: 'asr' } as const;
const mask = { type: 'mask', done: true };

// A box out of range is mended, not refused: width 4 grows to 8, height 70 shrinks to 60, and x 95
// moves to 92, so that 92 + 8 ends at 100. An episode must state `secondary`, if only as null;
// leaving it out gets it refused.
test.each([
  { raw: tick, heard: tick },
  { raw: { ...tick, id: 4 }, heard: null },
  { raw: { ...tick, t: Number.NaN }, heard: null },
  { raw: { ...tick, channel: 'x'.repeat(2001) }, heard: null },
  {
    raw: { type: 'episode', episode: { ...episode, secondary: null }, more: 1 },
    heard: { type: 'episode', episode: { ...episode, secondary: null } },
  },
  { raw: { type: 'episode', episode }, heard: refused },
  { raw: { type: 'episode', episode: { ...episode, secondary: { cues: [] } } }, heard: refused },
  { raw: { type: 'quality', levels: ['hd720', 'auto'], current: 'HD 720' }, heard: null },
  { raw: { type: 'quality', levels: Array(21).fill('auto'), current: 'auto' }, heard: null },
  {
    raw: { type: 'tracks', id: 'a', tracks: [{ ...choice, url: 'https://' }], audioLang: '' },
    heard: { type: 'tracks', id: 'a', tracks: [choice] },
  },
  { raw: { type: 'tracks', id: 'a', tracks: [{ ...choice, kind: 'forced' }] }, heard: null },
  { raw: { type: 'tracks', id: 'a', tracks: Array(51).fill(choice) }, heard: null },
  {
    raw: { ...mask, box: { x: 95, y: -4, width: 4, height: 70 } },
    heard: { ...mask, box: { x: 92, y: 0, width: 8, height: 60 } },
  },
  {
    raw: { type: 'ad', ad: true, remainingMs: null },
    heard: { type: 'ad', ad: true, remainingMs: null },
  },
  { raw: { type: 'open', url: 'file:///etc/passwd' }, heard: null },
  { raw: 'tick', heard: null },
])('of what the view says, only what is known gets through: $raw', ({ raw, heard }) => {
  expect(parseWebEvent(raw)).toEqual(heard);
});

test('a video with captions in all languages still has those to study', () => {
  // 80 tracks that can't be studied, with the one that can at the very end, where a plain cut at
  // 50 would lose it.
  const many = Array.from({ length: 80 }, () => ({ ...choice, lang: 'sw' }));
  const fitting = fitTracks([...many, choice]);
  expect(fitting[0]).toBe(choice);
  // The shortened list must pass the same limit that refuses 51 tracks above.
  expect(parseWebEvent({ type: 'tracks', id: 'a', tracks: fitting })).not.toBeNull();
});
