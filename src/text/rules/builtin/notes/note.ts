import type { RuleNote } from '../../applyNotes';
import type { RuleId } from '..';

/** What explains a rule, in the languages that its notes are written in. */
export interface Explained {
  readonly hans: RuleNote;
  readonly en?: RuleNote;
}

export type NotesByRule = Readonly<Partial<Record<RuleId, Explained>>>;

type Two = readonly [string, string];

/**
 * How one writes it, where that is not the standard form, and — for what nobody writes; or that for each
 * standard form that differs.
 */
type Written = string | Readonly<Record<string, string>>;

/** 何してんの；知ってんだ and their translations: each sentence with its own. */
function withTranslations(examples: string, translations: string): string {
  const meanings = translations.split('；');
  return examples
    .split('；')
    .map((example, at) => `${example}＝${meanings[at]}`)
    .join('；');
}

/** Japanese examples; then, in each language, the meaning and what the examples say. */
export function note(examples: string, hans: Two, en: Two, written?: Written): Required<Explained> {
  const form = typeof written === 'string' ? { written } : { writtenMap: written };
  const tell = ([mean, translations]: Two): RuleNote => ({
    ...(written && form),
    mean,
    ex: withTranslations(examples, translations),
  });
  return { hans: tell(hans), en: tell(en) };
}

type Variants = Readonly<Record<'ra' | 'neg', Required<Explained>>>;

/** For a rule that finds two things. */
export function withVariants({ hans, en }: Required<Explained>, { ra, neg }: Variants): Explained {
  return {
    hans: { ...hans, variants: { ra: ra.hans, neg: neg.hans } },
    en: { ...en, variants: { ra: ra.en, neg: neg.en } },
  };
}

/** What is really said, and where one hears it. */
export function really(hans: Two, en: Two): Explained {
  const tell = ([gist, scene]: Two): RuleNote => ({ subtext: { gist, scene } });
  return { hans: tell(hans), en: tell(en) };
}

/** What a word means in Japanese that readers of Chinese misread. Nobody else sees it. */
export const falseFriend = (gist: string): Explained => ({ hans: { subtext: { gist } } });
