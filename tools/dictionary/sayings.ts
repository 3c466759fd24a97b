// Finds the sayings and idioms in which the analyser reads a word otherwise than people do: 異 is い in
// 異を唱える, 高 たか in 高を括る.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { analyse, dictCandidates } from '../../src/text/analyser';
import { foldKanji } from '../../src/text/foldKanji';
import { hasKanji, katakanaToHiragana } from '../../src/text/kana';
import { READING_FIXES } from '../../src/text/readings/readingFixes';
import { type FindCandidates, isPos, type Token } from '../../src/text/token';
import { nodeAnalyser } from '../nodeAnalyser';
import { readEdict } from './edict';

/** Said in the plain sense more often, or read in the plain way by most people. */
const MISLEADING = new Set(
  (
    '形が崩れる 己が 輪を描く 間を取る 頭の回転が鈍い 様にする 様はない 様は無い 様を見る 様みる 様見る 気もない 気も無い 汚れのない 汚れの無い 甘い話 生のままで ' +
    '野にある 野に在る 野に隠れる 鈴を鳴らす 頭を振る 頭に乗る 背負ってる 背負って立つ 貴い命 貴い家柄 山高きが故に貴からず 神を尊ぶ ' +
    '車付き 陰で悪口を言う 面目がたつ 面目が立つ 鬼の形相 腕を返す 縦にする 目に留める 文を付ける 日本のこころ その外 を回って を廻って ' +
    'はるの川 一昨年あたり 一昨年辺り 並べて見ると 下の下 上下になる 今日では 体を開く 何にも 何にする 側から 傍に置く 処じゃない ' +
    '処ではない 所じゃない 所ではない 口の端 堪えられない 堪えない 実の有る 小便を垂れる 居られる 居られない 年ぶり 年振り 心が疲れる ' +
    '想像し難い 手を支える 手を束ねて 味気ある 味気有る 事故無し 先の先 先々の先 対の先 待の先 懸の先 天が抜ける 峠越える 私も又 ' +
    '薬が効く 薬を打つ 猫好き 胴のくびれる 胴の括る 腰の括る 過って 間髪いれず 間髪をいれず 間髪を入れず 間髪を容れず 間髪入れず ' +
    '間髪容れず 雨露をしのぐ 雨露を凌ぐ 順番付ける 暇もない 暇も無い 曇った声 法を越える 法と実 濃がある 濃のある 目の辺り 目が眩い ' +
    '町の方針 酒の気 体々の先 何のくらい 何の様 何の様に 丈に 言様がない 彼を知り己を知れば百戦殆からず 美味も喉三寸 失望する所 出立 ' +
    '床の海 冬来たりなば春遠からじ 書き候 着の身着の儘 宴を張る 花の宴 世に埋もれる 幾年にもわたる 幾年にも渡る 悪名は無名に勝る ' +
    '八幡の薮知らず 刃を交える 地位を獲る 弓形になる 並べて見る 後ろ様に倒れる 人の頭に立つ 天の原 年に一度の 成す角 角に切る 訳抜く ' +
    '技神に入る 其じゃあ お平に 中ら 下種のあと知恵 与の重い 荒ぶる 熱力学の第零法則 焼失を免れる 瓜の蔓に茄子はならぬ 瓜の蔓に茄子は生らぬ ' +
    '腹鼓を打つ 阿呆の三杯汁 阿呆の話食い 阿呆の足下使い 踊る阿呆に見る阿呆 楽しして楽知らず 楽して楽知らず 逸を以て労を待つ 狐の子は頬白 ' +
    'よって来る 因って来る 由って来る 夜の静寂 死に行く 目薬を点す 核の塵 蛇穴に入る 灯を付ける 灯をつける 灯を点ける 湯を沸する ' +
    '破鍋に綴蓋 左方の楽 車 蓮根掘る 当たるも八卦当たらぬも八卦 学者振る 意地張る 肘張る 金が金を生む 薄気味の悪い 金遣いの荒い 世帯を張る ' +
    '便を図る 余人をもって代えがたい 余人をもって代え難い 余人を以て代えがたい 余人を以て代え難い '
  ).split(' '),
);

/**
 * A token without a reading is read as its surface, in hiragana.
 */
const readingOf = ({ surface, reading }: Token) => reading || katakanaToHiragana(surface);

/** How odd `part` is as a reading of the token; undefined when it can't be one. */
function oddity(part: string, token: Token, find: FindCandidates): number | undefined {
  // The scale is 0 for the analyser's own reading, 1 for another that the dictionary has for this
  // surface, and 3 for one that merely fits. Tokens without kanji can only be read as they are.
  if (part === readingOf(token)) return 0;
  if (!hasKanji(token.surface)) return undefined;
  // Kana at either end of the surface must come back in the reading: 括る can be くくる but not くくり,
  // and at least one kana has to be left for the kanji.
  const kana = katakanaToHiragana(token.surface);
  const start = kana.match(/^[ぁ-ゖー]+/)?.[0] ?? '';
  const end = kana.match(/[ぁ-ゖー]+$/)?.[0] ?? '';
  const isPossible =
    part.length > start.length + end.length && part.startsWith(start) && part.endsWith(end);
  // Nor can a reading begin with ん, っ, a small ゃ, ゅ or ょ, or ー: this keeps きょう from being cut into
  // き and ょう.
  if (!isPossible || /^[んっゃゅょー]/.test(part)) return undefined;
  return find(token.surface).some(({ reading }) => reading === part) ? 1 : 3;
}

