/*
 * Turns a click on a word into a card, and the card's buttons into saved or removed records. A
 * click is frozen into a `Clicked` and goes down the Japanese or the English path, where `show`
 * opens the card and translations and phrases are filled in as they arrive. `looking`, `shown` and
 * `lastSpot` are shared by all of this and belong to the latest lookup. A new click, a change of
 * line or closing the card aborts `looking`, so code that resumes after a wait must check its
 * signal before it touches the card or `shown`.
 */
import { friendlyError } from '../../../../src/background/friendlyError';
import { type Cue, cueSentence } from '../../../../src/core/cue';
import { overlappingIndexes } from '../../../../src/core/cueAtTime';
import type { Episode } from '../../../../src/core/episode';
import { refTimeOf } from '../../../../src/core/referenceTime';
import { truncate } from '../../../../src/core/truncate';
import {
  type LookupSpot,
  removeWordOnCard,
  type StuckKind,
  saveWord,
  type WordOnCard,
} from '../../../../src/saved';
import { hasWordCards, isChinese, isJapanese } from '../../../../src/settings/languagesToStudy';
import { inBackground } from '../../../../src/state/inBackground';
import { applicationTables } from '../../../../src/text/conversion';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import {
  type EnglishResult,
  type PhraseHit,
  type WordToTranslate,
  wordToTranslate,
} from '../../../../src/text/englishLookup';
import { glossesFor } from '../../../../src/text/glossTable';
import { categoryColors, currentRules } from '../../../../src/text/rules';
import type { RubyBlock, Word } from '../../../../src/text/words';
import { isStudyWord } from '../../../../src/text/wordsWorthStudying';
import {
  LONGEST_TRANSLATED,
  translationRequests,
  translatorName,
  untranslatedText,
} from '../../../../src/translation';
import type { CardRect, WordCardData } from '../../stores/study';
import { SENTENCE_MS } from '../screens/howLongNoticesStay';
import type { RunningEpisode, Study } from '../study';
import { type BuildWordCardData, isUnknownWord, shownOn, type WordDraft } from './japaneseCard';
import { lookUpJapanese } from './loadJapaneseLookup';
import { countLookup } from './lookedUpBefore';
import { englishCardOf, findPhrases, lookUpEnglish } from './lookUpEnglish';
import type { FoundWord } from './lookUpJapanese';

/** From a click on a word to its card, and from the card to the saved word. */
export interface WordLookup {
  /**
   * `block` is a position in the blocks of the current line. A click that matches no word does
   * nothing.
   */
  onWordClick(block: number, rect: CardRect): void;
  /** The saved words are other ones. */
  refreshSaved(): void;
  /** Another line is the current one. */
  lineChanged(): void;
  /**
   * Also stops a lookup whose card has not opened yet.
   */
  closeCard(): void;
  isOpen(): boolean;
}

/** A word of the current line, as it was clicked. */
interface Clicked {
  readonly word: Word;
  readonly block: RubyBlock;
  readonly line: CueAnalysis;
  readonly cue: Cue;
  readonly index: number;
  /**
   * Taken at the click, so the languages and the episode stay those of the click while the lookup
   * waits.
   */
  readonly running: RunningEpisode;
  readonly rect: CardRect;
}

interface ToTranslate extends Clicked {
  /** In place of the word as it stands in the line. */
  readonly asked?: WordToTranslate;
}

interface CardWord extends WordDraft {
  /**
   * `showFallback` takes a card without a language for Japanese.
   */
  readonly lang?: string;
  /**
   * Spread over the draft's own fields when the word is saved, so where both have a field, this
   * one wins.
   */
  readonly onCard: ReturnType<typeof shownOn>;
  readonly cue: Cue;
  readonly index: number;
  readonly episode: Episode;
  /** A machine's translation that is still on its way; empty where there is none. */
  readonly translation?: Promise<string>;
}

/** An え right after a word only stretches it. */
function isDrawnOut({ word, line }: Clicked): boolean {
  // For the first word the index is -1, so `before` is undefined and the answer is false.
  const before = line.words[line.words.indexOf(word) - 1];
  const isFiller = word.pos === 'フィラー' && word.surface === 'え';
  // The two must touch: after a word that ends at 3, an え starting at 3 stretches it, while one
  // starting at 4 stands alone. After a symbol it also counts as a word of its own.
  return isFiller && before?.end === word.start && before.pos !== '記号';
}

