import type { CueAnalysis } from '../../../src/text/cueAnalysis';
import type { OwnSource, ShareCard } from '../stores/share';

export const MOST_CHARACTERS = 80;

export const cutText = (text: string): string => [...text].slice(0, MOST_CHARACTERS).join('');

/** What a field holds after a change. A saved line can be longer than what may be typed. */
export function typedText(before: string, after: string): string {
  const isGrowing = [...after].length > [...before].length;
  return isGrowing && [...after].length > MOST_CHARACTERS ? before : after;
}

/** What stands in the fields. */
export interface CardDraft {
  readonly text: string;
  readonly lang: string;
  readonly translation: string;
  readonly note: string;
  readonly kind: OwnSource;
  readonly work: string;
}

/** The source as the card names it; empty while the learner has to tell it. */
function ownSourceName(kind: OwnSource, work: string): string {
  switch (kind) {
    case 'proverb':
      return 'ことわざ'; // no-i18n: in Japanese on every card
    case 'self':
      return '自分の言葉'; // no-i18n: the same
    case 'work':
      return work.trim();
  }
}

/** `card` is the one whose texts were changed, and `analysis` that of the typed text. */
export function writtenCard(
  draft: CardDraft,
  card: ShareCard | null,
  analysis: CueAnalysis | null,
): ShareCard {
  const { kind, work, lang } = draft;
  const [text, note] = [draft.text.trim(), draft.note.trim()];
  const noted = card?.note && text.includes(card.note.word) ? card.note : null;
  const { word = '', reading = '' } = noted ?? {};
  const isFromLine = card !== null && card.own === undefined;
  return {
    ...{ text, lang, translation: draft.translation.trim() },
    analysis: analysis ?? (card?.text === text ? card.analysis : null),
    note: note ? { word, reading, text: note } : null,
    ...(isFromLine
      ? { source: card.source, place: card.place }
      : { source: ownSourceName(kind, work), place: '', own: { kind, work } }),
  };
}

export const canBeFinished = ({ text, translation, source }: ShareCard): boolean =>
  Boolean(text && translation && source);
