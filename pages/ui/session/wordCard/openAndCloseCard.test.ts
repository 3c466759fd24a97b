/*
 * Each test clicks words through the fake host, lets time and promises run on with `settle`, and
 * then reads the store, the player or the saved lists. `openFilm` starts a study on a two-line
 * film with a tiny dictionary, and a test changes the backend by assigning to `study.answers`
 * before it clicks. The first tests cover opening, closing, saving and earlier lookups. Later ones
 * change the reader's own language, which decides whether the translator is asked and in which
 * direction.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { listSavedLines, listSavedWords } from '../../../../src/saved';
import { cuesAt } from '../testing/fakePlayer';
import { episodeOf, openStudy } from '../testing/openStudy';
import { loadJapaneseLookup } from './loadJapaneseLookup';

beforeAll(loadJapaneseLookup);
beforeEach(() => {
  // Waiting code moves on only when `settle` advances the clock, so a test can stop halfway
  // through a lookup.
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Even with 0 it lets pending promises continue and runs the timers that are due. Without it an
 * expectation would run before the lookup had finished.
 */
const settle = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
const rect = { left: 1, top: 1, right: 2, bottom: 2, width: 1, height: 1 };
/**
 * Both lines carry the same text, so 'cat' can be clicked on either and the block numbers found on
 * the first line fit the second.
 */
const cues = cuesAt([0, 2000], [2000, 4000]).map((cue) => ({
  ...cue,
  text: 'Pick it up, big cat!',
}));

/** A dictionary of a cat and no more. */
const answers = {
  // A request for one word arrives as a list, and `String(['cat'])` is 'cat'. Any other word, or
  // several at once, gets a single null, meaning no entry.
  LOOKUP_EN: ({ words }: Record<string, unknown>) =>
    String(words) === 'cat'
      ? [{ headword: 'cat', via: 'word', entry: { t: ['n. 猫；猫科动物'], p: '/kæt/' } }]
      : [null],
  LOOKUP_EN_PHRASES: () => [{ text: 'big cat', gloss: '大猫' }],
  TRANSLATE: () => ({ text: '捡' }),
};

/**
 * Options are spread last, so a test that passes its own `answers` replaces the whole table. A
 * text that is no block gives index -1, which the lookup ignores.
 */
async function openFilm(options: Parameters<typeof openStudy>[0] = {}) {
  const study = await openStudy({ answers, ...options });
  study.show(episodeOf('film', cues));
  await settle(80);
  const { blocks = [] } = study.store.get().view?.analysis ?? {};
  const click = (text: string) =>
    study.host.emit.word(
      blocks.findIndex(({ top }) => top === text),
      rect,
    );
  return { ...study, click };
}

test('a click pauses and opens the card of the word that was clicked last', async () => {
  const { click, store, player } = await openFilm();
  player.play();
  click('Pick');
  // This comes before the lookup of 'Pick' has finished and aborts it, so only the card of 'cat'
  // may open.
  click('cat');
  await settle();
  expect(player.paused()).toBe(true);
  expect(store.get().card).toMatchObject({
    lemma: 'cat',
    reading: '/kæt/',
    posText: '名词',
    entry: { senses: [['n. 猫；猫科动物']] },
    saved: false,
    phrases: [{ text: 'big cat', gloss: '大猫' }],
  });
  // It is the first lookup of 'cat', and the card tells of earlier ones only from a count of 2.
  expect(store.get().card?.seen).toBeUndefined();
});

test('ends with the line, whether the card is open or still looked for', async () => {
  const { click, store, host } = await openFilm();
  click('cat');
  await settle();
  expect(store.get().card?.lemma).toBe('cat');
  // The card must go at once, with no `settle` in between.
  host.emit.control('next');
  expect(store.get().card).toBeNull();
  click('cat');
  // Here no card is open yet. The change of line has to stop the running lookup, or its card would
  // open over the wrong line.
  host.emit.control('prev');
  await settle();
  expect(store.get().card).toBeNull();
});

test('knows an English word that was saved when the dictionary gave it another sound', async () => {
  const kept = { lemma: 'cat', lang: 'en', savedAt: '2026-01-01T00:00:00.000Z' };
  // Neither reading equals the '/kæt/' that the dictionary gives now, so a match on the full id
  // would miss both records.
  const saved = ['/kat/', '/kæːt/'].map((reading) => ({ ...kept, id: `cat|${reading}`, reading }));
  const { click, store, host } = await openFilm({ stored: { saved } });
  click('cat');
  await settle();
  expect(store.get().card?.saved).toBe(true);
  // One click on the card has to remove both old records, hence the empty list below.
  host.emit.cardSave(false);
  await settle();
  expect([store.get().card?.saved, await listSavedWords()]).toEqual([false, []]);
});

test('tells where the word was looked up before, and goes there', async () => {
  const { click, store, host, player } = await openFilm();
  click('cat');
  await settle();
  // The second lookup is made from the other line, so that going back to the first is a real move.
  host.emit.control('next');
  await settle(100);
  click('cat');
  await settle();
  // The earlier place is in the same episode, so its title is left out and only the time 0 is
  // told, as '0:00'.
  expect(store.get().card?.seen).toEqual({ count: 2, last: '0:00' });
  host.emit.cardSeen();
  expect([store.get().card, player.now()]).toEqual([null, 0]);
});

