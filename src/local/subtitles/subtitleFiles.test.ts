/*
 * Checks the way from the bytes of a subtitle file to the tracks that are chosen, with small files
 * built in memory. Most tests parse such a file, often pass the result to chooseSubtitles, and
 * compare the texts, languages or paths that come out. Tables of cases share one body each, and
 * the builders at the top make their inputs. Some helpers, such as the guesses of language and
 * variant, are also called directly, and one test measures processor time.
 */
import { describe, expect, test } from 'vitest';
import type { Cue } from '../../core/cue';
import { detectScript } from '../../core/subtitles';
import type { StudyLang } from '../../settings/languagesToStudy';
import type { NativeLang } from '../../settings/languagesToTranslateInto';
import { decodeText } from '../../textEncoding';
import {
  candidateSubtitles,
  chooseSubtitles,
  parseSubtitleFile,
  type SavedSubtitles,
  type SubtitleInput,
  subtitleFileFor,
  subtitleRoleOf,
} from '.';
import { ambiguousKanjiLine } from './bilingualWithChinese';
import { guessChineseVariant } from './chineseVariant';
import { guessLatinLanguage } from './latinLanguages';
import { groupCuesByTime } from './lineGroups';

const utf8 = (text: string) => new TextEncoder().encode(text);

/**
 * The path equals the name, so chosen paths can be compared with names below. Bytes pass through
 * untouched, which lets a case bring its own encoding.
 */
const fileOf = (name: string, text: string | Uint8Array): SubtitleInput => ({
  path: name,
  name,
  bytes: typeof text === 'string' ? utf8(text) : text,
});

/** A SubRip file with one line every ten seconds. */
const srt = (...lines: readonly string[]) =>
  lines.map((line, at) => `${at + 1}\n00:00:${at}0,000 --> 00:00:${at}5,000\n${line}\n`).join('\n');

/**
 * The mark is the byte order mark, or empty for a file without one. Only the first unit of each
 * character is written, so the texts must not use characters that need two, such as emoji.
 */
const utf16 = (text: string, isLittle: boolean, mark: string) =>
  Uint8Array.from(
    [...(mark + text)].flatMap((character) => {
      const unit = character.charCodeAt(0);
      // The letter "A" is unit 65 and becomes 65, 0 in little order and 0, 65 in big order.
      return isLittle ? [unit & 255, unit >> 8] : [unit >> 8, unit & 255];
    }),
  );

const textsOf = (cues: readonly Cue[] | undefined) => cues?.map(({ text }) => text);

const JAPANESE = srt('ごめんね', '絶対無理', 'また明日な');
const CHINESE = srt('对不起', '绝对不行', '明天见吧');
const ENGLISH = srt("I'm sorry", 'No way', 'See you tomorrow');

