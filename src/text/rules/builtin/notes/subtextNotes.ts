// no-i18n: study notes in the languages of their readers
// What is said, and what is meant.
import { falseFriend, type NotesByRule, really } from './note';

export const subtext = {
  'subtext.iketara-iku': really(
    ['多半不去', '朋友邀约，不好当面拒绝'],
    ['Probably not coming', 'To friends, when a plain no would be awkward'],
  ),
  'subtext.kangaeteoku': really(
    ['基本是拒绝', '对提议不想答应，又不想说“不”'],
    ['Mostly a refusal', 'When somebody doesn’t want to agree, nor to say no'],
  ),
  'subtext.kentou': really(
    ['先别抱希望', '生意上答复提案'],
    ['Don’t get your hopes up', 'Business answers to a proposal'],
  ),
  'subtext.zensho': really(
    ['不保证会做', '政客、公司应付要求'],
    ['Nothing is promised', 'Politicians and companies facing a demand'],
  ),
  'subtext.mata-kondo': really(
    ['这次算了，下次也未必', '婉拒邀约'],
    ['Not this time, and perhaps not the next', 'Turning an invitation down gently'],
  ),
  'subtext.kondo-nomi': really(
    ['客套话，不一定真约', '道别时随口说'],
    ['Just being friendly; it may never happen', 'Said in passing at a goodbye'],
  ),
  'subtext.kikai-ga-areba': really(
    ['不打算安排', '婉拒或客套'],
    ['There are no plans for it', 'Turning something down, or being polite'],
  ),
  'subtext.chotto-refusal': really(
    ['不行，不方便', '后面的理由不说出来，就是拒绝'],
    ['No, that doesn’t suit me', 'The reason is left out: that is the refusal'],
  ),
  'subtext.chotto-muzukashii': really(
    ['多半是做不到', '谈生意或拜托别人时；说题目、说事情时就是“有点难”'],
    [
      'Probably impossible',
      'In business, or when asked a favour; of a task it just means “a bit hard”',
    ],
  ),
  'subtext.kimochidake': really(
    ['不要，谢谢', '谢绝礼物或好意'],
    ['No, thank you', 'Declining a gift or a kindness'],
  ),
  'subtext.enryo': really(
    ['不要', '谢绝邀约或推荐'],
    ['No, thank you', 'Declining an invitation or an offer'],
  ),
  'subtext.go-en': really(
    ['没被选上', '求职、相亲的答复'],
    ['You were not chosen', 'Answers to job applicants, or after a matchmaking date'],
  ),
  'subtext.kochira-kara': really(
    ['多半没有下文', '面试、推销之后；朋友之间就是“再联系”'],
    [
      'You may never hear from them',
      'After interviews and sales talks; among friends it’s just “I’ll be in touch”',
    ],
  ),
  'subtext.sankou-ni': really(
    ['客气地听着，不一定照做', '回应别人的建议'],
    ['Listens politely, and may do otherwise', 'Answering advice'],
  ),
  'subtext.youji-ga': really(
    ['不想去，不便说理由', '婉拒邀约'],
    ['Doesn’t want to go, nor to say why', 'Turning an invitation down gently'],
  ),
  'subtext.kekkou-desu': really(
    ['不用了', '店员或别人问要不要时'],
    ['No, thank you', 'When a shop assistant or somebody else offers something'],
  ),
  'subtext.daijoubu-no': really(
    ['不用了', '被问要不要时；问身体时才是“没事”'],
    ['No, thank you', 'When something is offered; asked about one’s health, it’s “I’m fine”'],
  ),
  'subtext.ii-desu': really(
    ['不用了', '语气短、往下降时'],
    ['No, thank you', 'When it’s short and the voice falls'],
  ),
  'subtext.betsuni': really(
    ['可能有事，不想说', '闹别扭的时候；平时也可能真的没什么'],
    [
      'Something may be wrong, but they won’t say',
      'When sulking; at other times there may really be nothing',
    ],
  ),
  'subtext.mou-ii': really(
    ['失望了，不想再说', '吵架或赌气；别人劝酒、劝菜时就是“不用了”'],
    [
      'Disappointed, and done talking',
      'In a quarrel or a sulk; when food or drink is offered, just “I’ve had enough”',
    ],
  ),
  'subtext.joudan-janai': really(
    ['开什么玩笑！绝对不行', '生气或坚决拒绝'],
    ['You must be joking! Certainly not', 'Anger, or a firm refusal'],
  ),
  'subtext.katte-ni': really(
    ['我不同意，也不管你了', '生气时，不是真的同意'],
    ['I’m against it, but I’ve given up on you', 'In anger: it’s no permission'],
  ),
  'subtext.nandemonai': really(
    ['可能有事，现在不想说', '被问“怎么了”的时候'],
    ['Something may be wrong, but not to be talked about now', 'When asked “What’s wrong?”'],
  ),
  'subtext.okotte-nai': really(
    ['多半还在生气', '嘴上否认，语气很冲'],
    ['Probably still angry', 'When the words deny it and the voice doesn’t'],
  ),
  'subtext.okoranai-kara': really(
    ['说了多半会挨骂', '大人让孩子坦白'],
    ['Whoever tells will probably be scolded', 'Grown-ups who want a child to own up'],
  ),
  'subtext.hitori-ni': really(
    ['现在别跟我说话', '难过或生气的时候'],
    ['Don’t talk to me now', 'In sorrow or anger'],
  ),
  'subtext.sorosoro-shitsurei': really(
    ['想结束了', '做客、聚会要散的时候'],
    ['Wants to end it here', 'On a visit, or when a party is breaking up'],
  ),
  'subtext.jikan-mo-jikan': really(
    ['该散了', '聚会到很晚'],
    ['Time to go home', 'Late at a party'],
  ),
  'subtext.mou-osoi': really(
    ['该回去了；或想留你', '夜里看时间说'],
    ['You should go home; or: please stay', 'Looking at the clock at night'],
  ),
  'subtext.shuuden-nai': really(
    ['可能想多待一会儿', '约会到深夜'],
    ['May want to stay a little longer', 'Late on a date'],
  ),
  'subtext.tsuki-ga-kirei': really(
    ['有时是“我爱你”的含蓄说法', '两人独处时；来自关于夏目漱石的传说'],
    [
      'Sometimes a veiled “I love you”',
      'When two are alone; from a legend about the novelist Natsume Soseki',
    ],
  ),
  'subtext.bubuzuke': really(
    ['该告辞了', '京都人请客人吃茶泡饭，是送客的意思'],
    [
      'It’s time for you to leave',
      'In Kyoto, offering a guest rice with tea is said to be a hint to go',
    ],
  ),
  'subtext.ichiou-kiku': really(
    ['有点不放心', '确认对方是否真的明白'],
    ['Not quite at ease about it', 'Making sure that the other has really understood'],
  ),
  'subtext.koko-dake': really(
    ['说是秘密，往往已经传开', '说八卦之前'],
    ['A “secret” that has often made the rounds already', 'Before gossip'],
  ),
  'subtext.osasshi': really(
    ['不方便明说，请自己领会', '被问到难以回答的事'],
    ['I can’t say it openly: please guess', 'When a question is hard to answer'],
  ),
  'subtext.kosei': really(
    ['可能不太喜欢，又不想直说', '评价穿着或作品'],
    ['May not like it much, and won’t say so', 'Comments on clothes or a work'],
  ),
  'subtext.ii-hito': really(
    ['不来电', '谈论追求自己的人'],
    ['There’s no spark', 'Talking about an admirer'],
  ),
  'subtext.hee-sou': really(
    ['没什么兴趣', '附和得很平淡'],
    ['Not very interested', 'A flat reply'],
  ),
  'subtext.hai-hai': really(
    ['知道了，别啰嗦', '“はい”说两遍多是敷衍；哄孩子时就是“好好好”'],
    [
      'All right, all right, stop nagging',
      'A double はい mostly brushes somebody off; to a child it’s a soothing “there, there”',
    ],
  ),
  'subtext.warukunai': really(
    ['还不错，其实挺满意；或不算好', '看语气'],
    ['Rather good, in fact; or not that good', 'It depends on the tone'],
  ),
  'subtext.tsumaranai-mono': really(
    ['一点心意', '送礼时的谦辞，东西不一定便宜'],
    ['A little something for you', 'A modest phrase with a gift, which needn’t be cheap at all'],
  ),
  'subtext.nanimo-arimasen': really(
    ['准备了不少，请慢用', '招待客人时的谦辞'],
    ['We’ve prepared a lot: please help yourself', 'A modest phrase to guests'],
  ),
  'subtext.okamainaku': really(
    ['不用招呼我', '做客时的客气话'],
    ['Please don’t go to any trouble', 'A polite phrase of guests'],
  ),
  'subtext.oisogashii': really(
    ['接下来有事要拜托', '邮件、电话的开头'],
    ['A request is coming', 'At the beginning of a mail or a call'],
  ),
  'subtext.otesuki': really(
    ['不催你，但在等', '工作邮件'],
    ['No hurry, but I’m waiting', 'Mails at work'],
  ),
  'subtext.kanji.aijin': falseFriend('「愛人」是情人、小三，不是妻子或丈夫'),
  'subtext.kanji.benkyou': falseFriend('「勉強」是学习'),
  'subtext.kanji.daijoubu': falseFriend('「大丈夫」是没关系、没问题'),
  'subtext.kanji.keiri': falseFriend('「経理」是会计'),
  'subtext.kanji.dorobou': falseFriend('「泥棒」是小偷'),
  'subtext.kanji.gaman': falseFriend('「我慢」是忍耐'),
  'subtext.kanji.hashiru': falseFriend('「走る」是跑，走路是「歩く」'),
  'subtext.kanji.jama': falseFriend('「邪魔」是打扰、碍事'),
  'subtext.kanji.joubu': falseFriend('「丈夫」是结实'),
  'subtext.kanji.kakkou': falseFriend('「格好」是样子、打扮'),
  'subtext.kanji.katte': falseFriend('「勝手」是任意、只顾自己'),
  'subtext.kanji.kega': falseFriend('「怪我」是受伤'),
  'subtext.kanji.kisha': falseFriend('「汽車」是火车'),
  'subtext.kanji.kitte': falseFriend('「切手」是邮票'),
  'subtext.kanji.kokuso': falseFriend('「告訴」是控告'),
  'subtext.kanji.kufuu': falseFriend('「工夫」是动脑筋、想办法'),
  'subtext.kanji.meiwaku': falseFriend('「迷惑」是麻烦、给人添麻烦'),
  'subtext.kanji.muri': falseFriend('「無理」是办不到、勉强'),
  'subtext.kanji.musume': falseFriend('「娘」是女儿、姑娘'),
  'subtext.kanji.ninjin': falseFriend('「人参」是胡萝卜'),
  'subtext.kanji.ooya': falseFriend('「大家」是房东'),
  'subtext.kanji.rusu': falseFriend('「留守」是不在家'),
  'subtext.kanji.shinbun': falseFriend('「新聞」是报纸'),
  'subtext.kanji.shusse': falseFriend('「出世」是出人头地、升迁'),
  'subtext.kanji.taihen': falseFriend('「大変」是非常；够呛、不得了'),
  'subtext.kanji.tegami': falseFriend('「手紙」是信'),
  'subtext.kanji.tokui': falseFriend('「得意」是拿手'),
  'subtext.kanji.youi': falseFriend('「用意」是准备'),
  'subtext.kanji.yu': falseFriend('「湯」是热水'),
  'subtext.kanji.yuka': falseFriend('「床」是地板'),
} satisfies NotesByRule;
