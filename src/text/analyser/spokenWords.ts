// no-i18n: Japanese words
// Everyday speech that the analyser's dictionary is too old or too proper for. Without these words it
// cuts すげえ into すげ and え, and しやがる into しや and がる.
import { katakanaToHiragana } from '../kana';
import type { Token } from '../token';
import { KANA_WORDS } from './kanaWords';
import type { Place } from './place';

/** What of a dictionary entry the analyser goes by when it puts a sentence together. */
export interface WordEntry {
  readonly token: Token;
  /** Which words may stand beside it. */
  readonly context: number;
  /** Lower is likelier. */
  readonly cost: number;
  /** Whether it may stand there, if not everywhere. */
  readonly standsAt?: (place: Place) => boolean;
  /** Whether it stands in lines without kanji only. */
  readonly isForKana?: boolean;
}

/** The dictionary's entries of a spelling. */
export type FindEntries = (surface: string) => readonly WordEntry[];

/**
 * Words that inflect like one of the dictionary's, and stand in a sentence as it does.
 * `騙せる=だませる=騙す` names the reading and the lemma.
 */
const INFLECTED: readonly (readonly [like: string, posDetail: string, words: string])[] = [
  [
    'やばい',
    '形容詞-自立',
    'きもい キモい うざい ウザい ださい しょぼい ショボい チョロい エモい エロい グロい チャラい ヤバい ズルい ' +
      'セコい=セコい=せこい エグい=エグい=えぐい ダルい=ダルい=だるい ムズい=ムズい=難しい デカい=デカい=でかい クサい=クサい=臭い シブい=シブい=渋い ゴツい=ゴツい=ごつい ユルい=ユルい=ゆるい ヌルい=ヌルい=ぬるい ヒドい=ヒドい=ひどい ツラい=ツラい=つらい ウマい=ウマい=うまい マズい=マズい=まずい ハズい=ハズい=恥ずかしい スゴい=スゴい=すごい カユい=カユい=かゆい クドい=クドい=くどい カタい=カタい=固い モロい=モロい=もろい サムい=サムい=寒い ネムい=ネムい=眠い オソい=オソい=遅い ハヤい=ハヤい=早い タカい=タカい=高い ヤスい=ヤスい=安い ニガい=ニガい=苦い ' +
      'すんごい うっさい しゃーない メンドい キツい イタい=いたい=痛い はんかくさい めんごい ' +
      'さっむい=さっむい=寒い あっつい=あっつい=暑い こっわい=こっわい=怖い くっさい=くっさい=臭い まっずい=まっずい=まずい なっがい=なっがい=長い ねっむい=ねっむい=眠い せっまい=せっまい=狭い ふっるい=ふっるい=古い ' +
      'あっまい=あっまい=甘い かっらい=かっらい=辛い おっもい=おっもい=重い よっわい=よっわい=弱い つっよい=つっよい=強い おっそい=おっそい=遅い たっかい=たっかい=高い やっすい=やっすい=安い きっつい=きっつい=きつい うっまい=うっまい=うまい',
  ],
  ['まくる', '動詞-非自立', 'やがる'],
  ['たげる', '動詞-非自立', 'だげる'],
  ['転ぶ', '動詞-自立', 'すっ転ぶ=すっころぶ'],
  ['突っ込む', '動詞-自立', 'ツッコむ'],
  [
    'さぼる',
    '動詞-自立',
    'ディスる ポチる バズる ググる ハモる ビビる パクる チクる テンパる ミスる メモる トラブる ハブる バグる ダブる イジる ボコる ' +
      'キョドる ラリる サボる ドモる ヤる ' +
      '告る=こくる 愚痴る=ぐちる 事故る=じこる 拒否る=きょひる じわる へたる はい上がる=はいあがる=這い上がる はい回る=はいまわる=這い回る くっちゃべる いちびる スベる',
  ],
  [
    'ばれる',
    '動詞-自立',
    '捉われる=とらわれる しらばっくれる ナメる=ナメる=なめる よける とぼける もたれる ばらける にやける キレる イケる モテる バレる ウケる ズレる ハゲる バテる ボケる シケる コケる ブレる グレる はっちゃける やさぐれる へたれる やってのける おったまげる ちょける',
  ],
  [
    'むかつく',
    '動詞-自立',
    'ムカつく イラつく いらつく ビクつく ザワつく ニヤつく フラつく ギラつく ウロつく グラつく なびく 苛つく=いらつく',
  ],
  [
    '書ける',
    '動詞-自立',
    '騙せる=だませる=騙す 誓える=ちかえる=誓う 失える=うしなえる=失う 襲える=おそえる=襲う 活かせる=いかせる=活かす ' +
      '目指せる=めざせる=目指す 逸らせる=そらせる=逸らす 名乗れる=なのれる=名乗る 庇える=かばえる=庇う 築ける=きずける=築く ' +
      '呪える=のろえる=呪う 変われる=かわれる=変わる 下がれる=さがれる=下がる 教われる=おそわれる=教わる ' +
      '終われる=おわれる=終わる 気付ける=きづける=気付く 止まれる=とまれる=止まる 潜れる=もぐれる=潜る ' +
      '掬える=すくえる=掬う 弄れる=いじれる=弄る 灯せる=ともせる=灯す 生やせる=はやせる=生やす ' +
      '酔っ払える=よっぱらえる=酔っ払う 目立てる=めだてる=目立つ 嫌える=きらえる=嫌う 狂える=くるえる=狂う ' +
      '上回れる=うわまわれる=上回る 染まれる=そまれる=染まる',
  ],
];
const ENDINGS = [
  '',
  ...'いくきけこからりるれろっんよ',
  ...'かっ けれ くっ かろ から けりゃ きゃ ゃ りゃ'.split(' '),
];

