// no-i18n: words of other languages
import type { Cue } from '../../core/cue';
import { hasScript } from '../../core/subtitles';

/** Letters that hardly any other of these languages has, and its commonest words. */
const LANGUAGES = [
  {
    lang: 'en',
    marks: '',
    words:
      "the and you is are to of it that what this i'm don't it's have with for not was we they he she my your be do can will just",
  },
  {
    lang: 'fr',
    marks: 'âêîôûœçëÿ',
    words:
      "le les une des du et est pas qui dans pour avec sur plus mais elle je tu nous vous ils elles ce cette sont être avoir au aux se ne c'est j'ai suis oui",
  },
  {
    lang: 'es',
    marks: 'ñ¿¡áíóú',
    words:
      'el los las y es está qué por para pero muy yo eso esto como más bueno vamos tengo hay aquí ahora nada todo usted estoy también sí',
  },
  {
    lang: 'de',
    marks: 'äöüß',
    words:
      'der die das und ist nicht ich du ein eine zu sie wir mit auf den dem ja nein was wie sind haben auch aber mein bin bist hier jetzt',
  },
  {
    lang: 'it',
    marks: 'ìò',
    words:
      'il lo gli che di è non sono sei ma perché ciao questo questa cosa mi ti io lei della del anche grazie molto niente tutto sto ho',
  },
  {
    lang: 'vi',
    marks: 'ăơưđạảấầẩẫậắằẳẵặẹẻẽếềểễệỉịọỏốồổỗộớờởỡợụủứừửữựỳỵỷỹ',
    words:
      'không là của và tôi bạn có được này người một những với cho anh em đi rồi gì đây đó nhé ạ',
  },
  {
    lang: 'pt',
    marks: 'ãõâêôçáíóú',
    words:
      'não você está que é um uma eu isso obrigado obrigada muito com para mas ele ela sim aqui agora tudo bem vou estou também',
  },
  {
    lang: 'nl',
    marks: '',
    words:
      'het een van ik je niet dat op te zijn maar wat voor hij ze hebben naar goed dit deze jij bent heb hier geen nog wel kan ook mijn jouw bij',
  },
  {
    lang: 'sv',
    marks: 'åäö',
    words:
      'och att det är jag inte som på för med har vad ett ska men hon mig dig nej tack här nu kan vill var bara så',
  },
] as const;

/**
 * A telling letter weighs as much as three common words. "Sí, está aquí" has three marks and three
 * words of Spanish, 12 points, against three marks and one word of Portuguese, 10 points.
 */
const MARK_POINTS = 3;

/**
 * Drawn from the table, so a language added there joins the type as well.
 */
export type LatinLang = (typeof LANGUAGES)[number]['lang'];

export const isLatinLang = (lang: string): lang is LatinLang =>
  LANGUAGES.some((language) => language.lang === lang);

/** How much each language's letters and words are in a text, the likeliest language first. */
export function latinPoints(
  text: string,
): readonly { readonly lang: LatinLang; readonly points: number }[] {
  // Marks are compared one character at a time, so an accent stored apart must first join its
  // letter. The word lists have straight apostrophes and small letters: "Don’t" has to become
  // "don't" to be found.
  const plain = text.normalize('NFC').toLowerCase().replaceAll('’', "'");
  const characters = countEach(plain);
  const words = countEach(wordsOf(plain));
  // The sort is stable, so languages with equal points stay in the order of the table. English
  // stands first there and wins when nothing is found.
  return LANGUAGES.map(({ lang, marks, words: its }) => ({
    lang,
    points: MARK_POINTS * sumOf(characters, marks) + sumOf(words, its.split(' ')),
  })).sort((a, b) => b.points - a.points);
}

/**
 * Apostrophes belong to the word, which keeps "c'est" whole; digits and other signs part words.
 * Curly apostrophes part them too, unless the caller has replaced them.
 */
export const wordsOf = (text: string): readonly string[] => text.match(/[\p{L}']+/gu) ?? [];

const OTHER_SCRIPTS = ['ko', 'th', 'ar', 'hi', 'bn', 'ru'] as const;

/** The language of text that is neither Chinese nor Japanese. English when nothing tells another. */
export function guessLatinLanguage(
  cues: readonly Pick<Cue, 'text'>[],
): LatinLang | (typeof OTHER_SCRIPTS)[number] {
  // Blank lines would count towards the total below and make a majority harder to reach.
  const lines = cues.flatMap(({ text }) => text.split('\n')).filter((line) => line.trim() !== '');
  const other = OTHER_SCRIPTS.find(
    (lang) => lines.filter((line) => hasScript(lang, line)).length > lines.length / 2,
  );
  return other ?? latinPoints(lines.join('\n'))[0]?.lang ?? 'en';
}

/**
 * Takes a string as well as a list: a string is walked by whole characters, which gives the counts
 * for the marks.
 */
function countEach(items: Iterable<string>): ReadonlyMap<string, number> {
  const counts = new Map<string, number>();
  for (const item of items) counts.set(item, (counts.get(item) ?? 0) + 1);
  return counts;
}

/**
 * Adds up how often the listed items occur, so a word said five times gives five points. Items
 * that the text lacks add nothing.
 */
const sumOf = (counts: ReadonlyMap<string, number>, items: Iterable<string>) =>
  [...items].reduce((sum, item) => sum + (counts.get(item) ?? 0), 0);
