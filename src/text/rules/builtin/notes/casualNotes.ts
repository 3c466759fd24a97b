// no-i18n: study notes in the languages of their readers
// Everyday speech.
import { type NotesByRule, note } from './note';

/**
 * Keys are full rule ids, category included: `casual.drop-o` belongs to the key `drop-o` among the
 * dropped particles. Each note gives a Japanese example, then a pair in Chinese and a pair in
 * English, both in the order of meaning first and translation of the example second. Where an
 * example holds two sentences joined by ；, both translations hold two as well, in the same order
 * and with the same full-width sign, as in `casual.nanka`. Some notes add a last argument, a
 * standard wording such as すると for そしたら, or a dash. `satisfies` checks the entries without
 * widening the keys.
 */
export const casual = {
  'casual.kimatteru': note(
    '嘘に決まってる',
    ['肯定……、当然……：不是“决定”', '肯定是骗人的'],
    ['Must be, surely: it has nothing to do with deciding', 'That’s a lie, of course'],
  ),
  'casual.mon-ja': note(
    '減るもんじゃない',
    ['东西；……的事', '又不会少块肉'],
    ['A thing; the sort of thing that …', 'You won’t lose anything by it'],
  ),
  'casual.kai': note(
    '元気かい',
    ['……吗：随和的提问', '还好吗'],
    ['Asks in an easygoing way', 'How are you?'],
  ),
  'casual.dai': note(
    '具合はどうだい',
    ['……呢：随和的提问', '身体怎么样'],
    ['Asks in an easygoing way, after what, how and the like', 'How are you feeling?'],
  ),
  'casual.mon-stem': note(
    '忘れもんない？',
    ['东西：「物」的口语读法', '没落东西吧'],
    ['Thing: 物 as people say it', 'Have you got everything?'],
  ),
  'casual.manma': note(
    'そのまんまでいい',
    ['照原样、就那样', '就那样挺好'],
    ['Just as it is', 'It’s fine as it is'],
  ),
  'casual.n-ni': note(
    '世話んなったな',
    ['等于「に」，说快了', '受你照顾了'],
    ['Stands for に, said quickly', 'You’ve been good to me'],
  ),
  'casual.na-stem': note(
    '財布返しな',
    ['……吧：催人做，语气随便', '把钱包还来'],
    ['Do …: a casual push', 'Hand back that wallet'],
  ),
  'casual.kko-nashi': note(
    '恨みっこなし',
    ['说好不许……', '输了也不许怨'],
    ['Agreed that nobody will …', 'No hard feelings'],
  ),
  'casual.shitara': note(
    'そしたら泣いちゃって',
    ['结果、于是；那样的话', '结果就哭了'],
    ['And then; in that case', 'And then she burst into tears'],
    'すると',
  ),
  'casual.wa': note(
    'もう帰るわ',
    ['……啊、……了：带着感慨或决心，男女都用', '我回去了'],
    ['Adds feeling or resolve; men say it, too', 'I’m going home'],
    '—',
  ),
  'casual.damonde': note(
    'だもんで遅れた',
    ['所以', '所以来晚了'],
    ['So, that’s why', 'That’s why I was late'],
    'そのため',
  ),
  'casual.soide': note('そいで、どうした', ['然后', '然后呢'], ['And then', 'And then what?']),
  'casual.itsu-wa': note(
    'こいつぁすげえ',
    ['等于「は」，和前面的词连读', '这可厉害了'],
    ['Stands for は, run together with the word before', 'Now that’s something'],
  ),
  'casual.mon-sha': note(
    '独りもん',
    ['……的人：「者」的口语读法', '单身的人'],
    ['A … person: 者 as people say it', 'Single'],
  ),
  'casual.kanai': note('悪かない', ['一点也不……', '不赖'], ['Not … at all', 'Not bad']),
  'casual.te-na': note(
    'ここで待ってな',
    ['……着吧、好好……', '在这儿等着'],
    ['Stay …, keep doing it', 'Wait here'],
  ),
  'casual.na-tte': note(
    '辞めようかなって思う',
    ['引出心里想的话，等于「と」', '在想要不要辞职'],
    ['Quotes a thought, like と', 'I’m thinking about quitting'],
  ),
  'casual.te-ki-na': note(
    '食べてきなよ',
    ['……吧：随和地劝人做', '吃了再走吧'],
    ['Do …: a friendly nudge', 'Eat something before you go'],
  ),
  'casual.n-na': note(
    'ほら、乗んな',
    ['……吧：催人快做，不是禁止', '来，上车吧'],
    ['Do …, come on: this な urges, it doesn’t forbid', 'Come on, get in'],
  ),
  'casual.raa': note(
    '分かってらあ',
    ['……啦：粗声粗气地断言', '我知道啦'],
    ['A gruff “I tell you”', 'I know, I know'],
    'る',
  ),
  'casual.usotsuke': note(
    '嘘つけ！',
    ['少骗人、胡说：不是叫人撒谎', '骗人！'],
    ['Liar! Literally “tell a lie”, which is the last thing that is meant', 'Liar!'],
  ),
  'casual.me-wa': note(
    'あたしゃ知らないよ',
    ['我（嘛）：「は」和前面的词连读', '我可不知道'],
    ['As for me: は runs together with the word before', 'I don’t know anything about it'],
  ),
  'casual.ndayo-start': note(
    'んだよ、うるせえな',
    ['什么啊，不耐烦地回嘴', '干嘛，烦死了'],
    ['What? Said in annoyance', 'What? Keep it down'],
  ),
  'casual.jan': note(
    'いいじゃん',
    ['……嘛，不是……吗', '不错嘛'],
    ['Isn’t it? You see?', 'That’s nice'],
  ),
  'casual.monka': note(
    '負けるもんか',
    ['怎么可能……！绝不……', '我才不会输'],
    ['No way will I …! As if …!', 'I’m not going to lose'],
  ),
  'casual.mondakara': note(
    '寝坊したもんで',
    ['因为……', '因为睡过头了'],
    ['Because', 'I overslept, you see'],
  ),
  'casual.monda': note(
    '早いもんだ',
    ['……啊，表示感慨；也说“本来就……”', '真快啊'],
    ['Tells with feeling how things are, or ought to be', 'How time flies'],
  ),
  'casual.mon': note(
    '知らないもん',
    ['因为……嘛，带点撒娇', '人家不知道嘛'],
    ['Because …: a little childish or sulky', 'Well, I don’t know!'],
    'から',
  ),
  'casual.monnara': note(
    'やれるもんならやってみろ',
    ['要是能……的话', '有本事你就试试'],
    ['If one could …', 'Do it if you can'],
  ),
  'casual.mon-noun': note(
    '食べるもんがない',
    ['东西；事；人', '没有吃的'],
    ['Thing; matter; person', 'There’s nothing to eat'],
  ),
  'casual.shiruka': note(
    '知るかよ',
    ['我哪知道、关我什么事', '谁知道啊'],
    ['How should I know? What do I care?', 'How should I know?'],
  ),
  'casual.tamaruka': note(
    '負けてたまるか',
    ['怎么能……！绝不……', '怎么能输'],
    ['As if I’d let that happen!', 'I’m not going to lose'],
  ),
  'casual.kkya-nai': note(
    'やるっきゃない',
    ['只能……', '只能干了'],
    ['There’s nothing for it but to …', 'We’ll just have to do it'],
  ),
  'casual.ta-bakka': note(
    'さっき食べたばっか',
    ['刚……', '刚刚吃过'],
    ['Have only just …', 'I’ve only just eaten'],
  ),
  'casual.kamo': note(
    '遅れるかも',
    ['也许……、说不定……', '可能会迟到'],
    ['Maybe, might', 'I might be late'],
  ),
  'casual.takanai': note(
    '聞きたかない',
    ['一点也不想……', '我才不想听'],
    ['Don’t want to … at all', 'I don’t want to hear it'],
  ),
  'casual.toide': note(
    '手を洗っといで',
    ['去……吧、……好了再来', '去洗手吧'],
    ['Go and …, then come back', 'Go and wash your hands'],
  ),
  'casual.te-mi': note(
    '開けてみ？',
    ['……看看、试试', '打开看看'],
    ['Try …, do … and see', 'Open it and see'],
  ),
  'casual.u-ya': note(
    'また会おうや',
    ['……吧，随和的提议', '以后再见吧'],
    ['Let’s …, shall we?', 'Let’s meet again'],
    '—',
  ),
  'casual.yanno': note(
    'また振られてやんの',
    ['居然……，笑话人的说法', '又被甩了，哈哈'],
    ['Ha, he’s …! Makes fun of somebody', 'Ha, she dumped him again'],
  ),
  'casual.kke': note(
    '名前なんだっけ',
    ['……来着？想不起来时自问', '叫什么来着'],
    ['What was it again? Tries to remember', 'What was the name again?'],
    'だろうか',
  ),
  'casual.mon-person': note(
    '役所のもんですが',
    ['……的人：介绍自己从哪儿来', '我是政府的人'],
    ['Somebody from …: says where one comes from', 'I’m from the city office'],
  ),
  'casual.kkara': note(
    '昔っから',
    ['从……起：加了停顿，语气强', '从以前就'],
    ['From … on; the short stop adds force', 'Since way back'],
  ),
  'casual.mon-desuka': note(
    'もう来るもんですか',
    ['怎么可能……！绝不……', '再也不来了'],
    ['No way will I …!', 'I’m never coming back'],
  ),
  'casual.niwa': note(
    '俺にゃ分からん',
    ['对……来说；在……：「には」说快了', '我可不懂'],
    ['For, to, in: には said quickly', 'It’s beyond me'],
  ),
  'casual.koto-wa': note(
    '心配するこたあない',
    ['事情、……这事：「ことは」连读', '不用担心'],
    ['ことは run together', 'There’s no need to worry'],
  ),
  'casual.naito': note(
    'もう行かないと',
    ['得……、不……不行：后半句省掉了', '得走了'],
    ['Must, have to: the second half is left out', 'I’ve got to go'],
  ),
  'casual.ndaka': note(
    'どこがいいんだか',
    ['也不知道……：带点无奈或看不上', '真不知哪里好'],
    ['Who knows …: resigned or scornful', 'Who knows what’s so good about it'],
  ),
  'casual.daro': note(
    'そうだろ？',
    ['……吧，男性常用', '对吧'],
    ['Probably; …, right? Mostly from men', 'Right?'],
  ),
  'casual.desho': note(
    '言ったでしょ',
    ['……吧？觉得对方会同意', '我说过了吧'],
    ['…, right? Expects the other to agree', 'I told you, didn’t I?'],
  ),
  'casual.gomen': note(
    'ごめん、遅れた',
    ['对不起，对熟人用', '抱歉，来晚了'],
    ['Sorry, among friends', 'Sorry I’m late'],
    '申し訳ありません',
  ),
  'casual.kedo': note(
    '行きたいけど',
    ['但是；句尾表示话没说完，比较委婉', '想去是想去'],
    ['But; at the end it leaves the rest unsaid, which softens', 'I’d like to go, but …'],
    'が',
  ),
  'casual.nde-start': note(
    'んで、どうした？',
    ['然后呢；所以', '然后呢'],
    ['And then; so', 'And then what?'],
  ),
  'casual.nja-start': note(
    'んじゃ、またね',
    ['那么、那', '那回头见'],
    ['Well then', 'See you, then'],
  ),
  'casual.kashira': note(
    '本当かしら',
    ['不知道……呢；……吗？多为女性自言自语', '是真的吗'],
    ['I wonder; mostly women, to themselves', 'I wonder if it’s true'],
  ),
  'casual.zeyo': note(
    '行くぜ',
    ['句尾加强语气：……啦、……喔，多为男性', '走啦'],
    ['Adds force to the end of a sentence; mostly men', 'Let’s go'],
    '—',
  ),
  'casual.toko': note(
    'いいとこ',
    ['地方；……的时候', '好地方'],
    ['Place; a moment', 'A nice place'],
  ),
  'casual.anta': note(
    'あんた誰？',
    ['你，随便或不客气', '你谁啊'],
    ['You: casual, or disrespectful', 'Who are you?'],
  ),
  'casual.atashi': note(
    'あたしも行く',
    ['我，女性随意的自称', '我也去'],
    ['I: casual, from women', 'I’m coming, too'],
  ),
  'casual.omae': note(
    'お前も来いよ',
    ['你，男性对熟人或晚辈；对别人很失礼', '你也来吧'],
    ['You: from men to friends or younger people; very rude to others', 'You come along, too'],
  ),
  'casual.mitaku': note(
    '子供みたく',
    ['像……一样', '像小孩一样'],
    ['Like', 'Like a child'],
    'ように',
  ),
  'casual.taro': note(
    '言ったろ？',
    ['……了吧', '我说过吧'],
    ['… did, right?', 'I told you, right?'],
  ),
  'casual.na-nasai': note(
    '早く寝な',
    ['……吧，轻松的命令，「なさい」的省略', '快去睡吧'],
    ['Do …: a casual command, short for なさい', 'Go to bed early'],
  ),
  'casual.kko-nai': note(
    '勝てっこない',
    ['绝对不可能……', '不可能赢的'],
    ['There’s no way that …', 'There’s no way to win'],
  ),
  'casual.koccha-nai': note(
    '知ったこっちゃない；言わんこっちゃない',
    ['不是……的事，多用在固定说法里', '关我什么事；我早就说了吧'],
    ['Not a matter of …: mostly in set phrases', 'What do I care?；I told you so'],
  ),
  'casual.nna-start': note(
    'んなことない',
    ['那种，「そんな」省掉了开头', '没那回事'],
    ['Such a: そんな without its beginning', 'That’s not true'],
    'そのような',
  ),
  'casual.nanka': note(
    'なんか食べる？；なんか変だね',
    ['什么；总觉得、不知怎么', '吃点什么吗；总觉得怪怪的'],
    ['Something; somehow', 'Do you want something to eat?；It’s odd somehow'],
  ),
  'casual.nanka-such': note(
    'お前なんか嫌いだ；怒ってなんかない',
    ['……之类、……什么的：带着轻视或否定', '你这种人我讨厌；我才没生气'],
    ['Such as, the likes of: belittles or denies', 'I hate you；I’m not angry at all'],
  ),
  'casual.nante': note(
    'なんて言ったの？；なんてきれいなんだ',
    ['什么；多么', '你说什么了；多美啊'],
    ['What; how …!', 'What did you say?；How beautiful!'],
  ),
  'casual.nante-such': note(
    '勉強なんて嫌い；負けるなんて',
    ['……什么的、居然……：带着轻视或惊讶', '学习什么的最讨厌了；居然会输'],
    [
      'The likes of; that such a thing …: belittles or is surprised',
      'I hate studying；To think we’d lose',
    ],
  ),
  'casual.tara-dou': note(
    '電話してみたら？',
    ['……怎么样：提建议，省掉了「どう」', '打个电话试试？'],
    ['Why don’t you …? どう is left out', 'Why don’t you call?'],
  ),
  'casual.ba-dou': note(
    '行けば？',
    ['……不就行了：提建议，有时不太客气，省掉了「どう」', '那你去呗'],
    ['Why don’t you …? どう is left out; it may sound cold', 'Why don’t you go, then?'],
  ),
  'casual.wake-q': note(
    '本気で言ってるわけ？',
    ['……吗：带着不满追问', '你是认真的吗'],
    ['Asks, and isn’t pleased', 'Are you serious?'],
  ),
  'casual.oru': note(
    '畑におったよ',
    ['在：老人或西日本的说法', '在地里呢'],
    ['To be somewhere: said by the old and in the west', 'He was in the field'],
  ),
  'casual.drop-o': note(
    'ご飯食べた？',
    ['宾语后的「を」省掉了', '吃饭了吗'],
    ['The を after the object is left out', 'Have you eaten?'],
  ),
  'casual.drop-ga': note(
    'お腹空いた',
    ['主语后的「が」省掉了', '肚子饿了'],
    ['The が after the subject is left out', 'I’m hungry'],
  ),
  'casual.drop-o-any': note(
    'ペン貸して',
    ['宾语后的「を」省掉了', '借我支笔'],
    ['The を after the object is left out', 'Lend me a pen'],
  ),
  'casual.drop-ga-any': note(
    '宿題終わった？',
    ['主语后的「が」省掉了', '作业做完了吗'],
    ['The が after the subject is left out', 'Is your homework done?'],
  ),
  'casual.drop-ga-trait': note(
    '頭いいね',
    ['主语后的「が」省掉了', '你真聪明'],
    ['The が after the subject is left out', 'You’re clever'],
  ),
  'casual.drop-wa-no-such': note(
    'そんなことないよ',
    ['话题后的「は」省掉了', '没有那回事'],
    ['The は after the topic is left out', 'That’s not true'],
  ),
  'casual.drop-wa-which': note(
    'トイレどこ？',
    ['话题后的「は」省掉了', '厕所在哪儿'],
    ['The は after the topic is left out', 'Where’s the toilet?'],
  ),
  'casual.drop-ga-felt': note(
    'あれ欲しいな',
    ['主语后的「が」省掉了', '好想要那个'],
    ['The が after the subject is left out', 'I want that one'],
  ),
  'casual.ikka': note(
    'ま、いっか',
    ['算了、行吧：「いいか」说快了', '算了，就这样吧'],
    ['Oh well, never mind: いいか said quickly', 'Oh well'],
  ),
  'casual.drop-wa-this': note(
    'その服いいね',
    ['话题后的「は」省掉了', '那件衣服真好看'],
    ['The は after the topic is left out', 'Those clothes look good'],
  ),
  'casual.sen': note(
    '早くせんと間に合わん',
    ['不做：「しない」的老派或西日本说法', '不快点就来不及了'],
    ['Not do: しない as said by the old and in the west', 'We’ll be late unless we hurry'],
  ),
  'casual.te-okure': note(
    'ちょっと待っておくれ',
    ['请……：老派的请求，语气柔和', '请等一下'],
    ['Please: soft and old-fashioned', 'Please wait a moment'],
  ),
  'casual.sa': note(
    'なんとかなるさ',
    ['……啦、……呗：说得轻松，男性多用', '总会有办法的'],
    ['Makes light of it; mostly said by men', 'It’ll work out'],
  ),
  'casual.drop-ni': note(
    '学校行く',
    ['地点后的「に」省掉了', '去学校'],
    ['The に after the place is left out', 'I’m going to school'],
  ),
  'casual.drop-wa-who': note(
    '俺行くよ',
    ['话题后的「は」省掉了', '我去'],
    ['The は after the topic is left out', 'I’m going'],
  ),
  'casual.drop-wa': note(
    'これ何？',
    ['话题后的「は」省掉了', '这是什么'],
    ['The は after the topic is left out', 'What’s this?'],
  ),
} satisfies NotesByRule;
