/*
 * Settles how numbers and their counters are read, token by token. Numbers cut at a comma or point
 * are joined first, then digits are spelled out and 百 and 千 get their sound changes, and the
 * counter fixes finish the pair. They have to run in about that order: the Sino-Japanese fix
 * builds on the reading a kanji number already has, and spelling out digits afterwards would
 * overwrite what the counter fixes wrote. Lines without a number skip all of it.
 */
import {
  type CounterValue,
  counterValue,
  decimalReading,
  isDigitText,
  leadingZeroReading,
  numberReading,
  parseNumber,
} from '../numbers';
import { isCounter, isNumber, type Token } from '../token';
import {
  ENOUGH_BEFORE,
  FIRST_OF_MONTH,
  MEASURES,
  NATIVE_COUNTERS,
  NATIVE_NUMBERS,
  NUMBER_INTERNAL,
  PERSON_COUNTERS,
  SINO_COUNTERS,
  SPECIAL_COUNTERS,
  UNTAGGED_COUNTERS,
  UNTAGGED_NATIVE_COUNTERS,
} from './counterTables';
import { createTokenEdit, type Fix, recut } from './replaceTokens';

/** The positions of the number tokens directly before `at`, in order. */
function numberRunBefore(tokens: readonly Token[], at: number): readonly number[] {
  // Walks back from the counter and stops at the first token that is no number, or at the start of
  // the line. For 三 百 本 with 本 at 2 it gives 0 and 1, and an empty list when no number stands
  // there.
  let begin = at;
  while (isNumber(tokens[begin - 1])) begin--;
  return Array.from({ length: at - begin }, (_, index) => begin + index);
}

/** Whether a lone 一 or 二 stands here, which native counters read ひと and ふた. */
function isNativeNumber(tokens: readonly Token[], at: number): boolean {
  // A number before it makes it part of a larger one, so the 一 of 十一人 is not ひと. 第 makes it an
  // ordinal, which isn't read that way either.
  const before = tokens[at - 1];
  return (
    isNumber(tokens[at]) &&
    NATIVE_NUMBERS.has(tokens[at]?.surface ?? '') &&
    !isNumber(before) &&
    before?.surface !== '第'
  );
}

export const isHitoNumber = (tokens: readonly Token[], at: number) =>
  isNativeNumber(tokens, at) && NATIVE_NUMBERS.get(tokens[at]?.surface ?? '') === 'ひと';

/** Most lines hold no number; they pass untouched. */
const withNumbers =
  (fix: Fix): Fix =>
  (tokens, findCandidates) =>
    tokens.some(isNumber) ? fix(tokens, findCandidates) : tokens;

const surfacesOf = (tokens: readonly Token[], run: readonly number[]) =>
  run.map((at) => tokens[at]?.surface ?? '');

/**
 * D stands for a digit of either width. Commas must part groups of three, and the lookahead
 * refuses to stop in the middle of something longer: 2,480 and 3.14 match, but 12,3456 and 1.2.3
 * don't. A point that ends a sentence is left out, because no digit follows it.
 */
const WRITTEN_NUMBER = new RegExp(
  '^(?:D{1,3}(?:[,，]D{3})+|D+[.．]D+)(?!D|[,，.．]D)'.replaceAll('D', '[0-9０-９]'),
);

/** The number with commas or a point that begins at `at`: 2,480 or 3.14. */
function writtenNumber(tokens: readonly Token[], at: number): string | undefined {
  let text = '';
  for (let next = at; /^[0-9０-９,，.．]+$/.test(tokens[next]?.surface ?? ''); next++) {
    text += tokens[next]?.surface;
  }
  return text.match(WRITTEN_NUMBER)?.[0];
}