test('keeps the word with its sentence, and says when that fails', async () => {
  const { click, store, host, local } = await openFilm();
  click('cat');
  await settle();
  host.emit.cardSave(true);
  await settle();
  expect(store.get().card?.saved).toBe(true);
  expect(await listSavedWords()).toMatchObject([
    {
      lemma: 'cat',
      lang: 'en',
      sentence: 'Pick it up, big cat!',
      episodeId: 'film',
      from: 'app',
      ms: 0,
    },
  ]);

  // From here on changes to the stored list fail. The word was saved before, so what fails is its
  // removal, and the card must go on showing it as saved.
  local.editList = async () => {
    throw new Error('disk full');
  };
  host.emit.cardSave(false);
  await settle();
  expect(store.get()).toMatchObject({ card: { saved: true, sayNote: '收藏没有存上' } });
});

test('a dictionary that fails leaves a card that says so; a missing word is translated', async () => {
  const translateStatus = { enabled: true, provider: 'google', model: '', literal: false };
  const study = await openFilm({ stored: { translateStatus } });
  // The dictionary answers null for this word, so the translator's text takes the place of an
  // entry.
  study.click('Pick');
  await settle();
  expect(study.store.get().card).toMatchObject({
    lemma: 'Pick',
    entry: null,
    error: null,
    fallback: { text: '捡', source: 'Google 翻译' },
  });
  study.answers.LOOKUP_EN = () => ({ error: '词典还没有准备好' });
  study.click('cat');
  await settle();
  expect(study.store.get().card).toMatchObject({ lemma: 'cat', error: '词典还没有准备好' });

  // Another episode closes the card as well, even when its lines are the same.
  study.show(episodeOf('other', cues));
  expect(study.store.get().card).toBeNull();
});

test('nothing is sent to a translator that is switched off', async () => {
  const study = await openFilm({
    settings: { nativeLang: 'de' },
    stored: { translateStatus: { enabled: false, provider: 'google', model: '', literal: false } },
  });
  // Both handlers write here, so the empty list at the end covers the word and its phrases alike.
  const asked: string[] = [];
  study.answers.TRANSLATE = () => asked.push('word');
  study.answers.TRANSLATE_BATCH = () => asked.push('phrases');
  study.click('cat');
  await settle();
  expect(study.store.get().card).toMatchObject({ lemma: 'cat', untranslated: '机翻关着' });
  expect(asked).toEqual([]);
});

test('who reads no Chinese gets the word and its phrases in their own language', async () => {
  const study = await openFilm({
    settings: { nativeLang: 'de' },
    stored: { translateStatus: { enabled: true, provider: 'google', model: '', literal: false } },
  });
  study.answers.TRANSLATE = () => ({ text: 'Katze' });
  // The batch reply has one text for each phrase, in the order asked.
  study.answers.TRANSLATE_BATCH = () => ({ texts: ['große Katze'] });
  study.click('cat');
  await settle();
  expect(study.store.get().card).toMatchObject({
    fallback: { text: 'Katze' },
    phrases: [{ text: 'big cat', gloss: 'große Katze' }],
  });
  study.host.emit.cardSave(true);
  await settle();
  // The translation had arrived before the save, so it was already the word's gloss.
  expect(await listSavedWords()).toMatchObject([{ lemma: 'cat', gloss: 'Katze' }]);

  // The service's message ends up on the card, since this reader gets no other meaning.
  study.answers.TRANSLATE = () => ({ error: '服务暂时不可用（503）' });
  study.click('cat');
  await settle();
  expect(study.store.get().card?.untranslated).toBe('中文没翻出来：服务暂时不可用（503）');

  // Also when it comes after the word was saved and its card closed.
  const late = Promise.withResolvers<unknown>();
  // A promise held open keeps the translation on its way while the word is saved and its card
  // closed.
  study.answers.TRANSLATE = () => late.promise;
  study.click('Pick');
  await settle(1);
  study.host.emit.cardSave(true);
  await settle();
  study.host.emit.cardClose();
  // The save is still waiting for this text and writes the word a second time with it, though the
  // card is gone.
  late.resolve({ text: 'nehmen' });
  await settle();
  expect(await listSavedWords()).toMatchObject([{ lemma: 'pick', gloss: 'nehmen' }, {}]);
});

