// no-i18n: study material: Japanese particles and their Chinese glosses
// A particle means what it does in its line: と is "with", but after what somebody said it quotes.
import { isCounter, isNumber, isPos, type Token } from '../token';
import { caseParticleUse } from './caseParticles';
import { verbKind } from './meaningKinds';
import { isPerson } from './wordKinds';

/**
 * What a token means at its place in the line. The same と is 和 in one sentence and a mark of
 * quotation in another, so a result can't be kept by surface alone.
 */
export interface ParticleUse {
  /**
   * Alternatives in the order of the row, cut at the plain comma: 在,向,给 gives three, and a row
   * without a comma gives one.
   */
  readonly glosses: readonly string[];
  /** How the dictionary's sense for this use begins. */
  readonly sense?: string;
}

/**
 * What a row's condition may look at. The particle itself isn't among it, since its surface and
 * part of speech are matched before the condition runs. The single neighbours are undefined beyond
 * the ends of the line, and conditions have to allow for that.
 */
interface Neighbours {
  /**
   * Two places back, for amounts: in 二メートルも積もる this is 二 while the counter stands in before, which
   * gives （竟）有…之多. The row turns away 一, 1 and 何, so 一枚もない falls through to 也.
   */
  readonly earlier: Token | undefined;
  readonly before: Token | undefined;
  /**
   * Marks aren't skipped, so this may be ？ or 、. The question rows for の count on that, and the
   * row for たって looks at next when a comma stands here.
   */
  readonly after: Token | undefined;
  /** What comes behind that. */
  readonly next: Token | undefined;
  /** All that follows, up to the next mark. */
  readonly clause: readonly Token[];
}

/**
 * Surfaces are separated by blanks and have to match whole. A row without a condition takes
 * whatever has its surface and part of speech, so it belongs below the narrower rows for the same
 * word. A short part of speech such as 助詞 also covers 助詞-格助詞 and would hide such a row standing
 * under it.
 */
type Row = readonly [
  surfaces: string,
  pos: string,
  chinese: string,
  sense?: string,
  when?: (neighbours: Neighbours) => boolean,
];

/**
 * A comma is a mark too and counts as an end. Where that is too much, a row has to say so: the 请不要
 * of ないで excludes 、 by itself, so 言ってないで、乗れ goes on to （不…）而.
 */
const isEnd = (token: Token | undefined) => !token || token.pos === '記号';
/**
 * Just the very next token counts: 行くの？ asks, but in 行くのか？ the token behind の is か and this is
 * false. A mark like ？！ in one token also fits, because only its beginning is tested.
 */
const asks = ({ after }: Neighbours) => /^[？?]/.test(after?.surface ?? '');
/** But 借り is a noun in 借りがある. */
const followsPredicate = ({ before }: Neighbours) =>
  isPos(before, '形容詞', '助動詞') || (isPos(before, '動詞') && before?.conj !== '連用形');
/**
 * 食べてから is …之后, while the から behind a plain predicate is 因为. It also tells the や of 来てや from the や
 * that lists things.
 */
const followsTe = ({ before }: Neighbours) =>
  isPos(before, '助詞-接続助詞') && /^[てで]$/.test(before?.surface ?? '');
/**
 * Makes ほど an estimate, as in 三日ほど with 左右, where otherwise it is a degree. The words spelled out
 * here count as amounts whether or not the analyser takes them for numbers or counters.
 */
const followsAmount = ({ before }: Neighbours) =>
  isCounter(before) || isNumber(before) || /^(?:半[年日分]|十分|倍)$/.test(before?.surface ?? '');
/**
 * Makes か into 某, as in 誰か. Its row stands above the one for 吗, so 誰か at the end of a line is
 * still somebody and not a question.
 */
const followsQuestionWord = ({ before }: Neighbours) =>
  /^(?:誰|だれ|何|なに|なん|どこ|いつ|どう|どれ|どちら|なぜ|いくつ|いくら)$/.test(
    before?.surface ?? '',
  );

