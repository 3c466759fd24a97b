// Finds the dictionary compounds that the analyser cuts apart and misreads.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { analyse, dictCandidates } from '../../src/text/analyser';
import { foldKanji } from '../../src/text/foldKanji';
import { hasKanji, katakanaToHiragana } from '../../src/text/kana';
import { READING_FIXES } from '../../src/text/readings/readingFixes';
import { type FindCandidates, isNumber, type Token } from '../../src/text/token';
import { nodeAnalyser } from '../nodeAnalyser';
import { type EdictLine, readEdict } from './edict';
import { buildJmdict } from './jmdict';

/** Mixed up with other words more often than right: 百歳 is no ももとせ but a hundred years old. */
const MISLEADING = new Set(
  (
    '米差 真逆 十二分 八分 七分 四分 千分 五十日 一七日 二七日 三七日 四七日 五七日 七七日 ' +
    '百歳 八千歳 三十三才 八歳児 八段 四位 二組 七度 四桁 四周 四丁 八口 八目 八手 八家 八橋 百目 ' +
    '百夜 百行 三家 三言 三葉 六合 二十脚 二十重 三十戸 五十三次 八千種 千重 十重 千世 万口 ' +
    '行く方 甘い話 移籍金 十月十日 一差 一揃 一竿 一八 三一 三八 四三 五七 九六 七子 二子 半割 一つ宛'
  ).split(' '),
);

const VOICED: Readonly<Record<string, string>> = Object.fromEntries(
  'かが きぎ くぐ けげ こご さざ しじ すず せぜ そぞ ただ ちぢじ つづず てで とど はばぱ ひびぴ ふぶぷ へべぺ ほぼぽ'
    .split(' ')
    .map((row) => [row[0], row.slice(1)]),
);

/** The plain reading with the sound changes that a compound may bring: はなし → ばなし, がく → がっ. */
const isSoundChange = (part: string, plain: string) =>
  part.length === plain.length &&
  [...part].every(
    (kana, at) =>
      kana === plain[at] ||
      (at === 0 && VOICED[plain[0] ?? '']?.includes(kana)) ||
      (at === part.length - 1 && kana === 'っ'),
  );

/** How well `part` is a reading of the token inside a compound: 0 is not at all. */
function likeness(part: string, { surface, reading }: Token, find: FindCandidates): number {
  if (part === reading) return 4;
  const kana = katakanaToHiragana(surface);
  const start = kana.match(/^[ぁ-ゖー]+/)?.[0] ?? '';
  const end = kana.match(/[ぁ-ゖー]+$/)?.[0] ?? '';
  if (!part.startsWith(start) || !part.endsWith(end)) return -8;
  const known = [reading, ...find(surface).map((entry) => entry.reading)];
  if (known.includes(part)) return 3;
  // とう+さつ, not と+うさつ
  if (/^[んっゃゅょーうぁ-ぉ]/.test(part)) return -3;
  return known.some((plain) => isSoundChange(part, plain)) ? 2 : 0;
}

/** Cuts the compound's reading where the analyser cuts its spelling. */
function cutReading(kana: string, [first, second]: readonly [Token, Token], find: FindCandidates) {
  const cuts = Array.from({ length: Math.max(0, kana.length - 1) }, (_, before) => {
    const readings = [kana.slice(0, before + 1), kana.slice(before + 1)] as const;
    const fit = likeness(readings[0], first, find) + likeness(readings[1], second, find);
    return { readings, fit };
  });
  return cuts
    .filter(({ fit }) => fit > 0)
    .reduce<(typeof cuts)[0] | undefined>(
      (best, cut) => (best && best.fit >= cut.fit ? best : cut),
      undefined,
    )?.readings;
}

/** The reading that people use first: the common one, else the one most like the analyser's. */
function usualReading(lines: readonly EdictLine[], joined: string): string {
  const likenessTo = (kana: string) =>
    [...katakanaToHiragana(kana)].filter((letter, at) => letter === joined[at]).length;
  const [first] = [...lines].sort(
    (a, b) => Number(b.common) - Number(a.common) || likenessTo(b.kana) - likenessTo(a.kana),
  );
  return katakanaToHiragana(first?.kana ?? '');
}

/** Words that merely meet, 今日 and は or 外出 and し, are no compound, whatever the dictionary lists. */
const isLoose = ({ posDetail, lemma, surface }: Token) =>
  /^(助詞|助動詞|連体詞)/.test(posDetail) ||
  lemma === 'する' ||
  surface === '難い' ||
  (posDetail.startsWith('記号') && surface !== '々' && !hasKanji(surface));

/** Katakana that the analyser does not know reads as it stands. */
const readingOf = ({ surface, reading }: Token) =>
  reading || (hasKanji(surface) ? '' : katakanaToHiragana(surface));
const joinedReading = (tokens: readonly Token[]) => tokens.map(readingOf).join('');

/** What the analyser would call the word, if it knew it; nothing for words that are inflected. */
function posDetailOf(line: EdictLine): string | undefined {
  const pos = line.senses[0]?.pos ?? [];
  const has = (...codes: readonly string[]) => codes.some((code) => pos.includes(code));
  if (has('pn')) return '名詞-代名詞-一般';
  if (has('vs')) return '名詞-サ変接続';
  if (has('adj-na')) return '名詞-形容動詞語幹';
  if (has('n', 'adj-no')) return '名詞-一般';
  if (has('adv', 'adv-to')) return '副詞-一般';
  return undefined;
}

