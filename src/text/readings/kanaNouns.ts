import { isCounter, isPos, type Token } from '../token';
import { cheapest, recut } from './fix';
import { readTable } from './readTable';

/**
 * Short words that the analyser finds in kana, but takes for others or for parts of them, each with the
 * spelling that it is usually looked up under. The longer ones have their price in the analyser's table.
 */
const ANYWHERE = `
  あさ朝 あし足 あじ味 あに兄 いえ家 いと糸 うま馬 うみ海 えき駅 えだ枝 おに鬼 おや親 かべ壁 かわ川 くち口
  こし腰 そら空 たね種 つき月 なつ夏 にく肉 にもつ荷物 にわ庭 はね羽 はやし林 ひかり光 ふゆ冬 ほし星
  まえ前 まち町 みせ店 みち道 むら村 もり森 やね屋根 ゆめ夢`;

/** Elsewhere these are something else. */
const SOMEWHERE = readTable(2)`
いき / 息 / ～(が|を)
いけ / 池 / ～(が|に|の|で)
え / 絵 / ～を(か[いきくけこ]|描)
からだ / 体 / (^|、|の|に|で|は|も)～(が|を|に|の|は)
かた / 肩 / ～(を(たた|叩|も[みむん]|すくめ)|が(こ[るっ]|いた))
かわ / 皮 / ～を(む[いかくけ]|剥|は[いが])
かき / 柿 / ～(がな[っる]|の(き|木|たね|実))
かっぱ / 合羽 / ～を(き[るたて]|着|ぬ[いぐ]|脱)
かみ / 髪 / ～(を(き[るっ]|切|とか|のば|あら|洗|むす|かわか)|が(なが|長|のび|伸び))
かみ / 紙 / ～(を(ちぎ|お[るっり]|折)|に(か[いくき]|書))
き / 木 / ～(に(のぼ|登)|の(上|うえ|下|した|実|えだ|枝))
さる / 猿 / ～(が|を|も|の)
せき / 咳 / ～(が(出|で[るてた]|と[まめ]|止|ひど)|を(し|す))
せき / 席 / ～(に(すわ|座|つ[いくき]|もど|戻)|を(はず|外|ゆず|譲|た[っつち]|立))
した / 下 / の～(に|で|を|へ|から)
ち / 血 / ～が(出|で[てる]|なが|流|と[まめ]|止)
て / 手 / ～(を(あら|洗|あげ|つな|ふ[っるり]|たた)|が(とど|よご|つめた))
とり / 鳥 / ～(が|を|は|も|の)
はし / 端 / (道|みち|部屋|へや|テーブル|机|つくえ|ベッド|廊下|ろうか)の～(に|を|で|から|まで|の|へ)
はし / 橋 / ～(を(わた|渡)|の(うえ|上|した|下))
はし / 箸 / ～(で(食|たべ|つま|はさ)|を(つか|使|もっ|もつ|持))
はな / 鼻 / ～(が(出|で[てる]|つま|いた|むず)|を(かん|かむ|ほじ|すす|つまん))
はな / 花 / ～(が|を|の|は|に)
ひ / 火 / ～(を(つけ|付け|け[しす]|消)|がつ[いく])
ふく / 服 / ～を(き[るたて]|着|ぬ[いぐ]|脱|えら|たた)
め / 目 / ～(を(さま|覚|あけ|開|とじ|閉|つぶ|こす)|が(さめ|覚|いた|わる|悪|まわ|回))
`;

const always = () => true;
const NOUNS = [
  ...SOMEWHERE.map(({ cells: [kana = '', lemma = ''], when }) => ({ kana, lemma, when })),
  ...ANYWHERE.trim()
    .split(/\s+/)
    .map((noun) => noun.match(/^([ぁ-ん]+)(.+)$/) ?? [])
    .map(([, kana = '', lemma = '']) => ({ kana, lemma, when: always })),
].sort((a, b) => b.kana.length - a.kana.length);
const byFirst = Map.groupBy(NOUNS, ({ kana }) => kana.charAt(0));

const PARTICLES = ['格助詞', '係助詞', '連体化', '並立助詞', '副助詞', '副詞化'].map(
  (each) => `助詞-${each}`,
);

/** Whether a noun can begin behind this word: 行こうではないか has no うで. */
function endsBefore(token: Token | undefined): boolean {
  if (!token || isPos(token, '記号', '連体詞', '接頭詞', '副詞', '感動詞', '接続詞')) return true;
  if (isPos(token, '助詞')) return token.surface !== 'を' && !isPos(token, '助詞-接続助詞');
  if (isCounter(token) || isPos(token, '名詞-副詞可能')) return true;
  return /^(?:基本形|体言接続)$/.test(token.conj ?? '');
}

/** The tokens that spell the word together, and what else is in the last one. */
function spell(tokens: readonly Token[], from: number, word: string) {
  let text = '';
  let end = from;
  while (end < tokens.length && text.length < word.length) text += tokens[end++]?.surface;
  return text.startsWith(word) ? { end, rest: text.slice(word.length) } : undefined;
}

/** Small children and picture books have everyday nouns in kana, and the analyser takes みち for a name and あさ for あ さ. */
export const fixKanaNouns = recut((tokens, at, findCandidates) => {
  const nouns = byFirst.get(tokens[at]?.surface.charAt(0) ?? '');
  if (!nouns || !endsBefore(tokens[at - 1])) return undefined;
  for (const { kana, lemma, when } of nouns) {
    const spelt = spell(tokens, at, kana);
    if (!spelt) continue;
    const { end, rest } = spelt;
    const noun = { surface: kana, reading: kana, lemma, pos: '名詞', posDetail: '名詞-一般' };
    if (!rest) {
      // まえから: the から of a verb, to the analyser.
      const isFollowed = isPos(tokens[end], ...PARTICLES) || tokens[end]?.surface === 'から';
      if (!isFollowed || tokens[end]?.surface === 'て' || !when(tokens, at, end)) continue;
      return { length: end - at, parts: [noun] };
    }
    // えきが is cut into え and きが.
    const isParticle = when === always && end > at + 1 && /^[がをはもにへ]$/.test(rest);
    const particle =
      isParticle && cheapest(findCandidates(rest).filter((each) => isPos(each, ...PARTICLES)));
    if (particle) return { length: end - at, parts: [noun, particle] };
  }
  return undefined;
});