/** The analyser cuts numbers at their comma or point. */
export const fixWrittenNumbers = withNumbers(
  recut((tokens, at) => {
    const token = tokens[at] as Token;
    // A token behind a digit, comma or point is the middle of something already judged. Without
    // this test 1.2.3 would be refused at 1 and then accepted from 2 on as 2.3.
    const isStart = isNumber(token) && !/[0-9０-９,，.．]$/.test(tokens[at - 1]?.surface ?? '');
    const surface = isStart ? writtenNumber(tokens, at) : undefined;
    if (!surface || surface.length === token.surface.length) return undefined;
    const [whole = '', fraction] = surface.split(/[.．]/);
    const reading = fraction === undefined ? '' : (decimalReading(whole, fraction) ?? '');
    let length = 0;
    // Counts the tokens that the number covers by taking off their lengths. 3 . 14 has four
    // characters, which go 4, 3, 2, 0, so three tokens are replaced by one. Running out of tokens
    // takes off all that is left and ends the loop.
    for (let left = surface.length; left > 0; length++) {
      left -= tokens[at + length]?.surface.length ?? left;
    }
    return { length, parts: [{ ...token, surface, reading, lemma: surface }] };
  }),
);

function digitsReading(surfaces: readonly string[], next: string): string {
  const value = parseNumber(surfaces);
  const withZero = leadingZeroReading(surfaces.join(''));
  // Has to come before the tests on the value, since 007 and 7 have the same value and the zeros
  // would go unread.
  if (withZero) return withZero;
  if (value === 0) return /^[時分度点]$/.test(next) ? 'れい' : 'ぜろ';
  // 1000 alone is せん, but before a larger unit it is いっせん, as in 1000万.
  if (value === 1000 && /^[万億兆]$/.test(next)) return 'いっせん';
  return numberReading(value ?? 0)?.join('') ?? '';
}

/** Spells out numbers in digits: the last token of a run carries the reading. */
export const fixNumberReadings: Fix = withNumbers((tokens) => {
  const isDigits = (token: Token | undefined) =>
    isNumber(token) && isDigitText(token?.surface ?? '');
  const edit = createTokenEdit(tokens);
  for (let at = 0; at < tokens.length; at++) {
    if (!isDigits(tokens[at])) continue;
    const begin = at;
    // Moves the outer loop along with the run, so that no digit is visited twice. Of the tokens 1
    // 2 3 the first two get an empty reading and the last one the whole of ひゃくにじゅうさん.
    while (isDigits(tokens[at + 1])) at++;
    const surfaces = tokens.slice(begin, at + 1).map((token) => token.surface);
    for (let digit = begin; digit < at; digit++) edit.setReading(digit, '');
    edit.setReading(at, digitsReading(surfaces, tokens[at + 1]?.surface ?? ''));
  }
  return edit.result();
});

export const fixNumberInternal: Fix = withNumbers((tokens) => {
  const edit = createTokenEdit(tokens);
  tokens.forEach(({ surface }, at) => {
    if (surface !== '百' && surface !== '千') return;
    const digit = tokens[at - 1];
    if (!digit || !isNumber(tokens[at]) || !isNumber(digit)) return;
    const sound = NUMBER_INTERNAL.find(
      (row) => row.unit === surface && row.after.includes(digit.surface),
    );
    if (!sound) return;
    if (sound.digit) edit.setReading(at - 1, sound.digit);
    edit.setReading(at, sound.reading);
  });
  return edit.result();
});

interface SoundChange {
  /** New last piece of the number. */
  readonly number?: string;
  readonly counter: string;
}

const soundRow = (reading: string) =>
  /^[か-こ]/.test(reading)
    ? 'k'
    : /^[さ-そ]/.test(reading)
      ? 's'
      : /^[た-と]/.test(reading)
        ? 't'
        : /^[は-ほ]/.test(reading)
          ? 'h'
          : undefined;

const P_SOUND: Readonly<Record<string, string>> = {
  は: 'ぱ',
  ひ: 'ぴ',
  ふ: 'ぷ',
  へ: 'ぺ',
  ほ: 'ぽ',
};

