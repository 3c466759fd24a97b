// no-i18n: study notes in the languages of their readers
// What young people say.
import { type NotesByRule, note } from './note';

/**
 * The prefix 'zokugo.' does not tell which table holds an id, since slang uses it too. A key
 * written twice in this literal is a compile error, but one repeated in slang is not, and slang,
 * spread later, would replace the entry here. Commas do not divide an example: 'なにそれ、きもい' stays
 * one sentence and gets the single translation 'Ugh, that’s gross'. The exclamation and question
 * marks in the examples are likewise kept as they are. 'zokugo.meccha' and 'zokugo.chou' both name
 * 非常に as the written form; the rest pass no fourth argument, so their notes say nothing about
 * writing.
 */
export const zokugo = {
  'zokugo.azassu': note(
    'あざっす！',
    ['谢了，年轻男性对前辈常说', '谢啦'],
    ['Thanks: what young men say to somebody senior', 'Thanks!'],
  ),
  'zokugo.chiwassu': note(
    'ちわっす',
    ['你好，体育社团的人常这样打招呼', '您好'],
    ['Hello: a greeting of sports clubs', 'Hello!'],
  ),
  'zokugo.ossu': note(
    'おっす、元気？',
    ['嘿，你好；也用来应答', '嘿，还好吗'],
    ['Hey! Also answers when one is called', 'Hey, how are you?'],
  ),
  'zokugo.jane': note(
    '無理じゃね？',
    ['……吧？是不是……，想让对方同意', '不可能吧'],
    ['Isn’t it …? Hopes that the other agrees', 'That’s impossible, isn’t it?'],
  ),
  'zokugo.kune': note(
    'これうまくね？',
    ['不觉得……吗', '这个挺好吃吧'],
    ['Don’t you think it’s …?', 'This is pretty good, isn’t it?'],
  ),
  'zokugo.maji': note(
    'マジで？',
    ['真的，认真的', '真的假的'],
    ['Really, seriously', 'Seriously?'],
  ),
  'zokugo.gachi': note(
    'ガチでやばい',
    ['真的，来真格的', '真的不妙'],
    ['Really, in earnest', 'This is seriously bad'],
  ),
  'zokugo.meccha': note(
    'めっちゃうまい',
    ['非常，超级', '超好吃'],
    ['Very, really', 'So good'],
    '非常に',
  ),
  'zokugo.chou': note(
    '超かわいい',
    ['超，非常', '超可爱'],
    ['Super, really', 'Super cute'],
    '非常に',
  ),
  'zokugo.yabai': note(
    'この店やばい、うますぎ',
    ['糟了；也可以说好得不得了，看语气', '这家店绝了，太好吃'],
    [
      'Terrible; or just the opposite, amazing: the tone tells',
      'This place is amazing, it’s so good',
    ],
  ),
  'zokugo.kimoi': note(
    'なにそれ、きもい',
    ['恶心', '什么啊，真恶心'],
    ['Gross, creepy', 'Ugh, that’s gross'],
  ),
  'zokugo.uzai': note('マジうざい', ['烦人', '真烦'], ['Annoying', 'So annoying']),
  'zokugo.dasai': note(
    'その服ダサい',
    ['土气，逊', '那件衣服好土'],
    ['Uncool, out of style', 'Those clothes are so uncool'],
  ),
  'zokugo.emoi': note(
    'この曲エモい',
    ['让人感动、怀念，说不清的好', '这首歌太有感觉了'],
    ['Moving, full of feeling and memories', 'This song gives me all the feels'],
  ),
  'zokugo.mukatsuku': note(
    'あいつむかつく',
    ['火大', '那家伙真让人火大'],
    ['To get on somebody’s nerves', 'That guy makes me so mad'],
  ),
  'zokugo.ukeru': note(
    'なにそれ、ウケる',
    ['好笑', '什么啊，笑死'],
    ['Funny', 'What’s that? Hilarious'],
  ),
  'zokugo.yada': note(
    'やだ、行きたくない',
    ['不要，讨厌', '不要，我不想去'],
    ['No way; I don’t want to', 'No, I don’t want to go'],
  ),
  'zokugo.bucchake': note(
    'ぶっちゃけ、どう思う？',
    ['说白了，老实说', '说实话，你怎么看'],
    ['To be honest, frankly', 'Honestly, what do you think?'],
  ),
  'zokugo.oshi': note(
    '推しが結婚した',
    ['最支持的偶像或角色，本命', '我的本命结婚了'],
    ['One’s favourite star or character', 'My favourite star got married'],
  ),
  'zokugo.kusa': note(
    '草生える',
    ['笑死。网上用 w 表示笑，连起来像草', '笑死'],
    ['LOL. People write w for laughing, and a row of them looks like grass', 'LOL'],
  ),
} satisfies NotesByRule;
