/*
 * Checks two things about an update: which step the window's bar is left with after a series of
 * events, and which text and button a version that is too old gets. The first table folds whole
 * histories through updateStep, so a row can show what an earlier event does to a later one. The
 * second hands a single step and notice to updateNotice.
 */
import { expect, test } from 'vitest';
import type { UpdateState } from '../../../src/bridge/channels/app';
import { type MustUpdate, updateNotice } from './updateTexts';
import { type UpdateStep, updateStep } from './whenUpdatesShow';

/**
 * Used as a shorthand property: an event without it is one that the application started by itself.
 */
const asked = true;
const version = '2.0';
const failed = { kind: 'failed', reason: 'x' } as const;
/**
 * Serves both as an event and as the expected step, since the two have the same fields here.
 */
const downloading = { kind: 'downloading', version, percent: 40 } as const;

test.each<[string, readonly UpdateState[], UpdateStep | null]>([
  ['a check by itself', [{ kind: 'checking' }], null],
  ['a check that was asked for', [{ kind: 'checking', asked }], { kind: 'checking' }],
  ['its result', [{ kind: 'latest', version, asked }], { kind: 'latest', version }],
  ['a download by itself', [downloading], null],
  ['a download after a question', [{ kind: 'checking', asked }, downloading], downloading],
  ['a ready update', [downloading, { kind: 'ready', version }], { kind: 'ready', version }],
  [
    'a ready update during the next check',
    [{ kind: 'ready', version }, { kind: 'checking', asked }, downloading, failed],
    { kind: 'ready', version },
  ],
  [
    'no praise for a version that is too old',
    [
      { kind: 'latest', version, asked },
      { kind: 'mustUpdate', version: '3.0', url: '' },
    ],
    null,
  ],
  ['a failure that nobody followed', [{ ...downloading, asked }, failed], null],
  ['a failure after a question', [{ ...failed, asked }], failed],
])('the bar shows %s as it should', (_what, events, expected) => {
  // Null is the bar with nothing in it. In the row with the next check, 'ready' outlives all three
  // later events: a check returns the previous step, an unasked download isn't followed from
  // 'ready', and an unasked failure clears only a check or a download.
  expect(events.reduce<UpdateStep | null>(updateStep, null)).toEqual(expected);
});

const notice: MustUpdate = { version: '3.0', url: 'https://update.test/latest' };

test.each<[UpdateStep | null, MustUpdate, string, string | undefined]>([
  [downloading, { ...notice, error: '连不上更新服务器' }, '连不上更新服务器', 'download'],
  [{ kind: 'ready', version }, notice, '新版本已经下好了，重启就能用上', 'install'],
  [failed, notice, '更新没成功：x', 'download'],
  [downloading, notice, '这个版本太旧了，正在下载 40%', undefined],
  [null, notice, '这个版本太旧了，要更新到 3.0', 'check'],
])('in step %o a version that is too old reads "%s"', (step, told, text, act) => {
  // An error in the notice wins over the step: the first and fourth rows are both downloading, but
  // only the fourth reads the percentage and has no button.
  const shown = updateNotice(step, told);
  expect([shown.text, shown.action?.act]).toEqual([text, act]);
});