describe('opens what people have', () => {
  // The last syllable takes three bytes and a line break follows it. Cutting two bytes off the end
  // therefore leaves two of the three, and the expected line lacks that syllable.
  const korean = srt('미안해, 자고 있었어', '오늘 정말 즐거웠어');
  // The names "wrong.txt" and "noname" lead to no parser, so there the text alone decides on the
  // format. An empty file and one without letters must still parse, with the language "unknown".
  test.each<{
    name: string;
    text: string | Uint8Array;
    lang: string;
    lines: readonly string[];
  }>([
    {
      name: 'a.srt',
      text: `\ufeff${JAPANESE}`,
      lang: 'ja',
      lines: ['ごめんね', '絶対無理', 'また明日な'],
    },
    {
      name: 'little.srt',
      text: utf16(ENGLISH, true, ''),
      lang: 'en',
      lines: ["I'm sorry", 'No way', 'See you tomorrow'],
    },
    {
      name: 'big.srt',
      text: utf16(JAPANESE, false, '\ufeff'),
      lang: 'ja',
      lines: ['ごめんね', '絶対無理', 'また明日な'],
    },
    // Cut off in the middle of a character.
    {
      name: 'cut.srt',
      text: utf8(korean).slice(0, -2),
      lang: 'ko',
      lines: ['미안해, 자고 있었어', '오늘 정말 즐거웠'],
    },
    {
      name: 'wrong.srt',
      text: 'WEBVTT\n\n00:01.000 --> 00:02.000\n<c.ja>はい</c>',
      lang: 'ja',
      lines: ['はい'],
    },
    {
      name: 'wrong.txt',
      text: '[Events]\nDialogue: 0,0:00:01.00,0:00:02.00,,,0,0,0,,{\\k9}は{\\k9}い',
      lang: 'ja',
      lines: ['はい'],
    },
    {
      name: 'noname',
      text: ENGLISH,
      lang: 'en',
      lines: ["I'm sorry", 'No way', 'See you tomorrow'],
    },
    // Television captions: a cue for each row.
    {
      name: 'rows.ass',
      text: `[Events]${['{\\pos(1,1)}昨日(きのう)の事', '{\\pos(1,2)}覚えてる？'].map((row) => `\nDialogue: 0,0:00:01.00,0:00:02.00,,,0,0,0,,${row}`).join('')}`,
      lang: 'ja',
      lines: ['昨日の事\n覚えてる？'],
    },
    { name: 'empty.srt', text: '', lang: 'unknown', lines: [] },
    { name: 'numbers.srt', text: srt('1', '♪'), lang: 'unknown', lines: ['1', '♪'] },
  ])('$name', ({ name, text, lang, lines }) => {
    const file = parseSubtitleFile(fileOf(name, text));
    expect([file.lang, textsOf(file.cues)]).toEqual([lang, lines]);
  });

  test('noise, in good time', () => {
    const noise = new Uint8Array(5 * 1024 * 1024);
    for (let at = 0, state = 1; at < noise.length; at++) {
      // A fixed seed makes the same noise on each run. Math.imul keeps the product within 32 bits
      // and the shift by 0 makes the sum unsigned: the first state is 1,103,527,590, whose top
      // byte is 65. The top byte is taken because the low bits of such a generator repeat after a
      // few steps.
      state = (Math.imul(state, 1_103_515_245) + 12_345) >>> 0;
      noise[at] = state >>> 24;
    }
    const file = parseSubtitleFile(fileOf('noise.srt', noise));
    // The language to translate into is the second argument and the studied one the last. Both can
    // be "ja" or "zh-Hans", so the compiler may not notice when they are swapped.
    const chosen = chooseSubtitles([file], 'zh-Hans', {}, null, 'ja');
    expect([file.cues, chosen.notice]).toEqual([[], 'garbled']);
  });
});

test('calls a text broken when more than one character in a hundred is', () => {
  // With the space, each text has 101 characters. One broken character is just under one in a
  // hundred and passes, while two are over it.
  const isSuspicious = (broken: number) =>
    decodeText(utf8(`${'\ufffd'.repeat(broken)} ${'x'.repeat(100 - broken)}`)).suspicious;
  expect([0, 1, 2].map(isSuspicious)).toEqual([false, false, true]);
});