/**
 * Builds a condition from a pattern for the surface right before the particle. At the start of a
 * line the pattern is tried on an empty text, so it should be anchored and not fit that, or the
 * row would match with nothing before it.
 */
const follows =
  (pattern: RegExp) =>
  ({ before }: Neighbours) =>
    pattern.test(before?.surface ?? '');
/** やめとけって！ and もういいって: somebody says it once more. */
const isRepeated = ({ before, after }: Neighbours) =>
  isEnd(after) &&
  (before?.conj?.startsWith('命令') ||
    (before?.surface === 'な' && isPos(before, '助詞-終助詞')) ||
    /^(?:いい|違う|ちゃう|大丈夫|だいじょうぶ|平気)$/.test(before?.lemma ?? ''));
/**
 * Matched whole against the lemma, so inflected forms need no entries, and nouns like 約束 are in it
 * as well. In 行くと言った the clause behind と holds 言う, which stops isCondition, and と gets the quoting
 * gloss instead of 一…就.
 */
const SPEAKING =
  /^(?:受け合う|見込む|みる|言う|いう|云う|言える|いえる|思える|話せる|諦める|あきらめる|喜ぶ|嘆く|騒ぐ|迫る|促す|励ます|慰める|褒める|ほめる|叱る|責める|疑う|悟る|聞ける|電話|首|安心|納得|反論|強調|指摘|批判|非難|評価|分析|予測|推測|警告|説得|提案|要求|返信|投稿|コメント|話す|述べる|語る|わかる|分かる|知る|気づく|気付く|認める|聞く|きく|聞こえる|答える|叫ぶ|思う|おもう|考える|感じる|信じる|決める|書く|教える|伝える|怒る|泣く|笑う|嘆く|呟く|つぶやく|呼ぶ|頼む|断る|驚く|見る|みる|申す|連絡|返事|報告|説明|約束|注意|回答|発表|主張|宣言|判断|断言|誤解|勘違い|覚悟|確信|心配|期待|予想|後悔|反省|命令|評判|噂|うわさ|話題|人気|有名)$/;
/**
 * For the と that the analyser takes for a conjunction behind an adjective, ない or 違う. It is no copy
 * of the list above: 怒る is missing here on purpose of the rows below, so 暗いと怒られる stays 一…就, and 文句
 * is found only here, for 暑いと文句を言う.
 */
const QUOTING =
  /^(?:言う|文句|評判|噂|有名|書く|首|答える|叫ぶ|思う|感じる|主張|発表|嘆く|述べる|語る|認める|断る|判断|指摘)$/;
/** 黙り込む says nothing either, and 忘れる and 見える quote nobody. */
const SILENT = /^(?:黙|だま|忘れる|思い出す|見える|みえる|見つかる)/;
/**
 * The list of speaking words decides first, and SILENT can't overrule it. SILENT only holds back
 * words that count as saying or thinking by their verbKind alone.
 */
const speaks = (token: Token) =>
  SPEAKING.test(token.lemma) ||
  (/^(?:say|think)$/.test(verbKind(token) ?? '') && !SILENT.test(token.lemma));

/** 鍵がないと入れない and 妹は怒ると黙り込む: nobody says anything. But よくないとされている. */
const isCondition = ({ before, clause }: Neighbours) =>
  (before?.surface === 'ない' || (isPos(before, '動詞', '形容詞') && before?.conj === '基本形')) &&
  isPos(clause[0], '名詞', '動詞-自立', '形容詞', '副詞', '連体詞', '接頭詞') &&
  !/^(?:する|なる|いう|呼ぶ|とる|いい|いける|だめ)$/.test(clause[0]?.lemma ?? '') &&
  !clause.some(speaks);

