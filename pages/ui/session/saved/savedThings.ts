/*
 * Holds the learner's saved words and lines in memory, finds which lines belong to cues of the
 * running episode, and tells the panels. News from the stores or the sync settings replaces one
 * variable and then runs through the same matching, which places the lines, looks for missing
 * texts and shows the result. Saving and removing write to the store without touching the copies
 * here; those change when the followers report. Loading reads everything once, and closing ends
 * the following.
 */
import {
  accountPrefsItem,
  isLinesSyncOn,
  lineSyncAllowed,
  syncFlagsItem,
} from '../../../../src/account/accountStatus';
import {
  backfillLineTexts,
  backfillSavedLineTexts,
  backfillSavedSentences,
  backfillSavedWordSentences,
  firstSegment,
  followSavedLines,
  followSavedWords,
  isWordOnCard,
  langOfSavedLine,
  removeSavedLine,
  removeSavedWord,
  type SavedLine,
  type SavedSegment,
  type SavedWord,
  savedSegment,
  storeSavedLine,
  type WordOnCard,
} from '../../../../src/saved';
import { storageItem } from '../../../../src/storage/storageItem';
import type { ListSegment } from '../../stores/study';
import { TOLD_ONCE_MS } from '../screens/howLongNoticesStay';
import type { Study } from '../study';
import { keptLangOf, lineRecordOf, linesByCue } from './lineRecord';

/** The learner was told that saved lines stay on this computer. */
const linesHintShown = storageItem<boolean>('local:linesHintShown', { fallback: false });

const SYNCED_PLATFORMS = ['youtube', 'netflix'] as const;
/**
 * Stands in until the account's settings and flags have been read.
 */
const NO_SYNC = { prefs: accountPrefsItem.fallback, flags: syncFlagsItem.fallback };

/** The learner's saved words and lines, beside the episode they may belong to. */
export interface SavedThings {
  load(): Promise<void>;
  hasWord(word: WordOnCard): boolean;
  wordIds(): ReadonlySet<string>;
  /** Saves a line of the episode or takes it off the list. */
  toggleLine(index: number): void;
  removeLine(id: string): void;
  removeWord(id: string): void;
  setSegment(segment: ListSegment): void;
  /** Marks the current line on the panel. */
  markLine(index: number): void;
  /** Another episode, or none: finds its saved lines, and the texts that they lack. */
  match(): void;
  /** Tells the learning panel. */
  show(): void;
  close(): void;
}

