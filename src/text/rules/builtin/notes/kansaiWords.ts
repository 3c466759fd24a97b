// no-i18n: study notes in the languages of their readers
// The words of Kansai.
import { type NotesByRule, note } from './note';

/**
 * The dotted ids are flat keys: 'kansai.lexicon.nanbo' takes nothing from 'kansai.lexicon', so
 * each entry has to carry its own example, both meanings and both translations. A written form is
 * given just where the fourth argument stands, as for 'kansai.lexicon.seyakara', whose Chinese
 * note becomes written 'そのため', mean '所以' and ex 'せやから言うたやろ＝所以我早说了吧'. The full-width ； separates
 * sentences in examples and translations, which are paired by position, so a second example
 * sentence needs a second translation in both languages. In a meaning the same mark is plain text,
 * as in '多少；多少钱', because meanings are not split.
 */
export const kansaiWords = {
  'kansai.lexicon': note('ほんまに？', ['真的', '真的吗'], ['Really, true', 'Really?']),
  'kansai.lexicon.kamahen': note(
    'かまへんで',
    ['没关系', '没关系啦'],
    ['I don’t mind; it’s fine', 'That’s fine by me'],
  ),
  'kansai.lexicon.sainara': note(
    'ほな、さいなら',
    ['再见', '那再见啦'],
    ['Goodbye', 'Right then, bye'],
  ),
  'kansai.lexicon.eekagen': note(
    'ええ加減にしいや',
    ['适可而止；马虎', '你适可而止吧'],
    ['Enough already; also careless, sloppy', 'That’s enough now!'],
  ),
  'kansai.lexicon.akan': note(
    'もうあかん',
    ['不行；不可以', '不行了'],
    ['No good; not allowed', 'It’s no use'],
  ),
  'kansai.lexicon.nanbonandemo': note(
    'なんぼなんでも高い',
    ['再怎么说也', '再怎么说也太贵了'],
    ['However you look at it; that’s going too far', 'That’s too expensive, whatever you say'],
  ),
  'kansai.lexicon.nanbo': note(
    'これなんぼ？',
    ['多少；多少钱', '这个多少钱'],
    ['How much; how many', 'How much is this?'],
  ),
  'kansai.lexicon.ookini': note(
    'いつもおおきに',
    ['谢谢', '谢谢您一直关照'],
    ['Thank you', 'Thank you, as always'],
  ),
  'kansai.lexicon.hona': note(
    'ほな、またな',
    ['那么；那我走了', '那回头见'],
    ['Well then; right, I’m off', 'See you then'],
    'それでは',
  ),
  'kansai.lexicon.honde': note(
    'ほんで、どうなったん？',
    ['然后', '然后怎么样了'],
    ['And then', 'And then what happened?'],
  ),
  'kansai.lexicon.seyakara': note(
    'せやから言うたやろ',
    ['所以', '所以我早说了吧'],
    ['So, that’s why', 'That’s why I told you'],
    'そのため',
  ),
  'kansai.lexicon.seyakedo': note(
    'せやけど、高いで',
    ['但是', '可是很贵哦'],
    ['But', 'It’s expensive, though'],
    'だが',
  ),
  'kansai.lexicon.seya': note('せやな', ['对；是啊', '是啊'], ['That’s right, yes', 'True']),
  'kansai.lexicon.donai': note(
    'どないしよう',
    ['怎么；怎么样', '怎么办'],
    ['How', 'What shall we do?'],
  ),
  'kansai.lexicon.sonai': note(
    'そない怒らんでも',
    ['那么', '不用那么生气嘛'],
    ['So, that much', 'No need to get so angry'],
    'それほど',
  ),
  'kansai.lexicon.beppin': note(
    'べっぴんさんやなあ',
    ['美女', '真是个美女'],
    ['A beautiful woman', 'What a beauty'],
  ),
  'kansai.lexicon.okan': note(
    'うちのおかん',
    ['妈妈，多为男性说自己的妈妈', '我妈'],
    ['Mum, as men mostly call their own mother', 'My mum'],
    '母',
  ),
  'kansai.lexicon.oton': note(
    'おとんに怒られた',
    ['爸爸，多为男性说自己的爸爸', '被我爸骂了'],
    ['Dad, as men mostly call their own father', 'My dad told me off'],
    '父',
  ),
  'kansai.lexicon.omoroi': note(
    'めっちゃおもろい',
    ['有意思；好笑', '超好笑'],
    ['Funny; interesting', 'That’s hilarious'],
  ),
  'kansai.lexicon.kettai': note(
    'けったいな人や',
    ['奇怪的', '真是个怪人'],
    ['Strange, odd', 'What an odd person'],
  ),
  'kansai.lexicon.yousan': note(
    'ぎょうさんあるで',
    ['很多', '多着呢'],
    ['A lot', 'There’s plenty of it'],
    '多く',
  ),
  'kansai.lexicon.ikezu': note(
    'いけずせんといて',
    ['坏心眼', '别欺负我'],
    ['Mean, nasty', 'Don’t be mean to me'],
  ),
  'kansai.lexicon.irachi': note(
    'お父ちゃん、いらちやから',
    ['急性子', '因为爸爸是急性子'],
    ['An impatient person', 'That’s my dad, always impatient'],
  ),
  'kansai.lexicon.anjou': note(
    'あんじょう頼むわ',
    ['好好地；顺利地', '拜托了，好好办'],
    ['Properly, so that it goes well', 'Please see that it’s done well'],
  ),
  'kansai.lexicon.gottsu': note(
    'ごっつうまい',
    ['非常', '超好吃'],
    ['Very, really', 'It’s really good'],
    '非常に',
  ),
  'kansai.lexicon.hokasu': note(
    'それ、ほかして',
    ['扔掉', '把那个扔了'],
    ['To throw away', 'Throw that away, would you?'],
  ),
  'kansai.lexicon.shibaku': note(
    'しばくぞ',
    ['揍', '小心我揍你'],
    ['To hit, to beat up', 'I’ll clobber you'],
  ),
  'kansai.lexicon.nanya': note(
    'なんや、お前か',
    ['什么啊', '什么啊，是你啊'],
    ['Oh, what’s this?', 'Oh, it’s only you'],
  ),
  'kansai.lexicon.maido': note(
    'まいど！',
    ['你好，商家常用', '您来啦'],
    ['Hello, as shopkeepers greet their customers', 'Hello there!'],
  ),
  'kansai.lexicon.doya': note(
    'どや、すごいやろ',
    ['怎么样，厉害吧', '怎么样，厉害吧'],
    ['How about that? Said with pride', 'Well? Impressive, isn’t it?'],
  ),
} satisfies NotesByRule;
