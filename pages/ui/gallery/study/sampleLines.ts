// no-i18n: study material to look at: a short scene in three languages
import type { Cue } from '../../../../src/core/cue';
import { annotatePlainCue } from '../../../../src/text/annotation';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import type { RuleHit, StyleTag } from '../../../../src/text/rules';
import { blockWeight } from '../../../../src/text/speakingTime';
import { blockText, type RubyBlock } from '../../../../src/text/words';

/**
 * A line without times: an analysis ready to be drawn, and its translation into Chinese.
 */
export interface SampleLine {
  readonly analysis: CueAnalysis;
  readonly translation: string;
}

/**
 * The fourth part is optional, and its presence matters: it marks the expression as noted as well
 * as filling in its explanation.
 */
type Expression = readonly [text: string, cat: string, to: string, notes?: Partial<RuleHit>];

/**
 * A category used in the lines below needs an entry here, or its labels come out undefined.
 */
const CATEGORIES: Readonly<Record<string, string>> = {
  zokugo: '流行语',
  kansai: '关西',
  shukuyaku: '缩约',
  casual: '说法',
};

const PLAIN: StyleTag = {
  tag: 'futsu',
  label: '普通体',
  group: 'politeness',
  groupLabel: '礼貌程度',
  desc: '不用 です／ます（タメ口）：朋友、家人或对晚辈；对上级这样说会显得失礼',
  evidence: [],
};
const KANSAI: StyleTag = {
  tag: 'kansai',
  label: '关西腔',
  group: 'dialect',
  groupLabel: '方言',
  desc: '大阪、京都、神户一带的人说话，或者故意学着逗乐',
  evidence: ['ねん', 'わ'],
};

const MAYBE = {
  text: '考えとく',
  start: 13,
  end: 17,
  ruleId: 'maybe',
  groupKey: 'maybe',
  cat: 'subtext',
  catLabel: '话里有话',
  catShort: '言外',
  to: 'あとで考える',
  noted: true,
  ex: '考えとくね。＝我考虑一下（多半没下文）',
  subtext: {
    gist: '通常是不想当场拒绝，常常等于不行',
    scene: '',
    listen: '句尾拖长，没有说什么时候答复',
    reply: '「そっか。ほな、待ってるで」',
  },
} as unknown as RuleHit;

/** Words with blanks between them; those with kanji as `reading/written form`. */
function japanese(
  words: string,
  translation: string,
  expressions: readonly Expression[] = [],
  more: Partial<CueAnalysis> = {},
): SampleLine {
  // Counts characters of the finished text. The blanks between words in the source only separate
  // them and do not count.
  let at = 0;
  const blocks = words.split(' ').map((word, index): RubyBlock => {
    // `とうだい/灯台` gives the reading and the written form. A word without a slash, like `の`, has null
    // for the second.
    const [top = '', bottom = null] = word.split('/');
    // A word without a single letter in any script, such as 、 or 「, counts as punctuation.
    const isSilent = !/\p{L}/u.test(top);
    // One Latin letter in the written form is enough: `エミリー/Emily` is marked as English, and so is
    // `カフェ/café`, where the c already matches.
    const isEnglish = bottom !== null && /[a-z]/i.test(bottom);
    // The order of the tests matters. A word like `エミリー/Emily` also has a written form, so it
    // would become kanji if that were asked first.
    const kind = isSilent ? 'punct' : isEnglish ? 'katakana-en' : bottom ? 'kanji' : 'kana';
    const start = at;
    // Each block begins where the last one ended: in `うん 。` the first runs from 0 to 2 and the
    // full stop from 2 to 3. The cast is there because the positions are not known yet.
    at += blockText({ kind, top, bottom } as RubyBlock).length;
    return { kind, top, bottom, start, end: at, word: index };
  });
  const text = blocks.map(blockText).join('');
  const hits = expressions.map(([said, cat, to, notes]) => {
    // The first place where the expression occurs is taken. って also stands inside 思ってた, but the
    // one after the closing bracket comes earlier and is marked. The expression must occur
    // literally in the text, since a missing one would give -1.
    const start = text.indexOf(said);
    const label = CATEGORIES[cat];
    return {
      text: said,
      start,
      end: start + said.length,
      ruleId: said,
      groupKey: said,
      cat,
      catLabel: label,
      catShort: label,
      to,
      toLabel: '相当于',
      written: null,
      mean: '',
      origin: '',
      feel: '',
      ex: '',
      noted: notes !== undefined,
      ...notes,
    } as unknown as RuleHit;
  });
  // One weight for each block, in the same order, so the two lists can be read side by side.
  const weights = blocks.map(blockWeight);
  // `more` comes last and replaces whole lists instead of adding to them. A line that passes its
  // own styles must therefore name `PLAIN` again if it is to keep it.
  const found = { hits, subtext: [], styles: [PLAIN], tokens: [], ...more };
  const analysis = { text, words: [], blocks, weights, ...found };
  return { analysis, translation };
}

