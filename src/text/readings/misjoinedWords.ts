// Everyday speech in kana that the analyser cuts in the wrong places.
import type { FindCandidates, Token } from '../token';
import {
  type Condition,
  follows,
  followsForm,
  isFirst,
  isLast,
  next,
  not,
  precedes,
} from './conditions';
import { cheapest, recut } from './fix';
import { readTable } from './readTable';

/**
 * Guards the rows for しな and みな, where な is the rest of なさい. 勉強しな at the end of a line passes and
 * so does 勉強しなよ; with another word behind it the piece stays whole, since な may then belong to
 * something other than an order.
 */
const endsCommand: Condition = (...word) => isLast(...word) || next('よ')(...word);

/**
 * Looks one token back and compares the surface alone, so の counts whatever part of speech the
 * analyser gave it. At the start of a line tokens[-1] is undefined, and the optional chain turns
 * that into false instead of an exception. isNoun needs it for ビールのつまみに, where の stands before つまみ
 * and a particle behind it.
 */
const isOwned: Condition = (tokens, at) => tokens[at - 1]?.surface === 'の';

/** 薄めがいい: nobody thins it. */
const isNoun: Condition = (...word) =>
  (isFirst(...word) || follows('助詞-係助詞', '連体詞')(...word) || isOwned(...word)) &&
  (precedes('助詞-格助詞', '助詞-係助詞', '助詞-連体化')(...word) || next('だ です')(...word));

/**
 * `pieces as they came / words that they are / where`. A word is the likeliest one that is written so;
 * `戦(いくさ)` tells its reading, and `い:いる:動詞-自立:連用形` as much as it takes to tell it from others
 * or to describe one that the dictionary lacks.
 */
