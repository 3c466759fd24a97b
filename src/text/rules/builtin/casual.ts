// no-i18n: Japanese grammar
// Everyday words and endings that writing replaces by fuller ones.
import { droppedParticles } from './droppedParticles';
import { anyOf, oneOf, perWord, type RuleBody, table } from './forms';
import { TAKING, toru } from './kansai';

/** って and the って of だって. In 待って the っ belongs to the verb. */
const quoting = { xpos: ['助詞'], lemmaRe: '^(?:って|だって)$' };
/**
 * Narrower than quoting: the anchored lemma lets って through but not だって, which after a noun is the
 * business of datte-noun. It is spread into the guards of tte-pause and tte-topic, which add the
 * demand that a noun comes before, because there って marks a topic and becomes は（というのは）. The rules
 * guarded by quoting turn it into と, という and the like instead, so widening this lemma would make
 * だって after a noun look like a topic.
 */
const particle = { xpos: ['助詞'], lemmaRe: '^って$' };

/** Verbs made of loan words, which the analyser does not know: ググって, バズって. */
const LOAN_VERB = `${oneOf(`
  ググ バズ サボ パク ビビ テンパ ディス ハマ ミス ダブ トラブ キョド ネグ メモ コピ 沼 事故 告 獲
  したが 従 ー
`)}っ[たても]`;

/** Nobody is quoted: what did you say? */
const WHAT = '{NB}(?:なん|何)(?:だ|です)って[？?！!…]';

/** 来週来週って、いつまで: what somebody keeps saying is no topic. */
const REPEATED = '([一-龯ぁ-んァ-ヶー]{2,4})\\1って';

/** てか and つーか open a sentence; elsewhere they are parts of other words. */
const TTEKA = oneOf('っ?てか(?!ら) っ?つ[うー]?か(?![らいしちほわんまれみむめえう]|な[いかく])');

/** 来たって言う quotes, 来たって無駄だ concedes. */
const NO_CONCESSION = oneOf(`
  {SAY} {END} [さばよの] いう {TOIU} だけ 本当 ほんと マジ 何 どう(?!にも|しよう|なる|せ)
`);

/** Who says it, or when: the words between って and its verb. */
const BEFORE_SAYING = oneOf(`
  さっき 昨日 いつも ずっと 前に 何[回度]も ちゃんと {JP}{1,6}?[がにもからはで]+
`);

/**
 * The outer group keeps the alternatives together when the string is put into a longer pattern;
 * without it the bars would split that whole pattern. Two rules share the list and must agree:
 * tteba leaves ってば、 alone after these words, and ttara takes it there and makes it は. So 彼女ってば、
 * names a topic, while もういいってば insists. A word added here moves from the one rule to the other.
 * 彼女? covers both 彼 and 彼女, and さん or ちゃん stands for any name that ends so.
 */
const SOMEBODY = '(?:さん|ちゃん|くん|彼女?|あいつ|あの子)';

/** なまら寒い, ばりうまい: each region has its own. */
const very = perWord(
  {
    bari: 'とても ばり',
    'bari.namara': 'とても なまら',
    'bari.dera': 'とても でら どえらい',
  },
  { unit: 'any' },
  (word) =>
    `(?:{NB}|(?<=[はがもで]))${word}(?=[一-龯]|うま|すご|こわ|いい|かわい|しんど|おも|きれ|やば|おいし)`,
);

/**
 * In each line the first word is the written form and the rest are spoken ones that lead to it.
 * Words that inflect need a line for each form, or the ending would be lost: しんどかった goes to つらかった,
 * not to つらい. Bare stems leave the ending in the text, so 追っかけて becomes 追いかけて. The exclusions are
 * shared by the whole table and guard against longer words that contain a spoken form: こないだろ holds
 * こないだ, いっぺんに holds いっぺん, おいらん holds おいら. Check for such words before adding a short form.
 */
