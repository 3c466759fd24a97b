import type { Episode } from '../../../../src/core/episode';
import type { Settings } from '../../../../src/settings/allDefaults';
import { isChinese, isJapanese, type LangPack } from '../../../../src/settings/languagesToStudy';
import { inBackground } from '../../../../src/state/inBackground';
import {
  createJapaneseAnnotator,
  createPlainAnnotator,
  type EpisodeAnnotator,
  type KatakanaEnglish,
  refreshKatakanaBlocks,
} from '../../../../src/text/annotation';
import { applicationTables } from '../../../../src/text/conversion';
import {
  applyNotesToAnalysis,
  applyNotesToCue,
  type CueAnalysis,
  type EpisodeAnalysis,
  ruleIdsOf,
} from '../../../../src/text/cueAnalysis';
import { textRequests } from '../../../../src/text/requests';
import {
  currentRules,
  loadColloquialRules,
  revertToBuiltinRules,
  rulesForReader,
} from '../../../../src/text/rules';
import type { EnglishBreaks } from '../../../../src/text/senseGroups';
import type { EnglishTable } from '../../../../src/text/words';
import { createExplanations, type ExplainMemory } from './explanations';
import { inSlices } from './inSlices';
import { createTokenLoader, type TokenLists, withRetries } from './tokenLoader';
import { askKatakanaEnglish } from './translateKatakana';

/** What later episodes of the session need not ask again. */
export interface AnalysisMemory {
  /** The English of katakana words that the shipped table lacks. */
  readonly katakana: Map<string, string>;
  /** Goes with whoever is signed in. */
  explain: ExplainMemory;
}

/** What is known about the lines of one episode. */
export interface LineAnalyses {
  state(): 'loading' | 'ready' | 'failed';
  /** A line by itself, from the moment it is there: the first ones come long before the last. */
  lineAt(index: number): CueAnalysis | undefined;
  /** Every line; null until all of them are there. */
  whole(): EpisodeAnalysis | null;
  /** The settings want other annotations. */
  annotateAgain(): void;
  /** Asks for what explains the lines, as far as it is not there. */
  explain(): void;
  /** Forgets everything, except what `start` would have to ask again. */
  stop(): void;
  start(): void;
}

export interface LineAnalysesDeps {
  episode(): Episode;
  readonly pack: LangPack;
  settings(): Settings;
  /** Its analysis comes first. */
  currentLine(): number;
  readonly memory: AnalysisMemory;
  /** The first lines can be shown. */
  onLines(): void;
  /** Every line can be shown, perhaps anew, or none can. */
  onWhole(): void;
  /** What the learner should know; empty when all is well. */
  onStatus(text: string): void;
  onTokenizeFailure(): void;
  /** The service that explains has answered in some way. */
  onExplainService(): void;
  /** Other rules are in use. */
  onRules(): void;
}

