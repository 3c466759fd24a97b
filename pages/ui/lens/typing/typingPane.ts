import type { PracticeSamples } from '../../../../src/practice/practiceSamples';
import { LENS_TYPING_SOUND_AT_FIRST } from '../../../../src/settings/allDefaults';
import {
  type ClipDrill,
  clipDrillAt,
  clipDrillPlace,
  isClipLinePassed,
  pressClipDrillKey,
  TYPED_LINE_STAYS_MS,
  typedProgress,
} from '../../drills';
import { createPracticeSfx, type PracticeSfx } from '../../session';
import type { CvLine } from '../convertedLine';
import { elementsOf } from '../makeElement';
import { createLineToType } from './lineToType';
import { sentencesToType } from './sentencesToType';
import { createTypingTools } from './typingHead';

export interface TypingPaneOptions {
  /** Made from the recordings when absent. */
  readonly sound?: PracticeSfx;
  readonly samples?: () => Promise<PracticeSamples>;
  /** Writes the translation of a sentence into the element. */
  translation(text: string, element: HTMLElement): void;
  /** Another sentence has come. */
  onSentence(): void;
  onExit(): void;
}

export interface TypingPane {
  readonly el: HTMLElement;
  /** Its tools, for the bar of the card. */
  readonly head: HTMLElement;
  refreshTranslation(): void;
  /** True when the key was for the pane. */
  key(event: KeyboardEvent): boolean;
  destroy(): void;
}

function soundOf({ sound, samples }: TypingPaneOptions): PracticeSfx {
  if (sound) return sound;
  // no-i18n: never shown, tones are played in their place
  const made = createPracticeSfx(samples ?? (() => Promise.reject(new Error('没有录音'))));
  made.warm();
  return made;
}

/** What a key is answered with. Nothing sounds between a mistake and the step back. */
function soundAfter(before: ClipDrill, after: ClipDrill): 'key' | 'error' | 'pass' | null {
  if (!before.line || !after.line || before.line.session === after.line.session) return null;
  if (isClipLinePassed(after)) return 'pass';
  const [hadError, hasError] = [before.line, after.line].map((line) => typedProgress(line).error);
  return hasError && !hadError ? 'error' : 'key';
}

/** The sentences of the lines are typed one after the other. */
export function createTypingPane(
  document: Document,
  lines: readonly CvLine[],
  options: TypingPaneOptions,
): TypingPane {
  const make = elementsOf(document);
  const sound = soundOf(options);
  const sentences = sentencesToType(lines);
  const tools = createTypingTools(document);
  const widget = createLineToType(document);
  widget.el.querySelector('.pr-sound')?.remove();
  const translation = make('div', { class: 'mt', 'data-i18n-content': true });
  const again = make('button', { type: 'button', class: 'again' }, '再练一遍');
  const done = make(
    'div',
    { class: 'all-done', role: 'status' },
    make('p', {}, '全部练完了'),
    again,
  );
  const el = make('div', { class: 'typing' }, widget.el, translation, done);

  let drill = clipDrillAt(
    sentences.map(({ target }) => target),
    0,
  );
  let hasSound: boolean = LENS_TYPING_SOUND_AT_FIRST;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function refreshTranslation() {
    const sentence = sentences[drill.index];
    if (sentence) options.translation(sentence.text, translation);
    else translation.replaceChildren();
  }

  function showProgress() {
    if (drill.line) widget.setProgress(typedProgress(drill.line));
  }

  function showSentence() {
    clearTimeout(timer);
    const { index } = drill;
    const isDone = drill.line === null;
    widget.el.hidden = isDone;
    done.hidden = !isDone;
    tools.count.textContent = clipDrillPlace(drill);
    tools.previous.disabled = index === 0;
    tools.next.disabled = isDone;
    widget.setGroups(sentences[index]?.target.groups ?? []);
    showProgress();
    refreshTranslation();
  }

  function show(next: ClipDrill) {
    const before = drill;
    drill = next;
    if (before.index !== next.index) {
      showSentence();
      options.onSentence();
      return;
    }
    const heard = soundAfter(before, next);
    if (heard && hasSound) sound[heard]();
    if (heard) showProgress();
    if (heard === 'pass') timer = setTimeout(() => goTo(next.index + 1), TYPED_LINE_STAYS_MS);
  }

  const goTo = (index: number) => show(clipDrillAt(drill.targets, index));

  const showSound = () => tools.sound.setAttribute('aria-pressed', String(hasSound));
  tools.previous.addEventListener('click', () => goTo(drill.index - 1));
  tools.next.addEventListener('click', () => goTo(drill.index + 1));
  tools.sound.addEventListener('click', () => {
    hasSound = !hasSound;
    showSound();
  });
  again.addEventListener('click', () => goTo(0));

  showSound();
  showSentence();
  return {
    el,
    head: tools.el,
    refreshTranslation,
    key(event) {
      const next = pressClipDrillKey(drill, event);
      if (next === 'exit') options.onExit();
      else if (next) show(next);
      return next !== null;
    },
    destroy() {
      clearTimeout(timer);
      tools.el.remove();
      el.remove();
    },
  };
}