const words = perWord(
  {
    'words.nanmo': '何も なんも なんにも なーんにも',
    'words.kokkara': `
    ここから こっから
    そこから そっから
    どこから どっから
  `,
    'words.dokka': 'どこか どっか',
    'words.souiya': 'そういえば そういや そういやあ',
    'words.doshita': 'どうした どした',
    'words.ittsumo': 'いつも いっつも',
    'words.sokka': 'そうか そっか',
    words: `
    小さい ちっちゃい ちっこい
    小さな ちっちゃな
  `,
    'words.onnaji': '同じ おんなじ',
    'words.donkurai': 'どのくらい どんくらい どんくれえ',
    'words.konkurai': 'このくらい こんくらい こんくれえ',
    'words.sonkurai': 'そのくらい そんくらい そんくれえ',
    'words.konaida': 'この間 こないだ',
    'words.antoki': 'あのとき あんとき あん時',
    'words.sontoki': 'そのとき そんとき そん時',
    'words.shouganai': `
    仕方がない しゃあない しゃーない しょうがない しゃあねえ しゃーねえ しょうがねえ しょうがねー
    仕方なく しょうがなく
  `,
    'words.dekkai': '大きい でっかい',
    // Once the speech of Osaka, now everybody's.
    'words.shindoi': `
    つらい しんどい
    つらく しんどく
    つらかった しんどかった
  `,
    'words.ussai': 'うるさい うっさい',
    'words.honto': '本当 ほんと ホント ほんっと',
    'words.ttaku': '全く ったく',
    'words.ippen': '一度 いっぺん',
    'words.arigato': 'ありがとう ありがと あんがと さんきゅ さんきゅー サンキュ サンキュー',
    'words.choi': `
    少しは ちっとは
    もう少し もうちょい
    ちょっと ちょっくら ちょびっと ちょこっと ちょいと ちょい
  `,
    'words.kochitora': 'こちらは こちとら',
    'words.yanakotta': '嫌だ やなこった やーなこった',
    'words.zamaa': 'いい気味だ ざまあみろ ざまあ見ろ ざまみろ',
    'words.yandee': '何を言っているんだ てやんでえ てやんでぇ',
    'words.chigaenee': '違いない 違えねえ ちげえねえ',
    'words.oira': '私 おいら オイラ あっし 俺様',
    'words.uchira': '私たち うちら',
    'words.okkanai': `
    怖い おっかない
    怖く おっかなく
  `,
    'words.tamageru': '驚い たまげ ぶったまげ',
    'words.katajikenai': 'ありがとう かたじけない かたじけねえ',
    'words.usso': 'うそ うっそ',
    'words.mokkai': 'もう一度 もっかい もいっかい もっぺん',
    'words.nanza': 'など なんざ',
    'words.okkake': '追いかけ 追っかけ',
    'words.abayo': 'さようなら あばよ',
    'words.suman': `
    すまない すまん
    すまなかった すまんかった
  `,
    'words.ikkenai': 'いけない いっけない いっけね いっけねえ',
    'words.attakai': `
    暖かい あったかい
    温め あっため
  `,
    'words.kondake': 'これだけ こんだけ',
    'words.sondake': 'それだけ そんだけ',
    'words.andake': 'あれだけ あんだけ',
    'words.dondake': 'どれだけ どんだけ',
  },
  {
    exclude:
      'こないだろ|[がはもてで]すまん|いっぺんに|ちょいちょい|おっちょい|うちらし|おいらん|においら|あっし[まゅょ]' +
      // かわいくてしょうがない can hardly bear it; nobody gives up there.
      '|(?:て|(?<!それ|これ)で)(?:しょうが|しゃ[あー])[なね]',
  },
);

/**
 * In each body re finds the spoken form, exclude names contexts to leave alone, and guard tests
 * the analyser's tokens. A fixed result stands in to; where it depends on the text matched, map
 * holds one, and its keys must cover what re can match: 言われたって、困る gives たって and so ても, while 死んだって
 * gives だって and so でも. Lookarounds keep neighbouring words out of the match. Many patterns
 * overlap, as monda finds もんだ inside the もんだから of mondakara, so check PRIORITY when adding one. A
 * spread replaces an earlier key of the same name without a word.
 */
