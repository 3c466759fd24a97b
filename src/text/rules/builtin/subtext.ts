// no-i18n: Japanese grammar
// What is said is not what is meant. The notes tell the real meaning; `to` is the wording taken at
// its word, or a warning of it. A lower priority is shown first.
import { oneOf, type RuleBody } from './forms';

/**
 * Builds a rule for a whole expression. The unit is set to `any` here, while `falseFriend` sets
 * none and so gets the unit of its category, or `word`, in `compileRule`. `more` is spread last
 * and only one level deep: it can add a guard or an exclusion, as `mou-osoi` and `warukunai` do,
 * but a `subtext` given in it would replace the priority instead of joining it. Names in braces
 * such as {END} are macros, which `compileRules` fills in; a pattern is therefore not usable as an
 * expression before that.
 */
const phrase = (priority: number, re: string, to: string, more?: Partial<RuleBody>): RuleBody => ({
  re,
  to,
  unit: 'any',
  subtext: { priority },
  ...more,
});

/** A word that is written as in Chinese and means something else than a reader of Chinese thinks. */
const falseFriend = (re: string, mistaken: string, more?: Partial<RuleBody>): RuleBody => ({
  re,
  to: `别当成“${mistaken}”`,
  subtext: { priority: 90 },
  ...more,
});

/**
 * People who may be told that they are not to blame. It only serves the exclusion of `warukunai`.
 * In お前は悪くないよ the rule matches 悪くないよ at 3-8, and the exclusion matches お前は悪くない at 0-7; the two
 * overlap, so `findHits` drops the match. In この店、悪くないね no person comes before the adjective, the
 * exclusion finds nothing, and the faint praise is noted. Particles may be missing or repeated
 * between person and adjective, and an adverb such as 全然 may follow them.
 */
const PERSON = oneOf(
  'お前 おまえ あんた あなた 君 きみ 私 あたし 俺 僕 彼 彼女 あいつ 人 子 さん ちゃん くん 誰',
);

/**
 * Priority does not settle overlaps: `findHits` gives the text to whichever rule comes first in
 * its list. Lookarounds keep a short word out of a longer one, as (?<!大)丈夫 does inside 大丈夫 and
 * 大家(?!族) does in 大家族. Bounded gaps keep the parts of a phrase close together: in 今度みんなで飲みに行こう,
 * みんなで fills four of the six letters allowed after 今度, and みに two of the three allowed after 飲.
 * Keep the `kanji.` prefix on notes about characters, because `isKanjiNote` tells them by their
 * id, and readers without Chinese are spared them.
 */