export function createLineAnalyses(deps: LineAnalysesDeps): LineAnalyses {
  const { pack, memory } = deps;
  const isInJapanese = isJapanese(pack.id);
  let running = new AbortController();
  let annotating = new AbortController();

  // What was asked for and stays.
  const loadTokens = createTokenLoader(deps.episode());
  let tokens: TokenLists | null = null;
  let table: EnglishTable | null = null;
  let breaks: readonly EnglishBreaks[] | null = null;

  let state: ReturnType<LineAnalyses['state']> = 'loading';
  let fresh: readonly (CueAnalysis | undefined)[] = [];
  let whole: EpisodeAnalysis | null = null;
  let explanations = createNotes();

  function createNotes() {
    return createExplanations({
      memory: memory.explain,
      isWanted: () => deps.settings().enabled,
      onService: deps.onExplainService,
      onNotes: () => whole && show(applyNotesToAnalysis(whole, explanations.notes())),
    });
  }

  function renewNotes() {
    explanations.close();
    explanations = createNotes();
  }

  function show(analysis: EpisodeAnalysis | null) {
    whole = analysis;
    deps.onWhole();
  }

  function katakanaEnglish(): KatakanaEnglish {
    const settings = deps.settings();
    return {
      table: (settings.katakanaEnglish && table) || undefined,
      answers: settings.katakanaGoogle ? memory.katakana : undefined,
    };
  }

  const rules = () => rulesForReader(currentRules(), isChinese(deps.settings().nativeLang));

  function createAnnotator(): EpisodeAnnotator {
    const episode = deps.episode();
    if (isInJapanese) {
      return createJapaneseAnnotator(episode, tokens ?? [], rules(), katakanaEnglish());
    }
    return createPlainAnnotator(episode, pack, (_, index) => {
      const found = breaks?.[index];
      return found ? new Set(found) : undefined;
    });
  }

  async function annotateLines(signal: AbortSignal): Promise<EpisodeAnalysis> {
    const annotator = createAnnotator();
    const lines: CueAnalysis[] = [];
    fresh = lines;
    await inSlices(
      deps.episode().primary.cues.length,
      deps.currentLine(),
      (index) => {
        lines[index] = applyNotesToCue(annotator.annotateLine(index), explanations.notes());
      },
      deps.onLines,
      signal,
    );
    return annotator.join(lines);
  }

  /** Downloaded rules that fail are given up for those that the application came with. */
  async function annotateSafely(signal: AbortSignal): Promise<EpisodeAnalysis | null> {
    try {
      return await annotateLines(signal);
    } catch (error) {
      signal.throwIfAborted();
      if (isInJapanese && (await revertToBuiltinRules())) {
        console.warn('[Tessaline] 新版口语规则分析出错，这一集改用安装包自带的规则：', error);
        deps.onRules();
        return annotateSafely(signal);
      }
      console.warn('[Tessaline] 整集分析出错，这一集显示不带注音的原文：', error);
      deps.onStatus('整集分析出错，这一集显示不带注音的原文');
      return null;
    }
  }

  async function addKatakanaEnglish(signal: AbortSignal) {
    const { katakanaEnglish: isWanted, katakanaGoogle } = deps.settings();
    if (!whole || !table || !isWanted || !katakanaGoogle) return;
    const answered = await askKatakanaEnglish(whole, table, memory.katakana);
    signal.throwIfAborted();
    if (answered.size === 0) return;
    show(refreshKatakanaBlocks(whole, deps.episode(), katakanaEnglish(), answered));
  }

  function explain() {
    if (whole && pack.caps.rules) void explanations.need(ruleIdsOf(whole));
  }

  function annotate() {
    annotating.abort();
    annotating = new AbortController();
    inBackground(AbortSignal.any([annotating.signal, running.signal]), async (signal) => {
      const annotated = await annotateSafely(signal);
      signal.throwIfAborted();
      fresh = [];
      state = annotated ? 'ready' : 'failed';
      if (annotated) deps.onStatus('');
      // Notes can have come since the first lines were annotated.
      show(annotated && applyNotesToAnalysis(annotated, explanations.notes()));
      explain();
      await addKatakanaEnglish(signal);
    });
  }

  /** The lines around the playhead are shown while the rest of a long episode is on its way. */
  function showPart(from: number, part: TokenLists) {
    const episode = deps.episode();
    const cues = episode.primary.cues.slice(from, from + part.length);
    if (fresh.length > 0 || part.length === episode.primary.cues.length) return;
    const primary = { ...episode.primary, cues };
    const { annotateLine } = createJapaneseAnnotator({ ...episode, primary }, part, rules());
    const lines: CueAnalysis[] = [];
    fresh = lines;
    const first = Math.max(0, deps.currentLine() - from);
    const work = (index: number) => {
      lines[from + index] = annotateLine(index);
    };
    inBackground(running.signal, async (signal) => {
      await inSlices(cues.length, first, work, deps.onLines, signal);
      deps.onLines();
    });
  }

  async function loadJapanese(signal: AbortSignal) {
    const load = () =>
      Promise.all([
        loadTokens(deps.currentLine(), showPart, signal),
        applicationTables.loadKataEn(),
        loadColloquialRules(),
      ]);
    const onFailure = (status: string, attempt: number) => {
      state = 'failed';
      deps.onStatus(status);
      if (attempt === 0) deps.onTokenizeFailure();
    };
    const loaded = await withRetries(load, onFailure, signal);
    if (!loaded) return;
    state = 'loading';
    deps.onStatus('');
    [tokens, table] = loaded;
    if (loaded[2].changed) deps.onRules();
    annotate();
  }

  async function loadEnglishBreaks(signal: AbortSignal) {
    const lines = deps.episode().primary.cues.map(({ text }) => text);
    try {
      const found = await textRequests.findEnglishBreaks({ lines });
      signal.throwIfAborted();
      if (found.length !== lines.length) return;
      breaks = found;
      annotate();
    } catch (error) {
      signal.throwIfAborted();
      console.warn('[Tessaline] 英语意群没算出来，先按每组最多 8 个词分：', error);
    }
  }

  return {
    state: () => state,
    lineAt: (index) => fresh[index] ?? whole?.cues[index],
    whole: () => whole,
    annotateAgain() {
      if (!tokens) return;
      renewNotes(); // the learner may read another language
      annotate();
    },
    explain,
    start() {
      running = new AbortController();
      if (isInJapanese && !tokens) {
        inBackground(running.signal, loadJapanese);
        return;
      }
      annotate();
      if (pack.id === 'en' && !breaks) inBackground(running.signal, loadEnglishBreaks);
    },
    stop() {
      running.abort();
      renewNotes();
      state = 'loading';
      fresh = [];
      whole = null;
    },
  };
}