/** The first row that fits counts. A part of speech is the beginning of the analyser's. */
const USES: readonly Row[] = [
  // 弟といると落ち着く: nothing is quoted.
  [
    'と',
    '助詞-格助詞-引用',
    '和,跟',
    'with',
    ({ before, after }) =>
      isPerson(before) &&
      isPos(after, '動詞', '名詞-サ変接続') &&
      !/^(?:する|なる|いう|言う|呼ぶ|とる)$/.test(after?.lemma ?? '') &&
      !(after && speaks(after)),
  ],
  // ちゃんと見ないと分からない: nothing follows at once.
  [
    'と',
    '助詞-格助詞-引用',
    '…的话就,如果',
    'if',
    (near) => near.before?.surface === 'ない' && isCondition(near),
  ],
  ['と', '助詞-格助詞-引用', '一…就,如果', 'if', isCondition],
  ['と', '助詞-格助詞-引用', '（引用说的或想的内容）', 'used for quoting'],
  // 暑いと文句を言う, but 暗いと怒られる.
  [
    'と',
    '助詞-接続助詞',
    '（引用说的或想的内容）',
    'used for quoting',
    ({ before, clause }) =>
      (isPos(before, '形容詞') || /^(?:ない|違う)$/.test(before?.surface ?? '')) &&
      clause.some(({ lemma }) => QUOTING.test(lemma)),
  ],
  ['と', '助詞-接続助詞', '…的话就,如果', 'if', follows(/^ない$/)],
  ['と', '助詞-接続助詞', '一…就,如果', 'if'],
  // 禁煙となっております
  [
    'と',
    '助詞-格助詞',
    '（表示结果）,成',
    'with',
    ({ before, after }) => isPos(before, '名詞') && after?.lemma === 'なる',
  ],
  ['と', '助詞-並立助詞', '和', 'and'],
  ['と', '助詞-副詞化', '…地'],
  ['と', '助詞', '和,跟', 'with'],
  ['が', '助詞', '但是', 'but', followsPredicate],
  ['が', '助詞', '（提示主语）', 'indicates sentence subject'],
  // 聞いてんの？
  [
    'の',
    '助詞-連体化',
    '吗,呢',
    'indicates question',
    (near) => asks(near) && follows(/^(?:ん|っていう|という)$/)(near),
  ],
  // 君のいない街: who isn't there.
  [
    'の',
    '助詞-格助詞',
    '（从句的主语）,的',
    'substitutes',
    // 昨日の飲み会: nobody drinks. And 川沿いの細い道 is where the way is.
    ({ before, after, next }) =>
      !(after?.conj === '連用形' && isPos(next, '名詞')) &&
      !/(?:沿い|そば|近く|隣|奥|[上下]|[うし]た|時代|[頃年日月週夜朝]|ころ)$/.test(
        before?.surface ?? '',
      ),
  ],
  ['の', '助詞-格助詞', '的', 'indicates possessive'],
  // それは俺のじゃない
  [
    'の',
    '助詞-連体化',
    '…的（东西）,的',
    'indicates possessive',
    ({ after }) =>
      isPos(after, '助動詞', '助詞-格助詞', '助詞-係助詞') || after?.surface === 'じゃ',
  ],
  ['の', '助詞-連体化', '的', 'indicates possessive'],
  ['の', '助詞', '吗,呢', 'indicates question', asks],
  ['の', '助詞-終助詞', '（加强语气）', 'indicates emotional emphasis'],
  // 寝てたのか
  [
    'の',
    '名詞-非自立',
    '（说明情况或理由）',
    'nominalizes',
    (near) =>
      followsPredicate(near) && /^(?:か|だ|です|かな|かも|かしら)$/.test(near.after?.lemma ?? ''),
  ],
  ['の', '名詞-非自立', '…的,…这件事', 'nominalizes'],
  ['ん', '名詞-非自立', '（说明情况或理由）'],
  // このちかくに
  ['に', '助詞-副詞化', '在', undefined, follows(/^(?:ちかく|近く|とおく|遠く)$/)],
  ['に', '助詞-副詞化', '…地'],
  ['に', '助詞', '在,向,给'],
  ['で', '助詞-格助詞', '在,用'],
  // 君がいるだけで、
  ['で', '助動詞', '仅仅…就', undefined, follows(/^だけ$/)],
  ['で', '助動詞', '是'],
  // 間に合わへんで
  ['で', '助詞-終助詞', '请不要', undefined, follows(/^ない$/)],
  ['で', '助詞-終助詞', '哦,啊', 'let me tell you'],
  ['で', '接続詞', '那么,然后'],
  ['が', '接続詞', '但是', 'but'],
  ['から', '助詞', '…之后', 'after', followsTe],
  ['から', '助詞-接続助詞', '因为', 'because'],
  ['から', '助詞', '因为', 'because', followsPredicate],
  ['から', '助詞', '从', 'from'],
  ['か', '助詞', '某,（不确定）', 'some-', followsQuestionWord],
  ['か', '助詞', '吗', 'yes?', ({ after }) => isEnd(after) || isPos(after, '助詞-終助詞')],
  ['か', '助詞', '或者,是否', 'or'],
  [
    'な',
    '助詞-終助詞',
    '别,不要',
    "don't",
    // 入ってくんなよ
    // びっくりさせんな
    ({ before }) =>
      (isPos(before, '動詞') && /^(?:基本形|体言接続特殊|未然特殊)$/.test(before?.conj ?? '')) ||
      (before?.surface === 'ん' && isPos(before, '助動詞')),
  ],
  // やめときな
  [
    'な',
    '助詞-終助詞',
    '（叫人做）吧',
    undefined,
    ({ before }) =>
      isPos(before, '動詞') && before?.conj === '連用形' && before.lemma !== 'くださる',
  ],
  ['な なあ なー なぁ のう', '助詞', '啊,呢'],
  [
    'って',
    '助詞',
    '（引用说的内容）',
    'says that',
    ({ after }) =>
      /^(?:言[うい].*|いう|思う|聞く|聞こえる|決める|約束|頼む|こと)$/.test(after?.lemma ?? ''),
  ],
  // 手伝ってくれたっていい
  [
    'って',
    '助詞',
    '就算…也',
    'if',
    ({ before, after, next }) =>
      before?.lemma === 'た' &&
      /^(?:いい|よい|どう|無駄|だめ|ダメ|無理|遅い|おそい|構う|かまう|始まる|しょうが|仕方|しかた|困る)$/.test(
        (after?.surface === '、' ? next : after)?.lemma ?? '',
      ),
  ],
  ['って', '助詞', '都说了,说是', 'I already told you', isRepeated],
  // あいつって、変わってる
  [
    'って',
    '助詞',
    '说到,叫做',
    'as for ...',
    ({ before, after }) => after?.surface === '、' && isPos(before, '名詞', '副詞'),
  ],
  ['って', '助詞', '听说,说是', 'I hear that', ({ after }) => isEnd(after)],
  // 休みの日って何してる？, but 田中って人.
  [
    'って',
    '助詞',
    '说到,叫做',
    'as for ...',
    ({ before, after }) =>
      isPos(before, '名詞') &&
      after?.lemma !== 'する' &&
      (isPos(after, '副詞', '形容詞', '動詞', '連体詞', '名詞-代名詞', '名詞-形容動詞語幹') ||
        after?.lemma === '何'),
  ],
  ['って', '助詞', '叫做,说到', 'the said'],
  // 二メートルも積もる, but 一枚もない.
  [
    'も',
    '助詞',
    '（竟）有…之多,也',
    'as many as',
    ({ earlier, before, after }) =>
      isCounter(before) &&
      !/^[一1１何]$/.test(earlier?.surface ?? '') &&
      isPos(after, '動詞', '名詞-サ変接続'),
  ],
  ['も', '助詞', '也,都', 'too'],
  // No form of the verb: ある学生 is somebody.
  // あるわけない: there can't be any.
  [
    'ある',
    '連体詞',
    '有,在',
    undefined,
    ({ after }) => /^(?:わけ|はず|ん)$/.test(after?.surface ?? ''),
  ],
  ['ある', '連体詞', '某个,某', 'a certain'],
  ['でも', '助詞-副助詞', '即使,之类的', 'even'],
  ['は', '助詞', '（提示主题）'],
  ['を', '助詞', '（提示宾语）'],
  ['へ', '助詞', '往,向'],
  ['まで', '助詞', '在…之前', 'by', ({ after }) => after?.surface === 'に'],
  ['まで', '助詞', '到,连'],
  ['より', '助詞', '比'],
  // 城下町だけあって
  ['だけ', '助詞', '不愧是', undefined, ({ after }) => after?.surface === 'あっ'],
  ['だけ', '助詞', '只'],
  ['しか', '助詞', '只（有）'],
  // 買ったばかりなのに, but 負けてばかり.
  [
    'ばかり ばっかり ばっか',
    '助詞',
    '刚刚',
    undefined,
    ({ before }) => isPos(before, '助動詞') && before?.lemma === 'た',
  ],
  ['ばかり ばっかり ばっか', '助詞', '光,净'],
  ['くらい ぐらい', '助詞', '大约,程度'],
  ['ほど', '助詞', '左右,大约', undefined, followsAmount],
  ['ほど', '助詞', '程度,左右'],
  ['など', '助詞', '等等'],
  // 絶対なんか隠してる
  [
    'なんか',
    '助詞',
    '什么,总觉得',
    undefined,
    ({ before, after }) => isPos(before, '名詞-副詞可能', '副詞') && isPos(after, '動詞'),
  ],
  // なんか作って
  ['なんか', 'フィラー', '什么,总觉得'],
  // あの人が犯人だったなんて。
  ['なんて', '助詞', '竟然', undefined, (near) => isEnd(near.after) && followsPredicate(near)],
  ['なんか なんて', '助詞', '之类的'],
  ['さえ すら', '助詞', '连'],
  ['こそ', '助詞', '正是'],
  ['とか', '助詞', '之类的'],
  // また会おうや
  ['や', '助詞', '吧,啊', undefined, followsTe],
  ['や', '助詞-終助詞', '吧,啊'],
  ['や やら', '助詞', '和,啦'],
  ['ずつ', '助詞', '每（次）'],
  ['きり', '助詞', '只,以后就'],
  ['けど けれど けれども けども', '助詞', '但是'],
  ['ので んで', '助詞', '因为'],
  ['のに', '助詞', '却,明明'],
  ['し', '助詞', '又…又,而且'],
  ['ば', '助詞', '如果'],
  ['ながら', '助詞', '一边…一边'],
  ['たり だり', '助詞', '又…又'],
  ['て', '助詞', '（连接前后动作）'],
  // 見ないで！ and 言ってないで、乗れ
  [
    'で',
    '助詞-接続助詞',
    '请不要',
    undefined,
    (near) =>
      (isEnd(near.after) ||
        isPos(near.after, '助詞-終助詞') ||
        near.after?.surface === 'って' ||
        /^(?:くれる|くださる|ほしい|欲しい|もらう|もらえる|いただく|いただける)$/.test(
          near.after?.lemma ?? '',
        )) &&
      near.after?.surface !== '、' &&
      follows(/^ない$/)(near),
  ],
  // そうちゃうで
  [
    'で',
    '助詞-接続助詞',
    '哦,啊',
    'let me tell you',
    ({ before }) => before?.conj === '基本形' && before.surface !== 'ない',
  ],
  ['で', '助詞-接続助詞', '（不…）而', undefined, follows(/^ない$/)],
  ['で', '助詞-接続助詞', '（连接前后动作）', 'and'],
  ['ちゃ じゃ', '助詞', '如果…就（不行）'],
  ['ね ねえ ねー ねぇ', '助詞', '吧,对吧'],
  ['よ', '助詞', '哦,啦'],
  ['ぞ ぜ', '助詞', '哦,啊'],
  ['わ ばい', '助詞', '哦,啊'],
  ['さ', '助詞', '嘛'],
  // 深刻さ
  ['さ', '名詞-接尾', '（程度、性质）'],
  ['かな かなあ かしら', '助詞', '不知道…呢'],
  ['かい', '助詞', '吗'],
  ['っけ', '助詞', '来着'],
  ['もん もの', '助詞', '因为…嘛'],
  ['なら ならば', '助動詞', '如果,要是'],
  // また来てや
  ['や', '助動詞', '哦,啊', undefined, followsTe],
  // 静かな部屋, but 静かなのに.
  [
    'な',
    '助動詞',
    '…的',
    undefined,
    ({ after }) =>
      isPos(after, '名詞', '接頭詞', '形容詞', '連体詞') && !/^[のん]$/.test(after?.surface ?? ''),
  ],
  ['だ です や じゃ じゃっ', '助動詞', '是', 'be'],
  // いい天気じゃのう
  [
    'じゃ',
    '助詞-副助詞',
    '是',
    'be',
    ({ before, after }) => isPos(before, '名詞') && isPos(after, '助詞-終助詞'),
  ],
  // この村じゃ、よそ者だ
  ['じゃ', '助詞-副助詞', '在,如果', undefined, ({ before }) => isPos(before, '名詞-一般')],
  ['だろ だろう でしょ でしょう やろ やろう', '助動詞', '吧'],
  ['た', '助動詞', '了'],
  ['ない ん', '助動詞', '不,没'],
  ['う よう', '助動詞', '吧'],
  ['じゃん やん', '助動詞', '不是…嘛'],
  // くまさん, and no Mr Bear.
  [
    'さん',
    '名詞-接尾-人名',
    '（亲切的称呼）,先生',
    undefined,
    ({ before }) => !isPos(before, '名詞-固有名詞', '名詞-接尾'),
  ],
  ['さん 様 さま', '名詞-接尾-人名', '先生,女士'],
  ['ちゃん', '名詞-接尾-人名', '小…（亲昵）'],
  ['くん 君', '名詞-接尾-人名', '小…（称呼男孩）'],
  ['そう', '名詞-接尾', '听说,据说', undefined, ({ before }) => before?.conj === '基本形'],
  ['そう', '名詞-接尾', '看起来,快要'],
  ['そう', '名詞-特殊', '听说,据说'],
];

