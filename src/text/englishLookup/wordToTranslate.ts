import type { EnglishResult } from './wordForms';

const FORM = /（([a-z'-]+) 的(?:过去式|过去分词|现在分词|复数|第三人称单数)/i;
/** What a name can be, and "I"; also a word that the dictionary lacks. */
const MAYBE_NAME = /^(?:n\.|adj\.|pron\.|$)/;

const PERSON = /^n\. [^；]+（人名）$/;
const PARTS_OF_SPEECH: Readonly<Record<string, string>> = {
  v: 'verb',
  vt: 'verb',
  vi: 'verb',
  n: 'noun',
  adj: 'adjective',
  adv: 'adverb',
};

/** Without its dots, U.S. is us for a translator. */
const plain = (word: string) => word.toLowerCase().replaceAll('.', '');

export interface WordToTranslate {
  readonly word: string;
  /** In English: `verb`. */
  readonly partOfSpeech?: string;
  /** Nothing to translate: Mr. Brown isn't of that colour. */
  readonly isPerson?: true;
}

/**
 * What a translator is asked for, who sees no more than the word: alone, "left" is a side, "saw" a tool,
 * "May" a month and "bear" an animal. The dictionary's first sense tells what they are in this line.
 */
export function wordToTranslate(written: string, found: EnglishResult | null): WordToTranslate {
  const lemma = found?.headword ?? written;
  const sense = found?.entry.t[0] ?? '';
  const isWritten = plain(lemma) === plain(written) && MAYBE_NAME.test(sense);
  const word = FORM.exec(sense)?.[1] ?? (isWritten ? written : lemma);
  const isProper = /^\p{Lu}/u.test(word);
  // As a noun Turkey is a bird.
  const partOfSpeech = isProper ? undefined : PARTS_OF_SPEECH[sense.split('.')[0] ?? ''];
  return {
    word,
    ...(partOfSpeech && { partOfSpeech }),
    ...(isProper && PERSON.test(sense) && { isPerson: true }),
  };
}