interface Cut {
  readonly parts: readonly string[];
  readonly odd: number;
}

/** Divides the reading of the whole among the tokens, changing as little as possible. */
function divide(kana: string, tokens: readonly Token[], find: FindCandidates): Cut | undefined {
  // Takes every possible length for the first token and calls itself for the rest. It succeeds
  // only if kana and tokens run out together.
  const [token, ...others] = tokens;
  if (!token) return kana ? undefined : { parts: [], odd: 0 };
  let best: Cut | undefined;
  // Leaves at least one kana for each of the other tokens: with five kana and three tokens, the
  // first gets one to three.
  for (let length = 1; length <= kana.length - others.length; length++) {
    const part = kana.slice(0, length);
    const odd = oddity(part, token, find);
    // Oddities are never negative, so a first part that is as odd as the best whole can't lead to
    // a better one.
    if (odd === undefined || (best && odd >= best.odd)) continue;
    const rest = divide(kana.slice(length), others, find);
    // On a tie the cut found first stays, which is the one with the shorter first part.
    if (rest && (!best || odd + rest.odd < best.odd)) {
      best = { parts: [part, ...rest.parts], odd: odd + rest.odd };
    }
  }
  return best;
}

const isInflected = (token: Token | undefined) => isPos(token, '動詞', '形容詞');

/** What changes at the start of a reading: えがく and かく are えが and か. */
function changedStart(from: string, to: string): string {
  // Counts equal kana from the end but stops one short of the shorter reading, so that neither
  // side of the `>` is empty. えがく and かく share く, which gives えが>か.
  let same = 0;
  while (same < Math.min(from.length, to.length) - 1 && from.at(-1 - same) === to.at(-1 - same)) {
    same++;
  }
  return `${from.slice(0, from.length - same)}>${to.slice(0, to.length - same)}`;
}

const analyser = await nodeAnalyser();
const find = dictCandidates(analyser);
/**
 * Without the fix for sayings, the tokens show what the other fixes alone make of each phrase.
 */
const FIXES = READING_FIXES.filter(({ id }) => id !== 'saying');

/**
 * Keeps expressions of kanji and hiragana that have at least one of each and that `foldKanji`
 * leaves as they are. Grouped by spelling, as one spelling may have several readings.
 */
const phrases = Map.groupBy(
  readEdict(process.argv[2]).filter(
    ({ spelling, unusual, senses }) =>
      !unusual &&
      senses.some(({ pos }) => pos.includes('exp')) &&
      foldKanji(spelling) === spelling &&
      /^[ぁ-ゖ一-\u9fff々]*[一-\u9fff々][ぁ-ゖ一-\u9fff々]*$/.test(spelling) &&
      /[ぁ-ゖ]/.test(spelling),
  ),
  ({ spelling }) => spelling,
);

const rows = new Set<string>();
for (const [spelling, lines] of phrases) {
  // Each fix gets the list that the one before it returned, so their order counts.
  const tokens = FIXES.reduce(
    (list, { fix }) => fix(list, find),
    analyse(analyser, spelling) as readonly Token[],
  );
  // A phrase needs no row if the tokens read together already give any of its readings. A single
  // token has no neighbours to tell it by.
  const readings = lines.map(({ kana }) => katakanaToHiragana(kana));
  if (
    MISLEADING.has(spelling) ||
    tokens.length < 2 ||
    readings.includes(tokens.map(readingOf).join(''))
  )
    continue;
  // Readings that can't be divided drop out. Of the others the least odd wins, and on a tie the
  // one that comes first in the dictionary.
  const cuts = readings.flatMap((kana) => divide(kana, tokens, find) ?? []);
  const cut = cuts.sort((a, b) => a.odd - b.odd)[0];
  // Allows one reading that merely fits together with one from the dictionary (3 + 1), but not two
  // that merely fit (6).
  if (!cut || cut.odd > 4) continue;
  rows.add(
    tokens
      .map((token, at) => {
        const part = cut.parts[at] ?? '';
        const from = readingOf(token);
        // A verb or adjective that ends the phrase in its base form is written as `~` and its
        // lemma, which sets it apart from a fixed surface.
        const isBase = at === tokens.length - 1 && token.surface === token.lemma;
        const word = isBase && isInflected(token) ? `~${token.lemma}` : token.surface;
        // Tokens that are read as before stand bare, as context. If 高 came as こう and the saying
        // has たか, it is written 高:こう>たか.
        return part === from ? word : `${word}:${changedStart(from, part)}`;
      })
      .join(' '),
  );
}
const file = fileURLToPath(
  new URL('../../src/text/readings/sayings.generated.json', import.meta.url),
);
// The set drops rows that several spellings share, and sorting keeps the file the same from run to
// run.
writeFileSync(file, `${JSON.stringify([...rows].sort(), undefined, 1)}\n`);
console.log(`${rows.size} rows`);