/** いち本 → いっぽん, さん本 → さんぼん, よん分 → よんぷん. */
function sinoChange(
  counter: string,
  base: string,
  last: string,
  decides: CounterValue,
): SoundChange {
  const row = soundRow(base);
  // 1, 8 and 10 shorten before all four rows, 6 and 100 only before k and h: ろっこ, but ろくさい. For 1本
  // the last piece いち becomes いっ and ほん, being in the h row, becomes ぽん.
  const shortens =
    decides === 1 ||
    decides === 8 ||
    decides === 10 ||
    ((decides === 6 || decides === 100) && (row === 'k' || row === 'h'));
  if (row && shortens) {
    return {
      number: last.replace(/[ちくう]$/, 'っ'),
      counter: row === 'h' ? (P_SOUND[base.charAt(0)] ?? base.charAt(0)) + base.slice(1) : base,
    };
  }
  const sounds = SINO_COUNTERS.get(counter);
  // These numbers end in ん when spoken, さん, なん, せん and まん, and take the voiced form if the table
  // has one. よん ends so too but has a column of its own, for よんぷん beside さんぷん.
  if (decides === 3 || decides === '何' || decides === 1000 || decides === 10_000) {
    return { counter: sounds?.voiced ?? base };
  }
  return { counter: (decides === 4 ? sounds?.afterFour : undefined) ?? base };
}

/** Measures shorten fewer numbers: 1キロ いちキロ, 6キロ ろっキロ, 10ページ じゅっページ. */
function measureChange(base: string, last: string, decides: CounterValue): SoundChange {
  // 1 and 8 are missing on purpose of the sound: いちキロ and はちキロ stay whole. The replacement below
  // needs no ち for that reason.
  const shortens =
    (decides === 10 && /^[か-こさ-そた-とぱぴぷぺぽ]/.test(base)) ||
    ((decides === 6 || decides === 100) && /^[か-こ]/.test(base));
  return shortens ? { number: last.replace(/[くう]$/, 'っ'), counter: base } : { counter: base };
}

/** 4月1日, 今月の一日: the first of a month, not one day. */
function followsMonth(tokens: readonly Token[], at: number): boolean {
  // One の is skipped, so 今月の一日 is seen as well as 4月1日. A month after ヶ or か is a length of time
  // and not a date, so it doesn't count.
  const before = tokens[at - 1]?.surface === 'の' ? tokens[at - 2] : tokens[at - 1];
  return before?.surface.endsWith('月') === true && !/[ヶかカヵケ箇]月$/.test(before.surface);
}

/** The 三 of 二、三日. */
const isSecondOfTwo = (tokens: readonly Token[], at: number) =>
  /^[、,，〜～~]$/.test(tokens[at - 1]?.surface ?? '') && isNumber(tokens[at - 2]);

function takesNumber(tokens: readonly Token[], at: number, inDigits: boolean): boolean {
  const token = tokens[at];
  if (!token) return false;
  const { surface } = token;
  // 三分の一 is a fraction; a number behind 分の shows that no minutes are meant.
  if (surface === '分の' && isNumber(tokens[at + 1])) return false;
  if (SPECIAL_COUNTERS.has(surface)) {
    if (isCounter(token)) return true;
    if (surface === '月' && token.posDetail === '名詞-一般') return inDigits;
  }
  if (MEASURES.test(surface)) return isCounter(token);
  return SINO_COUNTERS.has(surface) && (isCounter(token) || UNTAGGED_COUNTERS.has(surface));
}

