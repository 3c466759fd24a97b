import { localize } from '../../../src/i18n';
import type { CueAnalysis } from '../../../src/text/cueAnalysis';
import type { OwnSource, ShareCard } from '../stores/share';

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
function ownSourceName({ kind, work, lang }: CardDraft): string {
  const isJapanese = lang === 'ja';
  switch (kind) {
    case 'proverb':
      return isJapanese ? 'ことわざ' : localize('谚语');
    case 'self':
      // no-i18n: Japanese, or a text that the sheet shows as well
      return isJapanese ? '自分の言葉' : localize('自己写的');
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
    text,
    lang,
    translation: draft.translation.trim(),
    analysis: analysis ?? (card?.text === text ? card.analysis : null),
    note: note ? { word, reading, text: note } : null,
    ...(isFromLine
      ? { source: card.source, place: card.place }
      : { source: ownSourceName(draft), place: '', own: { kind, work } }),
  };
}

export const canBeFinished = ({ text, translation, source }: ShareCard): boolean =>
  Boolean(text && translation && source);
