import { readFile } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { tokenizeLine } from '../../../../src/text/analyser';
import { glossesFor } from '../../../../src/text/glossTable';
import { createJapaneseLookup } from '../../../../src/text/lookup';
import { mergeTokensIntoWords } from '../../../../src/text/words';
import { nodeAnalyser } from '../../../../tools/nodeAnalyser';
import { buildWordCardData } from './japaneseCard';
import { lookUpJapanese } from './lookUpJapanese';

const dict = new URL('../../../../dict/', import.meta.url);
const { entries } = JSON.parse(await readFile(new URL('zh-gloss.json', dict), 'utf8'));
const glosses = new Map<string, string[]>(Object.entries(entries));
const answer = createJapaneseLookup(
  async () => new Response(await readFile(new URL('jmdict-lite.json.gz', dict))),
);
const analyser = await nodeAnalyser();

async function find(text: string, clicked: string, readsChinese = true) {
  const tokens = tokenizeLine(analyser, text);
  const words = mergeTokensIntoWords(tokens);
  const word = words.find(({ end }) => end > text.indexOf(clicked));
  if (!word) throw new Error(`No ${clicked} in ${text}`);
  return lookUpJapanese({ words, tokens }, word, {
    findEntries: async (queries) => (await answer(queries)).results ?? [],
    glossMany: (asked) => asked.map(({ lemma, reading }) => glossesFor(glosses, lemma, reading)),
    readsChinese,
  });
}

/** The word that the card shows for the clicked text, and its first Chinese sense. */
async function look(text: string, clicked: string) {
  const found = await find(text, clicked);
  return `${found.word.lemma} ${found.zh[0] ?? ''}`;
}

