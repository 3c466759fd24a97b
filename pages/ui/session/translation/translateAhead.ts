import { BackgroundError } from '../../../../src/background/callBackground';
import { type Cue, cueSentence } from '../../../../src/core/cue';
import {
  type TranslateStatus,
  translateInChunks,
  translationRequests,
} from '../../../../src/translation';
import type { TranslationLanguages } from './ownOrAutomaticTranslation';

const BATCH_LINES = 40;
const BATCH_PAUSE_MS = 400;
const AHEAD_LINES = 12;
const AHEAD_MS = 45_000;
/** So many lines ahead are translated however far away they are. */
const SURE_AHEAD_LINES = 3;
const MOST_AT_ONCE = 2;
/** What failed, a line or the batches, is not asked for again before this. */
const FAILED_REST_MS = 30_000;
/** A line that takes longer by itself is given to the next batch as well. */
const SLOW_MS = 2000;

/** Machines begin with the rest of the sentence before. What opens a quote or a question stays. */
export const trimLeadingPunct = (text: string): string =>
  text.replace(/^[\s,.;:!?…‥·、。，．；：！？~～\-–—―)\]）」』】》〉]+/, '') || text;

/** What a machine makes of the lines of an episode that have no translation of their own. */
export interface LineTranslations {
  /** Nothing while the service is off; what is there stays for later. */
  textAt(index: number): string | undefined;
  /**
   * A line is current: it comes first, and those after it are translated ahead. With -1 nothing new
   * is asked for.
   */
  follow(index: number): void;
  /** The translation service is another one, so what failed may work now. */
  retry(): void;
  close(): void;
}

