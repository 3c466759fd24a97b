import { hasKanji, isHiragana, isKanaText, katakanaToHiragana } from '../kana';
import { bestKana, type JmdictEntry } from './jmdict';

const AFTER_KANJI = /[^一-\u9fff々]*$/;

/** はしる for 走っ, read はしっ: only the kana behind the last kanji differ. */
function baseReading(surface: string, lemma: string, reading: string): string {
  const [spoken = '', written = ''] = [
    AFTER_KANJI.exec(surface)?.[0],
    AFTER_KANJI.exec(lemma)?.[0],
  ];
  const [sound, tail] = [reading, spoken].map(katakanaToHiragana) as [string, string];
  const isSame = surface.at(-spoken.length - 1) === lemma.at(-written.length - 1);
  if (!isSame || !isKanaText(sound) || !sound.endsWith(tail)) return '';
  const before = sound.slice(0, sound.length - tail.length);
  // お金ない is looked up as お金がない, and its reading has the が already.
  const isDropped =
    /^[をがに]/.test(written) &&
    before.endsWith(written.charAt(0)) &&
    spoken.charAt(0) !== written.charAt(0);
  const opening = isDropped ? before.slice(0, -1) : before;
  // 来 is read き or こ, but 来る くる.
  const kanji = /来る$/.test(lemma) ? opening.replace(/[きこ]$/, 'く') : opening;
  return kanji + katakanaToHiragana(written);
}

/** The reading of a word's dictionary form; empty for kana. */
export function lookupReadingOf(
  { surface, lemma, reading }: { surface: string; lemma: string; reading: string },
  entry?: JmdictEntry | null,
): string {
  if (entry) {
    // 嘘 reads うそ, although many write ウソ.
    const kana = hasKanji(surface)
      ? entry.kana.toSorted((a, b) => Number(isHiragana(b)) - Number(isHiragana(a)))
      : entry.kana;
    return bestKana({ kana }, reading) ?? '';
  }
  if (!hasKanji(surface)) return '';
  return lemma === surface ? reading : baseReading(surface, lemma, reading);
}