test.each([
  // The whole word, wherever it is clicked.
  ['明日は母の誕生日だ', '日だ', '誕生日 生日'],
  ['ごめん、待った？', '待った', '待つ 等'],
  ['彼もそう言ってた', '言って', '言う 说'],
  ['ある学生さんが来た', 'ある', 'ある 某个'],
  ['しょうがなかったんだ', 'しょうが', 'しょうがない 没办法'],
  ['そんなのありえない', 'ありえ', 'ありえない 不可能'],
  ['お大事に。', 'お', 'お大事に 请保重'],
  ['気にしてないよ', '気', '気にする 介意'],
  ['もう遅いかもしれない', 'しれ', 'かもしれない 也许'],
  ['めをとじて', 'め', '目をとじる 闭上眼睛'],
  ['くすりをのんで', 'のんで', 'のむ 吃'],
  ['早くしないと遅刻する', 'と', 'と 一…就'],
  ['雨のあとに、にじがかかる', 'に、', 'に 在'],
  // A phrase whose words stand apart, but no two words that only could be one.
  ['新人の面倒、しばらく見てやって', '面倒', '面倒を見る 照顾'],
  ['犬の面倒は自分で見なさい', '見', '面倒を見る 照顾'],
  ['気、悪くした？', '悪', '気を悪くする 不高兴'],
  ['原因は故障とみられています', 'みられ', 'とみられる 据认为'],
  ['手、ちょっと出して', '手', '手 手'],
  // Who fears something is not frightful.
  ['お化けが怖かった', '怖', '怖い 害怕'],
  ['怖い話を聞いた', '怖', '怖い 可怕'],
  ['消えかけた灯り', '消え', '消えかける 快要熄灭'],
  // Only where it is that word.
  ['今日はいい天気だ', '今日', '今日 今天'],
  ['雨降りそうだよ', '雨', '雨 雨'],
  ['彼女は知っていた', '知', '知る 知道'],
  ['これを指定している', 'し', '指定 指定'],
  ['挨拶くらいしろ', 'くらい', 'くらい 至少'],
  ['誰かに後をつけられている', '後', '後をつけられる 被跟踪'],
  // A number with its counter.
  ['車を二台買った', '台', '二台 两辆'],
  ['11日に会おう', '11', '11日 11号'],
  ['三日前から寝ている', '日', '三日 三天'],
  ['三日かかった', '日', '三日 三天'],
  ['これで二回目だ', '二', '二回目 第二次'],
  ['三列目の席', '三', '三列目 第三列'],
  ['一通り目を通した', '一', '一通り 大致'],
  ['駅前の二丁目', '二', '二丁目 二丁目'],
  // Written in kana, it goes by the same neighbours.
  ['お前のことみなおしたよ', 'みなおし', 'みなおす 刮目相看'],
  ['約束をはたす', 'はたす', 'はたす 履行'],
  ['うでがいたい', 'うで', '腕 手臂'],
  ['えきがあった', 'えき', '駅 车站'],
  ['はなをかんで', 'はな', '鼻をかむ 擤鼻涕'],
  ['はやくかえって', 'かえって', 'かえる 回去'],
  ['早く見てくれ', '見', '見る 看'],
  ['道のはしを歩く', 'はし', '端 边缘'],
  ['おもちゃをかった', 'かっ', '買う 买'],
  ['もう行こうではないか', 'こう', '行く 走'],
  // Not tired.
  ['また嘘をつかれた', 'つか', '嘘をつく 撒谎'],
  // Not 痰.
  ['ずっと待ってたんだ', 'たん', '待つ 等'],
  // No adverbs and no calls.
  ['ベルを押しても出ない', '押し', '押す 按响'],
  ['この本には絵がある', '本', '本 书'],
  ['見識のある人だ', '人', '人 人'],
  ['さっきの話だけど', 'さっき', 'さっき 刚才'],
  ['今どこにいんの？', 'いん', 'いる 在'],
  ['帰ろうとすんな', 'すん', 'する 想要'],
  ['まだ決まってないよ', '決まっ', '決まる 决定'],
  ['嫌いになるほど食べた', 'なる', 'なる 变成'],
  ['進展があったら教えて', 'あった', 'ある 有'],
  // Told by lines of ours that are like this one.
  ['長年組んできた相棒だ', '組', '組む 搭档'],
  ['生卵をご飯にかける', 'かける', 'かける 浇'],
  ['卵を買いに来た', '来', '来る 来'],
  // Not somebody's name.
  ['時間のロスが多い', 'ロス', 'ロス 损失'],
  ['三年ぶりに会った', 'ぶり', '三年ぶり 时隔三年'],
  ['二、三日待って', '三', '二、三日 两三天'],
  ['五人中三人が来た', '三', '三人 三个人'],
  ['五回裏の攻撃だ', '回', '五回 第五局'],
  // An お has no meaning of its own.
  ['お箸をください', 'お', 'お箸 筷子'],
  ['何をお持ちですか', 'お', '持つ 拿'],
  ['先生はお帰りになりました', 'お帰り', '帰る 回去'],
  ['命に代えてもお守りします', '守り', '守る 保护'],
  ['お守りを買った', '守り', 'お守り 护身符'],
  ['お釣りください', 'お釣り', 'お釣り 找零'],
  // Its first half alone says the opposite.
  ['昼ご飯を食べ損ねた', '食べ', '食べ損ねる 没吃成'],
  ['財布にお金しかない', 'お金', 'お金 钱'],
  ['映画を借り損ねた', '損ね', '借り損ねる 没借成'],
  ['声をかけそびれた', 'そびれ', '声をかけそびれる 没打招呼成'],
  ['値段が高すぎる', '高', '高すぎる 太贵'],
  ['通知が鳴りやまない', '鳴り', '鳴りやまない 响个不停'],
  // Its particle may be missing.
  ['弟とは口きかない', 'きか', '口をきく 说话'],
  ['これ読んだの？', 'の', 'の 吗'],
  ['地元帰ったら連絡して', '地元', '地元 老家'],
  ['時間守れよ', '守れ', '守る 遵守'],
  ['ちょっと車止めて', '止め', '止める 停'],
  // Blanks tell where phrases begin, and nothing else; neighbours tell which word of a sound is meant.
  ['てを つないで あるこう', 'て', '手をつなぐ 牵手'],
  ['はしを わたりました', 'はし', '橋 桥'],
  ['はしで たべます', 'はし', '箸 筷子'],
  ['ねむって しまいました', 'ねむって しまいました', 'ねむる 睡觉'],
  ['いぬを かって いる', 'かって いる', '飼う 养'],
  ['いびきかいてたよ', 'かい', '掻く 打'],
  // Men's ねえ and ん for ない
  ['しょうがねえな', 'しょうが', 'しょうがない 没办法'],
  ['お前には頭が上がらん', '頭', '頭が上がらない 抬不起头'],
  ['友達と京都に行く', 'に', 'に 到'],
  ['先生に褒められた', 'に', 'に 被'],
  ['栗を拾いに、山へ行った', 'に', 'に （表示目的）'],
  ['友達が上手なピアノが弾きたい', 'が弾', 'が （表示对象）'],
  ['友達ができた', 'が', 'が （提示主语）'],
  ['準備で大忙しだ', 'で', 'で 因为'],
  ['もうお前の面倒は見ない', 'もう', 'もう 再也（不）'],
  ['母さんには言わないで', 'に', 'に 对'],
  ['電車で来た', 'で', 'で 坐'],
  ['海外でも高く評価される', 'で', 'で 在'],
  ['じょうぶな箱', 'じょうぶ', 'じょうぶ 结实'],
  ['かみなりがゴロゴロいう', 'ゴロゴロ', 'ゴロゴロ 轰隆隆'],
  ['人によると思う', 'よる', 'よる 因…而异'],
  ['すきなたべものはなんですか', 'なん', 'なん 什么'],
  ['兄は医者で、姉は弁護士だ', 'で', 'で 是'],
  ['くやんでもしかたない', 'しかた', 'しかたない 没用'],
  ['みなさん、おげんきですか', 'おげんき', 'お元気ですか 你好吗'],
  ['来春をめどに着工する', 'に', 'に （以…）为'],
  ['ふしぎなおしろ', 'な', 'だ …的'],
  ['何も言わずに帰った', 'に', 'に （不、没…）就'],
  ['それはねえ、こうするの', 'それ', 'それは 那是'],
  ['話になんない', '話', '話にならない 不值一提'],
  ['腕の立つ剣士', '腕', '腕が立つ 有本领'],
  // Calls that sound like verbs and evenings
  ['うむ、よかろう', 'うむ', 'うむ 嗯'],
  ['ばんざーい！', 'ばん', 'ばんざい 万岁'],
  // Stammers and headlines
  ['ち、違うよ！', 'ち', '違う 不对'],
  ['米国務長官が来日した', '米', '米 美国'],
  ['今さら手を引けるか', '引ける', '手を引く 撒手不管'],
  ['凶器のメスは捨てた', 'メス', 'メス 手术刀'],
  ['血のついたシャツ', 'つい', 'つく 沾上'],
  ['杖をついて歩く', 'つい', 'つく 拄'],
  // What it means depends on the line.
  ['犬に噛まれたの', '噛ま', '噛む 被咬'],
  ['費用をカットする', 'カット', 'カット 削减'],
  ['傷はもう癒えた', '癒え', '癒える 痊愈'],
  ['彼は行くそうだ', 'そう', 'そう 听说'],
  ['寝る前に食べる', '前', '前 之前'],
  ['駅の前で待つ', '前', '前 前面'],
  ['今起きたところだ', 'ところ', 'ところ 刚刚'],
  ['とりあえず生二つで', '生', '生 生啤'],
  ['生で食べる', '生', '生 生的'],
  ['シャツに匂いが付いた', '付い', '付く 沾上'],
  ['単位を一つも落とせない', '落とせ', '落とせる 能挂掉'],
  ['着いたら連絡して', '着い', '着く 到达'],
  ['シャンプーの詰め替えを買った', '詰め', '詰め替え 替换装'],
  ['あの夏を覚えている', '覚え', '覚える 记得'],
  ['厳しい暑さが続く', '厳しい', '厳しい 厉害'],
  ['当ホテルは禁煙です', '当', '当ホテル 本酒店'],
  ['居心地がよかった', 'よかっ', '居心地がいい 舒适'],
  ['昨日は宿題できなかった', '宿題', '宿題できない 没法做作业'],
  ['猫は気持ちよさそうに眠る', 'さそう', '気持ちよい 舒服'],
  ['俺がなんとかする', 'する', 'なんとかする 想办法'],
  ['突き当たりに扉がある', '突き', '突き当たり 尽头'],
  ['聞き込みで分かった', '聞き込み', '聞き込み 走访调查'],
  ['だだをこねても買わない', 'こね', 'だだをこねる 撒泼耍赖'],
  ['震源の深さは十キロ', 'キロ', '十キロ 十公里'],
  ['深さ十キロで起きた', 'キロ', '十キロ 十公里'],
  ['彼女はびくっとして', 'し', 'する 做'],
  ['先行ってて', '行っ', '行く 去'],
  ['うしろを見ると、おとこがいた', 'うしろ', '後ろ 后面'],
  ['俺にどうしろって言うんだ', 'しろ', 'どうする 怎么办'],
  // Grammar does this here and that there.
  ['恐れがあるため、避難した', 'ため', 'ため 因为'],
  ['だれのぼうしかな', 'か', 'かな …呢'],
  ['楽しいなって思った', 'な', 'な 啊'],
  ['涙の数だけ強くなれる', 'だけ', 'だけ …多少（就）…'],
  ['急がなくたっていい', 'たって', 'たって 即使…也'],
  ['うちに泊まっていけば？', 'ば', 'ば （建议）…怎么样'],
  ['負けるもんか　まだ終わってない', 'もん', 'もん 绝不'],
  ['あの日から 時計は止まったままなんだ。', 'んだ', 'んだ （说明情况或理由）'],
  ['それって本当？', 'って', 'って 说到'],
  ['それでね、帰ったの', 'ね', 'ね （语气停顿）'],
  ['文句ばっかり言うな', 'ばっかり', 'ばっかり 净'],
  ['ゆっくり橋を渡る', 'を', 'を （经过的地方）'],
  ['村に旗が掲げられた', 'に', 'に 在'],
  ['監督に怒られた', 'に', 'に 被'],
  ['どこで買ったん？', 'ん', 'ん …呢'],
  ['俺から話しておく', 'から', 'から 由'],
  ['君のいない街', 'の', 'の （从句的主语）'],
  ['昨日の飲み会', 'の', 'の 的'],
  ['もう来ないでって', 'で', 'で 请不要'],
  ['よし、やるか', 'か', 'か …吧'],
  ['寒さで震える', 'で', 'で 因为'],
  // With blanks between words, as children's books have them.
  ['ぼくは はやく ねた ほうが いい', 'いい', 'ほうがいい 最好'],
  // Politely, too.
  ['問題ありません', 'あり', '問題ない 没问题'],
  ['話になりませんでした', '話', '話にならない 不值一提'],
  // What the line is about stands at its beginning.
  ['爪、伸びてるから切りなさい', '切り', '切る 剪'],
])('%s: %s is %s', async (text, clicked, shown) => {
  expect(await look(text, clicked)).toBe(shown);
});

