import type { Cue } from '../../../../src/core/cue';
import { cueSentence } from '../../../../src/core/savedCue';
import { BackgroundError } from '../../../../src/platform/browser/callBackground';
import type { AskService } from '../../../../src/platform/browser/serviceRequest';
import {
  type TranslateStatus,
  translateInChunks,
  translationRequests,
} from '../../../../src/translation';
import type { TranslationLanguages } from './secondLines';

const BATCH_LINES = 40;
const BATCH_PAUSE_MS = 400;
const AHEAD_LINES = 12;
const AHEAD_MS = 45_000;
/** So many lines ahead are translated however far away they are. */
const SURE_AHEAD_LINES = 3;
const MOST_AT_ONCE = 2;
/** A line that failed is not asked for again before this. */
const FAILED_REST_MS = 30_000;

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
  readonly ask: AskService;
  onText(index: number): void;
  /** Tells the learner what went wrong. */
  flash(text: string): void;
}): LineTranslations {
  const { cues, languages } = deps;
  const texts = new Map<number, string>();
  const inFlight = new Set<number>();
  /** When a line that failed may be asked for again. */
  const restsUntil = new Map<number, number>();
  const batched = new Set<number>();
  let current = -1;
  let ahead: number[] = [];
  let aheadRunning = 0;
  let hasToldError = false;
  let isBatching = false;
  let batchFailed = false;
  let isClosed = false;

  const isOn = () => !isClosed && deps.service()?.enabled === true;
  const isResting = (index: number) => (restsUntil.get(index) ?? 0) > performance.now();
  const isOpen = (index: number) =>
    !texts.has(index) && !inFlight.has(index) && !isResting(index) && deps.isWanted(index);
  const textOf = (index: number) => cueSentence(cues[index] ?? { text: '' });
  const languageFields = {
    sourceLang: languages.source,
    lang: languages.target,
    episode: deps.episodeId,
  };

  function keep(index: number, text: unknown) {
    if (typeof text !== 'string' || !text.trim()) return;
    texts.set(index, trimLeadingPunct(text));
    deps.onText(index);
  }

  function noteFailure(index: number, error: unknown) {
    restsUntil.set(index, performance.now() + FAILED_REST_MS);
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

  const canBatch = () => deps.service()?.provider === 'google' && !batchFailed;

  async function translateLine(index: number) {
    if (!isOn() || !cues[index] || !isOpen(index)) return;
    let isLeftToBatch = false;
    inFlight.add(index);
    try {
      const text = await translateInChunks(textOf(index), (text) => {
        const req = { task: 'translate', text, ...languageFields } as const;
        return deps.ask(translationRequests.translate, { req });
      });
      if (isOn()) keep(index, text);
    } catch (error) {
      // Others translate batches, and may be in reach.
      isLeftToBatch = canBatch() && !batched.has(index);
      if (isOn() && !isLeftToBatch) noteFailure(index, error);
    }
    inFlight.delete(index);
    if (isLeftToBatch) void runBatches();
  }

  async function workAhead() {
    if (aheadRunning >= MOST_AT_ONCE) return;
    aheadRunning += 1;
    for (let next = ahead.shift(); next !== undefined && isOn(); next = ahead.shift()) {
      await translateLine(next);
    }
    aheadRunning -= 1;
  }

  function linesAhead(): number[] {
    const lines: number[] = [];
    const latest = (cues[current]?.begin ?? 0) + AHEAD_MS;
    for (let index = current + 1; index < cues.length && lines.length < AHEAD_LINES; index++) {
      if (lines.length >= SURE_AHEAD_LINES && (cues[index]?.begin ?? 0) > latest) break;
      if (isOpen(index)) lines.push(index);
    }
    return lines;
  }

  /** The next lines from the current one on, round the whole episode. */
  function nextBatch(): number[] {
    const batch: number[] = [];
    if (current < 0) return batch;
    for (let step = 0; step < cues.length && batch.length < BATCH_LINES; step++) {
      const index = (current + step) % cues.length;
      if (!batched.has(index) && isOpen(index)) batch.push(index);
    }
    return batch;
  }

  async function translateBatch(batch: readonly number[]): Promise<readonly unknown[] | null> {
    try {
      const req = { texts: batch.map(textOf), ...languageFields };
      return await deps.ask(translationRequests.translateAll, { req });
    } catch (error) {
      console.warn('[Tessaline] 整集预翻没有成功，改成一句一句翻：', error);
      return null;
    }
  }

  async function runBatches() {
    if (isBatching) return;
    isBatching = true;
    for (let batch = nextBatch(); batch.length > 0 && isOn(); batch = nextBatch()) {
      for (const index of batch) {
        batched.add(index);
        inFlight.add(index);
      }
      const answers = await translateBatch(batch);
      for (const index of batch) inFlight.delete(index);
      if (!isOn()) break;
      if (!answers) {
        batchFailed = true;
        break;
      }
      for (const [at, index] of batch.entries()) keep(index, answers[at]);
      void translateLine(current);
      await new Promise((resolve) => setTimeout(resolve, BATCH_PAUSE_MS));
    }
    isBatching = false;
    if (!batchFailed) return;
    void translateLine(current);
    translateOthers();
  }

  function translateOthers() {
    ahead = [];
    if (!isOn() || current < 0) return;
    if (canBatch()) {
      void runBatches();
      return;
    }
    ahead = linesAhead();
    for (let worker = 0; worker < MOST_AT_ONCE; worker++) void workAhead();
  }

  return {
    textAt: (index) => (isOn() ? texts.get(index) : undefined),
    follow(index) {
      const isOther = index !== current;
      current = index;
      void translateLine(index);
      if (isOther) translateOthers();
    },
    retry() {
      restsUntil.clear();
      void translateLine(current);
      translateOthers();
    },
    close() {
      isClosed = true;
    },
  };
}
