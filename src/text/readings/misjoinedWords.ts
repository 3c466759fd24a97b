import { isNumber, isPos, type Token } from '../token';
import { recut } from './fix';

/** Everyday speech in kana that the analyser cuts in the wrong places. */
interface Recut {
  /** The surfaces as they came, from the first on. */
  readonly found: readonly string[];
  readonly parts: readonly Token[];
  readonly when?: (previous: Token | undefined, next: Token | undefined) => boolean;
}

/** A word in kana, which reads as it is written. */
function part(surface: string, lemma: string, posDetail: string, conj?: string): Token {
  const pos = posDetail.split('-', 1)[0] ?? '';
  return { surface, reading: surface, lemma, pos, posDetail, ...(conj && { conj }) };
}

const DO = part('し', 'する', '動詞-自立', '連用形');
const TE = part('て', 'て', '助詞-接続助詞');
const CHA = part('ちゃ', 'ちゃ', '助詞-接続助詞');
const NA = part('な', 'な', '助詞-終助詞');
const NE = part('ね', 'ね', '助詞-終助詞');
const DA = part('だ', 'だ', '助動詞', '基本形');
const DESU = part('です', 'です', '助動詞', '基本形');
const TTE = part('って', 'って', '助詞-格助詞-連語');
const KARA = part('かん', 'から', '助詞-接続助詞');
const endsCommand = (next: Token | undefined) =>
  !next || next.pos === '記号' || next.surface === 'よ';
const KOTO = part('こと', 'こと', '名詞-非自立-一般');

const TODAY = { ...part('今日', '今日', '名詞-副詞可能'), reading: 'きょう' };
const WHAT = { ...part('何', '何', '名詞-代名詞-一般'), reading: 'なん' };
const BOOK = { ...part('本', '本', '名詞-一般'), reading: 'ほん' };

const NOT = part('ない', 'ない', '助動詞', '基本形');
const isEdge = (neighbour: Token | undefined) => !neighbour || neighbour.pos === '記号';