describe('two languages in one file', () => {
  // The last cue is a note in Chinese alone, which is expected in neither track. "(じかん)" is a
  // reading and leaves the text, but "(笑)" has to stay.
  const pairs = srt(
    'ごめんね(笑)\n对不起',
    '了解\n明白了',
    'あ、時間(じかん)だよ\n到时间了',
    'うん\n是啊',
    '注：一个笑话',
  );
  // All Japanese cues come first, then the Chinese ones, which end 40 ms later. Pairs must thus be
  // found by time, neither by order in the file nor by exactly equal ends.
  const separate = `${JAPANESE}\n${CHINESE.replaceAll('5,000', '5,040')}`;
  const english = srt("I'm sorry\n对不起", 'No, not you\n不是你', '一个笑话');

  test.each<{
    title: string;
    text: string;
    studyLang: StudyLang;
    nativeLang?: NativeLang;
    primary: readonly string[];
    secondary: readonly string[] | undefined;
  }>([
    {
      title: 'Japanese over Chinese',
      text: pairs,
      studyLang: 'ja',
      primary: ['ごめんね(笑)', '了解', 'あ、時間だよ', 'うん'],
      secondary: ['对不起', '明白了', '到时间了', '是啊'],
    },
    {
      title: 'the same for someone who studies Chinese',
      text: pairs,
      studyLang: 'zh-Hans',
      nativeLang: 'ja',
      primary: ['对不起', '明白了', '到时间了', '是啊'],
      secondary: ['ごめんね(笑)', '了解', 'あ、時間だよ', 'うん'],
    },
    {
      title: 'a cue for each language',
      text: separate,
      studyLang: 'ja',
      primary: ['ごめんね', '絶対無理', 'また明日な'],
      secondary: ['对不起', '绝对不行', '明天见吧'],
    },
    {
      title: 'English and Chinese',
      text: english,
      studyLang: 'en',
      primary: ["I'm sorry", 'No, not you'],
      secondary: ['对不起', '不是你'],
    },
    {
      title: 'a Japanese film with some English',
      text: srt('ごめんね', 'OK\nだめ', 'See you', 'うん'),
      studyLang: 'ja',
      primary: ['ごめんね', 'OK\nだめ', 'See you', 'うん'],
      secondary: undefined,
    },
    {
      title: 'English and Chinese with a greeting in Japanese',
      text: srt("I'm sorry\n对不起", 'No, not you\n不是你', "It's you\n是你", 'こんにちは\n你好'),
      studyLang: 'en',
      primary: ["I'm sorry", 'No, not you', "It's you"],
      secondary: ['对不起', '不是你', '是你'],
    },
  ])('$title', ({ text, studyLang, nativeLang = 'zh-Hans', primary, secondary }) => {
    const file = parseSubtitleFile(fileOf('film.srt', text));
    const chosen = chooseSubtitles([file], nativeLang, {}, null, studyLang);
    expect(textsOf(chosen.primary?.cues)).toEqual(primary);
    // A translation that is missing is null, which the optional chaining turns into undefined;
    // hence undefined in the table.
    expect(textsOf(chosen.secondary?.cues)).toEqual(secondary);
  });
});

/**
 * Lines with the same index mean the same, because the test below pairs them by index. "1945"
 * belongs to no language and "了解" could be Chinese as well, so a split has to place them by what
 * the other lines show.
 */
const SPOKEN = {
  ja: [
    '昨日の夜はどこにいたの？',
    '家だよ。',
    'お母さんと一緒に。',
    '1945',
    '本当に？',
    '本当だってば。',
    '了解',
    'じゃあ、行こう。',
  ],
  en: [
    'Where were you last night?',
    'I was at home.',
    'I was with my mother.',
    '1945',
    'Is that the truth?',
    'It is the truth.',
    'All right then.',
    "Well, let's go.",
  ],
  es: [
    '¿Dónde estabas anoche?',
    'Estaba en casa.',
    'Estaba con mi madre.',
    '1945',
    '¿Es la verdad?',
    'Es la verdad.',
    'Está bien.',
    'Bueno, vamos.',
  ],
  de: [
    'Wo warst du gestern Nacht?',
    'Ich war zu Hause.',
    'Ich war bei meiner Mutter.',
    '1945',
    'Ist das die Wahrheit?',
    'Das ist die Wahrheit.',
    'Na gut.',
    'Gut, dann gehen wir.',
  ],
};

test.each<{ above: keyof typeof SPOKEN; below: keyof typeof SPOKEN }>([
  { above: 'ja', below: 'en' },
  { above: 'es', below: 'de' },
  { above: 'en', below: 'de' },
])('takes $above and $below apart, whichever is studied', ({ above, below }) => {
  const lines = SPOKEN[above].map((line, at) => `${line}\n${SPOKEN[below][at]}`);
  const file = parseSubtitleFile(fileOf('film.srt', srt(...lines)));
  // The file is parsed once for both directions: parsing knows nothing of the studied language,
  // which matters only for the choice.
  for (const [studyLang, nativeLang] of [
    [above, below],
    [below, above],
  ] as const) {
    const { primary, secondary } = chooseSubtitles([file], nativeLang, {}, null, studyLang);
    expect(textsOf(primary?.cues)).toEqual(SPOKEN[studyLang]);
    expect(textsOf(secondary?.cues)).toEqual(SPOKEN[nativeLang]);
  }
});