const OWN_FIXES = new Set(['joined', 'compound', 'unknown-character']);
/** The fixes that do not read these tables. What they mend needs no row. */
export const OTHER_FIXES = READING_FIXES.filter(({ id }) => !OWN_FIXES.has(id));

/** The analyser may read the same pieces differently inside a sentence. */
const FRAMES = [
  ['', ''],
  ['', 'を見た'],
  ['', 'した'],
  ['この', 'は'],
  ['', 'から始まる'],
  ['その', 'が'],
  ['', 'に'],
  ['', 'の話'],
  ['', 'で'],
  ['、', '、'],
] as const;

/** The tokens that cover exactly the word behind `before`. */
function tokensWithin(tokens: readonly Token[], before: string, word: string) {
  let at = 0;
  const starts = tokens.map(({ surface }) => {
    at += surface.length;
    return at - surface.length;
  });
  const first = starts.indexOf(before.length);
  const end = before.length + word.length;
  const last = end === at ? tokens.length : starts.indexOf(end);
  return first < 0 || last < 0 ? undefined : tokens.slice(first, last);
}

interface Findings {
  /** Two surfaces, their readings, their new readings; unique by the first four. */
  readonly pairs: ReadonlyMap<string, readonly string[]>;
  /** The word, its reading, its part of speech. */
  readonly joined: ReadonlyMap<string, readonly string[]>;
}

/** @param known Spellings that the application's own dictionary holds: others are too rare. */
async function findCompounds(
  lines: readonly EdictLine[],
  known: ReadonlySet<string>,
): Promise<Findings> {
  const usable = lines.filter(
    ({ unusual, spelling }) =>
      !unusual &&
      known.has(spelling) &&
      !MISLEADING.has(spelling) &&
      // The analyser never meets them.
      foldKanji(spelling) === spelling &&
      /^[ぁ-ヿ一-\u9fff々]*[一-\u9fff々][ぁ-ヿ一-\u9fff々]*$/.test(spelling),
  );
  const usualReadings = new Map(
    usable.filter((line) => line.common).map((line) => [line.spelling, line.kana]),
  );
  const analyser = await nodeAnalyser();
  const find = dictCandidates(analyser);

  /** 顧客 こきゃく stays, although 顧客層 is listed as こかくそう: only its sound may change. */
  const isTrusted = (token: Token, reading: string) =>
    !/[一-\u9fff]{2}/.test(token.surface) ||
    reading === token.reading ||
    isSoundChange(reading, token.reading) ||
    usualReadings.get(token.surface) !== token.reading;

  const pairs = new Map<string, readonly string[]>();
  const joined = new Map<string, readonly string[]>();

  function judge(spelling: string, entries: readonly EdictLine[], tokens: readonly Token[]) {
    const [first, second, third] = tokens;
    // A word that the analyser has whole may be a name: 本田 is ほんだ, not ほんでん.
    if (!first || (!second && first.reading) || tokens.some(isLoose)) return;
    // 五分 is ごふん far more often than the ごぶ that the dictionary marks as common.
    const usualOnes = isNumber(first) ? [] : entries.filter((line) => line.common);
    const readings = (usualOnes.length ? usualOnes : entries).map((line) =>
      katakanaToHiragana(line.kana),
    );
    const fixed = OTHER_FIXES.reduce((list, { fix }) => fix(list, find), tokens);
    if ([tokens, fixed].some((list) => readings.includes(joinedReading(list)))) return;

    const usual = usualReading(entries, joinedReading(tokens));
    const cut = second && !third ? cutReading(usual, [first, second], find) : undefined;
    if (second && cut) {
      if (!isTrusted(first, cut[0]) || !isTrusted(second, cut[1])) return;
      const found = [first.surface, second.surface, first.reading, second.reading];
      if (!pairs.has(found.join())) pairs.set(found.join(), [...found, ...cut]);
      return;
    }
    const posDetail = entries.map(posDetailOf).find((found) => found !== undefined);
    if (posDetail) joined.set(spelling, [spelling, usual, posDetail]);
  }

  for (const [spelling, entries] of Map.groupBy(usable, (line) => line.spelling)) {
    const isNoun = entries.some((line) => posDetailOf(line)?.startsWith('名詞'));
    for (const [before, after] of isNoun ? FRAMES : FRAMES.slice(0, 1)) {
      const tokens = tokensWithin(analyse(analyser, before + spelling + after), before, spelling);
      if (tokens) judge(spelling, entries, tokens);
    }
  }
  return { pairs, joined };
}

/**
 * Rows that begin alike share one text, so that the application holds thousands of texts and not
 * tens of thousands of records.
 */
function writeRows(
  name: string,
  rows: ReadonlyMap<string, readonly string[]>,
  keyOf: (row: readonly string[]) => string,
) {
  const file = fileURLToPath(new URL(`../../src/text/readings/${name}`, import.meta.url));
  const groups = Map.groupBy([...rows.values()].sort(), keyOf);
  const lines = Array.from(groups, ([key, group]) => {
    const text = group.map((row) => row.join('\t')).join('\n');
    return `${JSON.stringify(key)}: ${JSON.stringify(text)}`;
  });
  writeFileSync(file, `{\n${lines.join(',\n')}\n}\n`);
  console.log(`${name}: ${rows.size} rows`);
}

if (process.argv[1] === import.meta.filename) {
  const lines = readEdict(process.argv[2]);
  const known = new Set(buildJmdict(lines).flatMap(([kanji]) => kanji));
  const { pairs, joined } = await findCompounds(lines, known);
  writeRows('compoundReadings.generated.json', pairs, ([first = '']) => first);
  writeRows('joinedWords.generated.json', joined, ([word = '']) => word.slice(0, 2));
}