const RECUTS: readonly Recut[] = [
  // 行くかんな: から and な.
  { found: ['かんな'], parts: [KARA, NA], when: (_, next) => next?.pos !== '助詞' },
  { found: ['かんね'], parts: [KARA, NE] },
  { found: ['だか', 'ん', 'な'], parts: [DA, KARA, NA] },
  { found: ['だか', 'ん', 'ね'], parts: [DA, KARA, NE] },
  // 見てらんない: られない.
  ...['ない', 'ねえ', 'ねー', 'ねぇ'].map((not) => ({
    found: ['らん', not],
    parts: [part('らん', 'られる', '動詞-接尾', '未然特殊'), part(not, 'ない', '助動詞', '基本形')],
    when: (previous: Token | undefined) => isPos(previous, '助詞-接続助詞'),
  })),
  // 行くなって言った: do not go, they said.
  {
    found: ['なっ', 'て'],
    parts: [NA, TTE],
    when: (previous, next) =>
      previous?.pos === '動詞' &&
      (previous.conj === '基本形' ||
        (previous.conj === '連用形' && (!next || next.pos === '記号'))),
  },
  // 練習でけがした: hardly anybody stains a name.
  { found: ['けがし'], parts: [part('けが', 'けが', '名詞-サ変接続'), DO] },
  // 三十年がたった: they passed, and are not just thirty.
  {
    found: ['たった'],
    parts: [part('たっ', 'たつ', '動詞-自立', '連用タ接続'), part('た', 'た', '助動詞', '基本形')],
    when: (previous, next) => /^[がも]$/.test(previous?.surface ?? '') && !isNumber(next),
  },
  // 何者かに: by somebody, not a crab.
  {
    found: ['かに'],
    parts: [
      part('か', 'か', '助詞-副助詞／並立助詞／終助詞'),
      part('に', 'に', '助詞-格助詞-一般'),
    ],
    when: (previous) => /^(何者|誰|何|どこ|何処|いつ|だれ|なに)$/.test(previous?.surface ?? ''),
  },
  // 散歩がてら: on a walk, and doing something else as well.
  { found: ['が', 'てら'], parts: [part('がてら', 'がてら', '助詞-副助詞')] },
  // いつお戻りですか asks when, and nobody called いつお.
  {
    found: ['いつお'],
    parts: [part('いつ', 'いつ', '名詞-代名詞-一般'), part('お', 'お', '接頭詞-名詞接続')],
  },
  // お腹の中 is a place; 腹の中 what one thinks.
  {
    found: ['お', '腹の中'],
    parts: [
      { ...part('お腹', 'お腹', '名詞-一般'), reading: 'おなか' },
      part('の', 'の', '助詞-連体化'),
      { ...part('中', '中', '名詞-非自立-副詞可能'), reading: 'なか' },
    ],
  },
  // その後始末, その他人事: その stands alone before 後始末 and 他人事.
  ...[
    ['その後', '始末', '後始末', 'あとしまつ'],
    ['その後', '片付け', '後片付け', 'あとかたづけ'],
    ['その他', '人事', '他人事', 'ひとごと'],
  ].map(([first = '', second = '', whole = '', reading = '']) => ({
    found: [first, second],
    parts: [part('その', 'その', '連体詞'), { ...part(whole, whole, '名詞-一般'), reading }],
  })),
  // 船頭多くして船山に登る
  {
    found: ['船山'],
    parts: [
      { ...part('船', '船', '名詞-一般'), reading: 'ふね' },
      { ...part('山', '山', '名詞-一般'), reading: 'やま' },
    ],
    when: (previous) => previous?.surface === 'て',
  },
  // え、いつから？
  {
    found: ['い', 'つ', 'から'],
    parts: [part('いつ', 'いつ', '名詞-代名詞-一般'), part('から', 'から', '助詞-格助詞-一般')],
    when: isEdge,
  },
  // 十時から十二時の間
  {
    found: ['時の間'],
    parts: [
      { ...part('時', '時', '名詞-接尾-助数詞'), reading: 'じ' },
      part('の', 'の', '助詞-連体化'),
      { ...part('間', '間', '名詞-非自立-副詞可能'), reading: 'あいだ' },
    ],
    when: isNumber,
  },
  // Whole phrases in kana: しらない, なかないで, いきたい, だれですか, いつですか, なんですか.
  {
    found: ['しら', 'ない'],
    parts: [part('しら', 'しる', '動詞-自立', '未然形'), NOT],
    when: (previous) => previous?.pos !== '名詞',
  },
  {
    found: ['なか', 'ない', 'で'],
    parts: [part('なか', 'なく', '動詞-自立', '未然形'), NOT, part('で', 'で', '助詞-接続助詞')],
    when: isEdge,
  },
  {
    found: ['いき', 'たい'],
    parts: [part('いき', 'いく', '動詞-自立', '連用形'), part('たい', 'たい', '助動詞', '基本形')],
  },
  ...['だ', 'です', 'でしょ'].flatMap((copula) => {
    const is = part(copula, copula === 'だ' ? 'だ' : 'です', '助動詞', '基本形');
    return [
      { found: ['だれ', copula], parts: [part('だれ', 'だれ', '名詞-代名詞-一般'), is] },
      {
        found: ['い', 'つ', copula],
        parts: [part('いつ', 'いつ', '名詞-代名詞-一般'), is],
        when: (previous: Token | undefined) => isEdge(previous) || previous?.surface === 'は',
      },
      {
        found: ['な', 'ん', copula],
        parts: [part('なん', 'なん', '名詞-代名詞-一般'), is],
        when: isEdge,
      },
    ];
  }),
  // The dictionary has nouns 入ろう にゅうろう, 参ろう さんろう and 試そう しそう.
  ...[
    ['入ろ', 'はいろ', '入る'],
    ['参ろ', 'まいろ', '参る'],
    ['試そ', 'ためそ', '試す'],
  ].map(([surface = '', reading = '', lemma = '']) => ({
    found: [`${surface}う`],
    parts: [
      { ...part(surface, lemma, '動詞-自立', '未然ウ接続'), reading },
      part('う', 'う', '助動詞', '基本形'),
    ],
  })),
  {
    found: ['着', 'い', 'た'],
    parts: [
      { ...part('着い', '着く', '動詞-自立', '連用タ接続'), reading: 'つい' },
      part('た', 'た', '助動詞', '基本形'),
    ],
    when: (previous) => previous?.lemma === '辿る',
  },
  // An old way to write たたかわ, but people now speak of いくさ.
  {
    found: ['戦は'],
    parts: [
      { ...part('戦', '戦', '名詞-一般'), reading: 'いくさ' },
      part('は', 'は', '助詞-係助詞'),
    ],
  },
  // 今日帰り is no day trip now, and 毎日本を読む has nothing to do with 日本.
  {
    found: ['今', '日帰り'],
    parts: [TODAY, { ...part('帰り', '帰り', '名詞-一般'), reading: 'かえり' }],
  },
  {
    found: ['今', '日本'],
    parts: [TODAY, BOOK],
    when: (_, next) => /^(読む|貸す|返す|借りる|買う)$/.test(next?.lemma ?? ''),
  },
  {
    found: ['毎', '日本'],
    parts: [{ ...part('毎日', '毎日', '名詞-副詞可能'), reading: 'まいにち' }, BOOK],
  },
  // 何の話してるの: 話, and する without its を.
  {
    found: ['話し'],
    parts: [{ ...part('話', '話', '名詞-サ変接続'), reading: 'はなし' }, DO],
    when: (previous) =>
      isPos(previous, '連体詞') ||
      (previous?.surface === 'の' && previous.pos === '助詞') ||
      previous?.conj === '体言接続' ||
      (isPos(previous, '形容詞') && previous?.conj === '基本形'),
  },
  // 待っておいで tells to wait: nothing is put down.
  {
    found: ['おい', 'で'],
    parts: [part('おいで', 'おいで', '名詞-一般')],
    when: (previous) => isPos(previous, '助詞-接続助詞'),
  },
  // 何ですって？ 誰ですって？
  { found: ['何で', 'すっ', 'て'], parts: [WHAT, DESU, TTE], when: (_, next) => isEdge(next) },
  { found: ['で', 'すっ', 'て'], parts: [DESU, TTE], when: (_, next) => isEdge(next) },
  { found: ['ただ', 'いま'], parts: [part('ただいま', 'ただいま', '副詞-一般')] },
  { found: ['よ', 'うけ'], parts: [part('ようけ', 'ようけ', '副詞-一般')] },
  // ええ天気, 言わんでええ: いい. Two hesitations stand nowhere else before a noun or behind で.
  {
    found: ['え', 'え'],
    parts: [part('ええ', 'ええ', '形容詞-自立', '基本形')],
    when: (previous, next) => isPos(next, '名詞') || /^[てでも]$/.test(previous?.surface ?? ''),
  },
  // 行かんといて: do not go. 忘れてもた: しまった.
  {
    found: ['と', 'い', 'て'],
    parts: [part('とい', 'とく', '動詞-非自立', '連用タ接続'), TE],
    when: (previous) => previous?.surface === 'ん' && isPos(previous, '助動詞'),
  },
  ...[
    ['も', 'た'],
    ['も', 'うた'],
  ].map((found) => ({
    found,
    parts: [
      part(found.join('').slice(0, -1), 'しまう', '動詞-非自立', '連用タ接続'),
      part('た', 'た', '助動詞', '基本形'),
    ],
    when: (previous: Token | undefined) => isPos(previous, '助詞-接続助詞'),
  })),
  // 危ないけん、近寄るな: から in the west.
  {
    found: ['け', 'ん'],
    parts: [part('けん', 'から', '助詞-接続助詞')],
    when: (previous) => isPos(previous, '動詞', '形容詞', '助動詞'),
  },
  // 日が暮れちゃう: the analyser hears a noun, and ちがう.
  {
    found: ['ちゃう'],
    parts: [part('ちゃう', 'ちゃう', '動詞-非自立', '基本形')],
    when: (previous) =>
      /[一-龯][えけげせてねべめれきぎじちにびみり]$/.test(previous?.surface ?? ''),
  },
  { found: ['ば', 'あ', 'ば'], parts: [part('ばあば', 'ばあば', '名詞-一般')] },
  { found: ['じい', 'じ'], parts: [part('じいじ', 'じいじ', '名詞-一般')] },
  // 来てけろ: くれ.
  {
    found: ['けろ'],
    parts: [part('けろ', 'くれる', '動詞-非自立', '命令ｅ')],
    when: (previous) => isPos(previous, '助詞-接続助詞'),
  },
  // ぼちぼちでんな: ですな.
  { found: ['でん', 'な'], parts: [part('でん', 'です', '助動詞', '基本形'), NA] },
  // いらない: 要る. Nobody is there.
  ...['いら', 'いり'].map((stem) => ({
    found: [stem],
    parts: [part(stem, '要る', '動詞-自立', stem === 'いら' ? '未然形' : '連用形')],
    when: (_: Token | undefined, next: Token | undefined) => isPos(next, '助動詞'),
  })),
  {
    found: ['ばっ', 'くれよ', 'う'],
    parts: [
      part('ばっくれよ', 'ばっくれる', '動詞-自立', '未然ウ接続'),
      part('う', 'う', '助動詞', '基本形'),
    ],
  },
  ...['から', 'けど'].map((ending) => ({
    found: ['せ', 'や', ending],
    parts: [part(`せや${ending}`, `せや${ending}`, '接続詞')],
  })),
  { found: ['ご', 'っ', 'つ'], parts: [part('ごっつ', 'ごっつ', '副詞-一般')] },
  // 二名様: two people, and nobody's name.
  { found: ['二名'], parts: [{ ...part('二名', '二名', '名詞-一般'), reading: 'にめい' }] },
  // 鍵、なくしちゃった: lost. Nothing isn't there.
  {
    found: ['なく', 'し'],
    parts: [part('なくし', 'なくす', '動詞-自立', '連用形')],
    when: (previous) =>
      isEdge(previous) ||
      previous?.surface === 'を' ||
      (isPos(previous, '名詞', '副詞') && !isPos(previous, '名詞-代名詞')),
  },
  // 遠足のしおり
  {
    found: ['しおり'],
    parts: [part('しおり', 'しおり', '名詞-一般')],
    when: (previous) => isEdge(previous) || isPos(previous, '助詞-連体化', '名詞'),
  },
  // 元金メダリスト: who once won gold, not a sum.
  {
    found: ['元金', 'メダリスト'],
    parts: [
      { ...part('元', '元', '接頭詞-名詞接続'), reading: 'もと' },
      { ...part('金メダリスト', '金メダリスト', '名詞-一般'), reading: 'きんメダリスト' },
    ],
  },
  // 姫、お逃げください: she is no Ms. Hime.
  {
    found: ['姫'],
    parts: [{ ...part('姫', '姫', '名詞-一般'), reading: 'ひめ' }],
    when: (previous, next) => !isPos(previous, '名詞') && !isPos(next, '名詞'),
  },
  // 当たりだといいな: いい, and nothing to say.
  {
    found: ['いい', 'な'],
    parts: [part('いい', 'いい', '形容詞-自立', '基本形'), NA],
    when: (previous) => /^(?:と|ば|たら|て|でも|も)$/.test(previous?.surface ?? ''),
  },
  // ビールのつまみに: nobody picks anything up. 薄めがいい: nobody thins it.
  ...['つまみ', '薄め', '濃いめ', '固め'].map((found) => ({
    found: [found],
    parts: [
      {
        ...part(found, found, '名詞-一般'),
        reading: found.replace('薄', 'うす').replace('濃', 'こ').replace('固', 'かた'),
      },
    ],
    when: (previous: Token | undefined, next: Token | undefined) =>
      (isEdge(previous) || isPos(previous, '助詞-連体化', '助詞-係助詞')) &&
      (isPos(next, '助詞-格助詞', '助詞-係助詞', '助詞-連体化') ||
        /^(?:だ|です)$/.test(next?.lemma ?? '')),
  })),
  // 新じゃがが旬だ: new potatoes.
  {
    found: ['新', 'じゃ', 'が'],
    parts: [{ ...part('新じゃが', '新じゃが', '名詞-一般'), reading: 'しんじゃが' }],
  },
  // スベったら
  {
    found: ['スベ', 'ったら'],
    parts: [
      part('スベっ', 'スベる', '動詞-自立', '連用タ接続'),
      part('たら', 'た', '助動詞', '仮定形'),
    ],
  },
  { found: ['早よ'], parts: [{ ...part('早よ', '早く', '副詞-助詞類接続'), reading: 'はよ' }] },
  { found: ['ど', 'げん'], parts: [part('どげん', 'どげん', '副詞-一般')] },
  // なまら寒い: very, in Hokkaido.
  {
    found: ['なまら'],
    parts: [part('なまら', 'なまら', '副詞-一般')],
    when: (_, next) => isPos(next, '形容詞', '名詞'),
  },
  // 銃を下ろせ、早く: an order.
  {
    found: ['下ろせ'],
    parts: [{ ...part('下ろせ', '下ろす', '動詞-自立', '命令ｅ'), reading: 'おろせ' }],
    when: (previous, next) => previous?.surface === 'を' && isEdge(next),
  },
  // お箸をお付けします: nothing is put out.
  {
    found: ['お付', 'けし'],
    parts: [
      part('お', 'お', '接頭詞-名詞接続'),
      { ...part('付け', '付ける', '動詞-自立', '連用形'), reading: 'つけ' },
      DO,
    ],
  },
  // がんばれ、あと少し: nobody asks who is able to.
  ...['がんばれ', '頑張れ'].map((found) => ({
    found: [found],
    parts: [
      {
        ...part(found, found.replace('れ', 'る'), '動詞-自立', '命令ｅ'),
        reading: 'がんばれ',
      },
    ],
    when: (_: Token | undefined, next: Token | undefined) =>
      isEdge(next) || isPos(next, '助詞-終助詞'),
  })),
  // 歩いて何分くらい？
  {
    found: ['何', '分'],
    parts: [{ ...part('何分', '何分', '名詞-一般'), reading: 'なんぷん' }],
    when: (_, next) =>
      isEdge(next) ||
      isPos(next, '助詞', '名詞-接尾') ||
      /^(?:かかる|待つ|歩く)$/.test(next?.lemma ?? ''),
  },
  // 金貸してくれ: nobody lends money for a living.
  ...['て', 'てる'].map((ending) => ({
    found: ['金貸し', ending],
    parts: [
      { ...part('金', '金', '名詞-一般'), reading: 'かね' },
      { ...part('貸し', '貸す', '動詞-自立', '連用形'), reading: 'かし' },
      ending === 'て' ? TE : part('てる', 'てる', '動詞-非自立', '基本形'),
    ],
  })),
  // 雨が降るおそれがある
  {
    found: ['お', 'それ'],
    parts: [part('おそれ', 'おそれ', '名詞-一般')],
    when: (previous) => isPos(previous, '動詞', '助動詞', '助詞-連体化'),
  },
  // うわ、だっさ！
  {
    found: ['だっ', 'さ'],
    parts: [part('だっさ', 'ださい', '形容詞-自立', 'ガル接続')],
    when: (previous, next) => isEdge(previous) && isEdge(next),
  },
  // バックれよう
  ...['れよ', 'れる', 'れ'].map((ending) => ({
    found: ['バック', ending],
    parts: [
      {
        ...part(
          `バック${ending}`,
          'バックれる',
          '動詞-自立',
          ending === 'れる' ? '基本形' : '連用形',
        ),
        reading: `ばっく${ending}`,
      },
    ],
  })),
  // おつりはええよ: nothing is fast.
  {
    found: ['はええ'],
    parts: [part('は', 'は', '助詞-係助詞'), part('ええ', 'ええ', '形容詞-自立', '基本形')],
    when: (previous) => isPos(previous, '名詞') && !isPos(previous, '名詞-副詞可能'),
  },
  // いけずやなあ
  {
    found: ['いけ', 'ず', 'や'],
    parts: [part('いけず', 'いけず', '名詞-形容動詞語幹'), part('や', 'や', '助動詞', '基本形')],
  },
  // 完全に沼った
  {
    found: ['沼', 'っ', 'た'],
    parts: [
      { ...part('沼っ', '沼る', '動詞-自立', '連用タ接続'), reading: 'ぬまっ' },
      part('た', 'た', '助動詞', '基本形'),
    ],
  },
  // やっべ！
  {
    found: ['やっ', 'べ'],
    parts: [part('やっべ', 'やばい', '形容詞-自立', 'ガル接続')],
    when: (previous, next) => isEdge(previous) && isEdge(next),
  },
  // 推し変した
  {
    found: ['推し', '変'],
    parts: [{ ...part('推し変', '推し変', '名詞-サ変接続'), reading: 'おしへん' }],
  },
  // 栓抜いといて
  {
    found: ['栓抜', 'いとい'],
    parts: [
      { ...part('栓', '栓', '名詞-一般'), reading: 'せん' },
      { ...part('抜い', '抜く', '動詞-自立', '連用タ接続'), reading: 'ぬい' },
      part('とい', 'とく', '動詞-非自立', '連用タ接続'),
    ],
  },
  // お腹すいとらん？
  {
    found: ['すいとら', 'ん'],
    parts: [
      part('すい', 'すく', '動詞-自立', '連用タ接続'),
      part('とら', 'とる', '動詞-非自立', '未然形'),
      part('ん', 'ん', '助動詞', '基本形'),
    ],
  },
  // どうでもいいじゃん: nobody says anything.
  {
    found: ['いい', 'じゃん'],
    parts: [
      part('いい', 'いい', '形容詞-自立', '基本形'),
      part('じゃん', 'じゃん', '助動詞', '基本形'),
    ],
  },
  // この番号にかけて: only times and places have an end.
  {
    found: ['にかけて'],
    parts: [
      part('に', 'に', '助詞-格助詞-一般'),
      part('かけ', 'かける', '動詞-自立', '連用形'),
      part('て', 'て', '助詞-接続助詞'),
    ],
    when: (previous) =>
      /^(?:番号|携帯|電話|家|会社|ここ|実家|警察|上|火|壁|腰)$/.test(previous?.surface ?? ''),
  },
  // ごっつい雨やな
  { found: ['ご', 'っ', 'つい'], parts: [part('ごっつい', 'ごっつい', '形容詞-自立', '基本形')] },
  // 配置につけ！
  {
    found: ['につけ'],
    parts: [part('に', 'に', '助詞-格助詞-一般'), part('つけ', 'つく', '動詞-自立', '命令ｅ')],
    when: (_, next) => !next || (next.pos === '記号' && next.surface !== '、'),
  },
  // 気にすんなって
  {
    found: ['すん', 'なっ', 'て'],
    parts: [part('すん', 'する', '動詞-自立', '体言接続特殊'), NA, TTE],
    when: (previous, next) => previous?.surface === 'に' && isEdge(next),
  },
  {
    found: ['神', '対応'],
    parts: [{ ...part('神対応', '神対応', '名詞-サ変接続'), reading: 'かみたいおう' }],
  },
  // てげてげでよかよ
  {
    found: ['で', 'よ', 'か', 'よ'],
    parts: [
      { ...part('で', 'だ', '助動詞', '連用形') },
      part('よか', 'よか', '形容詞-自立', '基本形'),
      part('よ', 'よ', '助詞-終助詞'),
    ],
  },
  // なんばしよっと？ in Kyushu
  {
    found: ['なんば', 'しよ', 'っと'],
    parts: [part('なんばしよっと', 'なんばしよっと', '感動詞')],
  },
  // よかよか、気にせんで
  {
    found: ['よ', 'か', 'よ', 'か'],
    parts: [
      part('よか', 'よか', '形容詞-自立', '基本形'),
      part('よか', 'よか', '形容詞-自立', '基本形'),
    ],
    when: isEdge,
  },
  // なして in the north and west is なぜ.
  {
    found: ['なし', 'て'],
    parts: [part('なして', 'なして', '副詞-一般')],
    when: isEdge,
  },
  // 仕方なかよ in Kyushu
  {
    found: ['仕方', 'なか'],
    parts: [{ ...part('仕方なか', '仕方ない', '形容詞-自立', '基本形'), reading: 'しかたなか' }],
    when: (_, next) => isEdge(next) || isPos(next, '助詞-終助詞'),
  },
  // あずましいねえ in Hokkaido
  ...[['ねえ'], []].map((ending) => ({
    found: ['あずま', 'し', 'い', ...ending],
    parts: [
      part('あずましい', 'あずましい', '形容詞-自立', '基本形'),
      ...ending.map((each) => part(each, each, '助詞-終助詞')),
    ],
  })),
  // わしゃ知らん is わしは.
  {
    found: ['わ', 'しゃ'],
    parts: [part('わしゃ', 'わし', '名詞-代名詞-一般')],
    when: isEdge,
  },
  // バイトばっくれたい
  ...['くれ', 'くれる'].map((ending) => ({
    found: ['ばっ', ending],
    parts: [
      part(`ばっ${ending}`, 'ばっくれる', '動詞-自立', ending === 'くれ' ? '連用形' : '基本形'),
    ],
  })),
  // 推しが尊い: nobody pushes.
  {
    found: ['推し'],
    parts: [{ ...part('推し', '推し', '名詞-一般'), reading: 'おし' }],
    when: (previous, next) =>
      (isEdge(previous) || previous?.surface === 'の' || isPos(previous, '連体詞')) &&
      (isPos(next, '助詞-格助詞', '助詞-係助詞', '助詞-連体化') || next?.lemma === 'だ'),
  },
  // やべ、忘れた
  {
    found: ['や', 'べ'],
    parts: [part('やべ', 'やばい', '形容詞-自立', 'ガル接続')],
    when: (previous, next) => isEdge(previous) && isEdge(next),
  },
  ...[
    ['少しく', '少し', 'すこし'],
    ['すこしく', 'すこし', 'すこし'],
  ].map(([found = '', word = '', reading = '']) => ({
    found: [found, 'ださい'],
    parts: [
      { ...part(word, word, '副詞-助詞類接続'), reading },
      part('ください', 'くださる', '動詞-自立', '命令ｉ'),
    ],
  })),
  // A town's name, but 今金がない tells of money.
  {
    found: ['今金'],
    parts: [
      { ...part('今', '今', '名詞-副詞可能'), reading: 'いま' },
      { ...part('金', '金', '名詞-一般'), reading: 'かね' },
    ],
    when: (_, next) => next?.surface !== '町',
  },
  // そんなわけない: nobody shares anything.
  ...['ない', 'ねえ', 'ねー', 'なかっ'].map((not) => ({
    found: ['わけ', not],
    parts: [
      part('わけ', 'わけ', '名詞-非自立-一般'),
      part(not, 'ない', '形容詞-自立', not === 'なかっ' ? '連用タ接続' : '基本形'),
    ],
    when: (previous: Token | undefined) => !isPos(previous, '助詞-格助詞', '名詞'),
  })),
  // ご飯をよそって: nothing happens elsewhere.
  ...['って', 'った'].map((ending) => ({
    found: ['よそ', ending],
    parts: [
      part('よそっ', 'よそう', '動詞-自立', '連用タ接続'),
      ending === 'って' ? TE : part('た', 'た', '助動詞', '基本形'),
    ],
  })),
  // もう行かねえと
  {
    found: ['ね', 'えと'],
    parts: [part('ねえ', 'ない', '助動詞', '基本形'), part('と', 'と', '助詞-接続助詞')],
    when: (previous) => previous?.conj === '未然形',
  },
  { found: ['やめ', 'よ'], parts: [part('やめよ', 'やめる', '動詞-自立', '未然ウ接続')] },
  // 待ってろ, 死んでろ: いろ.
  ...['て', 'で'].map((te) => ({
    found: [te, 'ろ'],
    parts: [part(`${te}ろ`, `${te}る`, '動詞-非自立', '命令ｒｏ')],
    when: (previous: Token | undefined) => previous?.pos === '動詞',
  })),
  // 出てけ: 行け.
  {
    found: ['て', 'け'],
    parts: [TE, part('け', 'く', '動詞-非自立', '命令ｅ')],
    when: (previous) => previous?.pos === '動詞',
  },
  // どうすんだ: する, nothing is over.
  {
    found: ['すん', 'だ'],
    parts: [part('すん', 'する', '動詞-自立', '体言接続特殊'), DA],
    when: (previous) => isPos(previous, '名詞-サ変接続', '副詞', '名詞-代名詞'),
  },
  // やめときな, 見ときます: the rest of ておく.
  ...['な', 'なさい', 'ます', 'ましょ', 'ゃ'].map((next) => ({
    found: ['とき', next],
    parts: [
      part('とき', 'とく', '動詞-非自立', '連用形'),
      next === 'な'
        ? NA
        : part(next, next.startsWith('ま') ? 'ます' : 'なさる', '助動詞', '基本形'),
    ],
    when: (previous: Token | undefined) =>
      previous?.pos === '動詞' && /^連用/.test(previous.conj ?? ''),
  })),
  // そんなことして is no 今年.
  { found: ['ことし', 'て'], parts: [KOTO, DO, TE] },
  { found: ['ことし', 'ちゃ'], parts: [KOTO, DO, CHA] },
  { found: ['なんと', 'かし'], parts: [part('なんとか', 'なんとか', '副詞-一般'), DO] },
  // ここにいたんだ: somebody was here, nothing hurts.
  {
    found: ['いたん', 'だ'],
    parts: [
      part('い', 'いる', '動詞-自立', '連用形'),
      part('た', 'た', '助動詞', '基本形'),
      part('ん', 'ん', '名詞-非自立-一般'),
      part('だ', 'だ', '助動詞', '基本形'),
    ],
    when: (previous) => previous?.surface !== 'が',
  },
  {
    found: ['さして'],
    parts: [part('さし', 'さす', '動詞-自立', '連用形'), TE],
    when: (previous) => previous?.surface === 'を',
  },
  // 勉強しな, 食べてみな: the rest of なさい.
  {
    found: ['しな'],
    parts: [DO, NA],
    when: (previous, next) => isPos(previous, '名詞-サ変接続') && endsCommand(next),
  },
  {
    found: ['みな'],
    parts: [part('み', 'みる', '動詞-非自立', '連用形'), NA],
    when: (previous, next) => isPos(previous, '助詞-接続助詞') && endsCommand(next),
  },
  // 誰かいるか？ asks for no dolphin.
  {
    found: ['いるか'],
    parts: [
      part('いる', 'いる', '動詞-自立', '基本形'),
      part('か', 'か', '助詞-副助詞／並立助詞／終助詞'),
    ],
    when: (previous, next) =>
      previous?.pos !== '名詞' && (!next || next.pos === '記号' || next.lemma === 'いる'),
  },
  // そうせんと怒られる, 誰もせんわ: 栓 in kana is pulled or closed.
  {
    found: ['せん'],
    parts: [part('せ', 'する', '動詞-自立', '未然ヌ接続'), part('ん', 'ん', '助動詞', '基本形')],
    when: (previous, next) =>
      !isNumber(previous) &&
      previous?.surface !== 'の' &&
      !/^[をがはの]$/.test(next?.surface ?? ''),
  },
  // 好きにしい: しなさい in Kansai.
  {
    found: ['しい'],
    parts: [part('しい', 'する', '動詞-自立', '命令ｉ')],
    when: (previous, next) => /^[にを]$/.test(previous?.surface ?? '') && isEdge(next),
  },
  // 何しとう？ in Kobe and Fukuoka, 好いとうよ.
  {
    found: ['とう'],
    parts: [part('とう', 'とる', '動詞-非自立', '基本形')],
    when: (previous) => isPos(previous, '動詞'),
  },
  {
    found: ['好い', 'とう'],
    parts: [
      { ...part('好い', '好く', '動詞-自立', '連用タ接続'), reading: 'すい' },
      part('とう', 'とる', '動詞-非自立', '基本形'),
    ],
  },
  // ちゃうかった: 違った.
  {
    found: ['ちゃう', 'かっ'],
    parts: [part('ちゃうかっ', '違う', '動詞-自立', '連用タ接続')],
  },
  // わらわに逆らうとは: what queens call themselves.
  {
    found: ['わらわ'],
    parts: [part('わらわ', 'わらわ', '名詞-代名詞-一般')],
    when: (_, next) => isPos(next, '助詞'),
  },
  // ええ加減にせえ: しろ in Kansai.
  {
    found: ['せ', 'え'],
    parts: [part('せえ', 'する', '動詞-自立', '命令ｉ')],
    when: (previous) => /^[にを]$/.test(previous?.surface ?? ''),
  },
  // 笑うとことちゃう: ところ.
  {
    found: ['と', 'こと'],
    parts: [part('とこ', 'とこ', '名詞-非自立-一般'), part('と', 'と', '助詞-格助詞-一般')],
    when: (previous, next) => isPos(previous, '動詞') && next?.lemma === '違う',
  },
  // そない急がんでも
  {
    found: ['急', 'がん'],
    parts: [
      { ...part('急が', '急ぐ', '動詞-自立', '未然形'), reading: 'いそが' },
      part('ん', 'ん', '助動詞', '基本形'),
    ],
  },
  // 腹が減っては戦ができぬ: nothing rustles.
  {
    found: ['戦が'],
    parts: [
      { ...part('戦', '戦', '名詞-一般'), reading: 'いくさ' },
      part('が', 'が', '助詞-格助詞-一般'),
    ],
  },
  // 三股かけてた: nobody is called so.
  {
    found: ['三股'],
    parts: [{ ...part('三股', '三股', '名詞-一般'), reading: 'みつまた' }],
    when: (_, next) => /^[をのがかけ]/.test(next?.surface ?? '') || next?.lemma === 'かける',
  },
  // お変わりないですか: how are you?
  {
    found: ['変', 'わりない'],
    parts: [
      { ...part('変わり', '変わり', '名詞-一般'), reading: 'かわり' },
      part('ない', 'ない', '形容詞-自立', '基本形'),
    ],
  },
  // 昔、兄弟が住んでいたそうな
  {
    found: ['いたそ', 'う', 'な'],
    parts: [
      part('い', 'いる', '動詞-非自立', '連用形'),
      part('た', 'た', '助動詞', '基本形'),
      part('そう', 'そう', '名詞-特殊-助動詞語幹'),
      part('な', 'だ', '助動詞', '体言接続'),
    ],
    when: (previous) => isPos(previous, '助詞-接続助詞'),
  },
  // 後輩にたかられた: no rice is cooked.
  {
    found: ['たか', 'られ'],
    parts: [
      part('たから', 'たかる', '動詞-自立', '未然形'),
      part('れ', 'れる', '動詞-接尾', '連用形'),
    ],
  },
  // 誤送信: no verb stands before a noun like this.
  {
    found: ['誤'],
    parts: [{ ...part('誤', '誤', '接頭詞-名詞接続'), reading: 'ご' }],
    when: (_, next) => isPos(next, '名詞'),
  },
];

