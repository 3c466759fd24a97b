/*
 * Draws a line while it is typed, in one of two modes: practice, with the line in sight, and
 * dictation, with only the learner's own text until the answer comes. The holder pushes in groups,
 * progress and dictation views, and the closure keeps the latest of each to compare with the next.
 * Setting groups starts practice from nothing, so a dictation view has to be set after them.
 * Progress that arrives during dictation is stored but not drawn. The key label and the short
 * animations follow from the differences between states.
 */
import { DICTATION_KEY_TEXTS } from '../../../../src/keys/appKeys';
import { doneLabelOf, type KeyLabel, keyLabelOf, TYPED_KEYS_STAY_MS } from '../../drills';
import { iconSvg } from '../../kit';
import {
  type AnswerView,
  type BlindView,
  type DictationView,
  NOTHING_TYPED,
  type PracticeProgress,
  type TargetGroup,
} from '../../stores/study';
import { elementsOf, iconButton, type MakeElement } from '../makeElement';
import { createKeyBubble } from './keyBubble';
import { createPassingMarks } from './passingMarks';
import { createUnitLine } from './unitLine';

/**
 * Shows a line while it is typed. It reads no keys, and whoever holds it hears its buttons by their
 * `data-control`.
 */
export interface LineToTypeView {
  /** Hidden until its holder shows it. */
  readonly el: HTMLElement;
  /** For after a change of place or size. */
  layout(): void;
  setGroups(groups: readonly TargetGroup[]): void;
  /**
   * Takes the whole state and not a step; movements come from comparing it with the state before.
   */
  setProgress(progress: PracticeProgress): void;
  /** Null while the line is in sight. */
  setDictation(view: DictationView | null): void;
}

/**
 * Slightly longer than the 150ms animation in the style sheet, so that taking the mark away does
 * not cut it short.
 */
const POP_MS = 180;
const SHAKE_MS = 240;
/**
 * Outlasts the wobble, which runs for 240ms.
 */
const WOBBLE_MS = 320;

const MODES = {
  practice: {
    text: '练习',
    label: '练习（点击切换到听写）',
    title: '切换到听写：只听声音，不看字幕打字',
  },
  dictation: {
    text: '听写',
    label: '听写（点击切换到练习）',
    title: '切换到练习：看着字幕打字',
  },
} as const;

/** Begins the animation of a class anew. */
function restart(element: HTMLElement, className: string) {
  element.classList.remove(className);
  // Reading the width forces a layout in between. Without it the browser would see no change of
  // class and the animation would not start again.
  void element.offsetWidth;
  element.classList.add(className);
}

/** Only what the learner has typed. */
function createBlindLine(make: MakeElement, lang: string) {
  const el = make('span', { class: 'dt-line', lang, 'data-no-i18n': true });
  return {
    el,
    show({ typed, wrongAt, pending, error, peek }: BlindView) {
      el.toggleAttribute('data-error', error);
      // For ふれ with `wrongAt` 1, ふ is shown as right and れ as wrong. When `wrongAt` equals the
      // length, the wrong part is empty.
      el.replaceChildren(
        make('span', { class: 'dt-typed' }, typed.slice(0, wrongAt)),
        make('span', { class: 'dt-wrong' }, typed.slice(wrongAt)),
        make('span', { class: 'dt-pending' }, pending),
        make('span', { class: 'dt-caret' }),
        ...(peek ? [make('span', { class: 'dt-peek' }, peek)] : []),
      );
    },
  };
}

