// no-i18n: study material: Japanese endings and their Chinese and English glosses
// No dictionary has 食べ損ねる, whose first half alone says the opposite. Its parts tell what it means.
import { katakanaToHiragana } from '../kana';
import { verbOf } from '../lookup';
import { isPos, type Token } from '../token';
import type { Word } from '../words';

/** Endings, and what they make of a word: {} is its own gloss. */
type Row = readonly [endings: string, chinese: string, english: string, verbs?: RegExp];

/** They go on for a while: 立ちっぱなし is standing all the time. */
const POSTURES = /^(?:立つ|座る|寝る|待つ|乗る|開く|開ける|つける|点ける|持つ|着る|履く)$/;
const LASTING =
  /^(?:歩く|走る|喋る|しゃべる|話す|笑う|泣く|働く|鳴る|負ける|勝つ|押す|飲む|食べる|怒る|怒られる|叫ぶ|驚く|褒める|降る|動く|揺れる|もらう|散らかる)$/;
/** They happen at once: nobody is half dead in 死にかける. */
const SUDDEN =
  /^(?:死ぬ|忘れる|落ちる|倒れる|転ぶ|消える|諦める|溺れる|壊れる|切れる|終わる|治る|冷める|沈む|腐る|なる|折れる|枯れる|潰れる|わすれる|こわれる|たおれる|おちる|しぬ)$/;
const OUTWARD =
  /^(?:引っ張る|引っぱる|引く|つかむ|掴む|抜ける|ぬける|抜く|拾う|掘る|運ぶ|連れる|取る|追う|吸う|押す|持つ|呼ぶ|逃げる|飛ぶ|選ぶ|絞る|掻く|吐く|助ける|探る|這う)$/;
const STATES =
  /^(?:疲れる|困る|弱る|冷える|冷める|分かる|わかる|慣れる|信じる|腐る|乾く|澄む|伸びる|変わる|枯れる|安心|油断|緊張|任せる|頼る|なる)$/;
const EFFORTS = /^(?:耐える|守る|逃げる|押す|隠す|戦う|闘う|我慢|頑張る|粘る)$/;

const AFTER_VERBS: readonly Row[] = [
  ['っぱなし ぱなし っ放し', '一直{}着', 'to {} all the time', POSTURES],
  ['っぱなし ぱなし っ放し', '一直{}', 'to {} all the time', LASTING],
  ['っぱなし ぱなし っ放し', '{}了不管', 'to {} and leave it at that'],
  ['かける', '快要{}', 'to be about to {}', SUDDEN],
  ['かける', '{}到一半', 'to {} halfway'],
  ['きる 切る', '完全{}', 'to {} completely', STATES],
  ['きる 切る', '{}到底', 'to {} to the end', EFFORTS],
  ['きる 切る', '{}到顶', 'to {} to the top', /^(?:上る|登る|昇る|のぼる)$/],
  ['きる 切る', '{}完', 'to {} to the end'],
  ['きれる 切れる', '能{}完', 'to be able to {} to the end'],
  ['きれない 切れない', '{}不完', 'to be unable to {} completely'],
  ['損ねる 損なう そこねる そこなう そびれる', '没{}成', 'to fail to {}'],
  ['やまない 止まない', '{}个不停', 'to {} without end'],
  ['続ける つづける', '一直{}', 'to go on to {}'],
  ['出す だす', '{}出来', 'to {} and bring out', OUTWARD],
  ['始める はじめる 出す だす', '开始{}', 'to begin to {}'],
  ['終わる 終える おわる おえる', '{}完', 'to finish: to {}'],
  ['直す なおす', '重新{}', 'to {} again'],
  ['合う あう', '互相{}', 'to {} each other'],
  ['過ぎる すぎる', '{}过头', 'to {} too much'],
  ['尽くす つくす', '{}尽', 'to {} all there is'],
  ['抜く ぬく', '{}到底', 'to {} to the end'],
  ['慣れる なれる', '{}惯', 'to be used to: to {}'],
  ['忘れる わすれる', '忘了{}', 'to forget to {}'],
  ['間違える まちがえる', '{}错', 'to {} wrongly'],
  ['遅れる おくれる', '{}晚', 'to {} too late'],
  ['飽きる あきる', '{}腻', 'to {} until one is tired of it'],
  ['疲れる つかれる くたびれる', '{}累', 'to {} until one is tired'],
  ['回る まわる 歩く', '到处{}', 'to {} all over the place'],
  ['まくる', '不停地{}', 'to {} like mad'],
  ['得る うる', '有可能{}', 'may possibly {}'],
  ['得ない', '不可能{}', 'cannot possibly {}'],
  ['かねる', '难以{}', 'to find it hard to {}'],
  ['かねない', '说不定会{}', 'might well {}'],
  ['がたい 難い', '难以{}', 'hard to {}'],
  ['にくい づらい 辛い', '不好{}', 'hard to {}'],
  ['やすい 易い', '容易{}', 'easy to {}'],
  ['がち', '往往{}', 'to tend to {}'],
  ['たて', '刚{}', 'only just: to {}'],
  ['方', '{}的方式', 'how to {}'],
  ['放題', '随便{}', 'to {} as much as one likes'],
];

