/*
 * Marks saved Japanese words in rendered lines with a `data-saved` attribute, and colours them
 * through one style element that follows the settings. The saved items become a set of lemmas,
 * which the hook hands out; marking takes such a set along with containers and analyses that match
 * by index. Attributes and colour are independent, so a new colour needs no new marking.
 */
import type { SavedWord } from '../../../../src/saved';
import {
  HIGHLIGHT_COLORS,
  HIGHLIGHT_PERCENT,
  type HighlightColor,
} from '../../../../src/settings/choices/savedWordColors';
import { loadSettings, watchSettings } from '../../../../src/settings/settingsStore';
import { followedByFirst } from '../../../../src/state/followedByFirst';
import { followValue } from '../../../../src/state/followValue';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { hasKanji, isKanaText } from '../../../../src/text/kana';
import type { Word } from '../../../../src/text/words';
import { useObservable } from '../../kit';
import { type SavedItems, savedItems } from './savedItems';

const STYLE_ID = 'wq-saved-highlight';

/**
 * A word saved without a language counts as Japanese.
 */
export const savedJapaneseLemmas = (words: readonly SavedWord[]): ReadonlySet<string> =>
  new Set(words.filter(({ lang = 'ja' }) => lang === 'ja').map(({ lemma }) => lemma));

/**
 * Tested on what follows the stem: in そうじした that is した, which begins with し.
 */
const FORM_OF_SURU = /^(?:し|す|さ|せ|でき)/;

/** 掃除 stands there as そうじ, or そうじした, and was saved so: older versions knew its kana only. */
function isSavedInKana(
  { surface, lemma, pos, posDetail }: Word,
  lemmas: ReadonlySet<string>,
): boolean {
  // Only a noun whose lemma has kanji but which stands in kana can match this way.
  if (pos !== '名詞' || !hasKanji(lemma) || !isKanaText(surface)) return false;
  if (posDetail !== '動詞-自立') return lemmas.has(surface);
  // Tries every split that leaves at least one character for the verb. For そうじした `end` runs from 0
  // to 4, and 3 gives そうじ and した.
  return Array.from(surface, (_, end) => end).some(
    (end) => FORM_OF_SURU.test(surface.slice(end)) && lemmas.has(surface.slice(0, end)),
  );
}

/** Which blocks of a line are saved words. */
function savedBlocksOf(
  analysis: Pick<CueAnalysis, 'blocks' | 'words'> | undefined,
  lemmas: ReadonlySet<string>,
): ReadonlySet<number> {
  const saved = new Set<number>();
  if (!analysis || lemmas.size === 0) return saved;
  for (const [index, { kind, word }] of analysis.blocks.entries()) {
    const its = kind === 'punct' ? undefined : analysis.words[word];
    // The index is that of the block, not of the word, so all blocks of a saved word are marked.
    if (its && (lemmas.has(its.lemma) || isSavedInKana(its, lemmas))) saved.add(index);
  }
  return saved;
}

/** Marks the saved words among those that stand in each container, and unmarks the others. */
export function markSavedWords(
  containers: readonly (Element | null | undefined)[],
  analyses: readonly (CueAnalysis | undefined)[],
  lemmas: ReadonlySet<string>,
): void {
  for (const [index, container] of containers.entries()) {
    const saved = savedBlocksOf(analyses[index], lemmas);
    for (const word of container?.querySelectorAll<HTMLElement>('[data-block]') ?? []) {
      // Sets or removes the attribute, so a repeated call also clears words no longer saved.
      // Without an analysis or lemmas, every mark in the container goes.
      word.toggleAttribute('data-saved', saved.has(Number(word.dataset.block)));
    }
  }
}

export function highlightCss(color: HighlightColor | 'off'): string {
  if (color === 'off') return '';
  const ground = `color-mix(in srgb, ${HIGHLIGHT_COLORS[color]} ${HIGHLIGHT_PERCENT}%, transparent)`;
  return `[data-saved] { background: ${ground}; border-radius: 4px; }`;
}

/** Marked words have the colour that the learner chose. */
function colorMarks() {
  const style = document.createElement('style');
  style.id = STYLE_ID;
  document.head.append(style);
  const show = ({ cvHighlight }: { readonly cvHighlight: HighlightColor | 'off' }) => {
    style.textContent = highlightCss(cvHighlight);
  };
  followValue({ load: loadSettings, watch: watchSettings }, show, (error) =>
    console.warn('[Tessaline] 读不到设置：', error),
  );
}

let latest: { readonly words: SavedItems['words']; readonly lemmas: ReadonlySet<string> } = {
  words: [],
  lemmas: new Set(),
};

function lemmasOf({ words }: SavedItems): ReadonlySet<string> {
  // Compared by identity: while the words array stays the same object, callers get the same set,
  // even if other saved items changed.
  if (words !== latest.words) latest = { words, lemmas: savedJapaneseLemmas(words) };
  return latest.lemmas;
}

const markedItems = followedByFirst(savedItems, colorMarks);

/** The lemmas of the saved Japanese words. */
export const useSavedLemmas = (): ReadonlySet<string> => useObservable(markedItems, lemmasOf);