/**
 * Adjectives whose last two vowels run together: すごい is すげえ. The word, how its stem sounds then,
 * and other spellings of that stem.
 */
const DRAWN_OUT = `
  すごい すげ
  すごい すっげ
  すごい すんげ
  ひどい ひで
  でかい でけ
  でかい でっけ
  うるさい うるせ
  うるさい うっせ
  痛い いて 痛
  怖い こえ 怖 恐
  強い つえ 強
  早い はえ 早 速
  高い たけ 高
  うまい うめ 旨 上手
  やばい やべ ヤベ
  やばい やっべ
  汚い きたね 汚
  臭い くせ 臭
  めんどくさい めんどくせ 面倒くせ 面倒臭
  長い なげ 長
  甘い あめ 甘
  つらい つれ
  えらい えれ
  危ない あぶね 危ね
  ださい だせ ダセ
  うざい うぜ ウゼ
  しつこい しつけ
  遅い おせ 遅
  遅い おっせ
  だるい だり
  きつい きち
  狭い せめ 狭
  若い わけ 若
  くだらない くだらね
  つまらない つまんね
  もったいない もったいね
  情けない なさけね 情けね
  とんでもない とんでもね
  かっこいい かっけ カッケ
  違う ちげ
  しゃーない しゃーね しゃあね
  半端ない ぱね パね ハンパね はんぱね 半端ね
  悪い わり 悪り
  寒い さみ 寒み
  眠い ねみ 眠み
  暑い あち 暑ち
  古い ふり
`;

/**
 * Words without endings, by an entry that stands where they stand. `こっから=ここ` names the lemma, and a
 * third part the reading.
 */