test.each([
  ['ただいま停止中です', 'ただいま', 'presently'],
  ['ただいま！', 'ただいま', 'Here I am'],
  ['締め切りを延ばしてください', '延ば', 'to postpone'],
  ['今夜空いてる？', '空い', 'to be vacant'],
  ['もっとまけてくれない？', 'まけ', 'to reduce the price'],
  // By its other spelling, and by the verb that one can do.
  ['電気をつける', 'つけ', 'to turn on'],
  ['それは許せる', '許せ', 'to be able to forgive'],
])('%s: the first English sense of %s is "%s"', async (text, clicked, sense) => {
  const found = await find(text, clicked);
  const { data } = buildWordCardData(found.word, found, {
    hits: [],
    savedIds: new Set(),
    colors: {},
  });
  expect(data.entry?.senses[0]?.[0]).toMatch(sense);
});

test.each([
  ['もう帰るんだ', 'んだ', '句'],
  ['名前なんだっけ', 'っけ', '句'],
  ['ほんとに来た', 'ほんと', '副詞'],
  ['話しても仕方ない', '仕方', '形容詞'],
])('%s: what %s belongs to is a %s', async (text, clicked, pos) => {
  expect((await find(text, clicked)).word.pos).toBe(pos);
});

test.each([
  ['彼の肩を持つ気か', '肩', '肩を持つ to side with (someone)'],
  // No English is known of 最初から.
  ['最初から知っていた', '最初', '最初 beginning'],
])('%s: who reads no Chinese sees %s in English', async (text, clicked, shown) => {
  const { word, entry, zh } = await find(text, clicked, false);
  expect([`${word.lemma} ${entry?.senses[0]?.[0]}`, zh]).toEqual([shown, []]);
});