export function createLineToType(document: Document, lang = 'ja'): LineToTypeView {
  const make = elementsOf(document);
  const el = make('div', { class: 'practice', hidden: true });
  const line = createUnitLine(make, lang);
  const blindLine = createBlindLine(make, lang);
  // The label is placed relative to the widget, so it measures against `el` and asks the line for
  // its characters.
  const bubble = createKeyBubble(make, el, line.charsOf);
  const mode = make('button', { type: 'button', class: 'pr-mode', 'data-control': 'drillMode' });
  const sound = iconButton(make, 'volume', '练习音效', {
    class: 'pr-sound',
    'data-control': 'practiceSound',
    'aria-pressed': 'true',
  });
  const badge = make('span', { class: 'pass-badge', 'aria-hidden': 'true' });
  badge.innerHTML = iconSvg('check');
  const hint = make('span', { class: 'dt-hint' });
  // Only the two lines of text turn, for `ar` as well as tags such as `ar-EG`; the buttons and the
  // hint keep the direction of the page.
  if (lang.startsWith('ar')) for (const each of [line, blindLine]) each.el.dir = 'rtl';
  el.append(mode, line.el, blindLine.el, sound, bubble.el, badge, hint);

  const marks = createPassingMarks();
  // The practice line, kept apart from an answer's groups so that it can be drawn again after
  // dictation.
  let groups: readonly TargetGroup[] = [];
  let typed = NOTHING_TYPED;
  let dictation: DictationView | null = null;
  /** The keys of the unit that was typed last, for a moment. */
  let done: KeyLabel | null = null;
  let doneTimer: ReturnType<typeof setTimeout> | undefined;

  function setDone(keys: KeyLabel | null) {
    // An older timer would otherwise clear the newer keys too early.
    clearTimeout(doneTimer);
    done = keys;
    if (!keys) return;
    doneTimer = setTimeout(() => {
      done = null;
      showKeys();
    }, TYPED_KEYS_STAY_MS);
  }

  // In dictation the label is always hidden, whatever was typed.
  const showKeys = () => bubble.show(dictation ? null : keyLabelOf(typed, done));

  function showMode() {
    const name = dictation ? 'dictation' : 'practice';
    const { text, label, title } = MODES[name];
    el.dataset.drill = name;
    mode.textContent = text;
    mode.ariaLabel = label;
    mode.title = title;
    // An answer uses the ordinary line, so only the blind view swaps the two.
    const isBlind = dictation?.kind === 'blind';
    line.el.hidden = isBlind;
    blindLine.el.hidden = !isBlind;
    hint.hidden = !isBlind;
    el.toggleAttribute('data-revealed', dictation?.kind === 'answer');
  }

  function showTyped() {
    line.show(typed);
    el.classList.toggle('passed', typed.passed);
    // A passed line never looks failed, even if an error is still set.
    el.classList.toggle('failed', typed.error && !typed.passed);
    showKeys();
  }

  // `data-hints` tells whether the groups have hints at all, while `hasHints` is handed on to the
  // line separately.
  function showLine(shown: readonly TargetGroup[], hasHints = true) {
    el.toggleAttribute(
      'data-hints',
      shown.some((group) => group.hint !== null),
    );
    line.setGroups(shown, hasHints);
  }

  /** As before the first key. */
  function startPractice() {
    // The marks end before the characters they sit on are replaced.
    marks.clear();
    setDone(null);
    el.classList.remove('wobble');
    // Set by answers only; left at `off`, it would hide the hints in practice.
    delete el.dataset.kanji;
    dictation = null;
    showMode();
    // Draws the practice line again, since an answer may have put its own groups there.
    showLine(groups);
    // Comes last because it marks the characters just drawn. `typed` is kept, so practice resumes
    // at its latest progress after dictation.
    showTyped();
  }

  function showBlind(view: BlindView) {
    blindLine.show(view);
    hint.toggleAttribute('data-count', view.replays > 0);
    hint.textContent =
      view.replays > 0 ? `已重听 ${view.replays} 次` : DICTATION_KEY_TEXTS.beforeTyping;
    // A blind view may follow an answer, whose kanji setting and verdict must not remain.
    delete el.dataset.kanji;
    el.classList.remove('passed');
    el.classList.toggle('failed', view.error);
  }

  function showAnswer(view: AnswerView, before: DictationView | null) {
    // Showing or hiding the kanji sends the answer again, and that must not replay its entrance or
    // its wobble.
    const isNew = before?.kind !== 'answer';
    el.dataset.kanji = view.kanji ? 'on' : 'off';
    el.classList.toggle('passed', view.passed);
    el.classList.toggle('failed', !view.passed);
    showLine(view.groups, view.kanji);
    // Follows `showLine`, as it acts on the groups just set.
    line.reveal();
    if (!isNew) return;
    restart(line.el, 'dt-in');
    if (view.passed) return;
    restart(el, 'wobble');
    setTimeout(() => el.classList.remove('wobble'), WOBBLE_MS);
  }

  // Gives the widget a complete state before the holder sets any line.
  startPractice();
  return {
    el,
    layout: bubble.layout,
    setGroups(next) {
      groups = next;
      // The next progress is then compared with an untouched line and not with the end of the last
      // one.
      typed = NOTHING_TYPED;
      startPractice();
    },
    setProgress(next) {
      const before = typed;
      typed = next;
      if (next.pos > before.pos) {
        // `pos` is the unit to type next, so going from 2 to 3 pops unit 2.
        marks.show('data-pop', line.charsOf(next.pos - 1), POP_MS);
        if (next.doneKeys) setDone(doneLabelOf(next));
      }
      // An error or a step back removes the finished keys at once instead of waiting for their
      // timer.
      if (next.error || next.pos < before.pos) setDone(null);
      // Only the change into an error shakes; further wrong keys at the same place do not.
      if (next.error && !before.error) marks.show('data-shake', line.charsOf(next.pos), SHAKE_MS);
      // Drawing now would overwrite the verdict classes that the dictation view has set.
      if (!dictation) showTyped();
    },
    setDictation(view) {
      if (!view) {
        // A repeated null does nothing, so practice is not restarted by it.
        if (dictation) startPractice();
        return;
      }
      const before = dictation;
      dictation = view;
      showMode();
      // `dictation` is already set, so this hides the key label.
      showKeys();
      if (view.kind === 'blind') showBlind(view);
      else showAnswer(view, before);
    },
  };
}
