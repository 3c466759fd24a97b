// no-i18n: study notes in the languages of their readers
// How people talk in the regions, and old men, samurai and gangsters in films.
import { type NotesByRule, note } from './note';

/**
 * Maps rule ids to notes on regional speech and on the stock speech of characters in fiction.
 * Because such forms say as much about the speaker as about the content, the first string of each
 * pair gives the sense and usually who talks that way or where, while the second simply translates
 * the example. The ids share the 'casual.' beginning with the table of everyday words, so that
 * prefix alone does not tell the two groups apart.
 */
export const dialectsAndRoles = {
  'casual.masuru': note(
    '参りまする',
    ['等于「ます」，武士的说法', '这就前往'],
    ['Stands for ます: how samurai talk', 'I’m on my way'],
  ),
  'casual.dee': note(
    'どうでえ',
    ['等于「だ」，老东京人的说法', '怎么样'],
    ['Stands for だ: how old Tokyo talked', 'How’s that?'],
  ),
  'casual.sei': note(
    'いい加減にせい',
    ['（给我）……！长辈、武士的命令', '适可而止'],
    ['Do …! An order from an elder or a samurai', 'That’s quite enough'],
  ),
  'casual.tee-iu': note(
    '名前なんてえの',
    ['等于「という」，说得粗', '叫什么名字'],
    ['Stands for という (rough)', 'What’s your name?'],
  ),
  'casual.ppe': note(
    '行くっぺ',
    ['……吧：关东、东北的方言', '走吧'],
    ['Probably; let’s: dialect of the Kanto region and the northeast', 'Let’s go'],
  ),
  'casual.bai': note(
    '行くばい',
    ['……哦：九州的方言', '走啦'],
    ['You know, I tell you: dialect of Kyushu', 'I’m off'],
    '—',
  ),
  'casual.shitakke': note(
    'したっけ、また明日',
    ['那么、然后：北海道的方言', '那明天见'],
    ['Well then: dialect of Hokkaido', 'See you tomorrow, then'],
  ),
  'casual.gen': note(
    'そげんこと',
    ['这样、那样：九州的方言', '那种事'],
    ['Like this, like that: dialect of Kyushu', 'Such a thing'],
    { こんな: 'このような', そんな: 'そのような', あんな: 'あのような', どんな: 'どのような' },
  ),
  'casual.yoka': note(
    'それでよか',
    ['好、可以：九州的方言', '那样就行'],
    ['Good, fine: dialect of Kyushu', 'That’ll do'],
    'よい',
  ),
  'casual.yotto': note(
    '何しよっと？',
    ['在……呢：九州的方言', '在干嘛呢'],
    ['Is …ing: dialect of Kyushu', 'What are you doing?'],
    'ているのか',
  ),
  'casual.nshai': note(
    '食べんしゃい',
    ['……吧：九州的方言', '吃吧'],
    ['Please do …: dialect of Kyushu', 'Eat up'],
  ),
  'casual.bari': note(
    'ばりうまい',
    ['非常：福冈、关西、广岛等西日本的方言', '超好吃'],
    ['Very: dialect of western Japan, from Kansai and Hiroshima to Fukuoka', 'So good'],
    '非常に',
  ),
  'casual.kowai': note(
    '体がこわい',
    ['累、没力气：北海道、东北的方言', '身上没劲'],
    ['Worn out, weak, not afraid: dialect of Hokkaido and the northeast', 'I’m worn out'],
  ),
  'casual.nsai': note(
    '食べんさい',
    ['……吧：广岛、冈山一带的方言', '吃吧'],
    ['Please do …: dialect of Hiroshima, Okayama and around', 'Eat up'],
  ),
  'casual.tamae': note(
    '入りたまえ',
    ['……吧：上司、长辈对下面的人说', '进来吧'],
    ['Do …: from a boss or an elder to those below', 'Come in'],
  ),
  'casual.desaa': note(
    '三つでさあ',
    ['等于「です」，手艺人、手下的说法', '有三个'],
    ['Stands for です: how craftsmen and henchmen talk', 'There are three of them'],
  ),
  'casual.sessha': note(
    '拙者は浪人だ',
    ['我，武士的说法', '在下是个浪人'],
    ['I, as samurai say', 'I am a masterless samurai'],
  ),
  'casual.gozaru': note(
    'かたじけないでござる',
    ['是……，武士的说法', '多谢了'],
    ['Is, am, are: how samurai talk', 'I am in your debt'],
  ),
  'casual.kudasare': note(
    'お逃げくだされ',
    ['请……，古装剧里的说法', '请快逃'],
    ['Please do …, in period dramas', 'Flee, I beg you'],
  ),
  'casual.ken': note(
    '危ないけん',
    ['因为……：九州、四国、广岛的方言', '因为危险'],
    ['Because: dialect of Kyushu, Shikoku and Hiroshima', 'Because it’s dangerous'],
  ),
  'casual.be': note(
    'もう帰るべ',
    ['……吧：关东、东北的方言', '回去吧'],
    ['Probably; let’s: dialect of the Kanto region and the northeast', 'Let’s go home'],
  ),
  'casual.kofuu-nu': note(
    '忘れぬ',
    ['不……，古风的说法', '不会忘'],
    ['Not, in old-fashioned speech', 'I won’t forget'],
  ),
  'casual.onushi': note(
    'お主、何者だ',
    ['你，古装剧里的说法', '你是什么人'],
    ['You, in period dramas', 'Who are you?'],
  ),
  'casual.yasu': note(
    '世話になりやした',
    ['等于「ます」，黑道、手艺人的说法', '承蒙关照'],
    ['Stands for ます: how gangsters and craftsmen talk', 'Thank you for everything'],
  ),
  'casual.kudasee': note(
    '勘弁してくだせえ',
    ['请……：「ください」说走了样', '请饶了我'],
    ['Please: a worn-down ください', 'Please spare me'],
  ),
  'casual.te-oru': note(
    '何をしておる',
    ['正在……、……着、已经……了：老人或古装剧的说法', '在做什么'],
    ['Is …ing; also a state that lasts: old people and period dramas', 'What are you doing?'],
  ),
  'casual.te-oranu': note(
    '知っておらぬ',
    ['没……、不……：老人或古装剧的说法', '不知道'],
    ['Isn’t …ing, hasn’t …: old people and period dramas', 'I know nothing of it'],
  ),
  'casual.kofuu-i': note(
    '面を上げい',
    ['……！古装剧里的命令', '抬起头来'],
    ['Do …! An order in period dramas', 'Raise your head'],
  ),
  'casual.washi': note(
    'わしは知らん',
    ['我，作品里老人的自称', '老夫不知道'],
    ['I, as old men say in films and comics', 'I don’t know'],
  ),
  'casual.ja-da': note(
    'そうじゃ',
    ['是，作品里老人的断定', '没错'],
    ['Is, am, are: how old men talk in films and comics', 'That’s right'],
  ),
  'casual.jaga-start': note(
    'じゃが、心配じゃ',
    ['但是，作品里老人的说法', '可是，还是担心'],
    ['But: how old men talk in films and comics', 'Still, I’m worried'],
  ),
  'casual.toru': note(
    'わしは待っとるぞ',
    ['正在……、……着、已经……了，作品里老人的说法', '老夫等着'],
    ['Is …ing; also a state that lasts: how old men talk in films and comics', 'I’ll be waiting'],
  ),
  'casual.nou': note(
    'いい天気じゃのう',
    ['……啊，作品里老人的语气', '天气真好啊'],
    ['Isn’t it? How old men talk in films and comics', 'Lovely weather, isn’t it?'],
    '—',
  ),
  'casual.bari.namara': note(
    'なまら寒い',
    ['非常：北海道的方言', '冷死了'],
    ['Very: dialect of Hokkaido', 'It’s freezing'],
    '非常に',
  ),
  'casual.bari.dera': note(
    'でら速い',
    ['非常：名古屋一带的方言', '快得很'],
    ['Very: dialect of Nagoya and around', 'That’s fast'],
    '非常に',
  ),
} satisfies NotesByRule;
