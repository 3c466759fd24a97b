/*
 * Runs the translation of saved lines, long texts and exported words against a fake extension
 * runtime. The fake translates a text into the target language's code and the text's length, so an
 * expected `fr 8` tells both the language and how the text was cut. Messages gather in `asked`,
 * where the tests see how often and with what a request went out.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import { saveWord } from '../../../src/saved';
import { saveSettings } from '../../../src/settings/settingsStore';
import { applicationTables } from '../../../src/text/conversion';
import { listExplainedWords } from './saved';
import {
  translateLongText,
  translateSavedLine,
  translationOfLine,
} from './translateIntoOwnLanguage';

interface Asked {
  readonly type: string;
  readonly req: {
    readonly text?: string;
    readonly texts?: readonly string[];
    readonly lang: string;
  };
}

let asked: Asked[];

beforeEach(() => {
  // The log starts anew, but the module's remembered answers outlive a test: a text that was
  // already translated into the same language would not be asked for again.
  asked = [];
  /** Like the service it refuses long texts, and knows no bulls. */
  const translate = (text: string, lang: string) =>
    text.length > 400 || text.includes('bull') ? null : `${lang} ${text.length}`;
  vi.stubGlobal('browser', {
    storage: installMemoryStorage(),
    runtime: {
      id: 'tessaline',
      async sendMessage(message: Asked) {
        asked.push(message);
        if (message.type === 'LOOKUP_EN') {
          return [{ headword: 'boat', via: 'word', entry: { t: ['v. 划船', 'n. 船'] } }];
        }
        const { text = '', texts, lang } = message.req;
        // A refused text leaves a null in its place, so that answers still line up with the
        // questions.
        if (texts) return { texts: texts.map((each) => translate(each, lang)) };
        const translation = translate(text, lang);
        return translation === null ? { skipped: 'unsupported' } : { text: translation };
      },
    },
  });
});
afterEach(() => vi.unstubAllGlobals());

test('a line is asked for once in each language that the learner reads', async () => {
  await saveSettings({ nativeLang: 'zh-Hans' });
  const both = [translateSavedLine('猫'), translateSavedLine('猫')];
  expect(await Promise.all(both)).toEqual(['zh-Hans 1', 'zh-Hans 1']);
  await saveSettings({ nativeLang: 'fr' });
  expect(await translateSavedLine('猫')).toBe('fr 1');
  // One request served both Chinese calls; French needed its own, as the target language is part
  // of the key.
  expect(asked).toHaveLength(2);
  // What its film said is there without asking, for who still reads that language.
  const line = { text: '犬', translation: { text: 'le chien', lang: 'fr' } } as const;
  expect(await translationOfLine(line)).toBe('le chien');
  await saveSettings({ nativeLang: 'de' });
  expect(await translationOfLine(line)).toBe('de 1');
  await saveSettings({ nativeLang: 'fr' });
  // It would stand there twice.
  expect(await translateSavedLine('Le chat dort.', 'fr')).toBeNull();
});

test('a text of any length is translated, and what has no translation stays', async () => {
  await saveSettings({ nativeLang: 'fr' });
  const paragraph = 'This sentence has forty-two letters in it. '.repeat(20).trim();
  const text = `About us\n\n${paragraph}\nhttps://example.com/bull`;
  // The blank line is gone. Sentences of 43 characters with their space fill two pieces of 8, 344
  // each, and one of 4 without the last space, 171. The address is refused in the batch and again
  // alone, so it stays as written.
  expect(await translateLongText(text, 'en')).toBe(
    'fr 8\nfr 344\nfr 344\nfr 171\nhttps://example.com/bull',
  );
  // A single sentence is cut where it takes a breath.
  const sentence = `${'long, '.repeat(100)}long.`;
  // The sentence has 605 characters: 63 times `long, ` make 378, and the rest is 227.
  expect(await translateSavedLine(sentence, 'en')).toBe('fr 378 fr 227');
});

test('an exported English word has a meaning, although no translator answered when it was saved', async () => {
  await saveSettings({ nativeLang: 'de' });
  // `boat` also sits inside `Overboats`, but only the whole word at index 14 may match.
  const sentence = 'Overboats? We boat there.';
  await saveWord({ lemma: 'boat', lang: 'en', gloss: '', sentence }, new Date(3));
  await saveWord({ lemma: 'bull', lang: 'en', gloss: '' }, new Date(2));
  await saveWord({ lemma: 'とく', reading: 'ておく', gloss: '' }, new Date(1));
  const words = await listExplainedWords();
  // The fake refuses `bull`, and the Japanese word gets no translation, so both stay empty.
  expect(words.map(({ gloss }) => gloss)).toEqual(['de 4', '', '']);
  // It is asked for as what it is in its sentence.
  expect(asked).toContainEqual({
    type: 'LOOKUP_EN',
    words: ['boat'],
    line: { text: sentence, start: 14 },
  });
  expect(asked).toContainEqual({
    type: 'TRANSLATE',
    req: expect.objectContaining({ task: 'gloss', word: 'boat', partOfSpeech: 'verb' }),
  });
});

test('who reads Chinese exports Japanese words with the Chinese meaning of their cards', async () => {
  await saveSettings({ nativeLang: 'zh-Hans' });
  vi.spyOn(applicationTables, 'loadZhGloss').mockResolvedValue(new Map([['猫', ['猫咪']]]));
  await saveWord({ lemma: '猫', reading: 'ねこ', pos: '名詞', gloss: 'cat' }, new Date(2));
  await saveWord({ lemma: 'けど', reading: 'けれど', gloss: '但是' }, new Date(1));
  await saveWord({ lemma: '猫', reading: 'ねこまた', gloss: 'cat', chinese: '猫妖' }, new Date(0));
  const glosses = async () => (await listExplainedWords()).map(({ gloss }) => gloss);
  // The table's meaning goes above the saved gloss; けど is not in the table. The last word brings
  // its own Chinese, which beats the table.
  expect(await glosses()).toEqual(['猫咪\ncat', '但是', '猫妖\ncat']);
  await saveSettings({ nativeLang: 'fr' });
  // For a French reader the added Chinese falls away, yet `但是` stays, being the saved gloss
  // itself.
  expect(await glosses()).toEqual(['cat', '但是', 'cat']);
});