export function createLineTranslations(deps: {
  readonly cues: readonly Cue[];
  readonly episodeId: string;
  readonly languages: TranslationLanguages;
  service(): TranslateStatus | null;
  /** Whether the line is shown with a translation and has none of its own. */
  isWanted(index: number): boolean;
  onText(index: number): void;
  /** Tells the learner what went wrong. */
  flash(text: string): void;
}): LineTranslations {
  const { cues, languages } = deps;
  const texts = new Map<number, string>();
  const inFlight = new Set<number>();
  /** Until when a line that got no translation in one way is not asked for in that way again. */
  const rests = { alone: new Map<number, number>(), batch: new Map<number, number>() };
  let batchesRestUntil = 0;
  let current = -1;
  let askingAlone = 0;
  let isBatching = false;
  let hasToldError = false;
  let wakeTimer: ReturnType<typeof setTimeout> | undefined;
  let wakeMs = FAILED_REST_MS;
  let isClosed = false;

  const isOn = () => !isClosed && deps.service()?.enabled === true;
  const canBatch = () =>
    deps.service()?.provider === 'google' && batchesRestUntil <= performance.now();
  const isResting = (index: number, way: keyof typeof rests) =>
    (rests[way].get(index) ?? 0) > performance.now();
  const isOpen = (index: number, way: keyof typeof rests) =>
    !texts.has(index) && !inFlight.has(index) && !isResting(index, way) && deps.isWanted(index);
  /** A batch can bring it. */
  const isForBatch = (index: number) => canBatch() && isOpen(index, 'batch');
  const textOf = (index: number) => cueSentence(cues[index] ?? { text: '' });
  const languageFields = {
    sourceLang: languages.source,
    lang: languages.target,
    episode: deps.episodeId,
  };

  /** Takes what was answered for a line, if anything was. */
  function keep(index: number, text: unknown, way: keyof typeof rests) {
    if (texts.has(index)) return;
    if (typeof text !== 'string' || !text.trim()) {
      rests[way].set(index, performance.now() + FAILED_REST_MS);
      return;
    }
    texts.set(index, trimLeadingPunct(text));
    deps.onText(index);
  }

  function noteFailure(index: number, error: unknown) {
    if (!(error instanceof BackgroundError)) {
      console.warn('[Tessaline] 翻译服务请求失败：', error);
      return;
    }
    console.warn('[Tessaline] 翻译服务没有给出结果：', error.message);
    const concernsLearner = index === current || error.message.includes('安装本地翻译模型');
    if (hasToldError || !concernsLearner) return;
    hasToldError = true;
    deps.flash(error.message);
  }

  async function translateLine(index: number) {
    let text: string | null = null;
    let failure: unknown;
    const ahead = index !== current;
    inFlight.add(index);
    const slowTimer = setTimeout(() => {
      rests.alone.set(index, performance.now() + FAILED_REST_MS);
      inFlight.delete(index);
      void runBatches();
    }, SLOW_MS);
    try {
      text = await translateInChunks(textOf(index), (text) => {
        const req = { task: 'translate', text, ahead, ...languageFields } as const;
        return translationRequests.translate({ req });
      });
    } catch (error) {
      failure = error;
    }
    clearTimeout(slowTimer);
    inFlight.delete(index);
    if (!isOn()) return;
    keep(index, text, 'alone');
    if (failure === undefined || texts.has(index)) return;
    if (index === current) askLater();
    // Others translate batches, and may be in reach.
    if (isForBatch(index)) void runBatches();
    else noteFailure(index, failure);
  }

  /** The line to ask for by itself. The current one comes first, whatever was asked for before. */
  function nextAlone(): number | undefined {
    if (!isOn() || current < 0) return undefined;
    if (isOpen(current, 'alone')) return current;
    const latest = (cues[current]?.begin ?? 0) + AHEAD_MS;
    let count = 0;
    for (let index = current + 1; index < cues.length && count < AHEAD_LINES; index++) {
      if (count >= SURE_AHEAD_LINES && (cues[index]?.begin ?? 0) > latest) break;
      if (isOpen(index, 'alone') && !isForBatch(index)) return index;
      if (deps.isWanted(index)) count += 1;
    }
    return undefined;
  }

  async function askAlone() {
    if (askingAlone >= MOST_AT_ONCE) return;
    askingAlone += 1;
    for (let next = nextAlone(); next !== undefined; next = nextAlone()) await translateLine(next);
    askingAlone -= 1;
  }

  /** The next lines from the current one on, round the whole episode. */
  function nextBatch(): number[] {
    const batch: number[] = [];
    if (!isOn() || current < 0) return batch;
    for (let step = 0; step < cues.length && batch.length < BATCH_LINES; step++) {
      const index = (current + step) % cues.length;
      if (isForBatch(index)) batch.push(index);
    }
    return batch;
  }

  async function translateBatch(batch: readonly number[]) {
    for (const index of batch) inFlight.add(index);
    let answers: readonly unknown[] | undefined;
    let failure: unknown;
    try {
      const req = { texts: batch.map(textOf), ...languageFields };
      const reply = await translationRequests.translateAll({ req });
      if ('texts' in reply) answers = reply.texts;
    } catch (error) {
      failure = error;
    }
    for (const index of batch) inFlight.delete(index);
    if (!isOn()) return;
    if (answers) {
      for (const [at, index] of batch.entries()) keep(index, answers[at], 'batch');
      return;
    }
    console.warn('[Tessaline] 整集预翻没有成功，先一句一句翻：', failure);
    batchesRestUntil = performance.now() + FAILED_REST_MS;
    askLater();
    if (isResting(current, 'alone')) noteFailure(current, failure);
  }

  async function runBatches() {
    if (isBatching) return;
    isBatching = true;
    for (let batch = nextBatch(); batch.length > 0; batch = nextBatch()) {
      await translateBatch(batch);
      askForLines();
      await new Promise((resolve) => setTimeout(resolve, BATCH_PAUSE_MS));
    }
    isBatching = false;
  }

  function askForLines() {
    for (let count = 0; count < MOST_AT_ONCE; count++) void askAlone();
    void runBatches();
  }

  function askAgain() {
    stopWaiting();
    rests.alone.clear();
    rests.batch.clear();
    batchesRestUntil = 0;
    askForLines();
  }

  /** Who stays on a line sees it translated once that works again. */
  function askLater() {
    wakeTimer ??= setTimeout(() => {
      wakeMs *= 2;
      askAgain();
    }, wakeMs);
  }

  function stopWaiting() {
    clearTimeout(wakeTimer);
    wakeTimer = undefined;
  }

  return {
    textAt: (index) => (isOn() ? texts.get(index) : undefined),
    follow(index) {
      const isOther = index !== current;
      if (isOther) {
        stopWaiting();
        wakeMs = FAILED_REST_MS;
      }
      current = index;
      if (isOther || isOpen(index, 'alone')) askForLines();
      // It may have failed before the learner came to it.
      if (!texts.has(index) && isResting(index, 'alone')) askLater();
    },
    retry: askAgain,
    close() {
      isClosed = true;
      stopWaiting();
    },
  };
}