test.each(['ja', 'en', 'es', 'de'] as const)('leaves a dialogue in %s whole', (lang) => {
  // Each cue gets a line and the one before it, and at(-1) gives the first cue the last line. Two
  // rows in each cue look like a pair of languages, but here both are in the same one.
  const lines = SPOKEN[lang].map((line, at) => `- ${line}\n- ${SPOKEN[lang].at(at - 1)}`);
  expect(parseSubtitleFile(fileOf('film.srt', srt(...lines))).lang).toBe(lang);
});

test.each<{ studyLang: StudyLang; lines: readonly [string, string] }>([
  { studyLang: 'en', lines: ['Where were you?', 'Yes'] },
  { studyLang: 'zh-Hans', lines: ['你昨晚在哪儿？', '是的'] },
])(
  'leaves a language that nobody studies here out of a line in $studyLang',
  ({ studyLang, lines }) => {
    // Greek is neither studied nor asked for as the translation, which is German here. It must
    // vanish from the studied cues and not turn up as a second line.
    const text = srt(`${lines[0]}\nΠού ήσουν;`, `${lines[1]}\nΝαι`);
    const { primary, secondary } = chooseSubtitles(
      [parseSubtitleFile(fileOf('a.srt', text))],
      'de',
      {},
      null,
      studyLang,
    );
    expect([textsOf(primary?.cues), secondary]).toEqual([lines, null]);
  },
);

test.each([
  { format: 'vtt', head: 'WEBVTT\n\n', blank: ' ' },
  { format: 'srt', head: '', blank: '' }, // as programs convert it
])('shows each row of scrolling captions once: $format', ({ format, head, blank }) => {
  // Cues two to five each begin where the one before ends and repeat its last row. Those four
  // reach the least number, the larger of 3 (half of six) and 3.6 (0.9 of four), so the file
  // counts as scrolling. The second and fourth add no row and only lengthen the line before, to
  // 3840 and 6820. The sixth begins 1000 ms after the fifth, more than the 100 ms allowed, so its
  // row is said again.
  const cues = [
    ['00.030', '03.830', blank, 'きのうは<00:00:00.840><c>雨で</c>'],
    ['03.830', '03.840', 'きのうは雨で', ' '],
    ['03.840', '06.810', 'きのうは雨で', '出かけ<00:00:04.100><c>なかった</c>'],
    ['06.810', '06.820', '出かけなかった', ' '],
    ['06.820', '08.000', '出かけなかった', 'きょうは'],
    ['09.000', '09.500', blank, 'きょうは'],
  ].map(([begin, end, ...rows]) => `00:00:${begin} --> 00:00:${end}\n${rows.join('\n')}\n\n`);
  const text = head + cues.join('');
  const plain = format === 'srt' ? text.replace(/<.*?>/g, '') : text;
  const file = parseSubtitleFile(fileOf(`film.${format}`, plain));
  expect(file.cues.map(({ begin, end, text: line }) => [begin, end, line])).toEqual([
    [30, 3840, 'きのうは雨で'],
    [3840, 6820, '出かけなかった'],
    [6820, 8000, 'きょうは'],
    [9000, 9500, 'きょうは'],
  ]);
  // Times are kept for each character, in milliseconds. In "出かけなかった" the third character still has
  // the cue's begin, 3840, and the fourth starts at the tag, 4100. This also shows that the times
  // were cut along with the repeated row. Without tags there are none.
  expect(file.cues[1]?.times?.slice(2, 4)).toEqual(format === 'vtt' ? [3840, 4100] : undefined);
});

test('leaves songs all that is sung again', () => {
  const lines = ['ラララ', 'ラララ', 'ラララ\n君と', '君と', '君と', 'また会う日まで'];
  // Each cue now ends 50 ms before the next, near enough to count as scrolling. Four of the five
  // that follow repeat a row, but 4.5 would be needed, so nothing is removed.
  const song = srt(...lines).replaceAll('5,000', '9,950');
  expect(textsOf(parseSubtitleFile(fileOf('song.srt', song)).cues)).toEqual(lines);
});