/** Sound changes of a number and its Sino-Japanese counter: 3本 さんぼん, 4月1日 しがつ ついたち. */
export const fixSinoCounterReadings: Fix = withNumbers((tokens) => {
  const edit = createTokenEdit(tokens);
  tokens.forEach((token, at) => {
    const { surface } = token;
    const special = SPECIAL_COUNTERS.get(surface);
    if (!special && !SINO_COUNTERS.has(surface) && !MEASURES.test(surface)) return;
    const run = numberRunBefore(tokens, at);
    const lastAt = run.at(-1);
    const surfaces = surfacesOf(tokens, run);
    const inDigits = surfaces.every(isDigitText);
    // every is true for an empty list, so inDigits says nothing without a number; the test of
    // lastAt is what turns a counter without a number away.
    if (lastAt === undefined || !takesNumber(tokens, at, inDigits)) return;

    if (surface === '分' && surfaces.join('') === '十') {
      // 十分 is either ten minutes or enough, and the words before it tell. Up to three tokens are
      // joined, because the analyser may have cut those words. The lower bound of 0 is needed, as
      // a negative start would make slice count from the end.
      const before = tokens.slice(Math.max(0, lastAt - 3), lastAt).map((token) => token.surface);
      if (ENOUGH_BEFORE.some((words) => before.join('').endsWith(words))) {
        edit.setReading(at, 'ぶん');
        return;
      }
    }

    // 三十七度五分: tenths of a degree.
    if (surface === '分' && tokens[(run[0] ?? 0) - 1]?.surface === '度') {
      edit.setReading(at, 'ぶ');
      return;
    }

    const value = parseNumber(surfaces);
    const decides = counterValue(surfaces, value);
    if (!decides) return;
    const pieces = inDigits ? numberReading(value ?? 0) : undefined;
    // In digits the whole reading sits on one token, so it is spelled out again and only its last
    // piece changes. In kanji each token has its own reading, and the one directly before the
    // counter is that piece.
    const last = pieces?.at(-1) ?? tokens[lastAt]?.reading ?? '';
    const base = special?.counter ?? (surface === '分の' ? 'ふんの' : token.reading);

    const change = ((): SoundChange => {
      // 二、三日 さんにち, but 三、四日 よっか
      if (surface === '日' && value !== 4 && isSecondOfTwo(tokens, run[0] ?? 0)) {
        return { counter: token.reading };
      }
      const isFirst = surface === '日' && value === 1 && followsMonth(tokens, run[0] ?? 0);
      const byValue = isFirst ? FIRST_OF_MONTH : special?.byValue?.get(value ?? 0);
      // Irregular pairs come before the general sound rules. Some of them hold for digits only,
      // and a kanji number with such a value goes on to the rules below.
      if (byValue && (inDigits || !special?.onlyInDigits?.includes(value ?? 0))) {
        return { number: byValue[0], counter: byValue[1] };
      }
      const word = typeof decides === 'number' ? special?.lastDigit?.[decides] : undefined;
      if (word) return { number: word, counter: base };
      if (MEASURES.test(surface)) return measureChange(base, last, decides);
      return SINO_COUNTERS.has(surface)
        ? sinoChange(surface, base, last, decides)
        : { counter: base };
    })();

    // Compared with undefined because an empty string is a real answer: the number then has no
    // sound of its own and the counter carries it all.
    if (change.number !== undefined) {
      const unchanged = pieces?.slice(0, -1).join('') ?? '';
      edit.setReading(lastAt, unchanged + change.number);
    }
    edit.setReading(at, change.counter);
  });
  return edit.result();
});

/** 一人 ひとり, 二晩 ふたばん. A number in digits leaves the whole reading to the counter. */
export const fixNativeCounterReadings: Fix = withNumbers((tokens) => {
  const edit = createTokenEdit(tokens);
  tokens.forEach((token, at) => {
    const counter = tokens[at + 1];
    if (!isNativeNumber(tokens, at) || !counter) return;
    const inDigits = isDigitText(token.surface);
    const isUntagged = !inDigits && UNTAGGED_NATIVE_COUNTERS.has(counter.surface);
    if (!isCounter(counter) && !isUntagged) return;
    const native = NATIVE_NUMBERS.get(token.surface) ?? '';
    const reading = NATIVE_COUNTERS.has(counter.surface)
      ? counter.reading
      : PERSON_COUNTERS.get(counter.surface);
    if (!reading) return;
    // 一人 is split into ひと and り, while 1人 leaves the digit empty and puts ひとり on the counter.
    edit.setReading(at, inDigits ? '' : native);
    edit.setReading(at + 1, inDigits ? native + reading : reading);
  });
  return edit.result();
});