export const subtext = {
  // Refusals that sound like a yes or a maybe.
  'iketara-iku': phrase(10, '(?:行|い)けたら(?:行|い)[くき]', '行けるなら行く'),
  kangaeteoku: phrase(
    10,
    '考え(?:て|と)(?:おき(?:ます|ましょう)|おく[よね]?|きます|く[よね]?){END}',
    'あとで考える',
  ),
  kentou: phrase(
    10,
    '(?:前向きに|持ち帰って|社内で|今後)検討|検討(?:させていただき|いたし|し(?:ておき)?)ます',
    'よく調べて考える',
  ),
  zensho: phrase(10, '善処(?:し|いたし)', 'うまく処理する'),
  'mata-kondo': phrase(
    12,
    '(?:また|じゃあ?)(?:今度|こんど|そのうち|いつか)(?:ね|な|に)?{END}',
    '次の機会に',
  ),
  'kondo-nomi': phrase(
    12,
    '(?:今度|こんど|そのうち|いつか|落ち着いたら)[^。！？]{0,6}(?:飲|食事|ご飯|ごはん|飯|遊び|会い)[^。！？]{0,3}(?:行こう|行きましょう|いこう|いきましょう|しましょう|しよう|ましょう)',
    '近いうちに会う約束をする',
  ),
  'kikai-ga-areba': phrase(12, '機会があ(?:れば|ったら)', 'よい時があれば'),
  'chotto-refusal': phrase(
    11,
    '(?:は|には|のは|今日|明日|日|時間)ちょっと(?:ね|な|なあ)?(?=[…‥]|$|。|、(?:すみません|ごめん))|{NB}ちょっと(?:…|‥)',
    '少し',
  ),
  'chotto-muzukashii': phrase(
    11,
    '(?:ちょっと|少し|なかなか)(?:難し|むずかし|厳し|きびし)い',
    '少し大変だ',
  ),
  kimochidake: phrase(11, 'お?気持ちだけ(?:で|いただ|頂|受け)', '気持ちを受け取る'),
  enryo: phrase(12, '遠慮(?:し|させていただ)(?:て(?:おき|おく)|とき|とく|ます|き)', '控える'),
  'go-en': phrase(
    12,
    'ご縁が(?:なかった|ありませんでした)|今回は見送(?:らせ|りと)',
    '結びつきがなかった',
  ),
  'kochira-kara': phrase(
    14,
    '(?:こちらから|また|後日|追って)(?:改めて)?[ご御]?連絡(?:し|いたし|させ)',
    'あとで連絡する',
  ),
  'sankou-ni': phrase(14, '(?:参考|勉強)に(?:させていただき|なります|なりました)', '役に立てる'),
  'youji-ga': phrase(13, '(?:ちょっと|その日は|今日は)(?:用事|用|予定)があ', 'することがある'),

  // An answer to an offer: no, thank you.
  'kekkou-desu': phrase(
    15,
    '{OFFER_AT}(?<!(?:から|ので|けど|なら|たら|れば|て)、)(?:結構|けっこう)です',
    'すばらしい',
  ),
  'daijoubu-no': phrase(
    15,
    '{OFFER_AT}(?<!(?:から|ので|けど|なら|たら|れば|て)、)(?:大丈夫|だいじょうぶ|平気)です(?=[。！!…」\\s]|$)',
    '問題ない',
  ),
  'ii-desu': phrase(
    15,
    '{OFFER_AT}(?<!(?:から|ので|けど|なら|たら|れば|て)、)いいです(?!か|ね|よ){END}',
    'よい',
  ),

  // Feelings that are denied or left out.
  betsuni: phrase(16, '{NB}別に(?:いい(?:けど|よ|し))?(?=[…‥。、]|$)', '特に何もない'),
  'mou-ii': phrase(16, 'もういい(?:よ|わ|です|もん)?{END}', '十分だ'),
  'joudan-janai': phrase(11, '冗談じゃ(?:ない|ね[えぇー])(?=[よわぞ]?{END})', '冗談ではない'),
  'katte-ni': phrase(
    16,
    '(?:勝手|好き)に(?:すれば|しろ|しなさい|したら)(?:いい)?(?:よ|じゃん?|じゃない)?',
    '思うとおりにする',
  ),
  nandemonai: phrase(17, '(?:何|なん)でもない(?:よ|です|の|から)?{END}', '何事もない'),
  'okotte-nai': phrase(
    16,
    '怒って(?:い)?ない(?:よ|から|もん|わよ|し)?(?:[。！!…‥]|$)',
    '怒っていない',
  ),
  'okoranai-kara': phrase(16, '怒らない(?:から|で聞)', '怒らない'),
  'hitori-ni': phrase(18, '(?:一人|ひとり|独り)にして(?:くれ|ください|おいて|よ)?', '一人にする'),

  // Hints.
  'sorosoro-shitsurei': phrase(
    20,
    'そろそろ(?:失礼|お暇|おいとま|帰|時間|お開き)',
    'もうすぐ時間になる',
  ),
  'jikan-mo-jikan': phrase(20, '時間も時間(?:だ|です)', 'もう遅い時間だ'),
  'mou-osoi': phrase(22, 'もう(?:こんな時間|遅い(?:し|から|です))', '時刻が遅い', {
    guard: { textNot: 'やば|ヤバ|遅刻|急|起き|いけない|大変' },
  }),
  'shuuden-nai': phrase(
    14,
    '終電(?:が|、)?(?:もう)?(?:なくなっ(?:ちゃっ)?た|逃し(?:ちゃっ)?た|行っちゃった|ない)(?!ら|り)',
    '最後の電車がない',
    {
      guard: { textNot: '帰|行かな|急|走' },
    },
  ),
  'tsuki-ga-kirei': phrase(12, '月が(?:綺麗|きれい|キレイ)(?:です|だ)', '月が美しい'),
  bubuzuke: phrase(10, 'ぶぶ漬け|お茶漬けでも', 'お茶漬けを食べる'),
  'ichiou-kiku': phrase(22, '(?:一応|念のため)(?:聞|確認)', '確かめるために聞く'),
  'koko-dake': phrase(20, 'ここだけの話', 'ほかで話さない'),
  osasshi: phrase(
    18,
    '(?:お?察し(?:ください|て(?:くれ|ください|よ))|言わなくても(?:分|わ)か)',
    '想像する',
  ),

  // Praise and agreement with a sting, or without weight.
  kosei: phrase(18, '(?:個性的|独特|ユニーク)(?:です|だ)(?:ね|な)', '特色がある'),
  'ii-hito': phrase(
    18,
    'いい(?:人|ひと|やつ|奴)(?:なん|だ|では|じゃ)[^。！？]{0,4}けど',
    '善良な人だ',
  ),
  'hee-sou': phrase(
    24,
    '^(?:へえ|へぇ|へー|ふーん|ふうん)(?:、?(?:そう|そうなんだ|そうですか))?[。…]*$',
    'そうなのか',
  ),
  'hai-hai': phrase(
    22,
    '(?:はいはい|ハイハイ|はい、はい)(?!る|し[たてな]|する|が|を|でき)',
    '分かりました',
  ),
  warukunai: phrase(20, '(?:悪|わる)くない(?:ね|な|よ|です|じゃ)', '悪いところがない', {
    // お前は悪くないよ: it isn't your fault.
    exclude: `${PERSON}[はがもに]*(?:全然|何も|ちっとも|別に)?(?:悪|わる)くない`,
  }),

  // Modest or polite formulas.
  'tsumaranai-mono': phrase(18, 'つまらない(?:もの|物)ですが', '価値のない品だ'),
  'nanimo-arimasen': phrase(
    18,
    '何も(?:ありません(?:が|けど)|ない(?:ところ|家)?(?:ですが|ですけど|けど(?=、?(?:どうぞ|ゆっくり|食べ|上がっ))))',
    '料理がない',
  ),
  okamainaku: phrase(20, 'お構いなく|おかまいなく', '世話をしない'),
  oisogashii: phrase(
    26,
    'お忙しいところ(?:を)?(?:恐れ入り|すみません|申し訳)',
    '忙しい時に悪いと思う',
  ),
  otesuki: phrase(22, 'お手すきの?(?:際|時|とき)', '暇な時'),

  // Written as in Chinese, meant otherwise. `to` is what the characters say to a Chinese reader.
  'kanji.aijin': falseFriend('愛人', '妻子'),
  'kanji.benkyou': falseFriend('勉強', '勉强'),
  'kanji.daijoubu': falseFriend('大丈夫', '男子汉'),
  'kanji.keiri': falseFriend('経理', '经理'),
  'kanji.dorobou': falseFriend('泥棒', '泥巴棒子'),
  'kanji.gaman': falseFriend('我慢', '我很慢'),
  'kanji.hashiru': falseFriend('走[らりるれろっ]', '走路'),
  'kanji.jama': falseFriend('邪魔', '妖魔'),
  'kanji.joubu': falseFriend('(?<!大)丈夫', '丈夫'),
  'kanji.kakkou': falseFriend('格好(?!いい|よ|良|悪|わ)', '刚好'),
  'kanji.katte': falseFriend('(?<!使い)勝手(?!口)', '赢的手'),
  'kanji.kega': falseFriend('怪我', '怪我'),
  'kanji.kisha': falseFriend('汽車', '汽车'),
  'kanji.kitte': falseFriend('切手', '切手'),
  'kanji.kokuso': falseFriend('告訴', '告诉'),
  'kanji.kufuu': falseFriend('工夫', '闲工夫'),
  'kanji.meiwaku': falseFriend('迷惑', '迷惑不解'),
  'kanji.muri': falseFriend('無理(?![はも]な[いか])', '没有道理'),
  'kanji.musume': falseFriend('娘', '娘亲'),
  'kanji.ninjin': falseFriend('人参', '药材人参'),
  'kanji.ooya': falseFriend('大家(?!族)', '大家伙儿'),
  'kanji.rusu': falseFriend('留守(?!番)', '留下来守着'),
  'kanji.shinbun': falseFriend('新聞', '新闻'),
  'kanji.shusse': falseFriend('出世', '出生'),
  'kanji.taihen': falseFriend('大変', '大变化'),
  'kanji.tegami': falseFriend('手紙', '厕纸'),
  'kanji.tokui': falseFriend('得意(?!げ|気|そう|顔|満面|にな|がっ|先)', '得意扬扬'),
  'kanji.youi': falseFriend('用意', '意图'),
  'kanji.yu': falseFriend('お湯|(?<!お)湯(?=[をがに沸])', '菜汤'),
  'kanji.yuka': falseFriend('床(?!屋|の間|に[つ就]|を[上あ離敷])', '床铺'),
} satisfies Record<string, RuleBody>;