function plain(lang: string, text: string, translation: string): SampleLine {
  // The times and the index are zero because a sample line has no place in a film yet; the text
  // and the language are what differ from call to call.
  const cue: Cue = { index: 0, begin: 0, end: 0, text, ruby: [] };
  return { analysis: annotatePlainCue({ id: lang }, cue, undefined, 0), translation };
}

const VERY = {
  mean: '非常、超级',
  origin: '从「滅茶苦茶」来，先在关西流行，现在全国的年轻人都说',
  feel: '随意、热情；写文章或对客户换成 とても',
  ex: 'めっちゃうまい＝超好吃；めっちゃ眠い＝困死了',
};

/** In Japanese with Chinese below, in English and Arabic with what suits them. */
export const SAMPLE_LINES: Readonly<Record<string, readonly SampleLine[]>> = {
  ja: [
    japanese('とうだい/灯台 の ひかり/光 、 きれい や なあ 。', '灯塔的光，真好看啊。', [
      ['や', 'kansai', 'だ'],
    ]),
    japanese(
      'めっちゃ うれしい/嬉しい ねん けど 、 かんがえとく/考えとく わ 。',
      '我真的超开心，不过……我考虑考虑吧。',
      [
        ['めっちゃ', 'zokugo', 'とても', VERY],
        ['ねん', 'kansai', 'のだ', { mean: '……的呀（强调）', ex: '今から行くねん＝现在就去' }],
        ['とく', 'shukuyaku', 'ておく', { mean: '先……着\n事先做好', ex: '食べとくね＝我先吃了' }],
      ],
      { styles: [PLAIN, KANSAI], subtext: [MAYBE] },
    ),
    japanese('… … そっ か 。 ほな 、 まってる/待ってる で 。', '……这样啊。那我等你。', [
      ['ほな', 'kansai', 'それじゃあ'],
      ['てる', 'shukuyaku', 'ている'],
    ]),
    japanese('うん 。', '嗯。'),
    japanese(
      '「 もう いっ/一 かい/回 だけ 、 いっしょ/一緒 に みてみたい/見てみたい ん だ 」 って 、 きのう/昨日 の よる/夜 から ずっと いおう/言おう と おもってた/思ってた ん だ よ ね 。',
      '“想再一起看一次”，我从昨晚就一直想说来着。',
      [
        ['って', 'casual', 'と'],
        ['てた', 'shukuyaku', 'ていた'],
      ],
    ),
    japanese(
      'あした/明日 の あさ/朝 、 エミリー/Emily と みなと/港 の カフェ/café で まってます/待ってます 。',
      '明天早上，我和艾米莉在港口的咖啡馆等你。',
      [['てます', 'shukuyaku', 'ています']],
    ),
    japanese(
      'この あたり は しお/潮 が ひく/引く まで に/二 じかん/時間 ぐらい かかる から 、 ぼうはてい/防波堤 の さき/先 まで あるいていっ/歩いて行っ て しゃしん/写真 を とったら/撮ったら すぐ もどってこない/戻ってこない と 、 かえり/帰り の ふね/船 に まにあわなく/間に合わなく なっちゃう よ 。',
      '这一带退潮大概要两个小时，走到防波堤尽头拍完照要是不马上回来，就赶不上回去的船了。',
      [['ちゃう', 'shukuyaku', 'てしまう', { mean: '……了（表示遗憾）' }]],
    ),
  ],
  en: [
    plain(
      'en',
      'The light on the water, it never looks the same twice.',
      '水上的光，没有两次是一样的。',
    ),
    plain('en', "I'd love to, but let me sleep on it.", '我很想去，不过让我再想想。'),
    plain('en', 'Right.', '好吧。'),
    plain(
      'en',
      "If we walk out to the end of the breakwater now, we won't make it back before the last ferry leaves, and nobody's going to wait for us.",
      '现在走到防波堤尽头的话，末班渡轮开走之前我们可赶不回来，也不会有人等我们。',
    ),
  ],
  ar: [
    plain('ar', 'الضوء على الماء جميل جدا هذا المساء.', '今晚水上的光真美。'),
    plain('ar', 'أود ذلك كثيرا، لكنني سأفكر في الأمر.', '我很想，不过我会考虑一下。'),
    plain('ar', 'على مهلك، لا داعي للعجلة.', '慢慢来，不着急。'),
  ],
};