const AFTER_NOUNS: readonly Row[] = [
  ['だらけ', '满是{}', 'full of {}'],
  ['まみれ', '沾满{}', 'covered with {}'],
  ['ずくめ', '全是{}', 'nothing but {}'],
  ['済み ずみ', '已{}', 'already done: {}'],
  ['切れ', '{}用完', 'running out of {}'],
  ['漏れ', '漏了{}', 'missing {}'],
  ['ごと', '连{}一起', 'together with the {}'],
  ['連れ', '带着{}', 'accompanied by {}'],
  ['通り どおり', '和{}一样', 'just as the {}'],
  ['離れ', '疏远{}', 'loss of interest in {}'],
  ['続き', '接连{}', 'one {} after another'],
  ['気味', '有点{}', 'a touch of {}'],
  ['疲れ', '{}的疲劳', 'tiredness from {}'],
  ['明け', '{}刚结束', 'just after {}'],
  ['同士', '{}之间', '{} among themselves'],
  ['三昧', '整天{}', 'nothing but {}'],
  ['代わり がわり', '当作{}', 'in place of {}'],
  ['嫌い', '讨厌{}', 'disliking {}'],
  ['好き', '喜欢{}', 'fond of {}'],
  ['っぽい', '像{}似的', 'like {}'],
  ['待ち', '等{}', 'waiting for {}'],
  ['頼み', '指望{}', 'relying on {}'],
  ['沿い', '沿着{}', 'along the {}'],
  ['付き つき', '带{}', 'with {}'],
  ['入り', '含{}', 'containing {}'],
  ['抜き', '不含{}', 'without {}'],
  ['向け', '面向{}', 'meant for {}'],
  ['帯び', '带{}', 'with a touch of {}'],
];

const AFTER_ADJECTIVES: readonly Row[] = [
  ['過ぎる すぎる', '太{}', 'too {}'],
  ['さ', '{}的程度', 'how {} it is'],
  ['げ', '看起来{}', 'looking {}'],
  ['がる', '觉得{}', 'to feel: {}'],
];

const STEM = /[一-\u9fff々][ぁ-ゖ]?[いきぎしちにびみりえけげせてねべめれ]$/;

const findRow = (rows: readonly Row[], base: string, ending: string) =>
  rows.find(
    ([endings, , , bases]) => endings.split(' ').includes(ending) && (bases?.test(base) ?? true),
  );

/** The Chinese of a verb with an ending, put together from that of the verb. */
const chineseWith =
  ([, chinese]: Row) =>
  (glosses: readonly string[]) =>
    chinese.replace('{}', glosses.find((gloss) => !/[…（]/.test(gloss)) ?? '…');

/** 押しかける is no pushing halfway: with these, the English has to say so. */
const AMBIGUOUS = /(?:かける|出す|だす|合う|あう|抜く|切る|きる|回る|歩く|得る|尽くす)$/;
const TELLS_ENDING =
  /^to (?:start|begin|be about)|\b(?:each other|one another|completely|all over)\b/;

/** The parts of a word that dictionaries may have as one: 乗り損ねる is 乗る and an ending. */
export function derivedFrom(lemma: string, english = '') {
  for (let at = 1; at < lemma.length; at++) {
    const [stem, ending] = [lemma.slice(0, at), lemma.slice(at)];
    const verb = STEM.test(stem) && verbOf(stem);
    const verbRow = verb && findRow(AFTER_VERBS, verb, ending);
    if (verbRow) {
      const isClear = !AMBIGUOUS.test(lemma) || TELLS_ENDING.test(english);
      return isClear ? { base: verb, chineseOf: chineseWith(verbRow) } : undefined;
    }
    const adjectiveRow = /[一-\u9fff々し]$/.test(stem) && findRow(AFTER_ADJECTIVES, stem, ending);
    if (adjectiveRow) return { base: `${stem}い`, chineseOf: chineseWith(adjectiveRow) };
    const nounRow = findRow(AFTER_NOUNS, stem, ending);
    if (nounRow) return { base: stem, chineseOf: chineseWith(nounRow) };
  }
  return undefined;
}