const FIXED: readonly (readonly [like: string, posDetail: string, words: string])[] = [
  [
    '俺',
    '名詞-代名詞-一般',
    'おめえ=お前 おめぇ=お前 おめー=お前 てめぇ=てめえ てめー=てめえ きさま=貴様 それがし みども おまはん おぬし そなた',
  ],
  [
    'ここ',
    '名詞-代名詞-一般',
    'こっから=ここ そっから=そこ どっから=どこ そんなん=そんな こんなん=こんな あんなん=あんな どんなん=どんな',
  ],
  [
    '弟',
    '名詞-一般',
    'スマホ インフル にいちゃん ねえちゃん とうちゃん かあちゃん くそ くそやろう ばかやろう バカやろう あほ ワンチャン ' +
      '虫よけ=虫よけ=むしよけ 日よけ=日よけ=ひよけ 風よけ=風よけ=かぜよけ 泥よけ=泥よけ=どろよけ 魔よけ=魔よけ=まよけ ' +
      'センパイ=先輩=せんぱい カラダ=体=からだ サイテー=最低=さいてー サイコー=最高=さいこー ラクショー=楽勝=らくしょー ヨユー=余裕=よゆー メンドー=面倒=めんどー ' +
      'かため=固め やわらかめ=柔らかめ ' +
      'お義母さん=お義母さん=おかあさん お義父さん=お義父さん=おとうさん お義兄さん=お義兄さん=おにいさん ' +
      'お義姉さん=お義姉さん=おねえさん',
  ],
  [
    'そんな',
    '連体詞',
    'そげな こげな あげな どげな こげん=こんな どげん=どんな そがな こがな そないな こないな あないな どないな そがいな',
  ],
  ['そんなに', '副詞-一般', 'そげに こげに そがーに そがに そがいに そないに こないに あないに'],
  ['です', '助動詞', 'っす=です んす=です'],
  ['ください', '動詞-非自立', 'くだせえ=くださる くだせぇ=くださる たまえ=たまう'],
  ['なさい', '動詞-非自立', 'んさい=なさる'],
  [
    'ああ',
    '感動詞',
    'りょ=了解 まってー=待って よーい おえっ ぎくっ ぎくり くそっ くっそ いてっ=あいたた いてて=あいたた いたた=あいたた あいたた なんちゃって ちぇ ちぇっ うわ うわっ げっ おっす うっす=おっす うぃっす=おっす ちーっす=おっす ちっす=おっす ちわっす あざっす あざーす くそったれ ばーか=ばか おつかれ=お疲れ様 きゃっ きゃあ きゃー ぎゃっ ぎゃあ ひゃっ ひゃあ ひえっ うそー=うそ うっそー=うそ このやろう こんにゃろう=この野郎 こんにゃろ=この野郎 ははっ ちばりよー かたじけのう=かたじけない あちゃー そんじゃ=それじゃ よいしょっと=よいしょ そゆこと=そういうこと',
  ],
  // さっむ！ and こっわ！ are all that somebody says.
  [
    'ああ',
    '感動詞',
    'さっむ=寒い あっつ=暑い こっわ=怖い くっさ=臭い まっず=まずい なっが=長い ねっむ=眠い せっま=狭い ひっろ=広い ふっる=古い ' +
      'あっま=甘い かっら=辛い にっが=苦い おっも=重い かっる=軽い はっや=早い よっわ=弱い つっよ=強い しょっぼ=しょぼい だっる=だるい ' +
      'きっつ=きつい ほっそ=細い たっか=高い やっす=安い わっる=悪い うっざ=うざい きっも=きもい ちっか=近い とっお=遠い うっま=うまい ' +
      'おっそ=遅い きったな=汚い あっぶな=危ない ちっちゃ=ちっちゃい むっず=むずい ひっど=ひどい',
  ],
  [
    'ちょっと',
    '副詞-助詞類接続',
    'がっつり ぎしっと ことっと ざくっと もふっと つるっと ずきっと どろっと ざらっと かりっと がくっと ぽつっと ぶつっと ばちっと どたっと ぞわっと ぶわっと だらっと ひらっと ずるっと のそっと ぱきっと ぴくっと ぺこっと ぷつっと ぱちっと ばっちり めっさ とりま なんやかんや ちょっくら どんだけ そんだけ あんだけ こんだけ ったく どない そない こない 早よ=早く はよ=早く ちいと=ちょっと',
  ],
  [
    'ってか',
    '接続詞',
    'てことは ってことは=てことは つーか つうか=つーか っつーか っつうか っつか=つーか てゆーか てゆうか=てゆーか',
  ],
  ['よ', '助詞-終助詞', 'だい ってば っつの=ってば っつうの=ってば っつーの=ってば'],
  ['まま', '名詞-非自立-副詞可能', 'ごとく=如く'],
  ['から', '助詞-接続助詞', 'かんな=から かんね=から けん=から'],
  ['わかん', '動詞-自立', 'わかん=わかる'],
];

