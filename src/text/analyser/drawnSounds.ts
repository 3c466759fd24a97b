// no-i18n: Japanese sounds
// People call お母さーん and say いただきまーす, and the dictionary knows お母さん and いただきます.
import { hasKanji, katakanaToHiragana } from '../kana';
import type { Token } from '../token';

/** A bar, or in Osaka a small letter: 気ぃつけて. */
const BAR =
  /(?<=[気血胃火])ぃ|(?<=[目手毛背])ぇ|(?<=歯)ぁ|(?<=[ぁ-ゖ一-\u9fff々])ー+|(?<=[ァ-ヶ])ー+(?=[！!？?]|$)/g;
/** は〜い is drawn out, 月曜から〜金曜 is not. */
const WAVE = /(?<=[ぁ-ゖ])[〜～]+(?=[ぁ-ゖ！!？?。、…♪」』\s]|$)/g;

/** The letters that may be written as a bar, by the sound that they draw out: とーい, おかーさん. */
const VOWELS: readonly (readonly [sounds: string, vowels: string])[] = [
  ['あかさたなはまやらわがざだばぱゃ', 'あ'],
  ['いきしちにひみりぎじぢびぴ', 'い'],
  ['うくすつぬふむゆるぐずづぶぷゅ', 'う'],
  ['えけせてねへめれげぜでべぺ', 'いえ'],
  ['おこそとのほもよろごぞどぼぽょ', 'うお'],
];
const vowelsAfter = (letter: string) =>
  VOWELS.find(([sounds]) => sounds.includes(letter))?.[1] ?? '';

/** How much likelier a sentence must become: ずーっと and よーし are words of their own. */
const KNOWN_BONUS = 9000;
/** も is likely anywhere, but もー is もう. */
const LOST_LETTER = 1500;
/** So many letters on each side tell what a word is. */
const NEAR = 20;

export interface SpokenText {
  /** The text as dictionaries write it. */
  readonly text: string;
  /** Gives the tokens of that text the surfaces that they have in the line. */
  restore(tokens: readonly Token[]): readonly Token[];
}

interface Piece {
  readonly written: string;
  readonly plain: string;
}

/** 母 in お母さーん keeps its reading, and the さ before ん is drawn out. */
function drawnReading({ surface, reading }: Token, written: string): string {
  if (!hasKanji(written)) return katakanaToHiragana(written.replace(/[〜～]/g, 'ー'));
  const bar = /[ー〜～]+([ぁ-ゖ]*)$/.exec(written);
  if (!bar || surface.length === written.length) return reading;
  const end = reading.length - (bar[1] ?? '').length;
  return `${reading.slice(0, end)}ー${reading.slice(end)}`;
}

function restore(tokens: readonly Token[], pieces: readonly Piece[]): readonly Token[] {
  // One entry for each plain letter; what has none belongs to the letter before.
  const letters: string[] = [];
  for (const { written, plain } of pieces) {
    if (!plain) letters.push((letters.pop() ?? '') + written);
    else if (written === plain) letters.push(...written.split(''));
    else letters.push(written, ...Array<string>(plain.length - 1).fill(''));
  }
  let at = 0;
  return tokens.map((token) => {
    const end = at + token.surface.length;
    const surface = letters.slice(at, end).join('');
    at = end;
    return surface === token.surface
      ? token
      : { ...token, surface, reading: drawnReading(token, surface) };
  });
}

/** @param costOf How unlikely the analyser finds a text. */
export function withoutDrawnSounds(text: string, costOf: (text: string) => number): SpokenText {
  const barred = text.replace(WAVE, (waves) => 'ー'.repeat(waves.length));
  const bars = [...barred.matchAll(BAR)];
  if (bars.length === 0) return { text, restore: (tokens) => tokens };
  const pieces: Piece[] = [];
  let at = 0;
  let opening = '';
  for (const { 0: bar, index } of bars) {
    const before = barred.slice(at, index);
    pieces.push({ written: text.slice(at, index), plain: before });
    opening = (opening + before).slice(-NEAR);
    at = index + bar.length;
    const rest = barred.slice(at, at + NEAR).replace(BAR, '');
    const costWith = (plain: string) => costOf(opening + plain + rest);
    const bonus = /[ァ-ヶ]$/.test(opening) ? 0 : KNOWN_BONUS;
    const choices = [
      { plain: bar, cost: costWith(bar) - bonus },
      { plain: '', cost: costWith('') + LOST_LETTER },
      ...Array.from(vowelsAfter(opening.slice(-1)), (plain) => ({ plain, cost: costWith(plain) })),
    ];
    const { plain } = choices.reduce((best, each) => (each.cost < best.cost ? each : best));
    pieces.push({ written: text.slice(index, at), plain });
    opening += plain;
  }
  pieces.push({ written: text.slice(at), plain: barred.slice(at) });
  return {
    text: pieces.map(({ plain }) => plain).join(''),
    restore: (tokens) => restore(tokens, pieces),
  };
}
