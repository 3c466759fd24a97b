import { ENGLISH_LEADS, SENSE_GROUP_RULES } from './whereGroupsBegin';

/** What the words of a line say about its groups. Words are given by their place in the line. */
export interface GroupPlaces {
  /** Whether a group may begin with the word; never asked about the first. */
  mayBegin(at: number): boolean;
  /** Whether the word and the one before it cannot be parted. */
  isBound(at: number): boolean;
  /** Whether the words from `from` up to `to` say anything by themselves. */
  hasContent(from: number, to: number): boolean;
}

export interface LineWord {
  readonly text: string;
  readonly isAfterBlank: boolean;
  /** Whether a phrase or an English part of speech lets a group begin here, where that is known. */
  readonly isBreak: boolean | undefined;
}

const plain = (text: string) => text.normalize().toLowerCase().replaceAll('’', "'");
/** l'homme is led by l, qu'il by qu. */
const elided = (text: string) => text.split("'", 1)[0] ?? '';

export function groupPlaces(lang: string, words: readonly LineWord[]): GroupPlaces {
  const rules = SENSE_GROUP_RULES[lang];
  if (!rules) {
    return {
      mayBegin: (at) => words[at]?.isBreak ?? false,
      isBound: (at) => lang === 'en' && ENGLISH_LEADS(plain(words[at - 1]?.text ?? '')),
      hasContent: () => true,
    };
  }
  const texts = words.map(({ text }) => plain(text));
  const textAt = (at: number) => texts[at] ?? '';
  const { opens, closes, closesAtBlank, leads, follows, others } = rules;
  const isOpening = (text: string) => Boolean(opens?.(text) || opens?.(elided(text)));

  /** Words that lead to an opening word open the group themselves: "|près de", "|a que". */
  function opensAt(at: number): boolean {
    if (at >= words.length) return false;
    return isOpening(textAt(at)) || (Boolean(leads(textAt(at))) && opensAt(at + 1));
  }
  const isBound = (at: number) => Boolean(leads(textAt(at - 1)) || follows?.(textAt(at)));

  return {
    isBound,
    mayBegin(at) {
      if (words[at]?.isBreak === false || isBound(at)) return false;
      const isAfterGap = closesAtBlank === true && words[at]?.isAfterBlank === true;
      return isAfterGap || Boolean(closes?.(textAt(at - 1))) || opensAt(at);
    },
    hasContent: (from, to) =>
      !others ||
      texts
        .slice(from, to)
        .some((text) => !isOpening(text) && !others(text) && !others(elided(text))),
  };
}
