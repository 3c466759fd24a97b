import type { Episode } from '../../core/episode';
import { applicationTables } from '../conversion';
import { applyNotesToAnalysis, type CueAnalysis, ruleIdsOf } from '../cueAnalysis';
import { type ExplainReply, explainRequests, textRequests } from '../requests';
import { categoryColors, currentRules, loadColloquialRules } from '../rules';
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
const FINAL_STATES: readonly ExplainReply['state'][] = ['ok', 'blocked'];

function episodeOf(texts: readonly string[]): Episode {
  const cues = texts.map((text, index) => {
    // So far apart that none is taken for the end of the sentence before it.
    const begin = index * 10_000;
    return { index, begin, end: begin + 1000, text, ruby: [] };
  });
  const primary = { lang: 'ja', label: '', kind: 'manual' as const, cues };
  return { platform: 'local', id: 'saved', title: '', primary, secondary: null };
}

/** Explanations by rule id; lines are shown without them when there are none. */
async function loadNotes(ids: readonly string[]) {
  if (ids.length === 0) return { notes: {}, lacksNotes: false };
  const reply = await explainRequests.notesOn({ ids }).catch(() => undefined);
  if (!reply) return { notes: {}, lacksNotes: true };
  const { notes, state } = reply;
  return {
    notes: state === 'signed-out' ? {} : notes,
    lacksNotes: !FINAL_STATES.includes(state),
  };
}

export function createLineAnnotator(deps: {
  readonly loadKataEn: () => Promise<EnglishTable | null>;
}) {
  /** Analyses the Japanese ones among the lines that have a text. */
  return async (lines: readonly LooseLine[]): Promise<LineAnnotations> => {
    const kept = lines.flatMap(({ id, text, lang = 'ja' }) =>
      text && lang === 'ja' ? [{ id, text }] : [],
    );
    if (kept.length === 0) return { byId: new Map(), colors: {} };
    const texts = kept.map(({ text }) => text);
    const [tokens, table] = await Promise.all([
      textRequests.tokenizeLoose({ lines: texts }),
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
  loadKataEn: applicationTables.loadKataEn,
});