export const casual = {
  // 冗談に決まってる is sure of it; 金曜に決まってる has decided.
  kimatteru: {
    re: '(?<=に)決まって(?:る|ます|ん(?=だ|じゃん|で))',
    exclude: '(?:[曜日時月]|ごと|もう|すで|正式)に決まって',
    unit: 'any',
    to: '違いない',
  },
  tteiuka: {
    re: `(?:っ?て(?:いう|ゆう|ゆー|言う)か(?!ら|も|な)|{NB}(?<![\\d０-９] ?)${TTEKA})`,
    unit: 'any',
    to: 'というか',
  },
  tteiu: {
    re: 'って(?:いう|ゆう|ゆー)|っちゅ[うー]|っつ[うー](?!の{END})',
    exclude: '(?:き|あ|が|う|く|む|ぶ|ご)っつ[ーう]',
    guard: { xposNot: ['動詞'] },
    unit: 'any',
    to: 'という',
    toLabel: '完整说法',
  },
  // だってさ。 passes on what somebody said.
  'datte-heard': { re: '{NB}だって(?=[さよ](?:[。！!？?]|$))', unit: 'any', to: 'だそうだ' },
  // もういいってば, but 彼女ってば、また泣いてる.
  tteba: {
    re: 'ってば(?={END}|[ーよね])',
    exclude: `${SOMEBODY}ってば、`,
    unit: 'any',
    to: 'と言っているのに',
  },
  ndatte: {
    exclude: WHAT,
    re: 'ん(?:だって|ですって)(?={END}|[さよねなー])|(?<={JP})んだと(?=さ?(?:。|$))',
    map: { んだと: 'のだそうだ', んだって: 'のだそうだ', んですって: 'のだそうです' },
  },
  'datte-start': { re: '(?<![」』]){NB}(?:だって)+(?![？?]|[。！]|$)', to: 'なぜなら' },
  'ndayo-start': { re: '{NB}んだよ', to: 'なんだよ' },
  'ndato-start': { re: '{NB}んだと', to: 'なんだと' },
  jan: { re: '(?<=[A-Za-zＡ-Ｚ０-９\\d」]|{JP})じゃん(?!け|じゃん|る|ぼ|ぷ)', to: 'ではないか' },
  // 二度と来るもんですか
  'mon-desuka': {
    re: 'もんですか(?=[。！!…]|$)',
    guard: { prevXpos: ['動詞'], prevConj: ['基本形'] },
    unit: 'any',
    to: 'ものですか',
  },
  monka: { re: 'もんか(?!ら)', guard: { xpos: ['名詞-非自立', '助詞-終助詞'] }, to: 'ものか' },
  // 寝坊したもんだから gives the reason; 早いもんだ sighs.
  'mon-person': { re: '(?<=[一-龯ァ-ー]の)もん(?=です(?:が|けど))', unit: 'any', to: '者' },
  mondakara: {
    re: 'もん(?:だから|ですから|で(?=、|{END}))',
    guard: { xpos: ['名詞-非自立', '助詞-終助詞'] },
    map: { もんだから: 'ものだから', もんですから: 'ものですから', もんで: 'もので' },
  },
  monda: {
    re: 'もん(?:だ|です|じゃ(?=のう|な|よ|{END}))',
    guard: { xpos: ['名詞-非自立', '助詞-終助詞'] },
    map: { もんじゃ: 'ものじゃ', もんだ: 'ものだ', もんです: 'ものです' },
  },
  monnara: { re: 'もんなら', unit: 'any', to: 'ものなら' },
  // 知らないもん gives a reason; 死んだもん is somebody, and 食べるもん something.
  mon: {
    re: 'もん(?=[ねなさ]?{END}|ね、)',
    exclude: '[こそあど]んな{JP}{0,6}もん、|(?:{NB}|の)[こそあど]?んなもん{END}',
    guard: { xpos: ['名詞-非自立', '助詞-終助詞'] },
    to: 'もの',
  },
  'mon-noun': {
    re: '(?<=[こそあど]んな{JP}{0,6})もん(?=、)|(?<={NB}[こそあど]?んな)もん(?={END})|もん(?=[がをはにのも]|じゃ|か(?!ら)|でも)',
    guard: { xpos: ['名詞-非自立', '名詞-接尾', '名詞-一般', '助詞-終助詞'] },
    to: 'もの',
  },
  // したっけ、またね: so long, in the north.
  kke: {
    re: '(?<=[ただ]|でし)っけ(?=[かなね]|{END})',
    exclude: '{NB}したっけ(?:、|ね{END})',
    to: 'かな',
  },
  shitakke: { re: '{NB}したっけ(?=、|ね{END})', unit: 'any', to: 'それでは' },
  // そげんこと, よか and 何しよっと: the speech of Kyushu.
  gen: {
    re: '[こそあど]げん(?=[一-龯こかに]|{END})',
    unit: 'any',
    map: { こげん: 'こんな', そげん: 'そんな', あげん: 'あんな', どげん: 'どんな' },
  },
  yoka: {
    re: '(?<=ん?[でが]|[もと]|{NB})よか(?=[よばとね]?{END})',
    exclude: '{NB}よかよか',
    unit: 'any',
    to: 'いい',
  },
  yotto: { re: '(?<=[しり見来]|食べ)[よと]っと(?=[ねよ]?{END})', unit: 'any', to: 'ているの' },
  'datte-quote': {
    re: 'だって(?={SAY}|知らなかった|気づか|気付か|騒[いぐ]|怒[っる]|喜ん|泣い|主張|噂)',
    guard: { xpos: ['助詞', '助動詞'] },
    to: 'だと',
  },
  dakaratte: { re: '{NB}だからって(?!{SAY})', unit: 'any', to: 'だからといって' },
  karatte: { re: 'からって(?!{SAY})', to: 'からといって' },
  // 言われたって、困る and 泣いたって、もう遅い concede; 結婚したって、本当？ passes news on.
  tatte: {
    re: `(?<=言っ|どうし|(?:言わ|頼ま|誘わ|怒ら|責めら|聞か|謝ら|笑わ)れ)たって(?=、(?!{SAY}))|(?:た|(?<=[んい])だ)って(?=、(?:もう|何も|誰も|どうせ)?(?:無駄|無理|だめ|ダメ|遅い|平気|同じ|間に合わ|しょうがな|しかたな|仕方な|困る|意味))|(?<=なく|どうなっ|どうし|何し|何言っ)たって(?={END})|(?<=っ)たって(?=何も|何に|誰も|無駄|だめ|遅い)|(?:たって|(?<=[んい])だって)(?!${NO_CONCESSION})`,
    guard: { prevXpos: ['動詞', '形容詞', '助動詞'] },
    unit: 'ending',
    map: { たって: 'ても', だって: 'でも' },
  },
  'datte-any': {
    re: '(?<=何|なん|誰|だれ|どこ|いつ|どれ|どっち|いくら)だって(?!{SAY}|{END})',
    unit: 'any',
    to: 'でも',
  },
  nandatte: { re: '(?:なん|何)(?:だ|です)って(?=[？?！!…]|$)', unit: 'any', to: '何だと' },
  'datte-noun': {
    // 子供だって、泣きたい日がある
    re: '(?<={NB}{JP}{1,6})だって(?=、(?!本当|ほんと|すご|びっくり|嘘|うそ|信じ|よかった|楽しみ|やった|聞い|言っ)[^、。！？]{5,})|だって(?!騒[いぐ]|怒[っる]|喜ん|泣い|主張|噂|{SAY}|{TOIU}|{END}|[さよねの]|知[らっ]|気づ|気付|分かっ|わかっ)',
    guard: { xpos: ['助詞-副助詞'], prevXposNot: ['名詞-形容動詞語幹', '動詞'] },
    to: 'でも',
  },
  // あんたって、お気楽よね
  'tte-who': {
    re: '(?<=あんた|あなた|お前|おまえ|私|あたし|俺|僕|君|[あこそど]いつ|彼|彼女|人|ちゃん|さん|男|女)って(?=、)',
    unit: 'any',
    to: 'は（というのは）',
  },
  // 馬子にも衣装ってやつ？
  'tte-yatsu': {
    re: '(?<=[一-龯ァ-ー])って(?=やつ(?:か|だ|です|さ|よ|ね)*{END})',
    unit: 'any',
    to: 'という',
  },
  // どうって、別に: the other one's word comes back as a question.
  'tte-echo': {
    re: '(?<=どう|何|なに|誰|だれ|(?<![あこそど])いつ|どこ|どんな|なんで)って(?=、|[？?]|$)',
    unit: 'any',
    to: 'と言われても',
  },
  // 出るって何が？
  'tte-what': {
    re: 'って(?=、?(?:何|なに|誰|どこ|いつ|どういう)(?:[がをのにへ]|こと|意味)?(?:だ|です|なの|か|よ)*(?:[？?。！!]|$))',
    guard: quoting,
    unit: 'ending',
    to: 'というのは',
  },
  // 辞めようかなって思う: the analyser hears なる.
  'na-tte': {
    re: '(?<=[かいだた]な[あぁー]?|[うすつぬむるぐぶ]な|[にて]いた|[てで]た|痛い|[っいしてけべせ]とけ)って(?={SAY})',
    unit: 'any',
    to: 'と',
  },
  'tte-quote': { re: 'って(?={SAY})', guard: quoting, unit: 'ending', to: 'と' },
  'tte-quote-loose': {
    re: `って(?!{TOIU})(?=、?${BEFORE_SAYING}[^。！？!?]{0,4}?(?<!と){SAY_CORE})`,
    guard: quoting,
    unit: 'ending',
    to: 'と',
  },
  'ii-tte': { re: '(?<=いい)ってこと(?=よ)', unit: 'any', to: 'ということ' },
  // 昔っから
  kkara: {
    re: '(?<=今日|明日|昨日|昔|これ|それ|あれ|最初|初め|はじめ|前|朝|夜|昼|今|頭|はな|端|さっき|昼間|夜中|頃|ころ|うち|ガキ)っから',
    unit: 'any',
    to: 'から',
  },
  'dou-tte': { re: '(?<=どう)ってこと(?=は?(?:ない|ね[えぇー]))', unit: 'any', to: 'ということ' },
  // うるさいっての, どうしたっての？
  'tte-no': {
    re: 'って(?=の{END})',
    guard: quoting,
    unit: 'ending',
    to: 'と言っている',
  },
  'tte-called': { re: 'って(?={TOIU})', guard: quoting, unit: 'ending', to: 'という' },
  // いいなって, もう帰ろうかなって: what somebody thinks, and tells nobody.
  'tte-thought': {
    re: '(?<=[かいただ]な[あぁー]?)って(?={END})',
    guard: quoting,
    unit: 'ending',
    to: 'と思って',
  },
  // だから言ったじゃない、無理だって。 only turns the sentence round.
  'tte-report': {
    re: '(?<=[だるたいうよねなくすつぐむぬぶせけてえめべろんか」』っ]|[^こそあど]れ)って(?=[よさねば]?ー?{END})',
    exclude: `${LOAN_VERB}|${WHAT}|[かいただ]な[あぁー]?って|(?:言|い)っ(?:た|て[るたい])[^。！？!?]*、[^。！？!?]+って`,
    guard: quoting,
    unit: 'ending',
    to: 'と言っている',
  },
  // 耳がキーンってする
  'tte-sound': {
    re: '(?<=ー[ンん]?|[ッっ]|[ぁ-んァ-ヶ]ン)って(?=する|し[てた]|なっ|なる|鳴|音)',
    exclude: LOAN_VERB,
    unit: 'any',
    to: 'と',
  },
  // お願いって、まさか
  'tte-pause': {
    re: 'って(?=、)',
    exclude: `${LOAN_VERB}|${REPEATED}`,
    guard: {
      ...particle,
      prevXpos: ['名詞-一般', '名詞-サ変接続', '名詞-固有名詞', '名詞-代名詞'],
    },
    to: 'は（というのは）',
  },
  'tte-topic': {
    re: '(?<![以喰徨彷])って',
    exclude: `${LOAN_VERB}|${REPEATED}`,
    guard: { ...particle, prevXpos: ['名詞'] },
    to: 'は（というのは）',
  },
  'tte-other': {
    re: '(?<![以喰徨彷])って',
    exclude: `${LOAN_VERB}|${WHAT}|(?:腹|なか)へって`,
    guard: quoting,
    unit: 'ending',
    to: 'と',
  },
  daro: { re: 'だろ(?!う)', guard: { xpos: ['助動詞'] }, special: 'append-u' },
  desho: { re: '(?<!あいこ)でしょ(?!う)', special: 'append-u' },
  // 何がわかるってんだ
  'ta-bakka': {
    re: '(?<=[っいん一-龯ぁ-ん][ただ])ばっか(?:り|し)?(?=[だでなのじ]|{END})',
    unit: 'any',
    to: 'ばかり',
  },
  nantsutte: { re: 'なん(?:つって|ちゃって|てな)(?=ね?{END})', unit: 'any', to: '冗談だ' },
  yanno: { re: '[てで]やんの', unit: 'any', map: { てやんの: 'ている', でやんの: 'でいる' } },
  yasu: {
    re: 'や(?:す|した|しょう|せん)',
    exclude: '(?:越し|こし|いで)やす', // a welcome in Kyoto
    guard: { xpos: ['助動詞'], prevXpos: ['動詞'] },
    map: { やす: 'ます', やした: 'ました', やしょう: 'ましょう', やせん: 'ません' },
  },
  kudasee: { re: 'くだせ[えぇー]', unit: 'any', to: 'ください' },
  kamo: { re: 'かも(?=[ねよな]?{END})', guard: { xpos: ['助詞'] }, to: 'かもしれない' },
  // 三つでさあ。
  desaa: { re: 'でさあ(?=[。！!]|$)', unit: 'any', to: 'です' },
  // 悪かないさ
  kanai: {
    re: '(?<=悪|良|よ|高|安|怖|寒|痛|うま|悲し|嬉し|欲し|ほし|惜し|面白|遠|おかし)か(?=ない|ね[えぇー])',
    unit: 'any',
    to: 'くは',
  },
  takanai: {
    re: '(?<=[いきぎしちにびみりえけげせてねべめれ見])たか(?=ない|ね[えぇー])',
    unit: 'any',
    to: 'たくは',
  },
  toide: {
    re: '[とど]いで(?=[ねよ]?{END})',
    unit: 'any',
    map: { といで: 'ておいで', どいで: 'でおいで' },
  },
  'te-mi': {
    re: '[てで]み(?=[？?！!。、]|$)',
    guard: { xpos: ['助詞-接続助詞'] },
    unit: 'any',
    to: 'てみて',
  },
  'u-ya': {
    re: '(?<=[おこごそとのぼもよろ]う)や(?={END})',
    guard: { xpos: ['助詞-終助詞'] },
    unit: 'any',
    to: 'よ',
  },
  ttatte: { re: '(?<=[うくすつむるぐぶい])ったって', unit: 'any', to: 'と言っても' },
  // 俺にゃ分からん
  niwa: { re: '(?<={JP})にゃあ?', guard: { xpos: ['助詞-特殊'] }, to: 'には' },
  'koto-wa': {
    re: '(?<=[うくすつぬむるぐぶただいなのえ])こた(?:[あぁー]|(?=[一-龯]|な[いか]|ね[えぇー]))',
    unit: 'any',
    to: 'ことは',
  },
  // そろそろ行かないと
  naito: {
    re: '(?<={AROW}|[見寝出居来]|[いえきぎけげじせちてねびべみめりれ])(?:ない|ね[えぇー])と(?=[ねな]?(?:[。！!？?…」]|$))',
    exclude: '(?:じゃ|で|く|いけ|なら)(?:ない|ね[えぇー])と',
    unit: 'any',
    to: 'ないといけない',
  },
  // どこがいいんだか
  ndaka: {
    re: '(?<={JP})んだか(?={END})',
    exclude: '{NB}なんだか', // somehow
    unit: 'any',
    to: 'のか（分からない）',
  },
  'te-oru': {
    re: '(?<=[てで])お(?:る|った)',
    guard: { xpos: ['動詞'], lemmaRe: '^おる$', prevXpos: ['助詞-接続助詞'] },
    map: { おる: 'いる', おった: 'いた' },
  },
  'te-oranu': {
    re: '(?<=[てで])おら(?:ん|ぬ)',
    guard: { xpos: ['動詞'], lemmaRe: '^おる$', prevXpos: ['助詞-接続助詞'] },
    unit: 'any',
    to: 'いない',
  },
  // 面を上げい
  // いい加減にせい
  sei: { re: '(?<=[にくをと])せい(?=[。！!]|$)', guard: { xpos: ['動詞'] }, to: 'しろ' },
  'kofuu-i': {
    re: '(?<=[えけげせてねべめれ])い(?={END})',
    guard: { xpos: ['動詞-非自立'], lemmaRe: '^いる$', prevXpos: ['動詞'] },
    to: 'ろ',
  },
  'tten-da': {
    re: '(?<=[るうすむぶいだた])ってん(?=だ)',
    exclude: '(?<=[一-龯])[いう]ってん',
    unit: 'any',
    to: 'というの',
  },
  shiruka: { re: '知るか(?!も|な|ら)(?=よ?{END}|って|っつ)', unit: 'any', to: '知らない' },
  tamaruka: {
    re: '[てで]たまるか',
    unit: 'any',
    map: { てたまるか: 'るわけがない', でたまるか: 'るわけがない' },
  },
  'kkya-nai': {
    re: 'っきゃ(?:ない|なかった|ね[えぇー])',
    unit: 'any',
    map: table(`
      しかない っきゃない っきゃねえ っきゃねぇ っきゃねー
      しかなかった っきゃなかった
    `),
  },
  'kofuu-nu': {
    re: 'ぬ(?={END}|[とがなよわのか])',
    guard: { xpos: ['助動詞'], lemmaRe: '^ぬ$', prevConj: ['未然'] },
    to: 'ない',
  },
  // そしたら泣いちゃって
  shitara: { re: '{NB}(?:そしたら(?!ば)|したら(?=、))', unit: 'any', to: 'そうしたら' },
  sessha: { re: '拙者|それがし|おいどん|わらわ(?=[はがのをも、])', unit: 'any', to: '私' },
  gozaru: {
    re: 'でござ(?:る|った|ろう)|でごわす|(?<=[うで])ござんし?(?:す|た)',
    unit: 'any',
    map: {
      でござる: 'です',
      でごわす: 'です',
      でござった: 'でした',
      でござろう: 'でしょう',
      ござんす: 'ございます',
      ござんした: 'ございました',
    },
  },
  masuru: { re: 'まする(?=が|か|ゆえ|{END})', unit: 'any', to: 'ます' },
  kudasare: { re: 'くだされ(?=[やい]?{END})', unit: 'any', to: 'ください' },
  onushi: { re: 'お主|おぬし|そなた', unit: 'any', to: 'あなた' },
  gomen: {
    re: '(?:ごめん|ゴメン)(?!なさい|くださ|下さい|なせえ|被|こうむ|だ|です)|ごめーん',
    to: 'ごめんなさい',
  },

  kedo: {
    re: 'けど(?:も|さ)?',
    guard: { xpos: ['助詞', '接続詞'] },
    unit: 'any',
    map: { けど: 'けれど', けども: 'けれども', けどさ: 'けれど' },
  },
  'nde-start': { re: '{NB}そ?んで(?!す|しょ)', unit: 'any', to: 'それで' },
  'nja-start': {
    re: '{NB}(?:[そほ]?ん|そい)じゃあ?(?={END}|[なね]{END}|また|まあ)',
    unit: 'any',
    to: 'それでは',
  },
  kashira: { re: 'かしら(?!ん)', guard: { xpos: ['助詞-終助詞'] }, to: 'だろうか' },
  washi: {
    re: '(?:わし|ワシ)(?=[はがもにのをらと、]|関係|知ら|一人|{END})',
    guard: { xpos: ['名詞'] },
    to: '私',
  },
  'ja-da': {
    re: '(?<={JP})じゃ(?:(?:ろう|った)(?=か)|(?:ろう|った)?(?=[よなのがけとぞ]|から|{END})(?!ない|なか|なく|なさ|ね))',
    // 規則違反じゃ……: the rest is left out.
    exclude: '{NB}そ?んじゃ|じゃ(?=…|‥|\\.{2}|・{2})',
    guard: { xposNot: ['助詞-接続助詞', '名詞'] },
    map: { じゃ: 'だ', じゃろう: 'だろう', じゃった: 'だった' },
    unit: 'any',
  },
  'jaga-start': { re: '{NB}じゃが(?!い)', unit: 'any', to: 'だが' },
  toru: {
    re: `{VT}${anyOf(toru)}`,
    exclude: TAKING,
    guard: { xpos: ['動詞'], lemmaRe: '^.?とる$' },
    unit: 'any',
    map: toru,
  },
  nou: { re: '(?<={JP})のう{END}', guard: { xpos: ['助詞-終助詞'] }, to: 'ねえ' },
  zeyo: { re: '(?<={JP})(?:[ぜぞ]|わい)(?=ー*{END})', guard: { xpos: ['助詞-終助詞'] }, to: 'よ' },
  toko: { re: 'とこ(?![ろろとやんう])', guard: { xpos: ['名詞'] }, to: 'ところ' },
  // わしゃ知らん, あたしゃ嫌だよ
  'me-wa': {
    re: '{NB}(?:わしゃあ?|あたしゃあ?|[俺僕][ぁあ])(?!べ|れ)',
    unit: 'any',
    map: table(`
      私は わしゃ わしゃあ あたしゃ あたしゃあ
      俺は 俺ぁ 俺あ
      僕は 僕ぁ 僕あ
    `),
  },
  anta: { re: 'あんた|アンタ', to: 'あなた' },
  atashi: { re: 'あたし|アタシ|あたい(?=[はもらの、])', to: '私' },
  omae: { re: '(?:お前|おまえ|オマエ)(?!さん)', to: 'あなた' },
  mitaku: { re: 'みたく(?=[なっに、]|{END})', guard: { prevXpos: ['名詞'] }, to: 'みたいに' },
  ...words,
  ttsu: {
    re: '(?<=なん|何)つ(?:ー|う|った|ってん(?=[だの]))|っつ(?:ってん(?=[だのじ])|って[るた]|った|って|うの|ーの|の{END}|う|ー)|(?<=[いるうだなたよ])つ(?:ーの|うの){END}',
    exclude: '(?:[きあがくむぶご]|(?<![違言思買])う)っつ(?!っ[てた])',
    unit: 'any',
    map: {
      ...table('と言っているのだ っつうの っつーの っつの つうの つーの'),
      っつってん: 'と言っているの',
      っつってる: 'と言っている',
      っつってた: 'と言っていた',
      つってん: 'と言っているの',
      つった: 'と言った',
      っつった: 'と言った',
      っつって: 'と言って',
      っつう: 'という',
      っつー: 'という',
      つう: 'という',
      つー: 'という',
    },
  },
  taro: { re: '(?<={JP})たろ(?!う|か{END})', guard: { xpos: ['助動詞'] }, to: 'ただろう' },
  // 行きな, 食べなよ: the rest of なさい.
  'na-nasai': {
    re: 'な(?=(?:よ|って|ってば)?{END})',
    exclude:
      '[せげべねぜれめけ][えぇー]+な|くれな|(?:くださ|下さ)いな|(?:と|たら|ば|て)いいな|[ァ-ヶー]いな|(?:[うるただ]|(?<!願)い)しな', // うるせえな, 言うしな
    guard: { xpos: ['助詞-終助詞'], prevXpos: ['動詞'], prevConj: ['連用形'] },
    to: 'なさい',
  },
  // ゆっくりしてきなよ, ほら、乗んな
  // ここで待ってな. 用があってな only draws breath.
  'te-na': {
    re: '(?<=待っ|黙っ|座っ|下がっ|さがっ|隠れ|休ん|寝|覚え|引っ込ん|(?<!を)見|(?:子に|しく|じっと|静かに|大事に)し)[てで]な(?=よ?(?:[。！!]|$))',
    unit: 'any',
    map: { てな: 'ていなさい', でな: 'でいなさい' },
  },
  'mon-stem': {
    re: '(?<=忘れ|落とし|買い|食い|飲み|洗い|化け|食べ|拾い|縫い|笑い|(?:食う|着る|飲む|食べる|する|見る|やる|読む)(?=もん[なあね]))もん(?!か|だ|ね{END})',
    unit: 'any',
    to: '物',
  },
  // 独りもんだから is who he is, no reason.
  'mon-sha': {
    re: '(?<=ただ|独り|ひとり|一人|変わり|よそ|田舎|怠け|正直|ならず|若い)もん(?=だ|で|が|は|に|の|じゃ|、|{END})',
    unit: 'any',
    to: '者',
  },
  'ttara-nai': { re: 'ったら(?=ない|ありゃしない|ねえ)', unit: 'any', to: 'といったら' },
  'te-koto': {
    re: '{NB}(?:て(?=こと|わけ)|ってな(?=わけ))',
    unit: 'any',
    map: { て: 'という', ってな: 'というような' },
  },
  damonde: { re: '{NB}だもんで', unit: 'any', to: 'だから' },
  soide: {
    re: '{NB}そい(?:で|から)',
    unit: 'any',
    map: { そいで: 'それで', そいから: 'それから' },
  },
  // こいつぁすげえ
  'itsu-wa': { re: '(?<=[そこあど]いつ)ぁ', unit: 'any', to: 'は' },
  // 減るもんじゃなし: the analyser hears もんじゃ, the dish.
  'mon-ja': {
    re: '(?<=[うくすつぬむるぐぶいたなてで])もん(?=じゃ(?:ない|なく|なし|ね[えぇー]|あり)|でいい)|(?<=[こそあど]んな)もん(?=ね[えぇー]|ない)|(?<=[うくすつぬむるぐぶいた])もん(?=な[のん])',
    unit: 'any',
    to: 'もの',
  },
  // 名前なんてえの？
  'tee-iu': {
    re: '(?<=なん|何)て[えぇ](?=[のん])|って[えぇ](?=[のんと]|こと|わけ|やつ|話)|(?<=なん|何)ちゅう',
    unit: 'any',
    to: 'という',
  },
  'kko-nashi': { re: '(?<=[いきしちにみりえけせてべめれ])っこなし', unit: 'any', to: 'のはやめ' },
  // 勘でいけってか。
  'tte-ka': {
    re: '(?<=[けえせてねべめれろ])ってか(?=[。！!？?]|$)',
    unit: 'any',
    to: 'と言うのか',
  },
  // どうでえ、いい眺めだろ
  dee: { re: '(?<=どう|なん|何|そう|がん)で[えぇ](?=[、。！!]|$)', unit: 'any', to: 'だ' },
  manma: { re: '(?<=[のたいなる])まんま(?=[でだのを一-龯]|{END})', unit: 'any', to: 'まま' },
  'n-ni': { re: '(?<=世話|気|厄介)ん(?=な[っらりるん])', unit: 'any', to: 'に' },
  // 早い者勝ちってな。
  'tte-na': {
    re: 'ってな(?=[あぁ]?(?:[。！!]|$))',
    guard: { xpos: ['助詞'] },
    unit: 'any',
    to: 'と言うからな',
  },
  // 届けたのかい？
  kai: {
    re: 'かい(?={END})',
    exclude: '(?:な|[こそあ]の)かい',
    guard: { xpos: ['助詞-終助詞', '名詞-一般'] },
    to: 'か',
  },
  dai: {
    re: '(?<=どう|何|なん|どこ|誰|だれ|いつ|どっち|の|いくつ)だい(?={END})',
    unit: 'any',
    to: 'だ（ですか）',
  },
  // こっち来んなって！
  'nna-tte': {
    re: '(?<=[一-龯わらすやねけめく]んな)って(?={END})|(?<=[くるうすつむぶぐ]か)って(?=の{END})|(?<=[うすつむるぐぶ]な)って(?=のに{END}|の{END})',
    exclude: '[こそあど]んなって',
    unit: 'any',
    to: 'と言っている',
  },
  // 財布返しな: the analyser hears a noun.
  'na-stem': {
    re: '(?<=[一-龯][しりみきぎちび])な(?=よ?(?:[。！!]|$))',
    guard: { xpos: ['助詞-終助詞'], prevXpos: ['名詞-接尾'] },
    unit: 'any',
    to: 'なさい',
  },
  'te-ki-na': {
    re: '(?<=(?:[っいしえけべせめねれ見]て|んで|[っしけべせめねれ]と)き)な(?=(?:よ|って|ってば)?{END})',
    unit: 'any',
    to: 'なさい',
  },
  'n-na': {
    re: '(?<=(?:さっさと|早く|とっとと|ほら|まあ|こっち[へに]?|中[へに]|お)、?[^。！!？?、]{0,4}(?:[乗入座上帰戻]|あが|すわ)|(?:気をつけて|もう|今日は|そろそろ)、?[^。！!？?、]{0,3}帰|自分で[^。！!？?、]{0,3}[作取])んな(?=よ?{END})',
    unit: 'any',
    to: 'りなさい',
  },
  // あの子ったら、また忘れて
  ttara: {
    re: `ったら|(?<=${SOMEBODY})ってば(?=、)`,
    exclude: `${LOAN_VERB}|癒った`,
    guard: { prevXpos: ['名詞'], lemmaRe: '^(?:く|ったら|ってば|って)$' },
    unit: 'any',
    to: 'は',
  },
  // 分かってらあ
  raa: { re: '(?<=[くやて]|[がは]あ)らあ(?={END})', unit: 'any', to: 'るよ' },
  usotsuke: { re: '(?:嘘|うそ|ウソ)つけ(?=よ?{END})', unit: 'any', to: '嘘を言うな' },
  // 危ないけん、近寄るな: the west. 行くべ: the east and north.
  ken: {
    re: '(?<=[いるただうくすつむぶぐ])けん(?=ね?{END})|(?<=[るたゃ])けえ(?={END})|(?<=[ゃや])けん(?=ね?{END})|(?<=じゃ)けえ(?=のう)',
    exclude: '{NB}いけん|[はもらゃ]いけん',
    guard: { xpos: ['助詞'] },
    unit: 'any',
    to: 'から',
  },
  // 柿むいたで、食べんさい
  nsai: { re: '(?<=[えけせてべめれりき見])んさい(?=[よや]?{END})', unit: 'any', to: 'なさい' },
  // 食べてみんしゃい
  nshai: {
    re: '(?<=[えけせてべめれりきみ見来])んしゃい(?=[よや]?{END})',
    unit: 'any',
    to: 'なさい',
  },
  // もう終わったわ
  wa: {
    re: '(?<=[うくぐすつぬぶむるただい])わ(?=ー*{END})',
    guard: { xpos: ['助詞-終助詞'], prevXposNot: ['助動詞-特殊'] },
    to: 'よ',
  },
  ...very,
  // 体がこわい in the north: nobody is afraid.
  kowai: {
    re: '(?<=(?:体|身体|からだ|腰|足|腕)[がは、]?(?:なまら|ちょっと|もう)?)こわい',
    to: 'だるい',
  },
  tamae: { re: '(?<=[いきしちにみりえけせてべめれ])たまえ(?=よ?{END})', unit: 'any', to: 'なさい' },
  ppe: { re: '(?<=[すくだむぶいる])っぺ(?=[よさな]?{END})', unit: 'any', to: 'だろう（よう）' },
  bai: {
    re: '(?<=[いるたくすむだ])ばい(?=[、。！!]|$)',
    unit: 'any',
    exclude: 'ばいばい',
    to: 'よ',
  },
  be: {
    re: '(?<=[いるただうくすつむぶぐんえぇー])べ(?=[よなさや]?{END})',
    guard: { xpos: ['助詞-終助詞'] },
    to: 'だろう（よう）',
  },
  'kko-nai': {
    re: '(?<=[きぎしちにびみりえけげせてねべめれ])っこ(?:ない|なかった|ね(?:え|ぇ|ー))',
    unit: 'any',
    map: table(`
      はずがない っこない っこねえ っこねぇ っこねー
      はずがなかった っこなかった
    `),
  },
  'koccha-nai': { re: 'こっちゃ(?=な[いか]|ね[えぇー])', unit: 'any', to: 'ことでは' },
  'nna-start': {
    re: '{NB}んな(?=こと|こた|もん|わけ|はず|とこ|無茶|アホ|あほ|の|ばか|バカ|馬鹿)',
    unit: 'any',
    to: 'そんな',
  },
  // なんか食べる？, なんか変だ; after a noun it belittles: お前なんか.
  nanka: {
    re: '(?<={NB}|[はがも]|今日|最近)なんか(?![いに]?{END})',
    guard: { xpos: ['フィラー', '助詞-副助詞', '副詞'], tokenStart: true },
    to: '何か（なんとなく）',
  },
  'nanka-such': {
    re: '(?<=[てで])なんか(?=な[いか]|い[なるま]|ね[えぇー])|(?<={JP})(?<![はがもをねよさ]|今日|最近)なんか(?!い)',
    guard: { xpos: ['フィラー', '助詞-副助詞'], tokenStart: true },
    to: 'など',
  },
  // なんて言った？, なんてきれいなんだ
  nante: {
    re: '{NB}なんて(?!こと|[一-龯]{1,2}だ|[ねなさ]?[ーあ]?{END})|(?<=[はが]|今|さっき)なんて(?=言|い[うっ]|書|読|呼|[？?])',
    guard: { tokenStart: true },
    unit: 'any',
    to: '何と',
  },
  'nante-such': {
    re: '(?<={JP})(?<![はがも])なんて(?!ね{END}|[えぇ])',
    guard: { xpos: ['助詞-副助詞'], tokenStart: true },
    to: 'など（とは）',
  },
  // 電話してみたら？ leaves out どう.
  'tara-dou': {
    re: '(?<=[てで]み|聞い|[行帰謝言座待買使]っ|寝|やめ|食べ|見せ|[^うも]し)たら(?=[？?])|(?<=休ん|頼ん)だら(?=[？?])',
    exclude: '(?:もし|どう|何|そ)[^。、]{0,8}[ただ]ら',
    unit: 'any',
    map: { たら: 'たらどう', だら: 'だらどう' },
  },
  'ba-dou': {
    re: '(?<=[一-龯しやべ][えけせてべめれ]|[一-龯][えけせてべめれ])ば(?=[？?])',
    exclude: '(?:例え|たとえ|なけれ|あれ|(?:どう|何|誰|いつ|どこ)[^。、]{0,8}[えけせてべめれ])ば',
    unit: 'any',
    to: 'ばどう',
  },
  // 本気で言ってるわけ？ asks, and isn't pleased.
  'wake-q': {
    re: 'わけ(?=[？?])',
    exclude: '(?:どういう|どんな|って|という)わけ',
    guard: { prevXpos: ['動詞', '形容詞', '助動詞'] },
    to: 'のか',
  },
  ikka: { re: '{NB}いっか(?=[なね]?{END})', unit: 'any', to: 'いいか' },
  // 早くせんと
  sen: {
    re: 'せん(?=と|でも|かっ|[よわぞ]?{END}|のか)',
    guard: { xpos: ['動詞-自立'], lemmaRe: '^する$' },
    unit: 'any',
    to: 'しない',
  },
  'te-okure': { re: '(?<=[てで])おくれ(?=よ?{END})', unit: 'any', to: 'ください' },
  // なんとかなるさ
  sa: {
    re: '(?<={JP})(?<![てで])さ(?=[。！!…]|$)|(?<=[るいたう])さ(?=、)',
    guard: {
      xpos: ['助詞-終助詞'],
      prevXpos: ['動詞', '形容詞', '助動詞', '名詞-一般', '名詞-非自立', '助詞-副助詞'],
    },
    to: 'よ',
  },
  // 畑におったよ
  oru: {
    re: '(?<=[にはがも]|まだ|誰か)お(?:る|った|らん)(?!す)',
    guard: { xpos: ['動詞-自立'], lemmaRe: '^おる$' },
    unit: 'any',
    map: { おる: 'いる', おった: 'いた', おらん: 'いない' },
  },
  ...droppedParticles,
} satisfies Record<string, RuleBody>;