export function createSavedThings(study: Study, onWords: () => void): SavedThings {
  const { platform } = study.config;
  let words: readonly SavedWord[] = [];
  let wordIds: ReadonlySet<string> = new Set();
  let lines: readonly SavedLine[] = [];
  /** The saved lines of this episode. */
  let placed: ReadonlyMap<number, SavedLine> = new Map();
  let sync = NO_SYNC;
  let segment: ListSegment = 'words';
  // Starts as true so that a line saved before the stored value is read brings no hint.
  let isHintShown = true;
  let missing: { lines: readonly string[]; words: readonly string[] } = { lines: [], words: [] };

  // Null means that there is no such cue, as with index -1; true and false tell whether the cue is
  // saved.
  function markLine(index: number) {
    const hasLine = study.running()?.episode.primary.cues[index] !== undefined;
    study.screens()?.subtitles.setLineSaved(hasLine ? placed.has(index) : null);
  }

  function show() {
    const list = study.screens()?.sidebar;
    const running = study.running();
    if (!list) return;
    const hasEpisode = running !== null;
    list.setSaved(words);
    list.setSavedSegment(segment);
    // The current episode is named as platform and id joined by a colon, or null where none runs.
    // Missing texts are told just while an episode runs.
    list.setLines(lines, {
      current: running && `${platform}:${running.episode.id}`,
      synced: isLinesSyncOn(sync.prefs),
      blocked: SYNCED_PLATFORMS.filter((each) => !lineSyncAllowed(sync.flags, each)),
      missing: hasEpisode ? missing.lines : [],
      missingWords: hasEpisode ? missing.words : [],
    });
    // The keys come in the order of the cues, because linesByCue sorts its places before it builds
    // the map.
    list.transcript.setSavedCues([...placed.keys()]);
    markLine(running?.playback.currentIndex() ?? -1);
  }

  /** Lines that came from another device get the text that this episode has for them. */
  function fillIn() {
    // Without an episode, or where syncing is off or not allowed for this platform, the old lists
    // are emptied, so that no gap of an earlier episode stays on show.
    const episode = study.running()?.episode;
    const isShared = isLinesSyncOn(sync.prefs) && lineSyncAllowed(sync.flags, platform);
    if (!episode || !isShared) {
      missing = { lines: [], words: [] };
      return;
    }
    const [foundLines, foundWords] = [
      backfillSavedLineTexts(lines, episode),
      backfillSavedWordSentences(words, episode),
    ];
    missing = { lines: foundLines.missing, words: foundWords.missing };
    // What was found is written in the background. A failed write is logged and does not hold up
    // the matching.
    if (foundLines.texts.size > 0) {
      backfillLineTexts(foundLines.texts, keptLangOf(study)).catch((error: unknown) => {
        console.warn('[Tessaline] 句子原文没有补上：', error);
      });
    }
    if (foundWords.texts.size > 0) {
      backfillSavedSentences(foundWords.texts).catch((error: unknown) => {
        console.warn('[Tessaline] 单词原句没有补上：', error);
      });
    }
  }

  // The order matters: show reads both the placed lines and the missing texts, so it comes last.
  function match() {
    const episode = study.running()?.episode;
    const studied = study.pack().id;
    // One from another device may be in any language.
    const ofLang = lines.filter((line) => (langOfSavedLine(line) ?? studied) === studied);
    // A line whose language is unknown counts as one in the studied language. Without an episode
    // the map is emptied, so no mark of the last one remains.
    placed = episode ? linesByCue(ofLang, platform, episode) : new Map();
    fillIn();
    show();
  }

  function keepWords(changed: readonly SavedWord[]) {
    words = changed;
    // A new set each time, so one handed out earlier stays as it was.
    wordIds = new Set(changed.map(({ id }) => id));
    match();
    // Called after the words, their ids and the panels are up to date, so the listener can ask for
    // the new state.
    onWords();
  }

  function keepLines(changed: readonly SavedLine[]) {
    lines = changed;
    match();
  }

  function keepSync(change: Partial<typeof sync>) {
    // Prefs and flags arrive separately; the merge keeps the half that this change does not bring.
    // Both decide what is filled in and shown, hence the new match.
    sync = { ...sync, ...change };
    match();
  }

  /** Tells where a new line will be. */
  function flashSaved() {
    const isLocal = platform === 'local';
    // Wanted just once, for lines of a streaming platform while their sync is off. Local lines get
    // their own short note each time instead.
    const isHint = !isLocal && !isHintShown && !isLinesSyncOn(sync.prefs);
    if (isHint) {
      // Set before the write, so a second line saved in this session gets the short message even
      // if storing fails.
      isHintShown = true;
      linesHintShown.setValue(true).catch(() => undefined); // it is shown once more, then
      study.flash('已收藏 · 只存在这台电脑上，可在收藏页打开句子跨设备', TOLD_ONCE_MS);
    } else study.flash(isLocal ? '已收藏 · 只存在这台电脑上' : '已收藏');
  }

  // Following starts here and not in load, so changes are heard even while the first read is under
  // way.
  const followedWords = followSavedWords(keepWords);
  const followedLines = followSavedLines(keepLines);
  const watches = [
    followedWords.stop,
    followedLines.stop,
    accountPrefsItem.watch((prefs) => keepSync({ prefs })),
    syncFlagsItem.watch((flags) => keepSync({ flags })),
  ];

  return {
    async load() {
      const unread = (warning: string) => (error: unknown) => console.warn(warning, error);
      // Each read handles its own failure, so one that fails does not keep the others from being
      // used. A hint that cannot be read counts as not shown yet.
      const [wasShown, chosen] = await Promise.all([
        linesHintShown.getValue().catch(() => false),
        savedSegment.getValue().catch(() => null),
        // Each as soon as it is read: what is heard of it later is newer.
        followedWords.read().then(keepWords, unread('[Tessaline] 读取收藏失败，先当作没有：')),
        followedLines
          .read()
          .then(keepLines, unread('[Tessaline] 读取收藏的句子失败，先当作没有：')),
        accountPrefsItem.getValue().then(
          (prefs) => keepSync({ prefs }),
          () => undefined,
        ),
        syncFlagsItem.getValue().then(
          (flags) => keepSync({ flags }),
          () => undefined,
        ),
      ]);
      isHintShown = wasShown;
      // Without a stored choice the first tab depends on whether there are saved lines, so this
      // has to wait until they are read.
      segment = chosen ?? firstSegment(lines.length > 0);
      show();
    },
    hasWord: (word) => words.some((saved) => isWordOnCard(saved, word)),
    wordIds: () => wordIds,

    toggleLine(index) {
      const running = study.running();
      const cue = running?.episode.primary.cues[index];
      if (!running || !cue) return;
      // The placed lines decide the direction: a cue with a saved line loses it, any other cue
      // gets one.
      const known = placed.get(index);
      if (known) {
        study.flash('已取消收藏');
        removeSavedLine(known.id).catch(study.failed('取消收藏没有存上'));
        return;
      }
      // The message comes before the store has answered; a failed write goes to study.failed
      // afterwards.
      flashSaved();
      const { episode, secondLines, languages } = running;
      const text = secondLines.textAt(index);
      const translation = text ? { text, lang: languages.target } : undefined;
      // The translation is left out altogether where the second line has no text, and not stored
      // as undefined.
      const line = { ...lineRecordOf(study, episode, cue), ...(translation && { translation }) };
      storeSavedLine(line).catch(study.failed('收藏没有存上'));
    },
    removeLine: (id) => void removeSavedLine(id).catch(study.failed('删除收藏的句子失败')),
    removeWord: (id) => void removeSavedWord(id).catch(study.failed('删除收藏失败')),
    setSegment(chosen) {
      segment = chosen;
      study.screens()?.sidebar.setSavedSegment(chosen);
      // The 'stuck' list is shown but not remembered, so the next load goes by the choice stored
      // before it.
      if (isStoredSegment(chosen)) savedSegment.setValue(chosen).catch(() => undefined);
    },
    markLine,
    match,
    show,
    close() {
      // Ends the two followers and both sync watches; the object cannot be started again.
      for (const stop of watches) stop();
    },
  };
}

const isStoredSegment = (segment: ListSegment): segment is SavedSegment => segment !== 'stuck';