test('a translator is asked for the word that the dictionary takes it for in its line', async () => {
  const study = await openFilm({
    settings: { nativeLang: 'de' },
    stored: { translateStatus: { enabled: true, provider: 'google', model: '', literal: false } },
  });
  const asked: unknown[] = [];
  // With no phrases, what lands in `asked` comes from the clicked word alone.
  study.answers.LOOKUP_EN_PHRASES = () => [];
  study.answers.TRANSLATE = ({ req }) => {
    const { word, partOfSpeech } = req as Record<string, unknown>;
    asked.push([word, partOfSpeech]);
    return { text: '…' };
  };
  // Five clicks lead to four requests. The past form 'left' is asked as 'leave', the place name as
  // the clicked 'Pick' without a part of speech, and the personal name not at all.
  for (const [headword, sense] of [
    ['shoe', 'n. 鞋'],
    ['left', 'v. 离开（leave 的过去式）'],
    ['pick', 'v. 捡'],
    ['pick', 'n. 匹克（地名）'],
    ['pick', 'n. 匹克（人名）'],
  ]) {
    study.answers.LOOKUP_EN = () => [{ headword, via: 'word', entry: { t: [sense] } }];
    study.click('Pick');
    await settle();
  }
  expect(asked).toEqual([
    ['shoe', 'noun'],
    ['leave', 'verb'],
    ['pick', 'verb'],
    ['Pick', undefined],
  ]);
  // A person's name stays as it is.
  expect(study.store.get().card?.fallback?.text).toBe('Pick');
});

test('who reads only English gets the Chinese dictionary in English', async () => {
  const study = await openFilm({
    settings: { nativeLang: 'en' },
    stored: { translateStatus: { enabled: true, provider: 'openai', model: '', literal: false } },
  });
  // The keys are what the translator is asked: the sense 'n. 猫；猫科动物' loses its 'n. ' first, and
  // the phrase is asked by its Chinese gloss.
  const english: Readonly<Record<string, string>> = {
    '猫；猫科动物': 'cat; feline',
    大猫: 'large cat',
  };
  // An English word is echoed unchanged, which the lookup treats as no translation.
  study.answers.TRANSLATE = ({ req }) => {
    const { word, sourceLang } = req as Record<string, string>;
    return { text: sourceLang === 'en' ? word : english[word ?? ''] };
  };
  // Language models take no batches.
  study.answers.TRANSLATE_BATCH = () => ({ skipped: 'unsupported' });
  study.click('cat');
  await settle();
  expect(study.store.get().card).toMatchObject({
    fallback: { text: 'cat; feline' },
    phrases: [{ text: 'big cat', gloss: 'large cat' }],
  });
  study.host.emit.cardSave(true);
  await settle();
  expect(await listSavedWords()).toMatchObject([{ lemma: 'cat', gloss: 'cat; feline' }]);

  // The dictionary lacks this one, and English says no more of it than the word.
  study.click('Pick');
  await settle();
  expect(study.store.get().card).toMatchObject({ entry: null, untranslated: '' });
});

test('saves lines and finds them again when the subtitles have moved', async () => {
  const { host, store, show } = await openFilm();
  host.emit.cueSave(1);
  await settle();
  expect(await listSavedLines()).toMatchObject([
    { platform: 'local', episodeId: 'film', index: 1, begin: 2000, lang: 'en' },
  ]);
  expect(store.get()).toMatchObject({
    flashText: '已收藏 · 只存在这台电脑上',
    lineSaved: false,
    list: { savedCues: [1], segment: 'words', ctx: { current: 'local:film' } },
  });
  // A new line in front and a shift of 40 ms move the saved line from index 1 at 2000 to index 2
  // at 2040, so neither its index nor its exact time still fits.
  show(
    episodeOf('film', [
      ...cuesAt([0, 900]),
      ...cues.map((cue) => ({ ...cue, begin: cue.begin + 40 })),
    ]),
  );
  await settle();
  expect(store.get().list.savedCues).toEqual([2]);
  // The line is removed by its new index, although it was saved under 1.
  host.emit.cueSave(2);
  await settle();
  expect(store.get()).toMatchObject({ flashText: '已取消收藏', list: { savedCues: [] } });
});

test('who reads neither English nor Chinese gets the sense of a Japanese word in their own language', async () => {
  const token = {
    surface: '猫',
    reading: 'ねこ',
    lemma: '猫',
    pos: '名詞',
    posDetail: '名詞-一般',
  };
  const entry = { kanji: ['猫'], kana: ['ねこ'], pos: ['n'], senses: [['cat']], common: true };
  const study = await openStudy({
    settings: { studyLang: 'ja', nativeLang: 'vi' },
    stored: { translateStatus: { enabled: true, provider: 'google', model: '', literal: false } },
    answers: {
      TOKENIZE_EPISODE: () => [[token]],
      // Every query gets the same entry, whose only sense is the English 'cat'.
      LOOKUP_MANY: ({ queries }) => (queries as unknown[]).map(() => entry),
      TRANSLATE: ({ req }) => ({ text: `vi ${(req as { readonly word: string }).word}` }),
    },
  });
  study.show(
    episodeOf(
      'film',
      cuesAt([0, 2000]).map((cue) => ({ ...cue, text: '猫' })),
      'ja',
    ),
  );
  await settle(100);
  study.host.emit.word(0, rect);
  await settle(100);
  study.host.emit.cardSave(true);
  await settle();
  // The translator was asked for the sense 'cat', not for 猫, so the gloss is 'vi cat'.
  expect(await listSavedWords()).toMatchObject([{ lemma: '猫', gloss: 'vi cat' }]);
});
