// no-i18n: study notes in the languages of their readers
// って and its relatives: what was said, heard, thought or named.
import { type NotesByRule, note } from './note';

/**
 * These ids begin with 'casual.', like others merged in explainedRules, and this table is spread
 * after casual and casualWords, so for an id that they also held the entry here would win without
 * an error. Several entries explain the same sound by its place: だって opens an excuse in
 * 'casual.datte-start', means “even” after a noun in 'casual.datte-noun', passes on hearsay in
 * 'casual.datte-heard' and quotes in 'casual.datte-quote'. A meaning moved to a neighbouring id
 * would therefore mislead while still compiling. Only 'casual.tteiuka' gives a written form,
 * というより; the other notes come out without that key.
 */
export const quoting = {
  'casual.tteiuka': note(
    'ていうか、誰？',
    ['或者说；话说，也用来换话题', '话说，你谁啊'],
    ['Or rather; by the way, also to change the subject', 'Wait, who are you?'],
    'というより',
  ),
  'casual.tteiu': note(
    '田中っていう人',
    ['叫做……的；……这样的', '叫田中的人'],
    ['Called …; the sort of … that', 'Somebody called Tanaka'],
  ),
  'casual.tte-thought': note(
    'いいなって',
    ['（心里）觉得……、在想……', '觉得真好'],
    ['What somebody thinks or feels', 'I thought how nice it was'],
  ),
  'casual.tte-na': note(
    '早い者勝ちってな',
    ['俗话说……嘛、就是说……', '先到先得嘛'],
    ['As they say', 'First come, first served, as they say'],
  ),
  'casual.nna-tte': note(
    '見んなって',
    ['都说了别……', '都说了别看'],
    ['I said don’t …!', 'I said don’t look'],
  ),
  'casual.tte-ka': note(
    '一人で行けってか',
    ['你是说……？反问对方的命令', '你是叫我一个人去？'],
    ['Are you telling me to …? Throws an order back', 'You want me to go alone?'],
  ),
  'casual.te-koto': note(
    'てことは、犯人は',
    ['就是说、所以', '也就是说，犯人是'],
    ['Which means; so', 'Which means the culprit is …'],
  ),
  'casual.ttara-nai': note(
    '恥ずかしいったらない',
    ['……得不得了', '丢人死了'],
    ['… beyond words', 'I could die of shame'],
  ),
  'casual.tte-pause': note(
    'お願いって、何',
    ['……嘛、说到……，提出话题', '你求我什么'],
    ['As for …, speaking of …: names the topic', 'You want a favour? What is it?'],
  ),
  'casual.tte-sound': note(
    '耳がキーンってする',
    ['引出拟声词，等于「と」', '耳朵嗡嗡响'],
    ['Quotes a sound, like と', 'My ears are ringing'],
  ),
  'casual.tte-who': note(
    'あんたって、変だね',
    ['……这个人啊，提出话题', '你这人真怪'],
    ['Speaking of somebody: what he or she is like', 'You’re a funny one'],
  ),
  'casual.tte-yatsu': note(
    '一目惚れってやつ？',
    ['所谓的……', '这就是一见钟情？'],
    ['What they call …', 'Is this what they call love at first sight?'],
  ),
  'casual.datte-heard': note(
    '明日は休み。だってさ',
    ['听说是这样：转述别人的话', '说是明天休息'],
    ['So I’m told: passes on what somebody said', 'Tomorrow’s off, they say'],
  ),
  'casual.ttara': note(
    'お父さんったら',
    ['说起这个人啊：又气又好笑', '爸爸真是的'],
    ['Speaking of somebody: half annoyed, half amused', 'Oh, Dad'],
  ),
  'casual.tteba': note(
    '違うってば',
    ['都说了……！对方不听时强调', '都说了不是'],
    ['I’m telling you …! To somebody who won’t listen', 'I told you, that’s not it'],
  ),
  'casual.ndatte': note(
    '明日雨なんだって',
    ['听说……；也说“都说了……”', '听说明天下雨'],
    ['I hear …; also “I’m telling you”', 'I hear it’ll rain tomorrow'],
  ),
  'casual.datte-start': note(
    'だって、知らなかったんだもん',
    ['因为……嘛，给自己找理由', '因为我不知道嘛'],
    ['Well, because …: makes an excuse', 'But I didn’t know'],
  ),
  'casual.ndato-start': note(
    'んだと！もう一回言ってみろ',
    ['你说什么？！发火的时候', '你说什么？！再说一遍试试'],
    ['What did you say?! In anger', 'What?! Say that again'],
  ),
  'casual.dakaratte': note(
    'だからって許せない',
    ['就算这样，也（不能）……', '就算这样也不能原谅'],
    ['Even so, that doesn’t mean …', 'That still doesn’t excuse it'],
  ),
  'casual.datte-any': note(
    '誰だって怖い',
    ['不管……都', '谁都会怕'],
    ['Whoever, whatever, wherever', 'Anybody would be scared'],
  ),
  'casual.nandatte': note(
    '何だって？！',
    ['你说什么？！', '你说什么？！'],
    ['What did you say?!', 'What?!'],
  ),
  'casual.tten-da': note(
    '何が分かるってんだ',
    ['到底……啊：生气地反问', '你懂什么'],
    ['… on earth …? An angry question', 'What do you know about it?'],
  ),
  'casual.tte-echo': note(
    'どうって、普通だよ',
    ['你问……？把对方的话接过来反问', '什么怎么样，就那样啊'],
    ['What do you mean, …? Throws a word back', 'What do you mean, how? The usual way'],
  ),
  'casual.nantsutte': note(
    '好きだよ、なんつって',
    ['开个玩笑、骗你的', '我喜欢你，开玩笑的'],
    ['Just kidding', 'I love you. Just kidding'],
  ),
  'casual.datte-quote': note(
    '休みだって言ってた',
    ['引出说的、问的内容，等于「だと」', '他说休息'],
    ['Quotes what was said or asked, like だと', 'He said it was his day off'],
  ),
  'casual.karatte': note(
    '安いからって買いすぎ',
    ['不能因为……就……', '便宜也不能买这么多啊'],
    ['Just because …, that doesn’t mean …', 'It’s cheap, but that’s no reason to buy so much'],
  ),
  'casual.tatte': note(
    '今さら言ったって遅い',
    ['即使……也', '现在说也晚了'],
    ['Even if', 'It’s too late to say so now'],
  ),
  'casual.datte-noun': note(
    '子供だって分かる',
    ['就连……也', '连小孩都懂'],
    ['Even', 'Even a child knows that'],
  ),
  'casual.tte-quote': note(
    '行くって言った',
    ['引出说的、想的内容，等于「と」', '说了要去'],
    ['Quotes what is said or thought, like と', 'He said he’d go'],
  ),
  'casual.tte-quote-loose': note(
    '来ないって母が言った',
    ['引出说的内容，等于「と」；“说”这个动词隔几个词才出现', '妈妈说不来'],
    [
      'Quotes what is said, like と; the verb of saying comes a few words later',
      'Mum said he wasn’t coming',
    ],
  ),
  'casual.tte-no': note(
    'うるさいっての',
    ['都说了……；难道……：说得不耐烦', '都说了很吵'],
    ['I said …! Or: you mean …? Impatient', 'I said you’re too loud'],
  ),
  'casual.tte-what': note(
    '出るって何が',
    ['你说……，是说：追问对方的话', '你说有，有什么'],
    ['What do you mean, …? Asks about what was just said', 'Something comes out? What does?'],
  ),
  'casual.ii-tte': note(
    'いいってことよ',
    ['没什么、别客气', '小事一桩'],
    ['Never mind, don’t mention it', 'Don’t mention it'],
  ),
  'casual.dou-tte': note(
    'どうってことない',
    ['……什么大不了：多说“没什么大不了”', '没什么'],
    ['Nothing much: comes with a negative', 'It’s no big deal'],
  ),
  'casual.ttatte': note(
    '帰るったって、どこへ',
    ['就算说要……', '说要回去，可回哪儿'],
    ['Even if I wanted to, even if you say so', 'Go home? Where to?'],
  ),
  'casual.tte-called': note(
    '田中って人',
    ['叫……的；所谓的、……这件事', '叫田中的人'],
    ['Called …; what they call …', 'Somebody called Tanaka'],
  ),
  'casual.tte-report': note(
    '大丈夫だって',
    ['听说……；都说了……', '都说了没事'],
    ['I hear …; I’m telling you …', 'I’m fine, I tell you'],
  ),
  'casual.tte-topic': note(
    '人生って難しい',
    ['……嘛、说到……，提出话题', '人生真难'],
    ['As for …, speaking of …: names the topic', 'Life is hard'],
  ),
  'casual.tte-other': note(
    'やるって決めた',
    ['引出决定、想法等的内容，等于「と」', '决定要做'],
    ['Leads to what somebody decides or feels, like と', 'I’ve decided to do it'],
  ),
  'casual.ttsu': note(
    'だめだっつったろ',
    ['说……，「と言う」说快了；放在名词前是“叫……的”', '说了不行吧'],
    ['Says: と言う said quickly; before a noun it’s “called …”', 'I told you it’s no good'],
  ),
} satisfies NotesByRule;
