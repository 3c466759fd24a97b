/*
 * Checks the analysis of Japanese lines from raw dictionary tokens up to finished ones: the words
 * found, their readings, and surfaces that join up to the text given. One analyser, made before
 * the first test, serves all tests that need one, so words it has met in one line stay with it for
 * the next. The last tests do without it: they feed the word-id map and the loader small made-up
 * files, to pin how records are joined and how a load fails.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { nodeAnalyser } from '../../../tools/nodeAnalyser';
import { dictCandidates, type JapaneseAnalyser, loadAnalyser, tokenizeLine, toToken } from '.';
import { compactTargetMap } from './wordIdMap';

let analyser: JapaneseAnalyser;
beforeAll(async () => {
  // A failing dictionary load writes a warning before it rejects, and the load tests at the end
  // provoke that on purpose.
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  analyser = await nodeAnalyser();
});

test('names tokens as the rest of the analysis reads them', () => {
  // Readings come out in hiragana even where the surface is katakana, and `conj` is there only for
  // words that have a form: ヴァイオリン and を go without.
  expect(analyser.tokenize('ヴァイオリンを弾いた').map(toToken)).toEqual([
    {
      surface: 'ヴァイオリン',
      reading: 'ゔぁいおりん',
      lemma: 'ヴァイオリン',
      pos: '名詞',
      posDetail: '名詞-一般',
    },
    { surface: 'を', reading: 'を', lemma: 'を', pos: '助詞', posDetail: '助詞-格助詞-一般' },
    {
      surface: '弾い',
      reading: 'ひい',
      lemma: '弾く',
      pos: '動詞',
      posDetail: '動詞-自立',
      conj: '連用タ接続',
    },
    {
      surface: 'た',
      reading: 'た',
      lemma: 'た',
      pos: '助動詞',
      posDetail: '助動詞',
      conj: '基本形',
    },
  ]);
});

test('offers the dictionary entries of a surface', () => {
  const candidates = dictCandidates(analyser);
  expect(candidates('辛い').map(({ reading }) => reading)).toEqual(['つらい', 'からい']);
  // The empty text and a surface that is no entry both answer an empty list, not an error.
  expect([...candidates(''), ...candidates('辛いい')]).toEqual([]);
});

test.each([
  ['emoji', '😀😀絵文字👨‍👩‍👧で𠮷野家へ😀'],
  ['half-width kana and mixed scripts', 'ｶﾞﾗｶﾞﾗ…Привет, café №5 한국어 العربية\t２３'],
  ['broken text', 'あ\ud800い\u0000う\udc00'],
  ['a line of 100,000 characters', '彼はそう言った私は黙っていた！'.repeat(6667)],
  ['one word that never ends', 'ーー😀'.repeat(20_000)],
  ['someone who never stops shouting', 'お母さーん、待って〜！'.repeat(2000)],
])('covers the whole line: %s', (_, text) => {
  const surfaces = tokenizeLine(analyser, text).map(({ surface }) => surface);
  // Comparing to a boolean keeps a failure from printing two texts of 15 × 6667 = 100,005
  // characters.
  expect(surfaces.join('') === text).toBe(true);
});

// Lemmas are joined by one space, so a token that is itself a space shows as three between か and
// いる.
test.each([
  ['すげえ、マジでヤバくね？', 'すごい 、 マジ だ ヤバい ね ？'],
  ['来りゃいいじゃないっすか', '来る いい じゃ ない です か'],
  ['ねえいっしょにいて', 'ねえ いっしょ に いる て'],
  ['がっこうのせんせいはだれですか', '学校 の せんせい は だれ です か'],
  ['せんぱいのことがすきです', '先輩 の こと が すき です'],
  ['へいきだよ', '平気 だ よ'],
  ['がっこうへいきました', '学校 へ いく ます た'],
  ['おおきなかぶがありました', 'おおきな 蕪 が ある ます た'],
  ['これはくるまです、みずだ', 'これ は 車 です 、 水 だ'],
  ['きがつくと、きのえだにとりがいた', '気 が 付く と 、 木 の 枝 に 鳥 が いる た'],
  ['さんじにありさんとにほんのおしろへ', '三時 に 蟻 さん と 日本 の お 城 へ'],
  [
    'はじめまして、たなかです。さいとうさんはどこ',
    'はじめまして 、 たなか です 。 さいとう さん は どこ',
  ],
  ['ほんをさんさつかって、おふろにはいる', 'ほん を 三冊 かう て 、 お風呂 に はいる'],
  ['はやくおおきくなりたい', 'はやい おおきい なる たい'],
  ['からあげはもういいからあげなさい', '唐揚げ は もう いい から 揚げる なさる'],
  ['もうねるね、えきについたら', 'もう ねる ね 、 駅 に 着く た'],
  ['ばすのなかでけーきをたべた', 'バス の なか で ケーキ を たべる た'],
  ['これで終わりですか、お探しですか', 'これ で 終わり です か 、 お 探し です か'],
  ['血でた、だれか いませんか', '血 でる た 、 だれ か   いる ます ん か'],
  ['いしにかえました。いえにかえりました', '石 に 変える ます た 。 家 に かえる ます た'],
  [
    '何でもうまい、青くてきれい、部下はいらん',
    '何 でも うまい 、 青い て きれい 、 部下 は 要る ん',
  ],
  ['とりになった、わたしのあかいくつ', 'とり に なる た 、 わたし の あかい くつ'],
  ['母から電話があった、きにいったよ', '母 から 電話 が ある た 、 気に入る た よ'],
  ['いっしょうけんめいはこびました', '一生懸命 はこぶ ます た'],
  ['何してやがる', '何 する て やがる'],
  ['どれかわかんねえ', 'どれ か わかる ない'],
  ['先行くかんな', '先 行く から な'],
  ['俺だかんな', '俺 だ から な'],
  ['洗濯物が乾かんない', '洗濯物 が 乾く ん ない'],
  ['お母さーん、いただきまーす', 'お母さん 、 いただく ます'],
  ['おはよーございます、せんせー', 'おはよう ござる ます 、 せんせい'],
  ['よーし、ずーっとすご〜い', 'よーし 、 ずーっと すごい'],
  ['それちゃうって', 'それ 違う って'],
  ['泣いちゃう、つけちゃう', '泣く ちゃう 、 つける ちゃう'],
  ['死んじゃうから、飲んじゃえ', '死ぬ じゃう から 、 飲む じゃう'],
  ['友達んち、さっむ！待っとけって', '友達 うち 、 寒い ！ 待つ とく って'],
  ['死んじゃいない、それじゃうまくいかない', '死ぬ じゃ いる ない 、 それ じゃ うまい いく ない'],
  ['急がんでええけん、忘れんといて', '急ぐ ん だ ええ から 、 忘れる ん とく て'],
])('finds the words of everyday speech in %s', (text, lemmas) => {
  expect(
    tokenizeLine(analyser, text)
      .map(({ lemma }) => lemma)
      .join(' '),
  ).toBe(lemmas);
});

test('reads half-width and decomposed kana, and keeps their spelling', () => {
  const text = 'ﾊﾟﾝか\u3099好き';
  // ﾊﾟﾝ is three characters folded to the two of パン, and か with its combining mark becomes one が,
  // so surfaces have to be mapped back across changed lengths.
  expect(tokenizeLine(analyser, text).map(({ surface, lemma }) => [surface, lemma])).toEqual([
    ['ﾊﾟﾝ', 'パン'],
    ['か\u3099', 'が'],
    ['好き', '好き'],
  ]);
});

test('reads words beside half-width marks as beside others', () => {
  const words = (text: string) =>
    tokenizeLine(analyser, text).map(({ reading, posDetail }) => [reading, posDetail]);
  const text = '（はあ。）え？何それ！湖（東）へ';
  // NFKC makes the brackets, ？ and ！ half-width, so the surfaces differ and only reading and part
  // of speech are compared.
  expect(words(text.normalize('NFKC'))).toEqual(words(text));
});

test('reads kanji in old and printed forms, and keeps their spelling', () => {
  const text = '學校で𠮟られ、噓だ';
  const tokens = tokenizeLine(analyser, text);
  // 𠮟 takes two UTF-16 units where 叱 takes one, so a wrong mapping would shift the surfaces behind
  // it.
  expect(tokens.map(({ surface }) => surface).join('|')).toBe('學校|で|𠮟ら|れ|、|噓|だ');
  expect(tokens.map(({ lemma }) => lemma)).toEqual(expect.arrayContaining(['学校', '叱る', '嘘']));
});

test.each([
  ['兎に角、街を彷徨った', 'とにかく、まちをさまよった'],
  ['電気を点けてくれ', 'でんきをつけてくれ'],
  ['皆に揶揄われる', 'みなにからかわれる'],
  ['光に包まれ、歩く', 'ひかりにつつまれ、あるく'],
])('reads words in spellings that the dictionary lacks: %s', (text, reading) => {
  expect(
    tokenizeLine(analyser, text)
      .map((token) => token.reading || token.surface)
      .join(''),
  ).toBe(reading);
});

test('the word-id map joins the records of a key', () => {
  // header, then records of key, count and ids
  const file = Int32Array.of(9, 4, 2, 10, 20, 1, 0, 2, 1, 30, 4, 1, 40);
  // After the header come key 4 with 10 and 20, key 1 with none, key 2 with 30, and key 4 again
  // with 40. An empty record reads like a missing key.
  const map = compactTargetMap(new Uint8Array(file.buffer));
  const idsOf = (key: number | string) => Array.from(map.get(key) ?? []);
  expect([idsOf('4'), idsOf(2), idsOf(1), idsOf(5), idsOf('-1'), idsOf('x')]).toEqual([
    [10, 20, 40],
    [30],
    [],
    [],
    [],
    [],
  ]);
});

test('the first file that fails ends the load, and its name is told', async () => {
  const asked: string[] = [];
  const loading = loadAnalyser(undefined, {
    folder: '/dict/',
    fetchFile: async (url) => {
      asked.push(url);
      if (asked.length === 4) throw new Error('HTTP 404');
      return new Uint8Array(8);
    },
  });
  await expect(loading).rejects.toThrow('分词词典加载失败：tid_pos.dat.gz');
  expect(asked).toEqual(['base', 'check', 'tid', 'tid_pos'].map((name) => `/dict/${name}.dat.gz`));
});

test('a damaged file fails the load instead of leaving it open', async () => {
  const loading = loadAnalyser(undefined, {
    folder: '/dict/',
    fetchFile: async () => new Uint8Array(7),
  });
  // Seven bytes cannot be read as 32-bit integers, so the package throws while building its
  // tables. It builds once base and check have both arrived, which is why the second file is
  // named.
  await expect(loading).rejects.toThrow('分词词典加载失败：check.dat.gz');
});
