// no-i18n: study notes in the languages of their readers
// The grammar of Kansai.
import { type NotesByRule, note } from './note';

/**
 * Each entry goes through note: the Japanese example, then for Chinese and for English a pair of
 * meaning and translation, then optionally the written form, which both languages share. Thus
 * 'kansai.denna' gets the Chinese ex 'ぼちぼちでんな＝马马虎虎吧' and written 'です' in both notes. An object as
 * last argument becomes writtenMap instead, keyed by standard form: 'kansai.yanai' maps じゃない to
 * ではない and じゃなかった to ではなかった. Without that argument the note has neither key. Ending with
 * satisfies, not a type annotation, keeps the exact ids in the type, which explainedRules needs to
 * prove that no rule lacks a note.
 */
export const kansai = {
  'kansai.denna': note(
    'ぼちぼちでんな',
    ['……呢：大阪商人常用', '马马虎虎吧'],
    ['It is, isn’t it? Typical of Osaka merchants', 'So-so, can’t complain'],
    'です',
  ),
  'kansai.te-hen': note(
    '聞いてへん',
    ['没……、还没……；不在……', '没听说'],
    ['Hasn’t … (yet); isn’t …ing', 'I haven’t heard about it'],
  ),
  'kansai.de-verb': note(
    '遅れるで',
    ['……喔、……啊，句尾强调', '要迟到了哦'],
    ['Adds force to the end of a sentence', 'You’ll be late, you know'],
    '—',
  ),
  'kansai.te-ya': note(
    'また来てや',
    ['……啊：请对方做，语气亲切', '再来啊'],
    ['A friendly touch when asking somebody to do something', 'Come again, won’t you?'],
    '—',
  ),
  'kansai.nandeyanen': note(
    'なんでやねん！',
    ['凭什么啊，搞什么嘛。相声里吐槽的名句', '搞什么啊'],
    ['What on earth? The classic retort of Osaka’s comedians', 'What are you on about!'],
    'なぜなのだ',
  ),
  'kansai.ten': note(
    '昨日たこ焼き食べてん',
    ['……了（嘛），说刚才或过去的事', '昨天吃了章鱼烧'],
    ['Did …, was …: tells what happened, by way of explanation', 'I had takoyaki yesterday'],
    'たのだ',
  ),
  'kansai.tennen': note(
    '何してんねん',
    ['在……呢、……着呢', '你在干嘛啊'],
    ['Is …ing, by way of explanation or question', 'What are you doing?'],
    'ているのだ',
  ),
  'kansai.ten-u': note(
    '言うたやん',
    ['等于 って、った：关西人把 言って 说成 言うて', '我说过的吧'],
    ['Stands for って and った: 言って becomes 言うて in Kansai', 'I told you, didn’t I?'],
    { ったんだ: 'ったのだ', っているんだ: 'っているのだ', もらったんだ: 'もらったのだ' },
  ),
  'kansai.toru': note(
    '雨降っとる',
    ['正在……、……着、已经……了', '在下雨'],
    ['Is …ing; also a state that lasts, as in “is broken”', 'It’s raining'],
  ),
  'kansai.te-shimau': note(
    '忘れてもうた',
    ['……完了；不小心……了', '忘掉了'],
    ['To end up doing: completely, by accident or to one’s regret', 'I forgot all about it'],
    { てしまったんだ: 'てしまったのだ' },
  ),
  'kansai.de-shimau': note(
    '死んでまうわ',
    ['……完了；不小心……了', '要死了'],
    ['To end up doing: completely, by accident or to one’s regret', 'I’ll die at this rate'],
    { でしまったんだ: 'でしまったのだ' },
  ),
  'kansai.haru': note(
    '先生が言うてはった',
    ['对别人的动作表示尊敬，比「なさる」随和，京都人常用', '老师说的'],
    [
      'Shows respect for what somebody does, more lightly than なさる; common in Kyoto',
      'The teacher was saying so',
    ],
  ),
  'kansai.yan': note(
    'ええやん',
    ['……嘛，不是……吗', '不错嘛'],
    ['…, isn’t it? …, you see', 'That’s not bad at all'],
    'ではないか',
  ),
  'kansai.hen': note(
    '知らへん',
    ['不……、没……；あらへん 是“没有”', '不知道'],
    ['Not; あらへん is “there isn’t any”', 'I don’t know'],
  ),
  'kansai.yanen': note(
    '好きやねん',
    ['是……啊，说明情况', '喜欢你啊'],
    ['It is …, by way of explanation', 'I like you, you see'],
    'なのだ',
  ),
  'kansai.nen': note(
    '今から行くねん',
    ['……的，说明情况', '现在要去'],
    ['Explains or stresses something, like のだ', 'I’m about to go'],
    'のだ',
  ),
  'kansai.yatte': note(
    '明日休みやって',
    ['听说……；说是……', '说是明天休息'],
    ['They say …; I hear …', 'They say tomorrow’s a day off'],
    'だそうだ',
  ),
  'kansai.yade': note(
    'ほんまやで',
    ['是……哦', '真的哦'],
    ['It is, you know', 'It’s true, you know'],
    'だ',
  ),
  'kansai.yaro': note('そうやろ？', ['……吧', '对吧'], ['Probably; …, right?', 'Right?']),
  'kansai.ya': note('アホや', ['是……，等于「だ」', '真傻'], ['Is, am, are: だ', 'What a fool']),
  'kansai.chau': note(
    'それはちゃう',
    ['不对，不是', '那不对'],
    ['That’s wrong; that’s not it', 'No, that’s not it'],
  ),
  'kansai.chau-noun': note(
    'それ猫ちゃう？',
    ['不是……吗', '那不是猫吗'],
    ['Isn’t it …?', 'Isn’t that a cat?'],
    'ではない',
  ),
  'kansai.yanai': note('そっちやない', ['不是……', '不是那边'], ['Is not …', 'Not that way'], {
    じゃない: 'ではない',
    じゃなかった: 'ではなかった',
  }),
  'kansai.na': note(
    '行かなあかん',
    ['得……、不……的话（就不行）', '得走了'],
    ['Must; unless …', 'I’ve got to go'],
  ),
  'kansai.na-akan': note(
    '帰らなあかん',
    ['得……、不……就不行', '得回去了'],
    ['Must, have to', 'I have to go home'],
  ),
  'kansai.na-suru': note(
    '勉強せな',
    ['得……、必须……：后半句常省掉', '得学习了'],
    ['Must, have to: the second half is often left out', 'I’ve got to study'],
  ),
  'kansai.tenka': note(
    'ほっといてんか',
    ['……行不行、帮我……吧', '别管我行不行'],
    ['Would you …? Asks for a favour, or for an end to something', 'Leave me alone, will you?'],
  ),
  'kansai.naya': note(
    'そんなこと言いなや',
    ['别……：随和的禁止', '别说那种话'],
    ['Don’t …: a mild way to forbid', 'Don’t say things like that'],
  ),
  'kansai.tanaru': note(
    '食べたなってきた',
    ['想……起来：「たくなる」省掉了 く', '想吃了'],
    ['To begin to want to: たくなる without its く', 'Now I feel like eating it'],
  ),
  'kansai.hayo': note('早よ帰り', ['快点', '快回去吧'], ['Quickly, soon', 'Hurry home']),
  'kansai.shii': note(
    '勝手にしいや',
    ['……吧：随和的命令', '随你便'],
    ['Do …: a mild command', 'Suit yourself'],
  ),
  'kansai.sakai': note(
    '危ないさかい、やめとき',
    ['因为……，老一辈常用', '危险，别做了'],
    ['Because; used by older people', 'It’s dangerous, so don’t'],
  ),
  'kansai.kaina': note(
    'そんな話あるかいな',
    ['哪有……、真的……吗：不太相信', '哪有这种事'],
    ['Is it, now? Hardly believes it', 'As if that could be true'],
  ),
  'kansai.gana': note(
    '知らんがな',
    ['……嘛，有点不耐烦', '我哪知道'],
    ['You know, with some impatience', 'How should I know?'],
    '—',
  ),
  'kansai.de': note(
    'もう行くで',
    ['……哦、……啦', '走啦'],
    ['Adds force: you know, I tell you', 'I’m off now'],
    '—',
  ),
  'kansai.taru': note(
    'おごったるわ',
    ['给……做；……给你看', '我请你'],
    ['To do for somebody; to do to somebody, as a threat', 'I’ll treat you'],
  ),
  'kansai.ee': note(
    'もうええわ',
    ['好，可以', '行了，够了'],
    ['Good, fine', 'That’s enough now'],
    'よい',
  ),
  'kansai.stem-ya': note(
    '早よ寝えや',
    ['……吧：随和的命令', '快睡吧'],
    ['Do …: a mild command', 'Off to bed with you'],
  ),
  'kansai.ya-shi': note(
    '暇やし、行こか',
    ['是……（又……），等于「だし」', '反正闲着，去吧'],
    ['Is …, and so on: だし', 'I’ve nothing on, so let’s go'],
  ),
  'kansai.te-iki': note(
    '持っていき',
    ['去……吧：随和的命令', '拿去吧'],
    ['Go and …, take …: a mild command', 'Take it with you'],
  ),
  'kansai.doru': note(
    '死んどる',
    ['正在……、……着、已经……了', '死了'],
    ['Is …ing; also a state that lasts, as in “is broken”', 'He’s dead'],
  ),
  'kansai.dosu': note(
    'そうどす',
    ['等于「です」，京都人的说法', '是的'],
    ['Is, am, are: です as old-fashioned Kyoto people say it', 'That’s right'],
  ),
  'kansai.te-han': note(
    '何してはんの',
    ['正在……：对别人的动作表示尊敬', '您在做什么'],
    ['Is …ing, with respect for whoever does it', 'What are you doing, sir?'],
  ),
  'kansai.hin': note('できひん', ['不……、没……', '做不到'], ['Not, doesn’t', 'I can’t do it']),
  'kansai.keehen': note(
    'まだけえへん',
    ['不来', '还没来'],
    ['Doesn’t come, hasn’t come', 'He’s not here yet'],
  ),
  'kansai.n-toite': note('見んといて', ['别……', '别看'], ['Don’t …, please', 'Don’t look']),
  'kansai.kii': note(
    '気ぃつけて',
    ['一个音的词拉长来说，后面的「を」「が」常省掉', '路上小心'],
    [
      'Words of one syllable are drawn out, and を or が after them is often dropped',
      'Take care on your way',
    ],
  ),
  'kansai.sen-de': note(
    'せんでええ',
    ['不做……', '不用做'],
    ['Without …ing; needn’t …', 'You don’t have to'],
  ),
  'kansai.n-q': note(
    'どこ行くん',
    ['……吗、……呢：随和的提问', '去哪儿'],
    ['Asks in an easygoing way', 'Where are you going?'],
    'のか',
  ),
  'kansai.konai': note(
    'こないなこと',
    ['这样的、那样的', '这种事'],
    ['Like this, like that', 'A thing like this'],
    { こんな: 'このような', あんな: 'あのような' },
  ),
  'kansai.massu': note(
    '儲かりまっか',
    ['等于「ます」「です」，大阪商人常用', '生意好吗'],
    ['ます and です of Osaka merchants', 'How’s business?'],
    { ますよ: 'ます' },
  ),
} satisfies NotesByRule;