test('keeps the readings of a file in two languages', () => {
  const file = parseSubtitleFile(
    fileOf('film.srt', srt('♪\nあ、時間(じかん)だよ\n到时间了', '行(い)くぞ\n走吧')),
  );
  // The places of the readings count from the start of the half's own text. With the row "♪" and
  // its line break still above, 時間 would be at 4 to 6; without them it is at 2 to 4.
  const japanese = file.split?.find(({ lang }) => lang === 'ja')?.cues;
  expect(japanese?.map(({ text, ruby }) => [text, ruby])).toEqual([
    ['あ、時間だよ', [{ start: 2, end: 4, reading: 'じかん' }]],
    ['行くぞ', [{ start: 0, end: 1, reading: 'い' }]],
  ]);
});

describe('chooses among several files', () => {
  // Both Chinese files hold the same text, so only "sc" and "tc" in their names tell the variants
  // apart.
  const files = [
    fileOf('film.en.srt', ENGLISH),
    fileOf('film.sc.srt', CHINESE),
    fileOf('film.tc.srt', CHINESE),
    fileOf('film.ja.srt', JAPANESE),
    fileOf('film.pairs.srt', srt('はい\n好的', 'うん\n是啊')),
  ].map((input) => parseSubtitleFile(input));

  test.each<{
    studyLang: StudyLang;
    nativeLang: NativeLang;
    saved?: SavedSubtitles;
    durationMs?: number;
    /**
     * The path for the studied line, the path for the translation and the notice. A saved path
     * that no longer exists falls back to the automatic choice, while a saved null keeps the
     * second line empty. The notice "noJapanese" is also what someone who studies Korean gets.
     */
    expected: readonly [string | null, string | null, string | null];
  }>([
    { studyLang: 'ja', nativeLang: 'zh-Hans', expected: ['film.ja.srt', 'film.sc.srt', null] },
    { studyLang: 'ja', nativeLang: 'zh-Hant', expected: ['film.ja.srt', 'film.tc.srt', null] },
    { studyLang: 'ja', nativeLang: 'fr', expected: ['film.ja.srt', null, null] },
    // Someone who speaks Chinese and studies Chinese gets English.
    { studyLang: 'zh-Hant', nativeLang: 'en', expected: ['film.tc.srt', 'film.en.srt', null] },
    { studyLang: 'ko', nativeLang: 'zh-Hans', expected: [null, 'film.sc.srt', 'noJapanese'] },
    {
      studyLang: 'ja',
      nativeLang: 'zh-Hans',
      saved: { primary: 'film.pairs.srt' },
      expected: ['film.pairs.srt', 'film.pairs.srt', null],
    },
    {
      studyLang: 'ja',
      nativeLang: 'zh-Hans',
      saved: { primary: 'gone.srt', secondary: null },
      expected: ['film.ja.srt', null, null],
    },
    {
      studyLang: 'ja',
      nativeLang: 'zh-Hans',
      saved: { secondary: 'film.en.srt' },
      durationMs: 10_000, // two of three lines begin when the film is over
      expected: ['film.ja.srt', 'film.en.srt', 'mismatch'],
    },
  ])(
    '$studyLang with $nativeLang $saved',
    ({ studyLang, nativeLang, saved = {}, durationMs = null, expected }) => {
      const chosen = chooseSubtitles(files, nativeLang, saved, durationMs, studyLang);
      expect([chosen.primaryPath, chosen.secondaryPath, chosen.notice]).toEqual(expected);
    },
  );
});

test('goes by the names where another language reads much the same', () => {
  const files = [
    fileOf('Subs/3_Czech.srt', srt('Už jsem to říkal', 'Neboj se, mámo', 'Já vím')),
    fileOf('Subs/4_Danish.srt', srt('Jeg har sagt det', 'Det var på bordet', 'Vi ses')),
    fileOf('Subs/5_Spanish.srt', srt('Ya te lo dije', 'No te preocupes, mamá', 'Lo sé')),
    fileOf('Film.swe.srt', srt('Jag har sagt det', 'Det var på bordet', 'Vi ses')),
  ].map((input) => parseSubtitleFile(input));
  // By their text alone, the Czech file passes for Spanish and the Danish one for Swedish. Both
  // stand before the right files in the list, so taking the first match would give the wrong ones.
  expect(files.map(({ lang }) => lang)).toEqual(['es', 'sv', 'es', 'sv']);
  const candidates = candidateSubtitles(files, { subs: files }, {});
  const { primaryPath, secondaryPath } = chooseSubtitles(candidates, 'es', {}, null, 'sv');
  expect([primaryPath, secondaryPath]).toEqual(['Film.swe.srt', 'Subs/5_Spanish.srt']);
});

