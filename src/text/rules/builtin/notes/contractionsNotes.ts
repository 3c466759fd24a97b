// no-i18n: study notes in the languages of their readers
// Sounds that run together.
import { type NotesByRule, note } from './note';

/**
 * Maps the id of each contraction rule to a note that explains the shortened sound to Chinese and
 * English readers. One spelling often has several readings, so the table is divided by grammar and
 * not by sound: the id that is looked up decides which explanation a reader gets. The entries do
 * not refer to one another, and their order has no effect on a lookup by id. Entries that differ
 * only in the sound before them repeat their wording, which has to be kept in step by hand.
 */
export const shukuyaku = {
  'shukuyaku.noun-su': note(
    'マジすか',
    ['等于「です」，晚辈的随和说法', '真的吗'],
    ['Stands for です: how younger people talk to those above them', 'Really?'],
  ),
  'shukuyaku.te-rutsu': note(
    '何やってっかな',
    ['正在……、……着，说快了', '在干什么呢'],
    ['Is …ing, said quickly', 'I wonder what he’s doing'],
  ),
  'shukuyaku.yaru-n': note(
    '誰がやんの',
    ['做、干：「やる」说快了', '谁来做'],
    ['To do: やる said quickly', 'Who’ll do it?'],
  ),
  'shukuyaku.aru-kara': note(
    '飯はあっから',
    ['有：「ある」说快了', '有饭吃'],
    ['There is: ある said quickly', 'There’s food'],
  ),
  'shukuyaku.chau-stem': note(
    '日が暮れちゃう',
    ['……完了；不小心……了', '天要黑了'],
    ['To end up doing: completely, by accident or to one’s regret', 'It’s getting dark'],
  ),
  'shukuyaku.oba-chi': note(
    'おばあちゃんち',
    ['……的家', '奶奶家'],
    ['Somebody’s home', 'Grandma’s place'],
  ),
  'shukuyaku.kun-nakya': note(
    'してくんなきゃ困る',
    ['（不）给我……：「くれる」说快了', '你不帮我做可不行'],
    ['To do for me, or not: くれる said quickly', 'I need you to do it'],
  ),
  'shukuyaku.tsuiteru': note(
    '旗がついてる',
    ['有、沾着、开着；走运', '插着旗子'],
    ['Is there, is on, is attached; also: is in luck', 'There’s a flag on it'],
  ),
  'shukuyaku.ja-nakya': note(
    '君じゃなきゃだめだ',
    ['等于「で」：非……不可', '非你不可'],
    ['Stands for で: nobody and nothing else will do', 'It has to be you'],
  ),
  'shukuyaku.na-n': note(
    '俺のなんだから',
    ['说明情况、强调，等于「の」', '因为是我的嘛'],
    ['Explains or insists, like の', 'Because it’s mine'],
  ),
  'shukuyaku.place-ja': note(
    'この町じゃ、みんな知ってる',
    ['在……、要说……', '在这个镇上谁都知道'],
    ['In …, at …: names where something is so', 'Everybody in this town knows'],
  ),
  'shukuyaku.te-rareru': note(
    '黙ってられない',
    ['能一直……', '没法保持沉默'],
    ['To be able to keep …ing', 'I can’t keep quiet'],
  ),
  'shukuyaku.eba-ya': note(
    '使や分かる',
    ['……的话，就……', '用了就知道'],
    ['If', 'Use it and you’ll see'],
  ),
  'shukuyaku.ou-stem': note(
    'もう寝よ',
    ['……吧、我要……了：省掉了「う」', '睡觉吧'],
    ['Let’s; I think I’ll …: without its う', 'Time for bed'],
  ),
  'shukuyaku.te-tatte': note(
    '怒ってたって言う',
    ['正在……、……着（过去）', '说他当时在生气'],
    ['Was …ing', 'They say he was angry'],
  ),
  'shukuyaku.ke-ndaro': note(
    '窓からなら行けんだろ',
    ['能……的吧：「る」说快了', '从窗户能进去吧'],
    ['Can, surely: る said quickly', 'We can get in through the window, can’t we?'],
  ),
  'shukuyaku.n-de': note(
    '急がんでよい',
    ['不……也（行）', '不用急'],
    ['Without …ing; needn’t …', 'There’s no hurry'],
  ),
  'shukuyaku.toku-kara': note(
    'やっとくから',
    ['先……好、……着', '我会弄好的'],
    ['To do something ahead of time, or for the time being', 'I’ll see to it'],
  ),
  'shukuyaku.te-tto': note(
    'のんびりしてっと遅れるぞ',
    ['一直……的话，就……', '磨蹭的话会迟到'],
    ['If one keeps …ing', 'Dawdle and you’ll be late'],
  ),
  'shukuyaku.n-ee': note(
    '時間がねえんだ',
    ['说明情况、强调，等于「の」', '没时间啊'],
    ['Explains or insists, like の', 'There’s no time, you see'],
  ),
  'shukuyaku.nakya-soon': note(
    'もう行かなきゃ、遅れる',
    ['得……、必须……：后半句省掉了', '得走了，要迟到了'],
    ['Must, have to: the second half is left out', 'I’ve got to go, I’ll be late'],
  ),
  'shukuyaku.nakya': note(
    'もう行かなきゃ',
    ['得……、必须……：后半句常省掉', '得走了'],
    ['Must, have to: the second half is often left out', 'I’ve got to go'],
  ),
  'shukuyaku.nakya-if': note(
    '言わなきゃよかった',
    ['如果不……、要不是……', '不说就好了'],
    ['If not; if it weren’t for', 'I shouldn’t have said it'],
  ),
  'shukuyaku.te-shimaou': note(
    '食べちゃえ',
    ['干脆……吧、……掉算了', '吃掉算了'],
    ['To go ahead and do it, to get it over with', 'Just eat it'],
  ),
  'shukuyaku.te-inaide': note(
    '見てないで手伝え',
    ['别光……、不要一直……', '别光看着，来帮忙'],
    ['Don’t just …; don’t keep …', 'Don’t just stand there, help me'],
  ),
  'shukuyaku.te-inai': note(
    'まだ食べてない',
    ['没……、还没……；不……', '还没吃'],
    ['Hasn’t … (yet); isn’t …ing', 'I haven’t eaten yet'],
  ),
  'shukuyaku.te-ireba': note(
    '知ってりゃ行かなかった',
    ['如果……的话', '早知道就不去了'],
    ['If', 'If I’d known, I wouldn’t have gone'],
  ),
  'shukuyaku.n-noja-nai': note(
    '泣くんじゃない',
    ['不许……、别……', '别哭'],
    ['Don’t …', 'Don’t cry'],
  ),
  'shukuyaku.ja-arumaishi': note(
    '子供じゃあるまいし',
    ['又不是……', '又不是小孩子'],
    ['It’s not as if …', 'You’re not a child any more'],
  ),
  'shukuyaku.ou-janai': note(
    '飲もうじゃないか',
    ['……吧！提议大家一起', '来喝一杯吧'],
    ['Let’s …! Invites everybody', 'Let’s have a drink'],
  ),
  'shukuyaku.nja-fear': note(
    '裏切ったんじゃ…',
    ['该不会……吧：担心或怀疑', '该不会背叛了吧'],
    ['Couldn’t it be that …? Worries or suspects', 'Don’t tell me he’s betrayed us'],
  ),
  'shukuyaku.te-nja-nai-ka': note(
    '震えてんじゃねえか',
    ['不是在……吗！', '你不是在发抖吗'],
    ['But you are …!', 'But you’re shaking'],
  ),
  'shukuyaku.ja-nai-q': note(
    'あの人じゃない？',
    ['不是……吗？、是不是……', '是不是那个人'],
    ['Isn’t it …?', 'Isn’t it him?'],
  ),
  'shukuyaku.ja-nai-noun': note(
    'いい奴じゃないか',
    ['……嘛、不是……吗：不是否定，想让对方同意', '他人不错嘛'],
    ['…, isn’t it? Not a “no”: hopes that the other agrees', 'He’s a good guy, isn’t he?'],
  ),
  'shukuyaku.ja-nai-ka': note(
    'いいじゃないか',
    ['……嘛、不是……吗：不是否定，想让对方同意', '不是挺好嘛'],
    ['…, isn’t it? Not a “no”: hopes that the other agrees', 'That’s fine, isn’t it?'],
  ),
  'shukuyaku.noun-ja': note(
    'ここじゃ話せない',
    ['等于「では」：后面多接“不行”“不够”', '在这儿没法说'],
    [
      'Stands for では: “with this”, “here”; mostly followed by what won’t do',
      'We can’t talk here',
    ],
  ),
  'shukuyaku.ou-short': note(
    'もう寝よ',
    ['……吧：「う」省掉了', '睡觉吧'],
    ['Let’s; I think I’ll …: without its う', 'Time for bed'],
  ),
  'shukuyaku.sorya': note(
    'そりゃそうだ；こりゃひどい',
    ['那、这：「それは」「これは」「あれは」连读', '那当然；这太过分了'],
    ['それは, これは and あれは run together', 'Of course；This is too much'],
  ),
  'shukuyaku.te-shimau': note(
    '食べちゃった',
    ['……掉、……完；不小心……了；也带埋怨或打趣', '吃掉了'],
    ['To end up doing: completely, by accident or to one’s regret; also teases', 'I ate it all'],
  ),
  'shukuyaku.de-shimau': note(
    '死んじゃうよ',
    ['……掉、……完；不小心……了；也带埋怨或打趣', '会死的'],
    ['To end up doing: completely, by accident or to one’s regret; also teases', 'I’ll die'],
  ),
  'shukuyaku.te-wa': note(
    '食べちゃだめ',
    ['……的话（就不行）：后面多接“不行”，合起来是“不能……”', '不能吃'],
    ['If one does …; with だめ or いけない behind it, must not …', 'You mustn’t eat it'],
  ),
  'shukuyaku.de-wa-verb': note(
    '飲んじゃだめ',
    ['……的话（就不行）：后面多接“不行”，合起来是“不能……”', '不能喝'],
    ['If one does …; with だめ or いけない behind it, must not …', 'You mustn’t drink it'],
  ),
  'shukuyaku.te-n': note(
    '何してんの；知ってんだ',
    ['在……呢、……着呢；也说已经……了的状态', '在干嘛；我知道'],
    ['Is …ing; also a state that lasts, as in “is broken”', 'What are you doing?；I know'],
    {
      ているんだ: 'ているのだ',
      ているんじゃ: 'ているのでは',
      ているんで: 'ているので',
      ているんですか: 'ているのですか',
      でいるんだ: 'でいるのだ',
      でいるんじゃ: 'でいるのでは',
      でいるんで: 'でいるので',
    },
  ),
  'shukuyaku.te-iru': note(
    '何してる？；壊れてる',
    ['正在……、……着；也说已经……了的状态', '在做什么；坏了'],
    ['Is …ing; also a state that lasts, as in “is broken”', 'What are you doing?；It’s broken'],
  ),
  'shukuyaku.de-iru': note(
    '本読んでる；死んでる',
    ['正在……、……着；也说已经……了的状态', '在看书；死了'],
    ['Is …ing; also a state that lasts, as in “is broken”', 'I’m reading a book；He’s dead'],
  ),
  'shukuyaku.hottoku': note(
    'ほっといて',
    ['别管，放着不理', '别管我'],
    ['To leave alone', 'Leave me alone'],
  ),
  'shukuyaku.te-oku': note(
    '買っといて',
    ['事先……好；先……着', '先买好'],
    ['To do something ahead of time, or for the time being', 'Buy some beforehand'],
  ),
  'shukuyaku.de-oku': note(
    '読んどくね',
    ['事先……好；先……着', '我先看看'],
    ['To do something ahead of time, or for the time being', 'I’ll read it beforehand'],
  ),
  'shukuyaku.te-icchau': note(
    '置いてっちゃうよ',
    ['……走了、……掉了：「ていってしまう」缩成的', '我可把你扔下走了啊'],
    ['Go and do for good: ていってしまう run together', 'I’ll leave without you'],
  ),
  'shukuyaku.te-iku': note(
    '持ってくね',
    ['……去、……走；……下去；……再走', '我带去'],
    ['To do something and then go, or take along; also to go on doing', 'I’ll bring it along'],
  ),
  'shukuyaku.reba-rya': note(
    '見りゃ分かる',
    ['如果……的话', '看了就知道'],
    ['If', 'You’ll know when you see it'],
  ),
  'shukuyaku.kereba-kerya': note(
    '安けりゃ買う',
    ['如果……的话', '便宜就买'],
    ['If it is …', 'I’ll buy it if it’s cheap'],
  ),
  'shukuyaku.n-node': note('忙しいんで', ['因为……', '因为忙'], ['Because', 'Because I’m busy']),
  'shukuyaku.n-noja': note(
    '帰ったんじゃない？',
    ['问的时候是“不是……吗”，否则是“并不是……”', '不是回去了吗'],
    ['Isn’t it that …? in a question, else “it isn’t that …”', 'Didn’t he go home?'],
  ),
  'shukuyaku.n-noda': note(
    'もう決めたんだ',
    ['是……的：告诉对方情况或理由', '我已经决定了'],
    ['Tells a reason or how things are', 'I’ve made up my mind'],
  ),
  'shukuyaku.n-no': note(
    'どうしたんですか',
    ['……的、……呢：问或说明情况', '怎么了'],
    ['Asks for or gives an explanation', 'What’s wrong?'],
  ),
  'shukuyaku.ssu': note(
    '大丈夫っす',
    ['男性对前辈用的半敬语', '没问题'],
    ['Halfway polite: です of young men to those above them', 'I’m fine'],
  ),
  'shukuyaku.nsu': note(
    '違うんすよ',
    ['是……的：说明情况，男性对前辈用', '不是的'],
    ['Explains, halfway politely: from young men to those above them', 'No, it’s not like that'],
    'のです',
  ),
  'shukuyaku.ja-nai-praise': note(
    '素敵じゃない',
    ['不是挺……的嘛：其实是在夸', '多漂亮啊'],
    ['But that’s …! Really a compliment', 'How lovely'],
  ),
  'shukuyaku.ja-nai': note(
    '一人じゃない',
    ['不是……、不……', '不是一个人'],
    ['Is not', 'I’m not alone'],
  ),
  'shukuyaku.jaa': note('じゃあ、また', ['那么、那', '那回头见'], ['Well then', 'See you, then']),
  'shukuyaku.ieba-ya': note(
    'そう言やいいのに',
    ['要是说……', '这么说不就好了'],
    ['If only one would say', 'You could just say so'],
  ),
  'shukuyaku.ya-shinai': note(
    '分かりゃしない',
    ['根本不……', '根本不会懂'],
    ['Not … at all', 'They’ll never understand'],
  ),
  'shukuyaku.n-chi': note(
    '俺んち',
    ['……的；「んち」合起来是“……家”', '我家'],
    ['Somebody’s; with ち, somebody’s home', 'My place'],
  ),
  'shukuyaku.te-ageru': note(
    '教えたげる',
    ['为别人……', '我教你'],
    ['To do for somebody', 'I’ll teach you'],
  ),
  'shukuyaku.sonna-n': note(
    'そんなん知らない',
    ['……的东西、……的事', '那种事我不知道'],
    ['A … thing, a … matter', 'How should I know that?'],
  ),
  'shukuyaku.n-nasai': note(
    '上がんなさい',
    ['……吧：大人对孩子温和的命令，り 变成了 ん', '进来吧'],
    ['Do …: a gentle command, as to a child, with り as ん', 'Come on in'],
  ),
  'shukuyaku.n-runo': note(
    '気をつけんのよ',
    ['る 变成 ん，意思不变，别听成“不”', '要小心哦'],
    ['る has become ん; the meaning is the same, it’s no “not”', 'Be careful now'],
  ),
  'shukuyaku.n-runa': note(
    '忘れんなよ',
    ['别……：る 变成了 ん，な 是禁止', '别忘了'],
    ['Don’t …: る has become ん, and な forbids', 'Don’t forget'],
  ),
  'shukuyaku.tacha': note(
    '俺たちゃ仲間だ',
    ['……们', '我们是伙伴'],
    ['We, you, they: たちは run together', 'We’re friends'],
  ),
  'shukuyaku.ssho': note(
    '違うっしょ',
    ['……吧，年轻人常用', '不对吧'],
    ['…, right? Mostly from young people', 'That’s not it, is it?'],
  ),
  'shukuyaku.ba-yaa': note(
    '行きゃあいいんだろ',
    ['如果……的话', '我去总行了吧'],
    ['If', 'So I’ll go, are you happy now?'],
  ),
  'shukuyaku.ou-kka': note(
    'そろそろ行こっか',
    ['……吧？提议一起做', '差不多走吧'],
    ['Shall we …?', 'Shall we get going?'],
  ),
  'shukuyaku.ru-kara': note(
    '連絡すっから',
    ['る 变成停顿，意思不变：すっから 就是 するから', '我会联系你'],
    ['る has become a short stop; the meaning is the same', 'I’ll be in touch'],
  ),
  'shukuyaku.n-natte': note(
    '無理すんなって',
    ['别……啦：る 变成了 ん，な 是禁止，って 是催促', '别逞强啦'],
    ['Don’t …, come on: る has become ん, な forbids and って urges', 'Don’t overdo it'],
  ),
  'shukuyaku.iru-n': note(
    '誰かいんのか',
    ['在、有：「いる」说成了「いん」，不是否定', '有人在吗'],
    ['To be there: いる has become いん; it’s no “not”', 'Is somebody there?'],
  ),
  'shukuyaku.cha-inai': note(
    'まだ終わっちゃいない',
    ['根本没……、并不……', '还没完呢'],
    ['Not … at all, by no means', 'It’s not over yet'],
  ),
  'shukuyaku.ten-janai': note(
    '馬鹿言ってんじゃないわよ',
    ['少……、别……', '少说傻话'],
    ['Stop …, don’t …', 'Stop talking nonsense'],
  ),
  'shukuyaku.ya-shinai-stem': note(
    '電話しても出やしない',
    ['根本不……', '打电话也根本不接'],
    ['Not … at all', 'I call, but nobody ever answers'],
  ),
  'shukuyaku.sasu': note(
    '食わしてくれ',
    ['让……：「せて」说成「して」', '给我口饭吃'],
    ['To let, to make: せて has become して', 'Let me eat'],
  ),
  'shukuyaku.nja-if': note(
    '来ないんじゃ、仕方ない',
    ['要是……的话（就不好办了）', '不来的话也没办法'],
    ['If that’s how it is, then …', 'If he’s not coming, there’s nothing we can do'],
  ),
  'shukuyaku.kan': note(
    '忘れたら怒るかんな',
    ['因为……、……哦：「から」说快了', '忘了我可要生气'],
    ['Because; mind you: から said quickly', 'I’ll be angry if you forget'],
  ),
  'shukuyaku.aru-n': note(
    '熱あんの？',
    ['有：「ある」说成了「あん」', '发烧了吗'],
    ['There is: ある has become あん', 'Have you got a fever?'],
  ),
  'shukuyaku.toke-tte': note(
    'やめとけって；やめとく',
    ['还是……吧、还是……为好', '我劝你还是算了；我还是算了'],
    ['It’s better to …, better not', 'You’d better not；I think I’ll pass'],
  ),
} satisfies NotesByRule;
