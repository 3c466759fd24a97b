// no-i18n: study notes in the languages of their readers
// Single words of young people, the net and the underworld.
import { type NotesByRule, note } from './note';

/**
 * Both 'zokugo.katsu' and 'zokugo.misc' are entries of their own beside the longer ids that start
 * with them: the first explains job hunting, the second looking things up online. Nothing here
 * falls back from 'zokugo.katsu.kon' to 'zokugo.katsu', so a new longer id needs a complete note.
 * Three entries pass a written form: ぱねえ, あーね and とりま. For the last, the English note is written
 * 'ひとまず', mean 'For now, first of all' and ex 'とりま行こう＝Let’s just go'. An id that RuleId does not
 * know is rejected by satisfies, so renaming a rule means renaming its key here.
 */
export const slang = {
  'zokugo.katsu': note(
    '就活が終わった',
    ['找工作', '找工作结束了'],
    ['Looking for a job, mostly the first one after school', 'I’m done with job hunting'],
  ),
  'zokugo.katsu.oshi': note(
    '休みは推し活',
    ['支持自己喜欢的偶像或角色', '休息日去追星'],
    ['Supporting one’s favourite star or character', 'I spend my days off being a fan'],
  ),
  'zokugo.katsu.kon': note(
    '婚活パーティー',
    ['找结婚对象', '相亲派对'],
    ['Looking for somebody to marry', 'A matchmaking party'],
  ),
  'zokugo.katsu.ten': note(
    'こっそり転活中',
    ['换工作', '正悄悄找下家'],
    ['Looking for a new job while in one', 'Quietly looking for another job'],
  ),
  'zokugo.katsu.asa': note(
    '朝活にヨガ',
    ['早起学习或锻炼', '早起做瑜伽'],
    ['Using the early morning for study or exercise', 'Yoga before work'],
  ),
  'zokugo.katsu.shuu': note(
    '終活を始めた',
    ['为身后事做准备', '开始准备身后事了'],
    [
      'Putting one’s affairs in order before the end of life',
      'I’ve begun to put my affairs in order',
    ],
  ),
  'zokugo.katsu.nin': note(
    '妊活している',
    ['备孕', '在备孕'],
    ['Trying for a baby', 'We’re trying for a baby'],
  ),
  'zokugo.katsu.ho': note(
    '保活が大変',
    ['给孩子找托儿所', '找托儿所真难'],
    ['Looking for a nursery place for one’s child', 'Finding a nursery is hard work'],
  ),
  'zokugo.katsu.on': note(
    '温活で冷え性が治った',
    ['让身体保持温暖的习惯', '靠保暖治好了手脚冰凉'],
    ['Habits that keep the body warm', 'Keeping warm cured my cold hands and feet'],
  ),
  'zokugo.katsu.chou': note(
    'ヨーグルトで腸活',
    ['调理肠胃的习惯', '喝酸奶调理肠胃'],
    ['Eating and living for a healthy gut', 'Yoghurt for my gut'],
  ),
  'zokugo.katsu.bi': note(
    '夏までに美活',
    ['让自己变美', '夏天前变美'],
    ['Working on one’s looks', 'Getting beautiful by summer'],
  ),
  'zokugo.katsu.koi': note(
    '恋活アプリ',
    ['找对象', '交友软件'],
    ['Looking for a boyfriend or girlfriend', 'A dating app'],
  ),
  'zokugo.katsu.papa': note(
    'パパ活してたの？',
    ['陪年长男性约会换钱', '你在跟大叔约会赚钱？'],
    ['Going out with older men for money', 'You went out with older men for money?'],
  ),
  'zokugo.katsu.poi': note(
    'ポイ活で旅行',
    ['攒积分', '攒积分去旅行'],
    ['Collecting loyalty points', 'A trip paid for with points'],
  ),
  'zokugo.katsu.ota': note(
    'オタ活に忙しい',
    ['追自己的爱好（动漫等）', '忙着追动漫'],
    ['Living one’s fan hobby: anime, games and the like', 'Busy with my anime'],
  ),
  'zokugo.misc': note(
    'ググってみれば？',
    ['上网搜', '上网搜一下呗'],
    ['To look up online, to google', 'Why don’t you google it?'],
  ),
  'zokugo.misc.panai': note(
    'あいつマジぱねえ',
    ['不得了、超厉害', '那家伙真不得了'],
    ['Unbelievable, off the scale', 'He’s unbelievable'],
    '並外れている',
  ),
  'zokugo.misc.kokuru': note(
    '昨日告られた',
    ['表白', '昨天被表白了'],
    [
      'To tell somebody that one is in love with them',
      'Somebody told me yesterday that they’re in love with me',
    ],
  ),
  'zokugo.misc.riajuu': note(
    'リア充め',
    ['有对象、有朋友、日子过得精彩的人', '可恶的人生赢家'],
    ['Somebody with a partner, friends and a full life', 'Damn those happy people'],
  ),
  'zokugo.misc.hiria': note(
    'どうせ非リアだよ',
    ['没对象也没安排的人', '反正我没对象'],
    ['Somebody with no partner and no plans', 'I’m single with no life, I know'],
  ),
  'zokugo.misc.inkya': note(
    '俺、陰キャだから',
    ['内向、不合群的人', '我性格内向'],
    ['A quiet, withdrawn person', 'I’m the gloomy type'],
  ),
  'zokugo.misc.youkya': note(
    '陽キャの集まり',
    ['外向、会来事的人', '一群社牛'],
    ['A cheerful, outgoing person', 'A bunch of party people'],
  ),
  'zokugo.misc.bazuru': note(
    '動画がバズった',
    ['在网上火起来', '视频火了'],
    ['To go viral', 'The video went viral'],
  ),
  'zokugo.misc.disuru': note(
    '俺のことディスってんの？',
    ['说坏话，损人', '你在损我？'],
    ['To run somebody down, to diss', 'Are you dissing me?'],
  ),
  'zokugo.misc.wanchan': note(
    'ワンチャン勝てる',
    ['说不定有戏', '说不定能赢'],
    ['Maybe, with a bit of luck: “one chance”', 'We might just win'],
  ),
  'zokugo.misc.donbiki': note(
    'みんなドン引きだった',
    ['被吓退，觉得太过分', '大家都吓到了'],
    ['Being put off, thinking that somebody has gone too far', 'Everybody was appalled'],
  ),
  'zokugo.misc.neochi': note(
    'ごめん、寝落ちした',
    ['聊着天、看着视频就睡着了', '抱歉，我睡着了'],
    ['Falling asleep in the middle of a chat or a video', 'Sorry, I dozed off'],
  ),
  'zokugo.misc.sorena': note(
    'それな！',
    ['就是说啊', '就是说啊'],
    ['Exactly! So true', 'So true!'],
  ),
  'zokugo.misc.ryo': note(
    'りょ！今行く',
    ['好的、收到：「了解」的简称，发消息时用', '收到，这就去'],
    ['Got it: short for 了解, mostly in messages', 'Got it, on my way'],
  ),
  'zokugo.misc.aane': note(
    'あーね、分かる',
    ['哦，这样啊', '哦，我懂'],
    ['Oh, I see', 'Oh right, I know what you mean'],
    'なるほど',
  ),
  'zokugo.misc.ikemen': note(
    'あの店員、イケメン',
    ['帅哥', '那个店员真帅'],
    ['A good-looking man', 'That shop assistant is gorgeous'],
  ),
  'zokugo.misc.iketeru': note(
    'その靴イケてるね',
    ['帅；时髦', '那双鞋真潮'],
    ['Cool, stylish', 'Those shoes look cool'],
  ),
  'zokugo.misc.kireru': note(
    '親父がキレた',
    ['发火', '我爸发火了'],
    ['To lose one’s temper', 'Dad lost it'],
  ),
  'zokugo.misc.buchigire': note(
    '部長がブチギレ',
    ['气炸了', '部长气炸了'],
    ['Being absolutely furious', 'The boss is furious'],
  ),
  'zokugo.misc.hamaru': note(
    '韓国ドラマにハマった',
    ['迷上', '迷上了韩剧'],
    ['To get hooked on something', 'I’m hooked on Korean dramas'],
  ),
  'zokugo.misc.pakuru': note(
    'アイデアをパクられた',
    ['偷；抄袭', '点子被人抄了'],
    ['To steal; to copy somebody’s work', 'Somebody stole my idea'],
  ),
  'zokugo.misc.saboru': note(
    '授業サボった',
    ['偷懒；翘课', '翘课了'],
    ['To skip school or work, to slack off', 'I skipped class'],
  ),
  'zokugo.misc.bibiru': note(
    'ビビってんの？',
    ['害怕；怂', '你怂了？'],
    ['To get scared, to chicken out', 'Are you scared?'],
  ),
  'zokugo.misc.tenparu': note(
    '面接でテンパった',
    ['慌了手脚', '面试时慌了'],
    ['To panic, to lose one’s head', 'I panicked in the interview'],
  ),
  'zokugo.misc.ganmi': note('ガン見すんなよ', ['盯着看', '别盯着看'], ['Staring', 'Don’t stare']),
  'zokugo.misc.bakusui': note(
    '昼まで爆睡してた',
    ['睡得死死的', '一直睡到中午'],
    ['Sleeping like a log', 'I slept like a log till noon'],
  ),
  'zokugo.misc.kamitaiou': note(
    '店員さんが神対応',
    ['服务好得没话说', '店员太贴心了'],
    ['Wonderful service, literally “divine”', 'The staff were wonderful'],
  ),
  'zokugo.misc.shiotaiou': note(
    '塩対応された',
    ['爱理不理', '人家对我爱理不理'],
    ['A cold reception, literally “salty”', 'They gave me the cold shoulder'],
  ),
  'zokugo.misc.doyagao': note(
    'そのドヤ顔やめろ',
    ['一脸得意', '别一脸得意'],
    ['A smug look', 'Wipe that smug look off your face'],
  ),
  'zokugo.misc.tameguchi': note(
    '先輩にタメ口？',
    ['不用敬语说话', '跟前辈不用敬语？'],
    [
      'Talking to somebody without polite forms, as to a friend',
      'No polite forms, to somebody older?',
    ],
  ),
  'zokugo.misc.komyushou': note(
    '俺、コミュ障なんで',
    ['不会和人打交道的人', '我不会跟人打交道'],
    ['Somebody who is hopeless at talking to people', 'I’m hopeless with people'],
  ),
  'zokugo.misc.menhera': note(
    '元カノがメンヘラで',
    ['情绪不稳、很依赖人的人', '前女友情绪不稳'],
    ['Somebody clingy and emotionally unstable', 'My ex was clingy and unstable'],
  ),
  'zokugo.misc.kimoota': note(
    'キモオタって言うな',
    ['恶心的宅男，骂人的话', '别叫我死宅'],
    ['Creepy nerd, an insult', 'Don’t call me a creepy nerd'],
  ),
  'zokugo.misc.kurorekishi': note(
    'それは黒歴史だから',
    ['不想提起的丢人往事', '那是我的黑历史'],
    ['An embarrassing past that one would rather forget', 'I’d rather forget about that'],
  ),
  'zokugo.misc.torima': note(
    'とりま行こう',
    ['先这样；总之先', '先走吧'],
    ['For now, first of all', 'Let’s just go'],
    'ひとまず',
  ),
  'zokugo.misc.agepoyo': note(
    '今日はあげぽよ',
    ['心情超好（已经过时）', '今天超开心'],
    ['In high spirits; out of date by now', 'I’m so happy today'],
  ),
  'zokugo.misc.pien': note(
    '宿題忘れた、ぴえん',
    ['呜呜，好难过', '忘了作业，呜呜'],
    ['Boo-hoo, so sad', 'I forgot my homework, boo-hoo'],
  ),
  'zokugo.misc.mendoi': note(
    '着替えるのめんどい',
    ['麻烦', '懒得换衣服'],
    ['A pain, a bother', 'I can’t be bothered to change'],
  ),
  'zokugo.misc.kishoi': note(
    'きしょい虫',
    ['恶心', '恶心的虫子'],
    ['Gross, disgusting', 'A gross bug'],
  ),
  'zokugo.misc.muzui': note(
    'この問題むずい',
    ['难', '这题好难'],
    ['Hard, difficult', 'This question is hard'],
  ),
  'zokugo.misc.hazui': note(
    'はずい、見ないで',
    ['丢人、难为情', '好丢人，别看'],
    ['Embarrassing', 'Don’t look, it’s embarrassing'],
  ),
  'zokugo.misc.egui': note(
    '練習がエグい',
    ['狠；厉害得过分', '训练太狠了'],
    ['Brutal; insanely good', 'Training is brutal'],
  ),
  'zokugo.misc.charai': note(
    'チャラい男',
    ['轻浮', '轻浮的男人'],
    ['Of a flirt: flashy, not serious', 'A player'],
  ),
  'zokugo.misc.shoboi': note(
    'しょぼい店だな',
    ['寒酸、差劲', '真是家寒酸的店'],
    ['Shabby, lame', 'What a shabby place'],
  ),
  'zokugo.misc.sekoi': note(
    'せこいやつ',
    ['小气、抠门', '小气鬼'],
    ['Stingy, petty', 'A cheapskate'],
  ),
  'zokugo.misc.choroi': note(
    'ちょろいもんだ',
    ['太容易、好对付', '小菜一碟'],
    ['Too easy; easily won over', 'Piece of cake'],
  ),
  'zokugo.misc.darui': note(
    'ダルい、帰りたい',
    ['懒得动、没劲', '没劲，想回家'],
    ['Can’t be bothered; a drag', 'What a drag, I want to go home'],
  ),
  'zokugo.misc.musho': note(
    'ムショ帰り',
    ['监狱', '蹲过监狱的人'],
    ['Prison', 'Somebody just out of prison'],
  ),
  'zokugo.misc.satsu': note(
    'サツが来た',
    ['警察，坏人的说法', '条子来了'],
    ['The police, as crooks call them', 'The cops are here'],
  ),
  'zokugo.misc.deka': note(
    'デカのカン',
    ['刑警', '刑警的直觉'],
    ['A detective', 'A detective’s instinct'],
  ),
  'zokugo.misc.yaku': note('ヤクの売人', ['毒品', '毒贩'], ['Drugs', 'A drug dealer']),
  'zokugo.misc.dachi': note(
    'あいつはダチだ',
    ['哥们儿', '他是我哥们儿'],
    ['A mate, a buddy', 'He’s my mate'],
  ),
  'zokugo.misc.pashiri': note(
    '俺はパシリじゃない',
    ['跑腿的', '我不是跑腿的'],
    ['Somebody who is made to run errands', 'I’m not your errand boy'],
  ),
  'zokugo.misc.katsuage': note(
    'カツアゲされた',
    ['勒索钱财', '被人勒索了'],
    ['Shaking somebody down for money', 'Somebody shook me down'],
  ),
  'zokugo.misc.shikato': note(
    'シカトすんなよ',
    ['不理人', '别不理我'],
    ['Ignoring somebody on purpose', 'Don’t ignore me'],
  ),
  'zokugo.misc.chikuru': note(
    '先生にチクった',
    ['告密', '向老师告了状'],
    ['To tell on somebody', 'He told the teacher'],
  ),
  'zokugo.misc.bakkureru': note(
    'バイトをバックレた',
    ['溜走、开溜', '打工直接不去了'],
    ['To clear off, not to show up', 'I just didn’t turn up for work'],
  ),
  'zokugo.misc.zurakaru': note(
    'ずらかるぞ',
    ['溜走', '快溜'],
    ['To clear off, to run for it', 'Let’s get out of here'],
  ),
  'zokugo.misc.yarakasu': note(
    'またやらかした',
    ['搞砸、闯祸', '又闯祸了'],
    ['To mess up', 'I’ve messed up again'],
  ),
  'zokugo.misc.tsunda': note(
    'これ詰んだわ',
    ['完蛋了', '这下完了'],
    ['It’s all over, there’s no way out', 'Well, that’s it, I’m finished'],
  ),
  'zokugo.misc.ikiru': note(
    'イキってんじゃねえ',
    ['装厉害', '少装厉害'],
    ['To act tough', 'Stop acting tough'],
  ),
  'zokugo.misc.gasa': note(
    '明日ガサ入れだ',
    ['抄家搜查', '明天去搜查'],
    ['A police search of somebody’s home', 'We raid the place tomorrow'],
  ),
  'zokugo.misc.gase': note(
    'ガセだったら許さねえ',
    ['假消息', '要是假的饶不了你'],
    ['False information', 'If that’s a lie, you’ll pay for it'],
  ),
  'zokugo.misc.bokoru': note(
    'ボコられた',
    ['揍', '被揍了'],
    ['To beat somebody up', 'I got beaten up'],
  ),
  'zokugo.misc.chari': note(
    'チャリで来た',
    ['自行车', '骑车来的'],
    ['A bicycle', 'I came by bike'],
  ),
  'zokugo.misc.sotsuaru': note(
    '卒アル見せて',
    ['毕业相册', '给我看看毕业相册'],
    ['A school yearbook: short for 卒業アルバム', 'Show me your yearbook'],
  ),
} satisfies NotesByRule;