const DRAWN_ENDS = ['え', 'ぇ', 'ー', 'えー', 'ぇー', 'えぇ'];
const SHORT_ENDS = ['い', 'ぃ', 'ー'];

/** Between a sound that the dictionary knows and one that it would make of pieces. */
const COST = 5500;

function inflect(find: FindEntries, like: string, posDetail: string, word: string): WordEntry[] {
  const stem = like.slice(0, -1);
  const [written = '', sound = written, lemma = written] = word.split('=');
  return ENDINGS.flatMap((ending) =>
    find(stem + ending)
      .filter(({ token }) => token.lemma === like && token.posDetail === posDetail)
      .map(({ token, context }) => {
        const surface = written.slice(0, -1) + ending;
        const reading = katakanaToHiragana(sound.slice(0, -1) + ending);
        return { token: { ...token, surface, reading, lemma }, context, cost: COST };
      }),
  );
}

function drawOut(find: FindEntries): WordEntry[] {
  const model = find('すごい')[0];
  if (!model) return [];
  return DRAWN_OUT.trim()
    .split('\n')
    .flatMap((row) => {
      const [lemma = '', stem = '', ...spellings] = row.trim().split(' ');
      const isVerb = lemma.endsWith('う');
      const token = isVerb
        ? { ...model.token, lemma, pos: '動詞', posDetail: '動詞-自立' }
        : { ...model.token, lemma };
      const ends = /[えけげせぜてでねへべめれ]$/.test(stem) ? DRAWN_ENDS : SHORT_ENDS;
      return [stem, ...spellings].flatMap((spelling) =>
        ends.map((end) => ({
          token: { ...token, surface: spelling + end, reading: katakanaToHiragana(stem + end) },
          context: model.context,
          cost: COST,
        })),
      );
    });
}

const addFixed = (find: FindEntries) =>
  [...FIXED, ...KANA_WORDS].flatMap(([like, posDetail, words]) =>
    find(like)
      .filter(({ token }) => token.posDetail === posDetail)
      .flatMap(({ token, context }) =>
        words
          .trim()
          .split(/\s+/)
          .map((row): WordEntry => {
            const [surface = '', lemma = surface, sound = surface] = row.split('=');
            const spoken = { ...token, surface, reading: katakanaToHiragana(sound), lemma };
            return { token: spoken, context, cost: COST };
          }),
      ),
  );

/**
 * 死んじゃうから: the dictionary finds じゃ so much likelier that it would make うから of the rest. And
 * nothing is ださい in 待っててください.
 */
const LIKELIER: readonly (readonly [surface: string, by: number])[] = [
  ['じゃう', 5500],
  ['ください', 3000],
  ['しぬ', 3000],
  ['いたい', 1500],
  // ありがとうって言う: nothing is sold.
  ['ありがとう', 3000],
  // みちがわかれる: nothing boils. つかれた, はげました
  ...['わかれ', 'わかれる', 'わかれよ', 'つかれ', 'つかれる', 'はげまし', 'はげます'].map(
    (form) => [form, 3000] as const,
  ),
];
const addLikelier = (find: FindEntries) =>
  LIKELIER.flatMap(([surface, by]) =>
    find(surface).map((entry) => ({ ...entry, cost: entry.cost - by })),
  );

/** The words by their first letter. */
export function createSpokenWords(find: FindEntries): (letter: string) => readonly WordEntry[] {
  const words = [
    ...INFLECTED.flatMap(([like, posDetail, listed]) =>
      listed.split(' ').flatMap((word) => inflect(find, like, posDetail, word)),
    ),
    ...drawOut(find),
    ...addFixed(find),
    ...addLikelier(find),
  ];
  const byLetter = Map.groupBy(words, ({ token }) => token.surface.charAt(0));
  return (letter) => byLetter.get(letter) ?? [];
}
