import type { SavedLine, SavedWord } from '../../../src/saved';
import { effectiveNativeLang } from '../../../src/settings/languagesToTranslateInto';
import { loadSettings } from '../../../src/settings/settingsStore';
import { wordToTranslate } from '../../../src/text/englishLookup';
import { textRequests } from '../../../src/text/requests';
import {
  MOST_TEXTS,
  translateInChunks,
  translationChunks,
  translationRequests,
} from '../../../src/translation';

const answers = new Map<string, Promise<string | null>>();

/** Null for a text that is in the learner's own language already. */
async function languagesFrom(sourceLang: string) {
  const { nativeLang } = await loadSettings();
  const lang = effectiveNativeLang(nativeLang, sourceLang);
  return lang === sourceLang ? null : { sourceLang, lang, episode: 'saved' };
}

/** Whether the learner reads texts of this language without a translation. */
export const isOwnLanguage = async (lang: string): Promise<boolean> =>
  (await languagesFrom(lang)) === null;

type Languages = NonNullable<Awaited<ReturnType<typeof languagesFrom>>>;

const translate = (line: string, languages: Languages) =>
  translateInChunks(line, async (text) => {
    const req = { task: 'translate', text, ...languages } as const;
    return translationRequests.translate({ req });
  });

async function askOnce(
  text: string,
  sourceLang: string,
  ask: (languages: Languages) => Promise<string | null>,
): Promise<string | null> {
  const languages = await languagesFrom(sourceLang).catch(() => null);
  if (!languages) return null;
  const key = `${sourceLang} ${languages.lang}\n${text}`;
  const known = answers.get(key);
  if (known) return known;
  const answer = ask(languages).catch(() => null);
  answers.set(key, answer);
  void answer.then((translation) => translation === null && answers.delete(key));
  return answer;
}

/**
 * A text in the learner's own language; null when it can't be had now. Each text is asked for once
 * in the life of the page, unless that failed. `sourceLang` is the language that it is written in.
 */
export const translateSavedLine = (text: string, sourceLang = 'ja'): Promise<string | null> =>
  askOnce(text, sourceLang, (languages) => translate(text, languages));

/** A saved line in the learner's own language, as its episode has it or else translated. */
export async function translationOfLine({
  text,
  lang = 'ja',
  translation,
}: Pick<SavedLine, 'text' | 'lang' | 'translation'>): Promise<string | null> {
  if (!text) return null;
  const languages = await languagesFrom(lang).catch(() => null);
  return translation && translation.lang === languages?.lang
    ? translation.text
    : translateSavedLine(text, lang);
}

type SavedEnglish = Pick<SavedWord, 'lemma' | 'sentence'>;

/** Alone a word may be anything: the dictionary tells what it is in its sentence. */
async function translateWord({ lemma, sentence = '' }: SavedEnglish, languages: Languages) {
  const written = [...sentence.matchAll(/[\p{L}'’-]+/gu)].find(
    ([word]) => word.toLowerCase() === lemma.toLowerCase(),
  );
  const [found = null] = await textRequests
    .lookUpEnglish({
      words: [written?.[0] ?? lemma],
      ...(written && { line: { text: sentence, start: written.index } }),
    })
    .catch(() => []);
  const word = wordToTranslate(written?.[0] ?? lemma, found);
  if (word.isPerson) return word.word;
  const req = { task: 'gloss', text: lemma, ...word, ...languages } as const;
  return translationRequests.translate({ req });
}

/** The same for an English word that was saved from a sentence. */
export const translateSavedWord = (word: SavedEnglish): Promise<string | null> =>
  askOnce(`${word.lemma}\n${word.sentence}`, 'en', (languages) => translateWord(word, languages));

/**
 * The same for a text of any length, line by line. What can't be translated stays as it is, and so
 * does what needs no translation.
 */
export async function translateLongText(text: string, sourceLang: string): Promise<string | null> {
  const parts = text
    .split('\n')
    .filter((line) => line.trim())
    .flatMap(translationChunks);
  try {
    const languages = await languagesFrom(sourceLang);
    if (!languages) return text;
    if (parts.length <= 1) return await translateSavedLine(text, sourceLang);
    const req = { texts: parts.slice(0, MOST_TEXTS), ...languages };
    const reply = await translationRequests.translateAll({ req });
    const found = 'texts' in reply ? reply.texts : [];
    const translated = await Promise.all(
      parts.map((part, at) => found[at] ?? translateSavedLine(part, sourceLang)),
    );
    if (translated.every((part) => part === null)) return null;
    return parts.map((part, at) => translated[at] ?? part).join('\n');
  } catch {
    return null;
  }
}