export function createWordLookup(
  study: Study,
  deps: {
    readonly buildWordCardData: BuildWordCardData;
    readonly saved: {
      hasWord(word: WordOnCard): boolean;
      wordIds(): ReadonlySet<string>;
    };
    /** Goes where the word was looked up before. */
    goTo(spot: LookupSpot): void;
    nudge(line: number, kind: StuckKind): void;
  },
): WordLookup {
  const { saved } = deps;
  // Belongs to the latest click. An aborted controller can't be used again, so each accepted click
  // makes a new one.
  let looking = new AbortController();
  // The word on the open card, null when there is none. It is replaced by a copy when a
  // translation starts and when it arrives.
  let shown: CardWord | null = null;
  // Overwritten by each `show`, also with null, so that a card never leads to the place of the
  // word before it.
  let lastSpot: LookupSpot | null = null;

  const card = study.host.createCard({
    voiceName: () => study.settings().cvVoice,
    beforeSpeak: study.player.pause,
    onClose() {
      looking.abort();
      shown = null;
    },
    // Does nothing where `countLookup` gave no place: at the first lookup, or when the last one
    // was on the web or has a negative time.
    onSeen() {
      const spot = lastSpot;
      if (!spot) return;
      card.close();
      deps.goTo(spot);
    },
    onSave,
  });

  async function onSave(isWanted: boolean) {
    // Kept in a local, since the card may close or show another word during the waits below.
    const word = shown;
    if (!word) return;
    if (isWanted) study.count('saved_word');
    try {
      // The word is stored at once, without its pending translation, so a slow translator can't
      // hold up or lose the save.
      if (isWanted) await saveWord(savedRecordOf(word));
      else await removeWordOnCard(word);
      // By now another card may be open, whose button must not change.
      if (shown === word) card.setSaved(isWanted);
      // Undefined when no translation is on its way and empty when it failed. In both cases the
      // first save stands.
      const gloss = isWanted && (await word.translation);
      // The learner may have removed the word during the wait, and saving it again would bring it
      // back.
      if (gloss && saved.hasWord(word)) await saveWord(savedRecordOf({ ...word, gloss }));
    } catch (error) {
      const problem = '收藏没有存上';
      // The open card would cover what the screen says.
      if (shown !== word) return study.failed(problem)(error);
      console.warn(`[Tessaline] ${problem}：`, error);
      card.setProblem(problem);
    }
  }

  // Sentence, time and index come from the line that was clicked, not from the one that is current
  // when the button is pressed.
  function savedRecordOf(word: CardWord) {
    const { lemma, reading, pos, gloss, lang, onCard, cue, index, episode } = word;
    const { platform, savedFrom } = study.config;
    return {
      lemma,
      reading,
      pos,
      gloss,
      ...onCard,
      sentence: cueSentence(cue),
      platform,
      episodeId: episode.id,
      episodeTitle: episode.title,
      cueIndex: index,
      ms: refTimeOf(cue),
      ...(lang && { lang }),
      from: savedFrom,
    };
  }

  /** Opens the card. */
  async function show(
    { cue, index, running, rect }: Clicked,
    { data, draft }: { readonly data: WordCardData; readonly draft: WordDraft },
    isCounted: boolean,
    signal: AbortSignal,
  ) {
    const { episode } = running;
    const word = { ...draft, ...(data.lang && { lang: data.lang }) };
    // Comes before the wait, so it happens even if the lookup is aborted while it is being
    // counted.
    deps.nudge(index, 'lookup');
    const here = {
      platform: study.config.platform,
      episodeId: episode.id,
      title: episode.title,
      ms: refTimeOf(cue),
      cueIndex: index,
    };
    // A count that can't be kept gives undefined and not an error, so the card opens all the same.
    const before = isCounted ? await countLookup(word, here) : undefined;
    // The line may have changed during the count. The lookup then stays counted, but no card
    // opens.
    signal.throwIfAborted();
    // Nothing waits from here to the opening, so the place, the word and the card change together.
    lastSpot = before?.lastSpot ?? null;
    shown = { ...word, onCard: shownOn(data, draft), cue, index, episode };
    card.open({ ...data, saved: saved.hasWord(word), ...(before && { seen: before.seen }) }, rect);
  }

  // An empty answer means there is nothing worth showing. It takes no signal, because a save may
  // still want the text after the card has closed.
  async function translate({ word, line, running, asked }: ToTranslate, sourceLang: string) {
    if (asked?.isPerson) return running.languages.target === sourceLang ? '' : asked.word;
    // `asked` is spread after `word` and so replaces it: for a clicked 'left' that stands for
    // 'leave', the request says 'leave'. The reading and the languages come later and can't be
    // replaced by it.
    const req = {
      task: 'gloss',
      text: truncate(line.text, LONGEST_TRANSLATED),
      word: word.surface,
      ...asked,
      reading: sourceLang === 'ja' ? word.reading : '',
      sourceLang,
      lang: running.languages.target,
      episode: running.episode.id,
    } as const;
    const text = await translationRequests.translate({ req });
    // Some translators explain an English word in English, the others only say it again.
    const isSame = sourceLang === req.lang && text.toLowerCase() === req.word.toLowerCase();
    // From English to English, 'Cat' for 'cat' tells nothing and becomes an empty text.
    return isSame ? '' : text;
  }

  /**
   * A machine's translation, which is kept with the word, also where the learner has saved it and gone
   * on before the translation came.
   */
  async function showTranslation(
    clicked: ToTranslate,
    sourceLang: string,
    signal: AbortSignal,
    /** The dictionary is no help: the learner is told why there is none. */
    isNeeded = false,
  ) {
    // The card may have been closed since it opened, and then there is no word to add a
    // translation to.
    if (!shown) return;
    if (!study.translator()?.enabled) {
      if (isNeeded) card.setUntranslated('机翻关着');
      return;
    }
    const translation = translate(clicked, sourceLang);
    // This copy never rejects. `onSave` waits for it and reads a failure as an empty text, while
    // the error itself is handled below.
    shown = { ...shown, translation: translation.catch(() => '') };
    try {
      const text = await translation;
      // Has to come before `shown` is touched, which may be null or another word by now.
      signal.throwIfAborted();
      if (!text) {
        if (isNeeded) card.setUntranslated('');
        return;
      }
      card.setFallback(text, translatorName(study.translator()));
      // A save from now on has the gloss from the start, so the pending promise is dropped and no
      // second save follows.
      shown = { ...shown, gloss: text, translation: undefined };
    } catch (error) {
      // An abort thrown inside the `try` lands here too. It is passed on and not reported as a
      // failure of the translator.
      signal.throwIfAborted();
      console.warn('[Tessaline] 翻译服务查词失败：', error);
      if (isNeeded) card.setUntranslated(untranslatedText(friendlyError(error)));
    }
  }

  /** For a word that no dictionary has. */
  async function showFallback(clicked: Clicked, card: WordCardData, signal: AbortSignal) {
    // `card` is the card's data here and hides the outer `card` that draws on the screen.
    if (isUnknownWord(card)) await showTranslation(clicked, card.lang ?? 'ja', signal);
  }

  /** An え that only stretches the word before is in no dictionary. */
  async function findJapanese(clicked: Clicked): Promise<FoundWord> {
    const { word, line, running } = clicked;
    if (isDrawnOut(clicked)) return { word, entry: null, error: null, zh: [] };
    const table = await applicationTables.loadZhGloss();
    return lookUpJapanese(line, word, {
      glossMany: (words) => words.map(({ lemma, reading }) => glossesFor(table, lemma, reading)),
      readsChinese: isChinese(running.languages.target),
    });
  }

  async function lookUpInJapanese(clicked: Clicked, signal: AbortSignal) {
    const { line, block } = clicked;
    // The card and the count go by `found.word`, the answer of the lookup, while `translate` later
    // takes `clicked.word`.
    const found = await findJapanese(clicked);
    signal.throwIfAborted();
    // The line's hits that overlap the clicked block.
    const hits = overlappingIndexes(line.hits, block).flatMap((index) => line.hits[index] ?? []);
    const built = deps.buildWordCardData(found.word, found, {
      hits,
      savedIds: saved.wordIds(),
      colors: categoryColors(currentRules()),
    });
    // A word that isn't worth studying still gets its card, but the lookup isn't counted and
    // nothing is told of earlier ones.
    await show(clicked, built, isStudyWord(found.word), signal);
    await showFallback(clicked, built.data, signal);
    const { target } = clicked.running.languages;
    // These readers need no further translation. For a Vietnamese reader the draft's gloss 'cat'
    // is sent on as an English word.
    const readsDictionary = isChinese(target) || target === 'en' || target === 'ja';
    if (readsDictionary || !built.draft.gloss) return;
    // Others get the English sense that fits the line in their own language.
    await showTranslation({ ...clicked, asked: { word: built.draft.gloss } }, 'en', signal);
  }

  /**
   * The dictionary explains phrases in Chinese, which not everybody reads. For readers of English that is
   * translated, since the phrase itself would only be said again.
   */
  async function translatePhrases(hits: readonly PhraseHit[], clicked: Clicked) {
    if (hits.length === 0 || !study.translator()?.enabled) return hits;
    const { languages, episode } = clicked.running;
    const lang = languages.target;
    // For 'big cat' with the gloss 大猫, a reader of English has 大猫 translated and a reader of
    // German 'big cat'.
    const texts = hits.map(({ text, gloss }) => (lang === 'en' ? gloss : text));
    const sourceLang = lang === 'en' ? 'zh-Hans' : 'en';
    const req = { texts, sourceLang, lang, episode: episode.id };
    // A failed batch isn't the end: with no texts in hand, each phrase is asked for on its own
    // below.
    const reply = await translationRequests.translateAll({ req }).catch(() => undefined);
    const together = reply && 'texts' in reply ? reply.texts : [];
    // Language models take one text at a time.
    const one = (word: string) =>
      translate({ ...clicked, asked: { word } }, sourceLang).catch((error: unknown) => {
        // One failing phrase must not take the others with it.
        console.warn('[Tessaline] 翻译服务查短语失败：', error);
        return '';
      });
    return Promise.all(
      hits.map(async (hit, at) => {
        // `||` also catches an empty text in the batch, which is then asked for singly.
        const gloss = together[at] || (await one(texts[at] ?? ''));
        // Where both ways brought nothing, the dictionary's Chinese stays.
        return { ...hit, gloss: gloss ? String(gloss) : hit.gloss };
      }),
    );
  }

  /** For who reads no Chinese, which comes only where this fails. */
  function translateEnglish(clicked: Clicked, found: EnglishResult | null, signal: AbortSignal) {
    // Only the first sense is used, without its part of speech: 'n. 猫；猫科动物' becomes '猫；猫科动物'. It
    // is undefined when the dictionary lacks the word.
    const chinese = found?.entry.t[0]?.replace(/^[a-z]+\.\s*/, '');
    if (clicked.running.languages.target === 'en' && chinese) {
      return showTranslation({ ...clicked, asked: { word: chinese } }, 'zh-Hans', signal, true);
    }
    // A reader of English also ends here when there is no entry. If the translator only repeats
    // the word, the card is marked as untranslated.
    const asked = wordToTranslate(clicked.word.surface, found);
    return showTranslation({ ...clicked, asked }, 'en', signal, true);
  }

  async function lookUpInEnglish(clicked: Clicked, signal: AbortSignal) {
    const readsChinese = isChinese(clicked.running.languages.target);
    // Started before the word is looked up, so that the two searches run side by side.
    const found = findPhrases(clicked.line, clicked.word);
    const phrases = readsChinese ? found : found.then((hits) => translatePhrases(hits, clicked));
    const result = await lookUpEnglish(clicked.line, clicked.word);
    // For readers of other languages the draft's gloss is emptied below, so a save before the
    // translation arrives stores no Chinese.
    const { data, draft } = englishCardOf(clicked.word, clicked.line, result);
    signal.throwIfAborted();
    // A Chinese meaning among their words helps nobody who can't read it.
    const built = readsChinese
      ? { data, draft }
      : { data: { ...data, awaitsTranslation: true }, draft: { ...draft, gloss: '' } };
    await show(clicked, built, true, signal);
    // Phrases are added only once the card is open, and the translation of the word doesn't wait
    // for them.
    const shownPhrases = phrases.then((hits) => {
      if (!signal.aborted) card.setPhrases(hits);
    });
    if (readsChinese) await showFallback(clicked, data, signal);
    else await translateEnglish(clicked, result.entry, signal);
    // Awaited at the end so that a failure in the phrases still belongs to this lookup.
    await shownPhrases;
  }

  function closeCard() {
    // Comes first and without a condition, since a lookup may be running with no card open.
    looking.abort();
    if (card.isOpen()) card.close();
  }

  return {
    onWordClick(block, rect) {
      const { id } = study.pack();
      const running = study.running();
      // Ignored without a message while signed out, while a drill is being typed or with no
      // episode running.
      if (!study.isSignedIn() || study.drills().isTyping() || !running) return;
      if (!hasWordCards(id)) {
        study.flash('查词暂时只支持日语和英语，先看下面的译文', SENTENCE_MS);
        return;
      }
      const index = running.playback.currentIndex();
      const cue = running.episode.primary.cues[index];
      const line = running.analyses.lineAt(index);
      const clickedBlock = line?.blocks[block];
      // With no such block the index is -1, which finds no word, and the click is dropped before
      // anything is paused or counted.
      const word = line?.words[clickedBlock?.word ?? -1];
      if (!cue || !line || !clickedBlock || !word) return;

      running.playback.pause();
      study.count('lookup');
      // Ends the lookup of the click before, whose card or translation could otherwise arrive
      // after this one.
      looking.abort();
      looking = new AbortController();
      const clicked = { word, block: clickedBlock, line, cue, index, running, rect };
      inBackground(looking.signal, (signal) =>
        isJapanese(id) ? lookUpInJapanese(clicked, signal) : lookUpInEnglish(clicked, signal),
      );
    },
    refreshSaved() {
      // The list may have been changed elsewhere while the card is open. With no card there is
      // nothing to update.
      if (shown) card.setSaved(saved.hasWord(shown));
    },
    // The card is about a word of the line before.
    lineChanged: closeCard,
    closeCard,
    isOpen: card.isOpen,
  };
}
