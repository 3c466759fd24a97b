/*
 * Tests the typing widget in a real browser page, since visibility and timed marks depend on its
 * style sheet and clock. One page and one widget serve all the tests, so each begins by setting
 * its own line. Every step sends a change into the page and compares what is then in sight.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage, stopTime } from '../../../../fixtures/browser';
import type { DictationView, PracticeProgress, TargetGroup } from '../../stores/study';
import type { LineToTypeView } from './lineToType';

/**
 * Exists only inside the page, where the script below puts it on `globalThis`; functions passed to
 * `evaluate` see it there.
 */
declare const widget: LineToTypeView;

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(
    '<!doctype html><body></body>',
    `import { LINE_TO_TYPE_CSS } from './pages/ui/lens/typing/lineToTypeCss';
     import { createLineToType } from './pages/ui/lens/typing/lineToType';
     const widget = createLineToType(document);
     widget.el.hidden = false;
     const style = document.createElement('style');
     style.textContent = LINE_TO_TYPE_CSS;
     document.body.append(style, widget.el);
     Object.assign(globalThis, { widget });`,
  );
  // Timed marks then stay until a test moves the clock itself.
  await stopTime(browser.page);
});
afterAll(() => browser?.close());

/**
 * Numbers the characters on from `firstUnit`, one unit each: ふね from 0 gives the units 0 and 1.
 */
const group = (text: string, hint: string | null, firstUnit: number): TargetGroup => ({
  kind: 'kanji',
  hint,
  underline: true,
  block: firstUnit,
  chars: [...text].map((ch, index) => ({ ch, typable: true, unit: firstUnit + index })),
});
const SHIP = [group('ふね', '船', 0)];
const SEA = [group('うみ', '海', 0)];

/** What can be seen of the widget after the change. */
const after = (change: {
  readonly groups?: readonly TargetGroup[];
  readonly progress?: Partial<PracticeProgress>;
  readonly dictation?: DictationView | null;
}) =>
  browser.page.evaluate(({ groups, progress, dictation }) => {
    // The line goes first because setting it discards progress and dictation.
    if (groups) widget.setGroups(groups);
    if (progress) {
      // A test names only the fields that matter to it.
      const start = { pos: 0, error: false, passed: false, pending: '', keys: '', doneKeys: '' };
      widget.setProgress({ ...start, ...progress });
    }
    // Undefined leaves dictation alone, while null ends it.
    if (dictation !== undefined) widget.setDictation(dictation);
    const { dataset, classList } = widget.el;
    // Counts characters only, so a popping key label does not add to the number.
    const marked = (mark: string) => widget.el.querySelectorAll(`.pr-ch[${mark}]`).length;
    return {
      // biome-ignore lint/performance/useDomNodeTextContent: only what is in sight counts
      text: widget.el.innerText.replace(/\s+/g, ' ').trim(),
      mode: dataset.drill,
      tone: ['passed', 'failed'].filter((name) => classList.contains(name)).join(),
      popping: marked('data-pop'),
      shaking: marked('data-shake'),
    };
  }, change);

test('moves for a finished unit and for the first of several wrong keys', async () => {
  await after({ groups: SHIP });
  // From 0 to 1 finishes unit 0, whose one character pops.
  expect(await after({ progress: { pos: 1, doneKeys: 'fu' } })).toMatchObject({ popping: 1 });
  const wrong = { pos: 1, error: true, keys: 'ka' };
  expect(await after({ progress: wrong })).toMatchObject({ tone: 'failed', shaking: 1 });
  // Longer than both the pop of 180ms and the shake of 240ms.
  await browser.page.clock.runFor(400);
  // The same error sent again is no new error, so nothing shakes a second time.
  expect(await after({ progress: wrong })).toMatchObject({ popping: 0, shaking: 0 });
  // Nothing is left of it with the next line.
  expect(await after({ groups: SEA })).toMatchObject({ text: '练习 うみ 海', tone: '' });
});

test('hides the line from who writes from hearing, until the answer', async () => {
  const blind = { kind: 'blind', typed: 'ふれ', wrongAt: 1, pending: '', error: true } as const;
  // With `wrongAt` 1, ふ counts as right and れ as wrong, and the peeked ね follows them. The line's
  // own text and its hint 船 are not in sight.
  expect(await after({ groups: SHIP, dictation: { ...blind, peek: 'ね', replays: 2 } })).toEqual({
    text: '听写 ふれね 已重听 2 次',
    mode: 'dictation',
    tone: 'failed',
    popping: 0,
    shaking: 0,
  });
  // Hidden kanji keep their place through `visibility`, and `innerText` leaves them out.
  const answer = { kind: 'answer', groups: SHIP, passed: true } as const;
  expect(await after({ dictation: { ...answer, kanji: false } })).toMatchObject({
    text: '听写 ふね',
    tone: 'passed',
  });
  expect(await after({ dictation: { ...answer, kanji: true } })).toMatchObject({
    text: '听写 ふね 船',
  });
  // Ending dictation also takes away the verdict of the answer.
  expect(await after({ dictation: null })).toMatchObject({ mode: 'practice', tone: '' });
});
