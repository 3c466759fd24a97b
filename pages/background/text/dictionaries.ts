import { isJapanese, type StudyLang } from '../../../src/settings/languagesToStudy';
import { createEnglishLookup, createEnglishLookupClient } from '../../../src/text/englishLookup';
import { createJapaneseLookup, createLookupClient } from '../../../src/text/lookup';

/** The dictionaries live in this page: nothing has to start before they are asked. */
const ready = async () => {};

const japaneseDictionary = createJapaneseLookup();
const englishDictionary = createEnglishLookup();

/** Opens the dictionary of a language, so that the first word is found as fast as any other. */
export async function openDictionary(lang: StudyLang): Promise<void> {
  if (isJapanese(lang)) await japaneseDictionary([]);
  if (lang !== 'en') return;
  await englishDictionary.words(['a'], { text: 'a', start: 0 });
  await englishDictionary.phrases(['a lot']);
}

export const japaneseLookup = createLookupClient({ ready, send: japaneseDictionary });

export const englishLookup = createEnglishLookupClient({
  ready,
  sendWords: englishDictionary.words,
  sendPhrases: englishDictionary.phrases,
});