const CUTS = readTable(2)`
# 行くかんな: から and な.
かんな / かん:から:助詞-接続助詞 な / ${not(precedes('助詞'))}
かんね / かん:から:助詞-接続助詞 ね
だか ん な / だ かん:から:助詞-接続助詞 な
だか ん ね / だ かん:から:助詞-接続助詞 ね
同 一人物 / 同一 人物
# 死んじゃえ, 飲んじゃいます: しまう.
じゃ え / じゃえ:じゃう:動詞-非自立:命令ｅ / ${followsForm('連用タ接続')}
じゃ って / じゃっ:じゃう:動詞-非自立:連用タ接続 て / ${followsForm('連用タ接続')}
じゃ うん / じゃう ん / ${followsForm('連用タ接続')}
じゃ おっ か / じゃおっ:じゃう:動詞-非自立:未然ウ接続 か / ${followsForm('連用タ接続')}
じゃ い たい / じゃい:じゃう:動詞-非自立:連用形 たい / ${followsForm('連用タ接続')}
じゃ い たく / じゃい:じゃう:動詞-非自立:連用形 たく / ${followsForm('連用タ接続')}
じゃ い ます / じゃい:じゃう:動詞-非自立:連用形 ます / ${followsForm('連用タ接続')}
じゃ い まし / じゃい:じゃう:動詞-非自立:連用形 まし / ${followsForm('連用タ接続')}
じゃ い ましょ / じゃい:じゃう:動詞-非自立:連用形 ましょ / ${followsForm('連用タ接続')}
じゃ い そう / じゃい:じゃう:動詞-非自立:連用形 そう / ${followsForm('連用タ接続')}
じゃ い な / じゃい:じゃう:動詞-非自立:連用形 な / ${followsForm('連用タ接続')}
じゃ い なさい / じゃい:じゃう:動詞-非自立:連用形 なさい / ${followsForm('連用タ接続')}
# 時間あんの？ これやんの？
あん の / あん:ある:動詞-自立:体言接続特殊 の / ${isLast}
やん の / やん:やる:動詞-自立:体言接続特殊 の / ${isLast}
# いい夢見てね: sleep well, and nobody dreams of the future.
夢見 て / 夢(ゆめ) 見:見る:動詞-自立:連用形 て / ${follows('形容詞', '助動詞', '連体詞')}
夢見 た / 夢(ゆめ) 見:見る:動詞-自立:連用形 た / ${follows('形容詞', '助動詞', '連体詞')}
# 友達んち: somebody's home, where nothing falls.
ん ち / んち:うち:名詞-一般 / ${follows('名詞')}
ち / ち:うち:名詞-一般 / ちゃん～(?:$|[にのはがでへも、。！？])
# 止まんねえ。
ねえ / ねえ:ない:助動詞:基本形 / ${followsForm('未然特殊')}
ねえ / ねえ:ない:助動詞:基本形 / ${followsForm('体言接続特殊')}
# 待っとけって: wait, they said, and kicked nobody.
と けっ て / とけ:とく:動詞-非自立 って / ${follows('動詞')}
ど けっ て / どけ:どく:動詞-非自立 って / ${follows('動詞')}
# いいすか
すか / す:です:助動詞:基本形 か / ${follows('名詞', '副詞', '形容詞', '助動詞')}
# 何ゆってんの: 言って.
ゆっ / ゆっ:言う:動詞-自立:連用タ接続 / ${precedes('助詞-接続助詞', '助動詞', '動詞-非自立')}
じゃ ねえ / じゃ:じゃ:助詞-副助詞 ねえ:ない:助動詞:基本形 / ${not(isFirst)} / ${isLast}
# 見てんじゃねえよ: ているのではない.
て んじゃ ねえ / てん:てる:動詞-非自立:体言接続特殊 じゃ:だ:助動詞 ねえ:ない:助動詞:基本形
で んじゃ ねえ / でん:でる:動詞-非自立:体言接続特殊 じゃ:だ:助動詞 ねえ:ない:助動詞:基本形
て んじゃ ねー / てん:てる:動詞-非自立:体言接続特殊 じゃ:だ:助動詞 ねー:ない:助動詞:基本形
# どうしてないてるの？ もうしません
ない てる / ない:なく:動詞-自立:連用タ接続 てる / ${not(follows('名詞'))}
ない て / ない:なく:動詞-自立:連用タ接続 て / ${not(follows('名詞'))}
もうし ませ / もう し:する:動詞-自立:連用形 ませ / ${isFirst}
# ソースつけすぎ: nobody pays later.
つけ すぎ / つけ:つける:動詞-自立:連用形 すぎ:すぎる:動詞-非自立:連用形
# 何つった？ somebody said, and went for no fish.
つっ た / つっ:言う:動詞-自立:連用タ接続 た / (何|なん|と|っ)～
つっ て / つっ:言う:動詞-自立:連用タ接続 て / (何|なん|と|っ)～
つっ たって / つったって:つったって:接続詞 / ${isFirst}
# そう言や、そう言やあ
言 やあ / 言やあ(いやあ):言う:動詞-自立:仮定縮約１
言 や / 言や(いや):言う:動詞-自立:仮定縮約１ / (そう|って|と)～
で か / でか:でかい:形容詞-自立:ガル接続 / ${isFirst} / ${isLast}
# 見てらんない: られない.
らん ない / らん:られる:動詞-接尾:未然特殊 ない:ない:助動詞 / ${follows('助詞-接続助詞')}
らん ない / らん:られる:動詞-接尾:未然特殊 ない:ない:助動詞 / ${follows('動詞')}
らん ねえ / らん:られる:動詞-接尾:未然特殊 ねえ:ない:助動詞:基本形 / ${follows('助詞-接続助詞')}
らん ねー / らん:られる:動詞-接尾:未然特殊 ねー:ない:助動詞:基本形 / ${follows('助詞-接続助詞')}
らん ねぇ / らん:られる:動詞-接尾:未然特殊 ねぇ:ない:助動詞:基本形 / ${follows('助詞-接続助詞')}
# 行くなって言った: do not go, they said.
なっ て / な って / ${follows('動詞')} / ${followsForm('基本形')}
なっ て / な って / ${follows('動詞')} / ${followsForm('連用形')} / ${isLast}
# 練習でけがした: hardly anybody stains a name.
けがし / けが:けが:名詞-サ変接続 し:する:動詞-自立:連用形
# 三十年がたった: they passed, and are not just thirty.
たった / たっ た / [がも]～(?![一二三四五六七八九十百千万数何今0-9０-９])
# けが人が出ているもようです: so it seems.
も よう / もよう:もよう:名詞-一般 / ${follows('動詞', '助動詞')}
# 五分の遅刻 lasts, and is no 五分の一.
分の / 分(ぶ) の / 割[一二三四五六七八九0-9０-９]～
分の / 分(ふん) の / ～(?![一二三四五六七八九十百千万数何0-9０-９])
# 半分こしよう: nobody rubs.
半分 こしよ / 半分こ(はんぶんこ):半分こ:名詞-サ変接続 しよ:する:動詞-自立:未然ウ接続
半分 こ / 半分こ(はんぶんこ):半分こ:名詞-サ変接続
# 何者かに: by somebody, not a crab.
かに / か に / (何者|誰|何|どこ|何処|いつ|だれ|なに)～
# 散歩がてら: on a walk, and doing something else as well.
が てら / がてら:がてら:助詞-副助詞
# いつお戻りですか asks when, and nobody called いつお.
いつお / いつ お
# お腹の中 is a place; 腹の中 what one thinks.
お 腹の中 / お腹 の 中
# その後始末, その他人事: その stands alone before 後始末 and 他人事.
その後 始末 / その 後始末(あとしまつ):後始末:名詞-一般
その後 片付け / その 後片付け
その他 人事 / その 他人事(ひとごと)
# 船頭多くして船山に登る
船山 / 船 山 / て～
# え、いつから？
い つ から / いつ から / ${isFirst}
# 十時から十二時の間
時の間 / 時(じ):時:名詞-接尾-助数詞 の 間(あいだ):間:名詞-非自立-副詞可能 / ${follows('名詞-数')}
# Whole phrases in kana: しらない, なかないで, いきたい, だれですか, いつですか, なんですか.
しら ない / しら:しる ない:ない:助動詞 / ${not(follows('名詞'))}
なか ない で / なか:なく ない:ない:助動詞 で:で:助詞-接続助詞 / ${isFirst}
いき たい / いき:いく:動詞-自立 たい
だれ だ / だれ だ
い つ だ / いつ だ / ${isFirst}
い つ だ / いつ だ / は～
な ん だ / なん だ / ${isFirst}
だれ です / だれ です
い つ です / いつ です / ${isFirst}
い つ です / いつ です / は～
な ん です / なん です / ${isFirst}
だれ でしょ / だれ でしょ:です:助動詞:基本形
い つ でしょ / いつ でしょ:です:助動詞:基本形 / ${isFirst}
い つ でしょ / いつ でしょ:です:助動詞:基本形 / は～
な ん でしょ / なん でしょ:です:助動詞:基本形 / ${isFirst}
# The dictionary has nouns 入ろう にゅうろう, 参ろう さんろう and 試そう しそう.
入ろう / 入ろ う:う:助動詞
参ろう / 参ろ う:う:助動詞
試そう / 試そ う:う:助動詞
着 い た / 着い(つい) た / 辿り～
# An old way to write たたかわ, but people now speak of いくさ.
戦は / 戦(いくさ) は
# 今日帰り is no day trip now, and 毎日本を読む has nothing to do with 日本.
今 日帰り / 今日 帰り
今 日本 / 今日 本 / ～(読|貸|返|借|買)
毎 日本 / 毎日 本
# 何の話してるの: 話, and する without its を.
話し / 話 し:する:動詞-自立:連用形 / ${follows('連体詞')}
話し / 話 し:する:動詞-自立:連用形 / ${follows('助詞')} / の～
話し / 話 し:する:動詞-自立:連用形 / ${followsForm('体言接続')}
話し / 話 し:する:動詞-自立:連用形 / ${follows('形容詞')} / ${followsForm('基本形')}
# 待っておいで tells to wait: nothing is put down.
おい で / おいで / ${follows('助詞-接続助詞')}
# 何ですって？ 誰ですって？
何で すっ て / 何(なん) です って / ${isLast}
で すっ て / です って / ${isLast}
ただ いま / ただいま:ただいま:副詞
よ うけ / ようけ:ようけ:副詞-一般
# ええ天気, 言わんでええ: いい. Two hesitations stand nowhere else before a noun or behind で.
え え / ええ:ええ:形容詞 / ${precedes('名詞')}
え え / ええ:ええ:形容詞 / [てでも]～
# 行かんといて: do not go. 忘れてもた: しまった.
と い て / とい:とく:動詞-非自立 て / ${follows('助動詞')} / ん～
も た / も:しまう:動詞-非自立:連用タ接続 た / ${follows('助詞-接続助詞')}
も うた / もう:しまう:動詞-非自立:連用タ接続 た / ${follows('助詞-接続助詞')}
# 危ないけん、近寄るな: から in the west.
け ん / けん:から:助詞-接続助詞 / ${follows('動詞', '形容詞', '助動詞')}
# それちゃうって: 違う in Kansai. Nothing goes astray. But 日が暮れちゃう and つけちゃう tell of verbs.
それ ちゃう / それ:それ:名詞-代名詞 ちゃう:違う:動詞-自立:基本形 / ${isFirst}
あれ ちゃう / あれ:あれ:名詞-代名詞 ちゃう:違う:動詞-自立:基本形 / ${isFirst}
ちゃう / ちゃう:違う:動詞-自立:基本形 / ${isFirst}
ちゃう / ちゃう:違う:動詞-自立:基本形 / ${follows('名詞-代名詞')}
ちゃう / ちゃう:違う:動詞-自立:基本形 / ${follows('名詞', '助詞', '副詞')} / [^えけげせてねべめれきぎじちにびみり]～
ば あ ば / ばあば
じい じ / じいじ
# 来てけろ: くれ.
けろ / けろ:くれる:動詞-非自立:命令ｅ / ${follows('助詞-接続助詞')}
# ぼちぼちでんな: ですな.
でん な / でん:です:助動詞:基本形 な
# いらない: 要る. Nobody is there.
いら / いら:要る:動詞-自立:未然形 / ${precedes('助動詞')}
いり / いり:要る:動詞-自立:連用形 / ${precedes('助動詞')}
# 袋はいりません: nobody enters anything but a bath without a particle.
はいり / は いり:要る:動詞-自立:連用形 / ${follows('名詞')} / ${precedes('助動詞')} / (?<!風呂|お湯|布団|ふとん)～(?:ませ|ますか|ますよ)
ばっ くれよ う / ばっくれよ:ばっくれる:動詞-自立:未然ウ接続 う:う:助動詞
せ や から / せやから:せやから:接続詞
せ や けど / せやけど:せやけど:接続詞
ご っ つ / ごっつ:ごっつ:副詞-一般
# 二名様: two people, and nobody's name.
二名 / 二名(にめい)
# 鍵、なくしちゃった: lost. Nothing isn't there.
なく し / なくし / ${isFirst}
なく し / なくし / を～
なく し / なくし / ${follows('名詞', '副詞')} / ${not(follows('名詞-代名詞'))}
# 遠足のしおり
しおり / しおり:しおり:名詞-一般 / ${isFirst}
しおり / しおり:しおり:名詞-一般 / ${follows('助詞-連体化', '名詞')}
# 元金メダリスト: who once won gold, not a sum.
元金 メダリスト / 元 金メダリスト(きんメダリスト)
# 姫、お逃げください: she is no Ms. Hime.
姫 / 姫 / ${not(follows('名詞'))} / ${not(precedes('名詞'))}
# 当たりだといいな: いい, and nothing to say.
いい な / いい な / (と|ば|たら|て|も)～
# ビールのつまみに: nobody picks anything up. 薄めがいい: nobody thins it.
つまみ / つまみ:つまみ:名詞-一般 / ${isNoun}
薄め / 薄め(うすめ):薄め / ${isNoun}
濃いめ / 濃いめ / ${isNoun}
固め / 固め / ${isNoun}
# 新じゃがが旬だ: new potatoes.
新 じゃ が / 新じゃが(しんじゃが)
# スベったら
スベ ったら / スベっ:スベる:動詞-自立:連用タ接続 たら
早よ / 早よ(はよ):早く:副詞-助詞類接続
ど げん / どげん:どげん:副詞-一般
# なまら寒い: very, in Hokkaido.
なまら / なまら:なまら:副詞-一般 / ${precedes('形容詞', '名詞')}
# 銃を下ろせ、早く: an order.
下ろせ / 下ろせ:下ろす:動詞-自立:命令ｅ / を～ / ${isLast}
# お箸をお付けします: nothing is put out.
お付 けし / お 付け:付ける:動詞-自立:連用形 し:する:動詞-自立:連用形
# がんばれ、あと少し: nobody asks who is able to.
がんばれ / がんばれ:がんばる:動詞-自立:命令ｅ / ${isLast}
がんばれ / がんばれ:がんばる:動詞-自立:命令ｅ / ${precedes('助詞-終助詞')}
頑張れ / 頑張れ:頑張る:動詞-自立:命令ｅ / ${isLast}
頑張れ / 頑張れ:頑張る:動詞-自立:命令ｅ / ${precedes('助詞-終助詞')}
# 歩いて何分くらい？
何 分 / 何分(なんぷん) / ${isLast}
何 分 / 何分(なんぷん) / ${precedes('助詞', '名詞-接尾')}
何 分 / 何分(なんぷん) / ～(かか|待|歩)
# 金貸してくれ: nobody lends money for a living.
金貸し て / 金(かね) 貸し:貸す て
金貸し てる / 金(かね) 貸し:貸す てる
# 雨が降るおそれがある
お それ / おそれ:おそれ / ${follows('動詞', '助動詞', '助詞-連体化')}
# うわ、だっさ！
だっ さ / だっさ:ださい:形容詞-自立:ガル接続 / ${isFirst} / ${isLast}
# バックれよう
バック れよ / バックれよ(ばっくれよ):バックれる:動詞-自立:連用形
バック れる / バックれる(ばっくれる):バックれる:動詞-自立:基本形
バック れ / バックれ(ばっくれ):バックれる:動詞-自立:連用形
# おつりはええよ: nothing is fast.
はええ / は ええ:ええ:形容詞 / ${follows('名詞')} / ${not(follows('名詞-副詞可能'))}
# いけずやなあ
いけ ず や / いけず:いけず:名詞-形容動詞語幹 や:や:助動詞
# 完全に沼った
沼 ってる / 沼っ(ぬまっ):沼る:動詞-自立:連用タ接続 てる
沼 っ た / 沼っ(ぬまっ):沼る:動詞-自立:連用タ接続 た
# やっべ！
やっ べ / やっべ:やばい:形容詞-自立:ガル接続 / ${isFirst} / ${isLast}
# 推し変した
推し 変 / 推し変(おしへん):推し変:名詞-サ変接続
# 栓抜いといて
栓抜 いとい / 栓 抜い とい:とく:動詞-非自立
# お腹すいとらん？
すいとら ん / すい:すく とら:とる:動詞-非自立 ん:ん:助動詞
# どうでもいいじゃん: nobody says anything.
いい じゃん / いい じゃん
# この番号にかけて: only times and places have an end.
にかけて / に かけ:かける:動詞-自立:連用形 て / (番号|携帯|電話|家|会社|ここ|警察|上|火|壁|腰)～
# ごっつい雨やな
ご っ つい / ごっつい:ごっつい:形容詞-自立:基本形
# 配置につけ！
につけ / に つけ:つく:動詞-自立:命令ｅ / ${isLast} / ～(?!、)
# 気にすんなって
すん なっ て / すん:する:動詞-自立:体言接続特殊 な って / に～ / ${isLast}
サ 終 / サ終(さしゅう):サ終:名詞-サ変接続
神 対応 / 神対応(かみたいおう):神対応:名詞-サ変接続
# てげてげでよかよ
で よ か よ / で:だ よか:よか:形容詞-自立:基本形 よ
# なんばしよっと？ in Kyushu
なんば しよ っと / なんばしよっと:なんばしよっと:感動詞
# よかよか、気にせんで
よ か よ か / よか:よか:形容詞-自立:基本形 よか:よか:形容詞-自立:基本形 / ${isFirst}
# なして in the north and west is なぜ.
なし て / なして:なして:副詞-一般 / ${isFirst}
# 仕方なかよ in Kyushu
仕方 なか / 仕方なか(しかたなか):仕方ない:形容詞-自立:基本形 / ${isLast}
仕方 なか / 仕方なか(しかたなか):仕方ない:形容詞-自立:基本形 / ${precedes('助詞-終助詞')}
# あずましいねえ in Hokkaido
あずま し い ねえ / あずましい:あずましい:形容詞-自立:基本形 ねえ:ねえ:助詞
あずま し い / あずましい:あずましい:形容詞-自立:基本形
# わしゃ知らん is わしは.
わ しゃ / わしゃ:わし:名詞-代名詞-一般 / ${isFirst}
# バイトばっくれたい
ばっ くれ / ばっくれ:ばっくれる:動詞-自立:連用形
ばっ くれる / ばっくれる:ばっくれる:動詞-自立:基本形
# 推しが尊い: nobody pushes.
推し / 推し(おし):推し / ${isNoun}
# やべ、忘れた
や べ / やべ:やばい:形容詞-自立:ガル接続 / ${isFirst} / ${isLast}
少しく ださい / 少し ください:くださる:動詞-自立:命令ｉ
前く ださい / 前 ください:くださる:動詞-自立:命令ｉ
すこしく ださい / すこし ください:くださる:動詞-自立:命令ｉ
# A town's name, but 今金がない tells of money.
今金 / 今 金(かね) / ～(?!町)
# そんなわけない: nobody shares anything.
わけ ない / わけ:わけ:名詞-非自立 ない / ${not(follows('助詞-格助詞', '名詞'))}
わけ ねえ / わけ:わけ:名詞-非自立 ねえ:ない:形容詞-自立:基本形 / ${not(follows('助詞-格助詞', '名詞'))}
わけ ねー / わけ:わけ:名詞-非自立 ねー:ない:形容詞-自立:基本形 / ${not(follows('助詞-格助詞', '名詞'))}
わけ なかっ / わけ:わけ:名詞-非自立 なかっ / ${not(follows('助詞-格助詞', '名詞'))}
# ご飯をよそって: nothing happens elsewhere.
よそ って / よそっ て
よそ った / よそっ た
# もう行かねえと
ね えと / ねえ:ない:助動詞:基本形 と:と:助詞-接続助詞 / ${followsForm('未然形')}
やめ よ / やめよ
# 待ってろ, 死んでろ: いろ.
て ろ / てろ:てる:動詞-非自立 / ${follows('動詞')}
で ろ / でろ:でる:動詞-非自立 / ${follows('動詞')}
# 出てけ: 行け.
て け / て け:く:動詞-非自立:命令ｅ / ${follows('動詞')}
# どうすんだ: する, nothing is over.
すん だ / すん:する:動詞-自立:体言接続特殊 だ / ${follows('名詞-サ変接続', '副詞', '名詞-代名詞')}
# やめときな, 見ときます: the rest of ておく.
とき な / とき:とく:動詞-非自立 な / ${follows('動詞')} / ${followsForm('連用')}
とき なさい / とき:とく:動詞-非自立 なさい:なさる:助動詞:基本形 / ${follows('動詞')} / ${followsForm('連用')}
とき ます / とき:とく:動詞-非自立 ます / ${follows('動詞')} / ${followsForm('連用')}
とき ましょ / とき:とく:動詞-非自立 ましょ:ます:助動詞:基本形 / ${follows('動詞')} / ${followsForm('連用')}
とき ゃ / ときゃ:とく:動詞-非自立:仮定縮約１ / ${follows('動詞')} / ${followsForm('連用')}
# そんなことして is no 今年.
こ として / こと し:する:動詞-自立:連用形 て / んな～
# What children say, and what is written for them.
いき たく / いき:いく:動詞-自立:連用形 たく
いき たい / いき:いく:動詞-自立:連用形 たい
ない ちゃ / ない:なく:動詞-自立:連用タ接続 ちゃ
のどか わい / のど かわい:かわく:動詞-自立:連用タ接続 / ～(た|て)
お み ず / お みず:みず:名詞-一般
ふろ は いっ て / ふろ はいっ:はいる:動詞-自立:連用タ接続 て
あ たまに / あたま:あたま:名詞-一般 に:に:助詞-格助詞
あ たま / あたま:あたま:名詞-一般
あ さ だ / あさ:あさ:名詞-一般 だ
だい じ に / だいじ:だいじ:名詞-形容動詞語幹 に:に:助詞-副詞化
はら へっ / はら:はら:名詞-一般 へっ:へる:動詞-自立:連用タ接続
くっ / くっ:くう:動詞-自立:連用タ接続 / (めし|飯|なに|何|もん|もの)を?～た
の ん だ / のん:のむ:動詞-自立:連用タ接続 だ:だ:助動詞 / (くすり|おさけ|みず|ビール|おちゃ|ミルク|ジュース|コーヒー|薬|お酒|お茶|牛乳)～
も うたえ られ / もう たえ:たえる:動詞-自立:未然形 られ
で あっ た / で:で:助詞-格助詞 あっ:あう:動詞-自立:連用タ接続 た / (どこか|どっか|いつか|前にも?どこか)～
あっ / あっ:あう:動詞-自立:連用タ接続 / (ひどい|痛い|いたい|こわい|怖い|つらい)[め目]に～
い たい / いたい:いたい:形容詞-自立:基本形 / (あたま|おなか|あし|こし|のど|頭|お腹|腹|歯|目|足|手|腰|背中|肩|首|喉|耳|胸|指|膝)[がも]～
かくして ない / かくし:かくす:動詞-自立:連用形 て:てる:動詞-非自立:未然形 ない:ない:助動詞
# ずっと待ってたんだ: nobody coughs.
て たん / て:てる:動詞-非自立:連用形 た ん:ん:名詞-非自立-一般 / ${followsForm('連用タ接続')}
で たん / で:でる:動詞-非自立:連用形 た ん:ん:名詞-非自立-一般 / ${followsForm('連用タ接続')}
何 てこ と / 何て(なんて):何て:副詞-一般 こと
ことし て / こと し:する:動詞-自立:連用形 て
ことし ちゃ / こと し:する:動詞-自立:連用形 ちゃ
なんと かし / なんとか し:する:動詞-自立:連用形
# ここにいたんだ: somebody was here, nothing hurts.
いたん だ / い:いる:動詞-自立:連用形 た ん だ / (?<!が)～
さして / さし:さす:動詞-自立 て / を～
# 勉強しな, 食べてみな: the rest of なさい.
しな / し:する:動詞-自立:連用形 な / ${follows('名詞-サ変接続')} / ${endsCommand}
みな / み:みる:動詞-非自立:連用形 な / ${follows('助詞-接続助詞')} / ${endsCommand}
# 誰かいるか？ asks for no dolphin.
いるか / いる か / ${not(follows('名詞'))} / ${isLast}
いるか / いる か / ${not(follows('名詞'))} / ～い[るたてな]
# そうせんと怒られる, 誰もせんわ: 栓 in kana is pulled or closed.
せん / せ ん:ん:助動詞 / ${not(follows('名詞-数'))} / (?<!の)～ / ${not(next('を が は の'))}
# 好きにしい: しなさい in Kansai.
しい / しい:する:動詞-自立:命令ｉ / [にを]～ / ${isLast}
# 何しとう？ in Kobe and Fukuoka, 好いとうよ.
とう / とう:とる:動詞-非自立:基本形 / ${follows('動詞')} / ${not(next('ない なかっ ござい 存じ'))}
好い とう / 好い(すい) とう:とる:動詞-非自立:基本形
# ちゃうかった: 違った.
ちゃ うかっ / ちゃうかっ:違う:動詞-自立:連用タ接続
# わらわに逆らうとは: what queens call themselves.
わらわ / わらわ:わらわ:名詞-代名詞-一般 / ${precedes('助詞')}
わら わに / わらわ:わらわ:名詞-代名詞-一般 に:に:助詞-格助詞 / ${isFirst}
# ええ加減にせえ: しろ in Kansai.
せ え / せえ:する:動詞-自立:命令ｉ / [にを]～
# 笑うとことちゃう: ところ.
と こと / とこ:とこ:名詞-非自立 と / ${follows('動詞')} / ～(違|ちゃう|ちが)
# そない急がんでも
急 がん / 急が ん:ん:助動詞
# 腹が減っては戦ができぬ: nothing rustles.
戦が / 戦(いくさ) が
# 三股かけてた: nobody is called so.
三股 / 三股(みつまた):三股:名詞-一般 / ～[をのがかけ掛]
# お変わりないですか: how are you?
変 わりない / 変わり(かわり):変わり ない
# 昔、兄弟が住んでいたそうな
いたそ う な / い:いる:動詞-非自立:連用形 た そう:そう:名詞-特殊 な:だ / ${follows('助詞-接続助詞')}
# 村中が沸き立った: the whole village, and nobody's name.
村中 / 村中(むらじゅう):村中:名詞-一般 / ${not(precedes('名詞'))}
# 後輩にたかられた: no rice is cooked.
たか られ / たから:たかる れ:れる:動詞-接尾:連用形
# 誤送信: no verb stands before a noun like this.
誤 / 誤(ご):誤:接頭詞-名詞接続 / ${precedes('名詞')}
# ないよりましだ: better than nothing.
より まし / より:より:助詞-格助詞 まし:まし:名詞 / ${not(next('た て たら'))}
# Where the north lies: no nobleman's wife.
北の方 / 北 の 方(ほう)
`.map(({ cells: [found = '', parts = ''], when }) => ({
  found: found.split(' '),
  parts: parts.split(' '),
  when,
}));