test.each<{ title: string; files: Record<string, string>; expected: readonly string[] }>([
  {
    title: 'before those that say less or more than the film does',
    files: {
      'Film.ja.forced.srt': srt('立入禁止だ'),
      'Film.ja.sdh.srt': JAPANESE,
      'Film.ja.srt': JAPANESE,
      'Film.en.cc.srt': ENGLISH,
      'Film.en.forced.srt': srt('Keep out'),
      'Film.en.srt': ENGLISH,
    },
    expected: ['Film.ja.srt', 'Film.en.srt'],
  },
  {
    title: 'but not before the only whole one, or the only one in the language',
    files: {
      'Film.ja.forced.srt': srt('立入禁止だ'),
      'Film.pairs.srt': srt('はい\n好的', 'うん\n是啊'),
      'Film.id.srt': srt('Maaf', 'Tidak', 'Sampai besok'), // reads like English
      'Film.en.sdh.srt': ENGLISH,
    },
    expected: ['Film.pairs.srt', 'Film.en.sdh.srt'],
  },
])('takes plain files $title', ({ files, expected }) => {
  // The files keep the order of the table, where the special ones come before the plain ones, so
  // being first is not enough to be chosen.
  const parsed = Object.entries(files).map(([name, text]) => parseSubtitleFile(fileOf(name, text)));
  const { primaryPath, secondaryPath } = chooseSubtitles(parsed, 'en', {}, null, 'ja');
  expect([primaryPath, secondaryPath]).toEqual(expected);
});

test('a chosen encoding serves only files that need it', () => {
  const clean = fileOf('clean.srt', JAPANESE);
  // These bytes are valid UTF-8 for the replacement character itself. Nothing fails in decoding,
  // but the share of such characters makes the file suspicious.
  const broken = fileOf('broken.srt', utf8(srt('\ufffd\ufffd\ufffd')));
  expect([clean, broken].map((input) => subtitleFileFor(input, 'big5').encoding)).toEqual([
    'utf-8',
    'big5',
  ]);
  // Compares identity: both calls must return the one cached automatic reading.
  expect(subtitleFileFor(clean)).toBe(subtitleFileFor(clean, 'big5'));
});

// "吗" is not written in Japanese, so that line can only be Chinese. The last line counts as
// Chinese too, although its nine characters all exist in Japanese.
test.each([
  { line: '了解', isAmbiguous: true },
  { line: '絶対に', isAmbiguous: true },
  { line: '明白吗', isAmbiguous: false },
  { line: '旁白：了解', isAmbiguous: false },
  { line: '一二三四五六七八九', isAmbiguous: false },
])('may "$line" be Japanese: $isAmbiguous', ({ line, isAmbiguous }) =>
  expect(ambiguousKanjiLine(line)).toBe(isAmbiguous),
);

// A mark in the name beats the text: "这们说" is mostly simplified in the first case, yet "tc" wins.
// With both marks the text decides, two traditional characters against one. "scary" only begins
// with "sc", which is no mark.
test.each([
  { name: 'show.tc.srt', text: '这们说', variant: 'zh-Hant' },
  { name: 'show.sc.tc.srt', text: '這們说', variant: 'zh-Hant' },
  { name: '文件.简体.srt', text: '這們說', variant: 'zh-Hans' },
  { name: 'scary.srt', text: '這', variant: 'zh-Hant' },
])('$name with $text is $variant', ({ name, text, variant }) =>
  expect(guessChineseVariant(name, text)).toBe(variant),
);

