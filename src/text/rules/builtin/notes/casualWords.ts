// no-i18n: study notes in the languages of their readers
// Single words as they are said every day.
import { type NotesByRule, note } from './note';

/**
 * Builds a flat lookup table from rule id to study note, one note() call per entry. The calls run
 * once, when the module is first loaded, so importers share the resulting values. Each call takes
 * a Japanese example, a Chinese pair and an English pair, and a few add a fourth argument with a
 * plainer or politer wording. The satisfies clause checks the table against NotesByRule but keeps
 * the exact ids in its type, so a mistyped id can still be caught where the table is used with
 * literal keys.
 */
export const casualWords = {
  'casual.words': note('ちっちゃい犬', ['小小的', '小小的狗'], ['Small, little', 'A little dog']),
  'casual.words.nanmo': note(
    'なんもない',
    ['什么也（没、不）', '什么也没有'],
    ['Nothing, not anything', 'There’s nothing here'],
  ),
  'casual.words.kokkara': note(
    'どっから来た？',
    ['从这里、从那里、从哪里', '从哪儿来的'],
    ['From here, from there, from where', 'Where are you from?'],
  ),
  'casual.words.dokka': note(
    'どっか行こう',
    ['某个地方', '出去走走吧'],
    ['Somewhere', 'Let’s go somewhere'],
  ),
  'casual.words.souiya': note(
    'そういや、今日誕生日だ',
    ['说起来、对了', '对了，今天是我生日'],
    ['Come to think of it; by the way', 'By the way, it’s my birthday today'],
  ),
  'casual.words.doshita': note(
    'どした？元気ないね',
    ['怎么了', '怎么了，没精神啊'],
    ['What’s wrong?', 'What’s wrong? You look down'],
  ),
  'casual.words.ittsumo': note(
    'いっつも遅刻する',
    ['总是', '总是迟到'],
    ['Always', 'He’s always late'],
  ),
  'casual.words.sokka': note(
    'そっか、分かった',
    ['这样啊', '这样啊，知道了'],
    ['I see, right', 'I see. All right'],
  ),
  'casual.words.onnaji': note('私もおんなじ', ['一样的', '我也一样'], ['The same', 'Same here']),
  'casual.words.donkurai': note(
    'どんくらいかかる？',
    ['多少；多久', '要多久'],
    ['How much; how long', 'How long does it take?'],
  ),
  'casual.words.konkurai': note(
    'こんくらい平気だ',
    ['这么点；这么多', '这点没事'],
    ['This much; so little', 'That’s nothing'],
  ),
  'casual.words.sonkurai': note(
    'そんくらい分かる',
    ['那么点；那么多', '那点事我懂'],
    ['That much; so little', 'I know that much'],
  ),
  'casual.words.konaida': note(
    'こないだ会ったよ',
    ['前几天；上次', '前几天见过'],
    ['The other day', 'I saw him the other day'],
    '先日',
  ),
  'casual.words.antoki': note(
    'あんときは楽しかった',
    ['那时候', '那时候真开心'],
    ['Then, back then', 'Those were good times'],
  ),
  'casual.words.sontoki': note(
    'そんときはそんときだ',
    ['那时候；到时候', '到时候再说'],
    ['Then, at that time', 'We’ll cross that bridge when we come to it'],
  ),
  'casual.words.shouganai': note(
    'もうしょうがないよ',
    ['没办法', '已经没办法了'],
    ['There’s nothing to be done', 'It can’t be helped now'],
  ),
  'casual.words.dekkai': note('でっかい夢', ['很大', '很大的梦想'], ['Big, huge', 'A big dream']),
  'casual.words.ussai': note(
    'うっさい、黙れ',
    ['吵死了；少啰嗦', '吵死了，闭嘴'],
    ['Too loud; shut up', 'Shut up, be quiet'],
  ),
  'casual.words.honto': note('ほんとに？', ['真的', '真的吗'], ['Really, true', 'Really?']),
  'casual.words.ttaku': note(
    'ったく、遅いな',
    ['真是的，埋怨时说', '真是的，怎么这么慢'],
    ['Honestly! Said in annoyance', 'Honestly, what takes you so long?'],
  ),
  'casual.words.ippen': note(
    'もういっぺん言ってみろ',
    ['一次', '你再说一遍试试'],
    ['Once', 'Say that again, if you dare'],
  ),
  'casual.words.arigato': note(
    '来てくれてありがと',
    ['谢谢', '谢谢你来'],
    ['Thanks', 'Thanks for coming'],
  ),
  'casual.words.choi': note(
    'もうちょい右',
    ['一点儿、稍微', '再往右一点'],
    ['A little, a bit', 'A bit more to the right'],
    { ちょっと: '少し' },
  ),
  'casual.words.abayo': note(
    'あばよ、相棒',
    ['再见，男人耍帅时说', '再见了，老搭档'],
    ['Farewell, from a man who wants to look cool', 'So long, partner'],
  ),
  'casual.words.kochitora': note(
    'こちとら忙しいんだ',
    ['我（们）这边，口气粗', '我这边忙着呢'],
    ['I, we, for our part (rough)', 'I’m a busy man'],
  ),
  'casual.words.yanakotta': note(
    'やなこった！',
    ['才不要', '才不要！'],
    ['No way, I won’t', 'Not a chance!'],
  ),
  'casual.words.zamaa': note(
    'ざまあみろ',
    ['活该', '活该'],
    ['Serves you right', 'Serves you right!'],
  ),
  'casual.words.yandee': note(
    'てやんでえ！',
    ['胡说什么，老东京人的说法', '胡说什么！'],
    ['What nonsense! From old Tokyo', 'Rubbish!'],
  ),
  'casual.words.chigaenee': note(
    '違えねえ',
    ['没错，一定是', '没错'],
    ['No doubt about it (rough)', 'You’re right there'],
  ),
  'casual.words.oira': note(
    'おいらに任せな',
    ['我：男人的说法', '交给我吧'],
    ['I, as some men say', 'Leave it to me'],
  ),
  'casual.words.uchira': note(
    'うちら友達でしょ',
    ['我们，女孩子常说', '咱们是朋友吧'],
    ['We, as girls often say', 'We’re friends, aren’t we?'],
  ),
  'casual.words.okkanai': note(
    'おっかない人',
    ['吓人、可怕', '可怕的人'],
    ['Scary', 'A scary person'],
  ),
  'casual.words.tamageru': note(
    'たまげたなあ',
    ['吓一跳', '吓我一跳'],
    ['To be astonished', 'Well, I never'],
  ),
  'casual.words.katajikenai': note(
    'かたじけない',
    ['多谢，武士的说法', '多谢'],
    ['Many thanks, as samurai say', 'I am in your debt'],
  ),
  'casual.words.usso': note(
    'うっそ、ほんとに？',
    ['骗人！不会吧！', '不会吧，真的？'],
    ['No way! You’re kidding!', 'No way, really?'],
  ),
  'casual.words.mokkai': note(
    'もっかい言って',
    ['再一次', '再说一遍'],
    ['Once more', 'Say it again'],
  ),
  'casual.words.shindoi': note(
    'あーしんど。今日はしんどい',
    ['累；难受', '啊，累死了，今天真难受'],
    ['Tired, worn out; hard to bear', 'Oh, I’m worn out. What a day'],
  ),
  'casual.words.nanza': note(
    '金なんざいらねえ',
    ['……之类、什么的，瞧不上的口气', '钱什么的我不要'],
    ['The likes of: looks down on it', 'I don’t want your money'],
  ),
  'casual.words.okkake': note('追っかけて！', ['追', '快追！'], ['To chase', 'After him!']),
  'casual.words.suman': note(
    'すまん、遅れた',
    ['抱歉，男性、长辈常说', '抱歉，来晚了'],
    ['Sorry, mostly from men and older people', 'Sorry I’m late'],
    { すまない: '申し訳ない', すまなかった: '申し訳なかった' },
  ),
  'casual.words.ikkenai': note(
    'いっけない、遅刻だ',
    ['糟糕、坏了：发现自己忘事时说', '糟了，要迟到了'],
    ['Oh no! Said when one notices a slip of one’s own', 'Oh no, I’ll be late'],
  ),
  'casual.words.attakai': note(
    '部屋あったかいね',
    ['暖和', '屋里真暖和'],
    ['Warm', 'It’s nice and warm in here'],
  ),
  'casual.words.kondake': note(
    'こんだけしかないの？',
    ['这么多；就这些', '就这些吗'],
    ['This much; only this', 'Is this all there is?'],
  ),
  'casual.words.sondake': note(
    '言いたいのはそんだけ',
    ['那么多；就那些', '我想说的就这些'],
    ['That much; only that', 'That’s all I wanted to say'],
  ),
  'casual.words.andake': note(
    'あんだけ言ったのに',
    ['那么多', '都说了那么多遍'],
    ['That much, so much', 'After I told you so many times'],
  ),
  'casual.words.dondake': note(
    'どんだけ待ったと思ってんだ',
    ['多么；有多少', '你知道我等了多久吗'],
    ['How much, how very', 'Do you know how long I’ve waited?'],
  ),
} satisfies NotesByRule;
