// The learner types a line from hearing alone.

import { DICTATION_KEY_TEXTS, DICTATION_KEYS } from '../../../../src/keys/appKeys';
import type { PracticeSentence } from '../../../../src/practice/practiceReport';
import type { DictationView } from '../../stores/study';
import {
  createWayOut,
  type DrillKey,
  isForDrill,
  isIdleKey,
  leaveButton,
  typedKeyOf,
  wrongEntryOf,
} from '../drillPresses';
import type { DrillStage } from '../drillStage';
import { HOW_TO_TYPE, NOT_A_LETTER } from '../drillTexts';
import { createLineWalk, type LineToType, type LineWalk } from '../nextLineToType';
import {
  aheadLength,
  blindTypingView,
  createTypingSession,
  hasTypingError,
  isInvalid,
  type TypingSession,
  typeBackspace,
  typedPrefixLength,
  typeKey,
} from '../typing';
import {
  HELP_OFFERED_AFTER_MS,
  KANJI_SHOWN_AFTER_MS,
  PEEK_STAYS_MS,
  peekedText,
} from './peekKanjiAndHelp';

/** How one sentence went. */
export type DictatedSentence = Omit<PracticeSentence, 'id' | 'sessionId' | 'startedAt'>;

/** A unit that was typed wrong, looked at or given up. */
export interface DictationPoint {
  readonly line: LineToType;
  /**
   * Index into the units of the line. For an error or a give-up it is held to the last one.
   */
  readonly unit: number;
  readonly action: 'error' | 'peek' | 'giveUp';
  /**
   * Empty for a peek or a give-up.
   */
  readonly typed: string;
  /**
   * Kana for a wrong entry, romaji for keys that form no letter, none where nothing was typed.
   */
  readonly typedKind: 'kana' | 'romaji' | 'none';
}

export interface DictationEvents {
  onSwitch(): void;
  /** The learner has typed something: only the typed text is another one. */
  onTyped(view: DictationView): void;
  onPoint(point: DictationPoint): void;
  /**
   * Comes at most once for a sentence, whether it was passed, given up or abandoned.
   */
  onSentence(sentence: DictatedSentence): void;
  onLoop(isOn: boolean): void;
  doneText(): string;
  /** Whether somebody else leads on from a finished line. */
  leadOn(): boolean;
}

export interface DictationDrill
  extends Pick<
    LineWalk,
    'isOn' | 'start' | 'startAt' | 'stop' | 'follow' | 'readingsCame' | 'suspend'
  > {
  tick(): void;
  /**
   * True when the drill has taken the key; false leaves it to others.
   */
  key(event: DrillKey): boolean;
  toggleLoop(): void;
  isLooping(): boolean;
  view(): DictationView | null;
}

type Counts = Pick<PracticeSentence, 'replays' | 'peeks' | 'errors' | 'backspaces'>;

/**
 * The state of the line at hand, made anew when the walk comes to a line and dropped when it
 * leaves. The answer goes from null to passed or gaveUp once and isn't taken back.
 */
interface Sentence {
  readonly line: LineToType;
  session: TypingSession;
  /** How the line was finished; null while it is typed. */
  answer: 'passed' | 'gaveUp' | null;
  counts: Counts;
  readonly startedAt: number;
  /**
   * Stays true when the loop is turned off again before the line is finished.
   */
  wasLooped: boolean;
  isReported: boolean;
  /**
   * The text is fixed when the peek opens; until is the stage time after which tick takes it away.
   */
  peek: { readonly text: string; readonly until: number } | null;
  /** A blank between two words was typed. */
  hasBlank: boolean;
  /** When the kanji are shown; null once they are. */
  kanjiAt: number | null;
  /**
   * The wait for the help text is counted from here.
   */
  lastKeyAt: number;
  isHelpOffered: boolean;
}

/** A press as `DICTATION_KEYS` writes it. */
const pressedOf = ({ key, shiftKey }: DrillKey): string =>
  (shiftKey ? 'Shift+' : '') + (key === ' ' ? 'Space' : key);