/** The dictionary form of what an ending follows, and the endings that may. */
function openingOf(stem: Token, ending: Token): readonly [base: string, rows: readonly Row[]] {
  if (isPos(stem, '動詞-自立') && stem.conj === '連用形') return [stem.lemma, AFTER_VERBS];
  if (isPos(stem, '形容詞-自立') && stem.conj === 'ガル接続') return [stem.lemma, AFTER_ADJECTIVES];
  if (!isPos(stem, '名詞') || isPos(stem, '名詞-数', '名詞-接尾', '名詞-非自立')) return ['', []];
  const isVerb =
    STEM.test(stem.surface) && isPos(ending, '名詞-接尾', '動詞-非自立', '形容詞-非自立');
  const verb = isVerb ? verbOf(stem.surface) : '';
  return verb && findRow(AFTER_VERBS, verb, ending.lemma)
    ? [verb, AFTER_VERBS]
    : [stem.lemma, isPos(ending, '名詞', '形容詞-接尾') ? AFTER_NOUNS : []];
}

const isNegation = (token: Token | undefined) => /^(?:ない|ぬ|ん|ず)$/.test(token?.lemma ?? '');
const negativeOf = (lemma: string) => `${lemma.replace(/む$/, 'ま').replace(/る$/, '')}ない`;
const readingOf = ({ reading, surface }: Token) => katakanaToHiragana(reading || surface);

export interface DerivedWord {
  readonly word: Word;
  /** What the ending was put behind: 食べる. */
  readonly base: Word;
  readonly chineseOf: (glosses: readonly string[]) => string;
  readonly englishOf: (gloss: string) => string;
}

/** The word that another makes with an ending, where the line has one at the clicked word. */
export function derivedWordAt(tokens: readonly Token[], clicked: Word): DerivedWord | undefined {
  for (const at of [clicked.tokenStart, clicked.tokenStart + 1, clicked.tokenStart + 2]) {
    const [stem, ending] = [tokens[at - 1], tokens[at]];
    const derived = stem && ending && derivedWord(tokens, at, stem, ending, clicked);
    if (derived) return derived;
  }
  return undefined;
}

function derivedWord(
  tokens: readonly Token[],
  at: number,
  stem: Token,
  ending: Token,
  clicked: Word,
): DerivedWord | undefined {
  const [opened, rows] = openingOf(stem, ending);
  // 勉強し続ける: the noun says what is done.
  const noun =
    opened === 'する' && isPos(tokens[at - 2], '名詞-サ変接続') ? tokens[at - 2] : undefined;
  const tokenStart = noun ? at - 2 : at - 1;
  if (clicked.tokenEnd <= tokenStart) return undefined;

  const [next, afterNext] = [tokens[at + 1], tokens[at + 2]];
  const isNegative = isNegation(next) || (next?.lemma === 'ます' && isNegation(afterNext));
  const base = noun?.lemma ?? opened;
  const negative = isNegative ? negativeOf(ending.lemma) : '';
  const lemma = findRow(rows, base, negative) ? negative : ending.lemma;
  const row = findRow(rows, base, lemma);
  if (!row) return undefined;
  // 書きかけの手紙 is no verb any more.
  const isNoun = isPos(ending, '名詞') || (ending.conj === '連用形' && isPos(next, '助詞-連体化'));

  const textBefore = (to: number) =>
    tokens
      .slice(0, to)
      .map(({ surface }) => surface)
      .join('').length;
  const start = clicked.start + textBefore(tokenStart) - textBefore(clicked.tokenStart);
  const opening = tokens.slice(tokenStart, at);
  const head = noun ?? stem;
  const isVerb = rows === AFTER_VERBS && !noun;
  const text = opening.map(({ surface }) => surface).join('');
  const { pos, posDetail } = isNoun ? { pos: '名詞', posDetail: '名詞-一般' } : ending;
  const [, , english] = row;
  return {
    word: {
      surface: text + ending.surface,
      reading: opening.map(readingOf).join('') + readingOf(ending),
      lemma: text + (isNoun ? ending.surface : lemma),
      pos,
      posDetail,
      start,
      end: start + text.length + ending.surface.length,
      tokenStart,
      tokenEnd: at + 1,
    },
    base: {
      surface: head.surface,
      reading: readingOf(head),
      lemma: base,
      pos: isVerb ? '動詞' : head.pos,
      posDetail: isVerb ? '動詞-自立' : head.posDetail,
      start,
      end: start + head.surface.length,
      tokenStart,
      tokenEnd: tokenStart + 1,
    },
    chineseOf: chineseWith(row),
    englishOf: (gloss) =>
      english.replace('{}', gloss.replace(/^to /, '').replace(/ ?\([^)]*\)/g, '')),
  };
}
