import type { JmdictEntry } from '../../../../src/text/lookup';
import type { Word } from '../../../../src/text/words';

// no-i18n: Japanese words and the analyser's parts of speech

/** The dictionary's codes for parts of speech that share their spelling with other words. */
const SENSE_CODES: Readonly<Record<string, readonly string[]>> = {
  助詞: ['prt'],
  助動詞: ['aux', 'aux-adj'],
};

const SENTENCE_FINAL = /\bsentence[- ](?:end|final)|\bend of (?:a |the )?sentence/i;

/** The senses, those first that the word has in its line. Notes stand before the first gloss. */
export function rankSenses(
  { senses, tags = [], notes = [] }: Pick<JmdictEntry, 'senses' | 'tags' | 'notes'>,
  { pos, posDetail }: Pick<Word, 'pos' | 'posDetail'>,
  /** How the sense begins that the word has in its line, where that is known. */
  meant?: string,
): readonly (readonly string[])[] {
  const codes = SENSE_CODES[pos] ?? [];
  const isSentenceFinal = posDetail.startsWith('助詞-終助詞');

  const ranked = senses.map((glosses, index) => {
    const tagged = (tags[index] ?? '').split(' ');
    const note = notes[index] ?? '';
    const isFitting = codes.some((code) => tagged.includes(code));
    // The first difference decides.
    const fits = [
      meant !== undefined && glosses.some((gloss) => gloss.startsWith(meant)),
      isFitting,
      isFitting && !tagged.includes('dial'),
      isSentenceFinal && [note, ...glosses].some((text) => SENTENCE_FINAL.test(text)),
    ];
    const [first = '', ...others] = glosses;
    const shown = note ? [`(${note}) ${first}`, ...others] : glosses;
    return { shown, score: fits.reduce((score, isTrue) => score * 2 + Number(isTrue), 0) };
  });
  return ranked.sort((a, b) => b.score - a.score).map(({ shown }) => shown);
}
