import { type BackgroundMessage, callBackground } from '../../background/callBackground';
import type { Episode } from '../../core/episode';
import { isOneOf, isRecord } from '../../outsideData/checks';
import { applicationTables } from '../conversion';
import { applyNotesToAnalysis, type CueAnalysis, ruleIdsOf } from '../cueAnalysis';
import { categoryColors, currentRules, loadColloquialRules, type RuleNote } from '../rules';
import type { Token } from '../token';
import type { EnglishTable } from '../words';
import { annotateJapaneseEpisode } from './japaneseEpisode';

/** A line outside its episode: a saved one, a quote, a clip. */
export interface LooseLine {
  readonly id: string;
  readonly text?: string;
  readonly lang?: string;
}

export interface LineAnnotations {
  readonly byId: ReadonlyMap<string, CueAnalysis>;
  /** The colour of each category of colloquial expressions. */
  readonly colors: Readonly<Record<string, string>>;
  /** Some explanations could not be had just now. */
  readonly lacksNotes?: boolean;
}

/** Asking again brings no more than this. */
const FINAL_STATES = ['ok', 'blocked'];

function episodeOf(texts: readonly string[]): Episode {
  const cues = texts.map((text, index) => {
    // So far apart that none is taken for the end of the sentence before it.
    const begin = index * 10_000;
    return { index, begin, end: begin + 1000, text, ruby: [] };
  });
  const primary = { lang: 'ja', label: '', kind: 'manual' as const, cues };
  return { platform: 'local', id: 'saved', title: '', primary, secondary: null };
}

export function createLineAnnotator(deps: {
  /** Sends a request to the background page. */
  readonly ask: (request: BackgroundMessage) => Promise<unknown>;
  readonly loadKataEn: () => Promise<EnglishTable | null>;
}) {
  async function tokenize(lines: readonly string[]): Promise<readonly (readonly Token[])[]> {
    const tokens = await deps.ask({ type: 'TOKENIZE_LINES', lines });
    if (!Array.isArray(tokens)) throw new Error('后台没有回应');
    return tokens;
  }

  /** Explanations by rule id; lines are shown without them when there are none. */
  async function loadNotes(ids: readonly string[]) {
    if (ids.length === 0) return { notes: {}, lacksNotes: false };
    const reply = await deps.ask({ type: 'EXPLAIN_NEED', ids }).catch(() => undefined);
    const { notes, state } = isRecord(reply) ? reply : {};
    const hasNotes = state !== 'signed-out' && isRecord(notes);
    return {
      notes: hasNotes ? (notes as Record<string, RuleNote>) : {},
      lacksNotes: !isOneOf(FINAL_STATES, state),
    };
  }

  /** Analyses the Japanese ones among the lines that have a text. */
  return async (lines: readonly LooseLine[]): Promise<LineAnnotations> => {
    const kept = lines.flatMap(({ id, text, lang = 'ja' }) =>
      text && lang === 'ja' ? [{ id, text }] : [],
    );
    if (kept.length === 0) return { byId: new Map(), colors: {} };
    const texts = kept.map(({ text }) => text);
    const [tokens, table] = await Promise.all([
      tokenize(texts),
      deps.loadKataEn(),
      loadColloquialRules(),
    ]);
    const rules = currentRules();
    const english = { table: table ?? undefined };
    const plain = annotateJapaneseEpisode(episodeOf(texts), tokens, rules, english);
    const { notes, lacksNotes } = await loadNotes(ruleIdsOf(plain));
    const { cues } = applyNotesToAnalysis(plain, notes);
    const byId = new Map(
      kept.flatMap(({ id }, index) => {
        const cue = cues[index];
        return cue ? [[id, cue] as const] : [];
      }),
    );
    return { byId, colors: categoryColors(rules), lacksNotes };
  };
}

export const annotateSavedLines = createLineAnnotator({
  ask: callBackground,
  loadKataEn: applicationTables.loadKataEn,
});