/** What the particle or ending does here. */
export function particleUse(tokens: readonly Token[], at: number): ParticleUse | undefined {
  // An answer from here is final and USES isn't read at all. A row changed there shows no effect
  // in places that caseParticleUse already covers.
  const told = caseParticleUse(tokens, at);
  if (told) return told;
  const token = tokens[at];
  // Plain indexing gives undefined for places before the start. With at(), a negative place would
  // wrap around and the first word would see the end of the line as its neighbour.
  const [earlier, before, , after, next] = [-2, -1, 0, 1, 2].map((away) => tokens[at + away]);
  const rest = tokens.slice(at + 1);
  const mark = rest.findIndex(({ pos }) => pos === '記号');
  // Without a mark the clause runs to the end of the line. With a mark right behind the particle
  // it is empty, so clause[0] is undefined and no word in it can speak.
  const clause = mark < 0 ? rest : rest.slice(0, mark);
  const neighbours = { earlier, before, after, next, clause };
  // The condition comes last, so it runs only for rows whose word already fits. A row without one
  // yields undefined here, which differs from false and therefore counts as a match.
  const row = USES.find(
    ([surfaces, pos, , , when]) =>
      isPos(token, pos) &&
      surfaces.split(' ').includes(token?.surface ?? '') &&
      when?.(neighbours) !== false,
  );
  // No fitting row gives undefined. The sense is left out altogether where the row has none, so
  // the key isn't there with an undefined value.
  return row && { glosses: row[2].split(','), ...(row[3] && { sense: row[3] }) };
}
