/*
 * Checks which rows `subtitleViewOf` shows for combinations of settings, drill and playback. Each
 * case overrides the default settings and an empty drill, and the view is folded into one string,
 * so that a case reads as what the learner sees.
 */
import { expect, test } from 'vitest';
import { DEFAULT_SETTINGS, type Settings } from '../../../../src/settings/allDefaults';
import type { DictationView, PracticeView } from '../../stores/study';
import type { DrilledLine } from '../drillsInStudy';
import { subtitleViewOf } from './subtitleView';

const line = {
  cue: { index: 0, begin: 0, end: 1000, text: '猫', ruby: [] },
  analysis: undefined,
  msPerMora: 130,
  ownTranslation: 'cat',
  machineTranslation: undefined,
};
const practice: PracticeView = { groups: [] };
/**
 * `rowsOf` reads nothing but `kind`, so the cast can leave out the other fields.
 */
const blind = { kind: 'blind' } as DictationView;
const answer = { kind: 'answer' } as DictationView;

interface Row {
  readonly settings?: Partial<Settings>;
  readonly drilled?: Partial<DrilledLine>;
  readonly isPlaying?: boolean;
  readonly shown: string;
}

// Cases play unless they say otherwise, which is why `zhOnPause` alone hides 'cat'. With
// `showPrimary` off as well, '猫' still comes, because a line that waits for its translation must
// show something.
test.each<Row>([
  { shown: '猫 cat' },
  { settings: { showPrimary: false }, shown: 'cat' },
  { settings: { showSecondary: false }, shown: '猫' },
  { settings: { maskSecondary: true }, shown: '猫 (cat)' },
  { settings: { zhOnPause: true }, shown: '猫' },
  { settings: { zhOnPause: true }, isPlaying: false, shown: '猫 cat' },
  { settings: { zhOnPause: true }, drilled: { practice }, shown: '猫 cat' },
  { settings: { zhOnPause: true, showPrimary: false }, shown: '猫' },
  { drilled: { dictation: blind }, shown: '' },
  { drilled: { dictation: answer }, shown: 'cat' },
  { drilled: { subs: 'none' }, shown: '' },
  { drilled: { subs: 'jp' }, settings: { showPrimary: false }, shown: '猫' },
  { drilled: { subs: 'both' }, settings: { maskSecondary: true }, shown: '猫 cat' },
])('$settings with $drilled shows "$shown"', ({ settings, drilled, isPlaying = true, shown }) => {
  const view = subtitleViewOf(
    line,
    { ...DEFAULT_SETTINGS, ...settings },
    { practice: null, dictation: null, subs: null, ...drilled },
    { isSignedIn: true, isPlaying, now: 0, isRevealed: false },
  );
  // Brackets stand for the mask. They need a text to enclose, and null rows drop out below, so
  // blind dictation gives ''.
  const secondary = view.secondary && view.secondaryMasked ? `(${view.secondary})` : view.secondary;
  expect([view.primary, secondary].filter(Boolean).join(' ')).toBe(shown);
});