/**
 * Rows are grouped by their first piece, so a token is compared with a few rows and not with the
 * whole table. Map.groupBy keeps the table's order inside a group, and that order is the priority:
 * あずま し い ねえ has to stay above あずま し い, which has no condition and would otherwise match first and
 * leave ねえ as it came. A new row that shares its first piece with others goes above any looser
 * one.
 */
const byFirst = Map.groupBy(CUTS, ({ found }) => found[0] ?? '');

/**
 * Turns one part of a row into a token in two steps: narrow the dictionary's entries for the
 * surface by whatever the row tells, then take the cheapest. An entry wins over the row's own
 * description, so details the row leaves out, such as the reading of a bare word, come from the
 * dictionary. A token is made from the text itself when no entry survives. A mistyped lemma or
 * form raises no error for that reason; it ends in this second way.
 */
function readWord(text: string, findCandidates: FindCandidates): Token {
  // Fields stand in a fixed order, and those at the end may be left out. とけ:とく:動詞-非自立 leaves conj
  // undefined, and a bare て leaves lemma undefined as well. posDetail falls back to an empty
  // string because every string starts with one, so the filter below then lets all parts of speech
  // through.
  const [written = '', lemma, posDetail = '', conj] = text.split(':');
  // Splitting at either bracket takes 戦(いくさ) apart into 戦, いくさ and an empty rest that is dropped.
  // A word without brackets comes back whole and leaves reading undefined, which means that any
  // reading will do. The bracket holds the reading of the full surface, not just of its kanji, as
  // 金メダリスト(きんメダリスト) shows.
  const [surface = '', reading] = written.split(/[()]/);
  // An omitted field rules nothing out, while a given one has to fit. Reading, lemma and conj must
  // be equal, but posDetail is only a prefix: まし:まし:名詞 accepts an entry for any kind of noun. With
  // い:いる:動詞-自立:連用形, entries spelled い under another lemma or in another form drop out before the
  // costs are compared.
  const known = cheapest(
    findCandidates(surface).filter(
      (entry) =>
        (!reading || entry.reading === reading) &&
        (!lemma || entry.lemma === lemma) &&
        entry.posDetail.startsWith(posDetail) &&
        (!conj || entry.conj === conj),
    ),
  );
  // With no entry left, the row describes the word alone. 推し変(おしへん):推し変:名詞-サ変接続 gives the reading
  // おしへん and the pos 名詞, which is the text before the first hyphen. The reading falls back to the
  // surface, which suits kana only, so a word in kanji that the dictionary may lack should carry
  // its brackets. The fallbacks for pos and posDetail use || because those can be empty strings,
  // which ?? would keep. conj is spread in only when given, so that the token otherwise has no
  // such key.
  return (
    known ?? {
      surface,
      reading: reading ?? surface,
      lemma: lemma || surface,
      pos: posDetail.split('-', 1)[0] || '名詞',
      posDetail: posDetail || '名詞-一般',
      ...(conj && { conj }),
    }
  );
}