/**
 * Keeps one sentence at a time on top of a line walk. The walk picks the lines and reports them
 * through onLine and onLeave, keys change the sentence, and tick ends what is bound to time: the
 * peek, the wait for the kanji and the wait for help. The walk's own methods are passed on, with
 * stop and suspend wrapped.
 */
export function createDictationDrill(stage: DrillStage, events: DictationEvents): DictationDrill {
  let sentence: Sentence | null = null;
  // Belongs to the drill, not to a sentence, so it carries over from line to line.
  let isLooping = false;

  const walk = createLineWalk(stage, {
    isByEar: true,
    noLinesText: '这一集没有可以听写的句子',
    introText: HOW_TO_TYPE.dictation,
    onSwitch: events.onSwitch,
    onLine(line) {
      const { units, mode, matcher } = line.target;
      const now = stage.now();
      sentence = {
        line,
        session: createTypingSession(units, mode, matcher),
        answer: null,
        counts: { replays: 0, peeks: 0, errors: 0, backspaces: 0 },
        startedAt: now,
        wasLooped: isLooping,
        isReported: false,
        peek: null,
        hasBlank: false,
        kanjiAt: null,
        lastKeyAt: now,
        isHelpOffered: false,
      };
      // Leaving the line before took the loop off the playback, so it is asked for again.
      if (isLooping) repeat(true);
    },
    onLeave() {
      if (sentence) report(sentence, 'abandoned');
      sentence = null;
      if (isLooping) repeat(false);
    },
  });

  function stop() {
    isLooping = false;
    walk.stop();
  }

  const leadsOut = createWayOut();

  function repeat(on: boolean) {
    stage.playback()?.setRepeat(on, on ? 'loop' : 1);
  }

  const count = (now: Sentence, what: keyof Counts) => {
    now.counts = { ...now.counts, [what]: now.counts[what] + 1 };
  };

  // The flag lets the first result stand: a line that was passed and is then left isn't told again
  // as abandoned.
  function report(
    now: Sentence,
    result: PracticeSentence['result'],
    giveUpAt: number | null = null,
  ) {
    if (now.isReported) return;
    now.isReported = true;
    const { index, target } = now.line;
    events.onSentence({
      cue: index,
      units: target.units.length,
      groups: target.groups.length,
      kanji: target.groups.filter(({ kind }) => kind === 'kanji').length,
      ...now.counts,
      result,
      elapsedMs: Math.max(0, Math.round(stage.now() - now.startedAt)),
      looped: now.wasLooped,
      giveUpAt,
    });
  }

  function viewOf(now: Sentence): DictationView {
    const { line, session, answer, peek, counts, hasBlank, kanjiAt } = now;
    const { groups, gaps } = line.target;
    // Once there is an answer the whole line is shown. A null kanjiAt then means that the kanji
    // may be seen, either because their wait is over or because there was none.
    if (answer) {
      const passed = answer === 'passed';
      return { kind: 'answer', groups, passed, kanji: kanjiAt === null, isLast: walk.isDone() };
    }
    return blindTypingView(session, peek?.text ?? null, counts.replays, gaps, hasBlank);
  }

  const showTyped = (now: Sentence) => events.onTyped(viewOf(now));

  function showAnswer(now: Sentence, answer: 'passed' | 'gaveUp') {
    now.answer = answer;
    now.peek = null;
    const hasKanji = now.line.target.groups.some(({ hint }) => hint !== null);
    // Just a passed line with hints has to wait for its kanji. After a give-up they are there at
    // once.
    now.kanjiAt = answer === 'passed' && hasKanji ? stage.now() + KANJI_SHOWN_AFTER_MS : null;
    stage.player.pause();
    stage.repaint();
  }

  function pass(now: Sentence) {
    report(now, 'passed');
    stage.sound.pass();
    showAnswer(now, 'passed');
  }

  function point(now: Sentence, unit: number, action: DictationPoint['action']) {
    events.onPoint({ line: now.line, unit, action, typed: '', typedKind: 'none' });
  }

  function giveUp(now: Sentence) {
    const { units } = now.line.target;
    // A prefix of 3 in 8 units gives unit 3, the first still to be written; a prefix of 8 would
    // give 7, the last index.
    const unit = Math.min(typedPrefixLength(now.session), units.length - 1);
    point(now, unit, 'giveUp');
    report(now, 'gaveUp', unit);
    showAnswer(now, 'gaveUp');
    stage.flash('这一句没写出来，空格继续');
  }

  /** A key that is held down looks longer, not more often. */
  function peek(now: Sentence, isHeld: boolean) {
    // If the peek has gone while the key is still down, this is skipped and a new peek opens,
    // which counts again.
    if (isHeld && now.peek) {
      now.peek = { ...now.peek, until: stage.now() + PEEK_STAYS_MS };
      return;
    }
    const text = peekedText(now.line.target, now.session);
    // With nothing to look at, no peek is counted or reported.
    if (text === undefined) return;
    count(now, 'peeks');
    point(now, typedPrefixLength(now.session), 'peek');
    now.peek = { text, until: stage.now() + PEEK_STAYS_MS };
    showTyped(now);
  }

  function replay(now: Sentence) {
    count(now, 'replays');
    now.peek = null;
    // Comes after both changes, because the view holds the replay count and the peeked text.
    showTyped(now);
    stage.playback()?.hear(now.line.index);
  }

  function typeBlank(now: Sentence) {
    const { session, line } = now;
    const unit = aheadLength(session);
    const isBetweenWords = line.target.gaps?.has(unit) === true && !hasTypingError(session);
    // Pending keys that don't reach beyond the typed prefix are a letter in the making, and no
    // blank is taken in the middle of one.
    const isOpen = session.pending !== '' && typedPrefixLength(session) === unit;
    // A blank in the wrong place is passed over without a sound and isn't an error.
    if (!isBetweenWords || isOpen) return;
    now.hasBlank = true;
    stage.sound.key();
    showTyped(now);
  }

  function backspace(now: Sentence) {
    now.peek = null;
    // A blank is taken back by itself before any letter, and doesn't count as a backspace.
    if (now.hasBlank) now.hasBlank = false;
    else {
      count(now, 'backspaces');
      now.session = typeBackspace(now.session);
    }
    showTyped(now);
  }

  function tellError(now: Sentence, before: TypingSession, key: string) {
    const wrongKey = isInvalid(now.session);
    count(now, 'errors');
    // If neither the pending keys nor a wrong entry gives a text, the keys pending before are
    // joined with this one: k and then x are told as kx.
    events.onPoint({
      line: now.line,
      unit: Math.min(typedPrefixLength(now.session), now.line.target.units.length - 1),
      action: 'error',
      typed: (wrongKey ? now.session.pending : wrongEntryOf(now.session)) || before.pending + key,
      typedKind: wrongKey ? 'romaji' : 'kana',
    });
    stage.sound.error();
    stage.flash(wrongKey ? NOT_A_LETTER : '打错了，退格改掉');
  }

  function type(now: Sentence, key: string) {
    const before = now.session;
    const { session, accepted, error, passed } = typeKey(before, key);
    now.session = session;
    if (accepted) now.hasBlank = false;
    if (passed) {
      pass(now);
      // The stage was repainted with the answer, so the typed view isn't sent as well.
      return;
    }
    // An error is told when it begins. Keys typed while it still stands are not counted as further
    // errors.
    if (error && !hasTypingError(before)) tellError(now, before, key);
    else if (accepted) stage.sound.key();
    showTyped(now);
  }

  function toggleLoop() {
    isLooping = !isLooping;
    if (sentence && !sentence.isReported && isLooping) sentence.wasLooped = true;
    repeat(isLooping);
    events.onLoop(isLooping); // it tells the panel more than the playback does
    // Mostly the line was heard already, and the player rests at its end.
    const isWanted = isLooping && !walk.isResting() && stage.player.paused();
    // Played just for a line still to be typed; with an answer on show, the next tick would pause
    // it again.
    if (isWanted && sentence?.answer === null) stage.playback()?.hear(sentence.line.index);
    stage.flash(isLooping ? '循环听：开（一直播这一句）' : '循环听：关');
  }

  // While the kanji of a passed line are still waiting, the first press shows them and the next
  // one leaves the line. Then a running flow leads on, or else the walk goes to its next line.
  function leadOn(now: Sentence) {
    if (now.kanjiAt !== null) {
      now.kanjiAt = null;
      stage.repaint();
    } else if (!events.leadOn()) walk.next(events.doneText());
  }

  /** A key while the line is still to be typed. */
  function takeKey(now: Sentence, event: DrillKey): boolean {
    const { key } = event;
    const press = pressedOf(event);
    if (key === ' ') typeBlank(now);
    else if (press === DICTATION_KEYS.peek) peek(now, event.repeat === true);
    else if (press === DICTATION_KEYS.answer) giveUp(now);
    else if (key === 'Backspace') backspace(now);
    else {
      const typed = typedKeyOf(event, now.session.mode);
      // For a key that types nothing, isIdleKey decides whether it is kept from others.
      if (typed === null) return isIdleKey(key);
      leaveButton(event);
      // A key held down types once, yet its repeats are still taken.
      if (!event.repeat) type(now, typed);
    }
    return true;
  }

  return {
    ...walk,
    tick() {
      const now = sentence;
      if (!now || walk.isResting() || walk.isDone()) return;
      const time = stage.now();
      if (now.answer) {
        // Keeps the line silent while its answer is shown, even if the player was started again
        // meanwhile.
        if (!stage.player.paused()) stage.player.pause();
        if (now.kanjiAt !== null && time >= now.kanjiAt) {
          now.kanjiAt = null;
          stage.repaint();
        }
        return;
      }
      if (now.peek && time >= now.peek.until) {
        now.peek = null;
        showTyped(now);
      }
      // The flag isn't reset, so help is offered once for a sentence, however long the learner
      // waits.
      if (!now.isHelpOffered && time - now.lastKeyAt >= HELP_OFFERED_AFTER_MS) {
        now.isHelpOffered = true;
        stage.flash(DICTATION_KEY_TEXTS.whenStuck);
      }
    },
    suspend(on) {
      walk.suspend(on);
      if (!sentence) return;
      // Set on going away and on coming back, so the time between doesn't count as being stuck.
      sentence.lastKeyAt = stage.now();
      if (on && sentence.peek) {
        sentence.peek = null;
        showTyped(sentence);
      }
    },
    key(event) {
      const { key, shiftKey } = event;
      if (!walk.isOn() || !isForDrill(event)) return false;
      if (walk.isResting() || !sentence || leadsOut(event)) return false;
      sentence.lastKeyAt = stage.now();
      const press = pressedOf(event);
      // Looked at before the answer, so the loop can be switched while typing and after. Repeats
      // of a held key are taken without switching it back and forth.
      if (press === DICTATION_KEYS.loop) {
        if (!event.repeat && !walk.isDone()) toggleLoop();
        return true;
      }
      const isLeading = key === ' ' || key === 'Enter';
      if (sentence.answer === null) {
        if (press !== DICTATION_KEYS.replay) return takeKey(sentence, event);
        // One press is one replay, however long the key is held.
        if (!event.repeat) replay(sentence);
        return true;
      }
      if (isLeading && !shiftKey && !walk.isDone() && !event.repeat) leadOn(sentence);
      // With the answer on show, Tab and Backspace are taken but do nothing.
      return isIdleKey(key) || key === 'Tab' || key === 'Backspace';
    },
    stop,
    toggleLoop,
    isLooping: () => isLooping,
    view: () => sentence && viewOf(sentence),
  };
}