const byFirst = Map.groupBy(RECUTS, ({ found }) => found[0] ?? '');

const DRAWN_NAI = /^(ない|ねえ|ねぇ|ねー|なかっ|なく|なきゃ)$/;

/**
 * わかんねえ is 分からない. The analyser finds わく and a negative ん in it, and sometimes 乾く when か
 * stands before.
 */
export const fixRanai = recut((tokens, at, findCandidates) => {
  const verb = tokens[at] as Token;
  const nai = tokens[at + 2];
  if (verb.conj !== '未然形' || tokens[at + 1]?.surface !== 'ん' || !nai) return undefined;
  const isNegative = DRAWN_NAI.test(nai.surface);
  // わかんの？ asks whether one knows; nothing wells up.
  const isKnown = verb.surface === 'わか' && /^(の|だ|じゃ|で)/.test(nai.surface);
  if (!isNegative && !isKnown) return undefined;
  const whole = findCandidates(`${verb.surface}ん`).find(({ conj }) => conj?.endsWith('特殊'));
  if (!whole) return undefined;
  const { cost, ...spoken } = whole;
  return isNegative
    ? { length: 3, parts: [spoken, { ...nai, lemma: 'ない', pos: '助動詞', posDetail: '助動詞' }] }
    : { length: 2, parts: [spoken] };
});

export const fixMisjoinedWords = recut((tokens, at) => {
  const found = byFirst
    .get(tokens[at]?.surface ?? '')
    ?.find(
      ({ found, when }) =>
        found.every((surface, index) => tokens[at + index]?.surface === surface) &&
        when?.(tokens[at - 1], tokens[at + found.length]) !== false,
    );
  return found && { length: found.found.length, parts: found.parts };
});