/**
 * The callback is asked about one position and answers with a cut or with undefined, which asks
 * for no change there. A cut tells how many tokens go and which ones take their place; the
 * callback itself alters no token. findCandidates is handed on to readWord, so that the new words
 * can carry dictionary entries like the tokens around them.
 */
export const fixMisjoinedWords = recut((tokens, at, findCandidates) => {
  // The first row whose pieces and condition both hold decides, and later ones are not tried. The
  // two rows for ねえ alone differ only in the form that must stand before it, so a failed condition
  // just moves on to the next row. A token that begins no row has no group, and the optional chain
  // then leaves cut undefined.
  const cut = byFirst.get(tokens[at]?.surface ?? '')?.find(({ found, when }) => {
    // Surfaces must be equal piece by piece; tags and readings play no part. A row that would run
    // past the end of the line fails here, because the token there is undefined and equals no
    // string: で as the last token can't match で か.
    const isFound = found.every((surface, index) => tokens[at + index]?.surface === surface);
    // The condition is asked only once the pieces fit, so it can rely on a complete match. It gets
    // the first position and the one just behind the last piece: て んじゃ ねえ found at 4 is passed on
    // as 4 and 7. Rows differ in length, so a test of what follows needs that second number.
    return isFound && when(tokens, at, at + found.length);
  });
  // length counts the pieces taken away, not the parts put in, and the two can differ: かんな is one
  // token replaced by かん and な, while ば あ ば are three replaced by ばあば. Both sides of a row spell
  // the same text, and a new row must keep to that, or the tokens would no longer join up to the
  // line.
  return (
    cut && {
      length: cut.found.length,
      parts: cut.parts.map((part) => readWord(part, findCandidates)),
    }
  );
});
