/*
 * Runs the web lookup against a fake card and faked background replies. `openLookup` wires both
 * up: `log` gathers what the card was told and what was saved, in order, `asked` the types of the
 * messages sent, and `hear` the listeners that the lookup registered, so a test can act as the
 * learner. Opening a word returns before its lookup is done, so tests wait with `settle` before
 * they read the log.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import type { Word } from '../../../../src/text/words';
import { translateStatusItem } from '../../../../src/translation';
import { loadJapaneseLookup } from '../../session';
import type { LookupCard } from './lookupCard';
import { createWebLookup } from './webLookup';

const ANCHOR = { left: 0, top: 0, right: 0, bottom: 0, width: 0, height: 0 };
/**
 * The first sentence takes five characters, so the second starts at 5, where `TOWER` stands.
 */
const LINE = { text: '船が出た。灯台が見える。', words: [], blocks: [], tokens: [] };

const wordAt = (start: number, surface: string, reading: string): Word =>
  ({
    surface,
    lemma: surface,
    reading,
    pos: '名詞',
    posDetail: '名詞-一般',
    start,
    end: start + surface.length,
  }) as Word;
const TOWER = wordAt(5, '灯台', 'とうだい');

const ENTRY = { kanji: ['灯台'], kana: ['とうだい'], pos: [], senses: [['lighthouse', 'beacon']] };

// The tables that it reads take longer than these tests wait.
beforeAll(loadJapaneseLookup);
beforeEach(() => {
  installMemoryStorage();
});

function openLookup({
  entry = ENTRY as unknown,
  isSignedIn = true,
  url = '',
  isSlow = false,
} = {}) {
  // Holds the translator's reply back. It is resolved at once unless `isSlow`, in which case the
  // test decides when the reply arrives.
  const translation = Promise.withResolvers<void>();
  if (!isSlow) translation.resolve();
  const log: unknown[] = [];
  const asked: string[] = [];
  // `save` returns what the real listener returns, a promise, so that tests can await the whole
  // saving.
  const hear = { save: (_: boolean): unknown => undefined, close: () => {} };
  let isOpen = false;
  const card: LookupCard = {
    host: () => ({}) as HTMLElement,
    open(data) {
      isOpen = true;
      log.push([data.lemma, data.zh.join(), data.error, data.saved]);
    },
    // The listener hears only the closing of an open card, as with the real one.
    close() {
      if (isOpen) hear.close();
      isOpen = false;
    },
    isOpen: () => isOpen,
    setSaved: (saved) => log.push(['saved', saved]),
    setProblem: (text) => log.push(text),
    setPhrases: () => {},
    setFallback: (text, source) => log.push(['mt', text, source]),
    onSave: (listener) => {
      hear.save = listener;
    },
    onSeen: () => {},
    onClose: (listener) => {
      hear.close = listener;
    },
    destroy: () => {},
  };
  const saved = new Set<string>();
  // Replies by message type; whatever isn't one of the two dictionary requests counts as a
  // translation.
  async function sendMessage({ type }: { readonly type: string }) {
    asked.push(type);
    if (type === 'LOOKUP_MANY') return [entry];
    if (type === 'ZH_GLOSS') return [entry ? ['灯塔'] : []];
    await translation.promise;
    return { text: '机器说' };
  }
  Object.assign(browser, { runtime: { id: 'tessaline', sendMessage } });
  const lookup = createWebLookup({
    card,
    savedIds: () => saved,
    async saveWord(word) {
      // Must have the form that `savedWordId` gives, since the lookup searches this set by that
      // id.
      saved.add(`${word.lemma}|${word.reading}`);
      log.push(word);
    },
    async removeSaved(id) {
      log.push(['removed', id]);
    },
    // The last character takes two UTF-16 units, so the title has 121. A plain cut at 120 would
    // split it in half; the test expects the 119 whole characters before it.
    source: () => ({ url, title: `${'长'.repeat(119)}𠮟` }),
    targetLang: () => 'zh-Hans',
    canSave: () => isSignedIn,
  });
  const settle = () => new Promise((resolve) => setTimeout(resolve, 20));
  return { lookup, card, saved, log, asked, hear, settle, translation };
}

