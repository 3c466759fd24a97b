import type { JmdictEntry } from '../../../../src/text/lookup';
import type { RuleHit } from '../../../../src/text/rules';
import type { CategoryColors } from './subtitleState';

/** Everything the word card shows. */
export interface WordCardData {
  readonly lemma: string;
  readonly reading: string;
  /** The analyser's part of speech. */
  readonly pos: string;
  /** A part of speech that is ready to show. */
  readonly posText?: string;
  /** Japanese when absent. */
  readonly lang?: string;
  readonly langCode?: string;
  /** The base form, where it is another word. */
  readonly base?: string;
  /** Its senses are ranked for this use of the word. */
  readonly entry: JmdictEntry | null;
  /** Why the dictionary could not be asked. */
  readonly error: string | null;
  /** Chinese glosses. */
  readonly zh: readonly string[];
  readonly hits: readonly RuleHit[];
  readonly colors: CategoryColors;
  readonly saved: boolean;
  /** How often the word was looked up, and where the time before. */
  readonly seen?: { readonly count: number; readonly last?: string };
  readonly phrases?: readonly { readonly text: string; readonly gloss: string }[];
  /** A machine's translation for a word that the dictionary lacks. */
  readonly fallback?: { readonly text: string; readonly source?: string };
  /** The learner can't read its senses: they show only once no translation can be had. */
  readonly awaitsTranslation?: boolean;
  /** Why there is no translation, where one was wanted. Empty where nobody knows. */
  readonly untranslated?: string;
  readonly saying?: boolean;
  readonly sayNote?: string;
}

export type CardRect = Readonly<
  Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom' | 'width' | 'height'>
>;

export interface CardAnchor {
  /** Index of the clicked block; -1 for none. */
  readonly block: number;
  readonly rect: CardRect;
  /** Which window asked. */
  readonly from: 'app' | 'global';
}

export interface WordCardState {
  readonly card: WordCardData | null;
  readonly cardAt: CardAnchor | null;
}

export const INITIAL_WORD_CARD: WordCardState = { card: null, cardAt: null };