// "Xyz" shows that English is the answer when nothing points to a language. One Russian line of
// two is not enough for "ru", but two of three are.
test.each([
  { text: 'C’est peut-être le même', lang: 'fr' },
  { text: 'Ich weiß nicht, was das ist', lang: 'de' },
  { text: '¿Qué tal? Muy bien', lang: 'es' },
  { text: 'Non lo so, perché è così', lang: 'it' },
  { text: 'Não sei, você está bem?', lang: 'pt' },
  { text: 'Olá! Já te disse, está lá em cima. Começa às três, mãe.', lang: 'pt' },
  { text: 'Ik weet het niet, maar goed', lang: 'nl' },
  { text: 'Jag vet inte vad det är', lang: 'sv' },
  { text: 'Tôi không biết bạn là ai', lang: 'vi' },
  { text: 'Xyz', lang: 'en' },
  { text: 'Я не знаю\nOK', lang: 'en' },
  { text: 'Я не знаю\nДа\nOK', lang: 'ru' },
])('$text is $lang', ({ text, lang }) => expect(guessLatinLanguage([{ text }])).toBe(lang));

// Kana decide for Japanese even beside kanji, and kanji alone count as Chinese. Latin letters give
// way to Cyrillic and to Chinese characters, and digits have no script.
test('tells lines apart by their letters', () => {
  const lines = ['漢字かな', '漢字', '한국 漢字', 'Да ok', 'ok 漢字', '42!'];
  expect(lines.map(detectScript)).toEqual(['ja', 'zh', 'ko', 'ru', 'zh', 'none']);
});

test.each([
  [
    'a script whose lines all begin together',
    'a.ass',
    `[Events]\n${Array.from({ length: 40_000 }, (_, at) => {
      const end = new Date(at * 1000 + 2000).toISOString().slice(12, 22);
      return `Dialogue: 0,0:00:01.00,${end},,,0,0,0,,あ`;
    }).join('\n')}`,
  ],
  ['one cue of many lines', 'a.srt', srt('漢(かん)\n'.repeat(40_000))],
])('takes no longer than the length of %s asks for', (_, name, text) => {
  // Counts the processor time of this thread alone, so other work on the machine hardly disturbs
  // the limit. Parsing is synchronous and falls wholly between the two readings.
  const start = process.threadCpuUsage();
  parseSubtitleFile(fileOf(name, text));
  // The usage is in microseconds, so dividing by 1000 gives milliseconds and the limit is four
  // seconds.
  expect(process.threadCpuUsage(start).user / 1000).toBeLessThan(4000); // five to twenty seconds, if lines were compared with each other
});

test('groups what is shown at one time', () => {
  const cue = (begin: number, end: number, text: string) => ({
    index: 0,
    begin,
    end,
    text,
    ruby: [],
  });
  // The cues are out of order, and the groups must come sorted by begin. "d" begins 45 ms and ends
  // 50 ms after "a" and joins it, although "sign" begins between them. "sign" stays apart for its
  // late end, and "c" for beginning 60 ms after "a", even with the same end.
  const groups = groupCuesByTime([
    cue(1060, 2000, 'c'),
    cue(1000, 2000, 'a'),
    cue(1020, 2030, 'b\n '),
    cue(1040, 3000, 'sign'),
    cue(1045, 2050, 'd'),
  ]);
  expect(groups.map(({ begin, lines }) => [begin, lines.map(({ text }) => text).join()])).toEqual([
    [1000, 'a,b,d'],
    [1040, 'sign'],
    [1060, 'c'],
  ]);
});

// A file in two languages is primary as soon as one of them is studied, and otherwise it can only
// translate. Without any letters it has no role.
test.each<{ lines: string; studyLang: StudyLang; role: string | null }>([
  { lines: 'はい\n好的', studyLang: 'ja', role: 'primary' },
  { lines: 'はい\n好的', studyLang: 'fr', role: 'secondary' },
  { lines: 'はい\nYes', studyLang: 'en', role: 'primary' },
  { lines: '好的', studyLang: 'zh-Hant', role: 'primary' },
  { lines: 'Yes', studyLang: 'ja', role: 'secondary' },
  { lines: '42', studyLang: 'ja', role: null },
])('an added file with "$lines" for $studyLang', ({ lines, studyLang, role }) =>
  expect(subtitleRoleOf(parseSubtitleFile(fileOf('a.srt', srt(lines))), studyLang)).toBe(role),
);