test('shows the word that was asked for last, and none after it was closed', async () => {
  const { lookup, card, log, settle } = openLookup();
  lookup.open(wordAt(0, '船', 'ふね'), LINE, ANCHOR);
  // Opened in the same tick, this aborts the lookup of the first word before it can show a card,
  // so the log has one entry.
  lookup.open(TOWER, LINE, ANCHOR);
  await settle();
  expect(log).toEqual([['灯台', '灯塔', null, false]]);
  card.close();
  lookup.open(TOWER, LINE, ANCHOR);
  // Whoever would put an empty window away leaves it for the card to come.
  expect(lookup.isOpen()).toBe(true);
  lookup.close();
  await settle();
  expect([log.length, lookup.isOpen()]).toEqual([1, false]);
});

test('saves the word with its sentence and source, and takes it back', async () => {
  const { lookup, log, saved, hear, settle } = openLookup({ url: 'https://a.example/?q=1#top' });
  lookup.open(TOWER, LINE, ANCHOR);
  await settle();
  await hear.save(true);
  await hear.save(false);
  saved.add('灯台|とうだい');
  // The set has the word again, so the card is told `saved` without any press.
  lookup.savedChanged();
  // `saveWord` is async, so this throw becomes a rejected promise, which the lookup turns into the
  // problem text.
  saved.add = () => {
    throw new Error('disk full');
  };
  await hear.save(true);
  expect(log.slice(1)).toEqual([
    {
      lemma: '灯台',
      reading: 'とうだい',
      pos: '名詞',
      gloss: 'lighthouse; beacon',
      chinese: '灯塔',
      sentence: '灯台が見える。',
      platform: 'web',
      episodeId: '',
      episodeTitle: '长'.repeat(119),
      from: 'app',
      url: 'https://a.example/?q=1',
    },
    ['saved', true],
    ['removed', '灯台|とうだい'],
    ['saved', false],
    ['saved', true],
    '收藏没有存上',
  ]);
});

test('keeps nothing for someone who is not signed in', async () => {
  const { lookup, log, hear, settle } = openLookup({ isSignedIn: false });
  lookup.open(TOWER, LINE, ANCHOR);
  await settle();
  await hear.save(true);
  // The one entry is the opened card: nothing was saved and the card wasn't marked.
  expect(log).toHaveLength(1);
});

test('asks the translator only for a word that no dictionary has, and where it is on', async () => {
  const { lookup, log, asked, hear, settle } = openLookup({ entry: null });
  lookup.open(TOWER, LINE, ANCHOR);
  await settle();
  // The translator is still off here, so only the two dictionary requests go out.
  expect(asked).toEqual(['LOOKUP_MANY', 'ZH_GLOSS']);
  const status = { enabled: true, provider: 'google', model: '', literal: false };
  await translateStatusItem.setValue(status);
  lookup.open(TOWER, LINE, ANCHOR);
  await settle();
  expect(log.at(-1)).toEqual(['mt', '机器说', 'Google 翻译']);
  await hear.save(true);
  // The last entry is `saved`; the word before it already carries the translation as its gloss.
  expect(log.at(-2)).toMatchObject({ lemma: '灯台', gloss: '机器说' });
});

test('a translation is kept with a word that was saved before it came', async () => {
  const status = { enabled: true, provider: 'google', model: '', literal: false };
  await translateStatusItem.setValue(status);
  const { lookup, card, log, hear, settle, translation } = openLookup({
    entry: null,
    isSlow: true,
  });
  lookup.open(TOWER, LINE, ANCHOR);
  await settle();
  // Not awaited yet: the listener waits for the translation, which is released only below, so
  // awaiting here would hang.
  const saving = hear.save(true);
  await settle();
  // Closing drops the lookup's state, yet the listener still holds the word and the promise it
  // took at the press.
  card.close();
  translation.resolve();
  await saving;
  expect(log.at(-1)).toMatchObject({ lemma: '灯台', gloss: '机器说' });
});
