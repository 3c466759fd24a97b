/*
 * Runs the built-in rules over real Japanese lines and pins down what they find, which rule
 * explains it and what style the line has. Lines go through the same steps throughout: the
 * analyser makes tokens, findRuleHits matches the compiled rules against them, and styleTags or
 * applyNoteToHit works on the hits. Analyser and compiled rules are shared by the tests, and the
 * analyser has to be loaded before the first of them. Since results hang on how a line is cut into
 * tokens, a change to a rule or to the analysis can show up in rows that seem to have nothing to
 * do with it.
 */
import { beforeAll, expect, test } from 'vitest';
import { nodeAnalyser } from '../../../../tools/nodeAnalyser';
import { type JapaneseAnalyser, tokenizeLine } from '../../analyser';
import { applyNoteToHit, applyRuleNotes, splitRuleNotes } from '../applyNotes';
import { compileRules } from '../compile';
import { findRuleHits } from '../findHits';
import { continuesSentence, styleTags } from '../lineStyle';
import { validateChecks } from '../validateChecks';
import { builtinChecks } from './builtinRules';
import { ruleNotes } from './notes';

/**
 * Compiled without the notes, which live apart, so hits come without the notes' explanations until
 * applyNoteToHit adds them.
 */
const compiled = compileRules(builtinChecks);
/**
 * Set only once beforeAll is done: use it inside test bodies, not in the tables, which are built
 * earlier.
 */
let analyser: JapaneseAnalyser;
beforeAll(async () => {
  analyser = await nodeAnalyser();
});

/**
 * Writes each hit as the found text, an arrow and its standard form, which keeps the tables short.
 * The style is judged with the hits at hand, so a changed rule can change the tags too.
 */
function explain(text: string) {
  const tokens = tokenizeLine(analyser, text);
  const { hits } = findRuleHits(tokens, compiled, text);
  return {
    hits: hits.map((hit) => `${hit.text}→${hit.to}`),
    tags: styleTags(tokens, compiled, text, hits).map(({ tag }) => tag),
  };
}

test('the document is one that could be downloaded once its notes are split off', () => {
  // There and back: the notes are put into the rules and taken out again. This fails if a note's
  // id belongs to no rule, since such a note is lost on the way, or if a text was left in the
  // rules themselves, since it ends up among the notes.
  const { checks, notes } = splitRuleNotes(applyRuleNotes(builtinChecks, ruleNotes));
  expect(checks).toEqual(builtinChecks);
  expect(notes).toEqual(ruleNotes);
  // validateChecks has to hand back the very object it was given, not a copy or a repaired one.
  expect(validateChecks(checks)).toBe(checks);
});

// Each line with all its hits in order. An empty list matters as much as a full one: it holds a
// lookalike that must not be found, such as the じゃが of 肉じゃが or the んだ of 飲んだ.
test.each([
  ['全部食べちゃった', ['ちゃった→てしまった']],
  ['何してる？', ['何→何を', 'てる→ている']],
  ['もう行かなきゃ', ['なきゃ→なければ']],
  ['先に言っとくね', ['とく→ておく']],
  ['名前なんだっけ', ['っけ→かな']],
  ['いいじゃん、それ', ['じゃん→ではないか']],
  ['ここから見れるよ', ['見れ→見られ']],
  ['電車に遅れて走れない', []],
  ['わしは知らんぞ', ['わし→私', 'ん→ない', 'ぞ→よ']],
  ['行きません、知りませんでした', []],
  ['分かんないよ', ['分かんない→分からない']],
  ['そんなことすんな', ['すん→する']],
  ['水を飲んだ', []],
  ['お言葉に甘えよう', []],
  ['かわいくてしょうがない', []],
  ['うんとこしょ どっこいしょ', []],
  ['自分でやんな', []],
  ['もう飲んだんだけど', ['ん→の（のだ）', 'けど→けれど']],
  ['ご飯食べた？', ['ご飯→ご飯を']],
  ['毎日食べた', []],
  ['ペン貸して、宿題終わった', ['ペン→ペンを', '宿題→宿題が']],
  ['花見の場所取り', []],
  ['見りゃ分かるよ', ['りゃ→れば']],
  ['田中って人が来ないって言ってた', ['って→という', 'って→と', 'てた→ていた']],
  ['ちょっと待って', []],
  ['早く帰りてえ', ['てえ→たい']],
  ['すっげえうるせえな', ['すっげえ→すごい', 'うるせえ→うるさい']],
  ['いい天気だねえ', []],
  ['それ猫ちゃう？', ['ちゃう→じゃない']],
  ['早くその荷物を運んで', []],
  ['勝てっこねえ、帰ろっか', ['っこねえ→はずがない', 'ろっ→ろう']],
  ['早く寝なよ', ['な→なさい']],
  ['忘れんなよ', ['ん→る']],
  ['まだ見てねえよ', ['てねえ→ていない']],
  ['わしは医者じゃ', ['わし→私', 'じゃ→だ']],
  ['肉じゃがとじゃがいも', []],
  ['行くっつってんだろ', ['っつってん→と言っているの', 'だろ→だろう']],
  ['ほら、さっさと乗んな', ['んな→りなさい']],
  ['今さら言われたってどうしようもない', ['たって→ても']],
  ['辞めようかなって思う', ['って→と']],
  ['誰も教えてくんなかった', ['くんなかった→くれなかった']],
  ['またそうやって、かっこつけて', []],
  ['金もかかるっていうしな', ['っていう→という']],
  ['ちょっと用があってな', []],
  ['捨てらんなくて', ['らん→られ']],
  ['注文はずいぶん多い', []],
  ['今、ワンって聞こえた', ['って→と']],
  ['またあんパンすか', ['す→です']],
  ['日が暮れちゃう', ['ちゃう→てしまう']],
  ['独りもんだから', ['もん→者']],
  ['ばってん、もう起きんの？', []],
  ['んだんだ、お越しやす', []],
  ['これじゃなきゃだめ', ['じゃ→で', 'なきゃ→なければ']],
  ['書状を読み上げよ。', []],
  ['もう寝よ。', ['よ→よう']],
  ['マジですか', ['マジ→本当']],
  ['この村じゃ、よそ者だ', ['じゃ→では']],
  ['電話してくんなきゃ', ['くん→くれ', 'なきゃ→なければ']],
  ['間に合わへんで', ['へん→ない', 'で→よ']],
  ['遠くなってしまってねえ', []],
  ['カレーにしよっか', ['よっ→よう']],
  ['頭がおかしいな', []],
  ['これはずっと前に増やし、真ん中に置いた', []],
  ['医者を呼んでまいります', []],
  ['軍隊は倒せんのだ', ['ん→ない']],
  ['何だって？', ['何だって→何だと']],
  ['水をくださいな', []],
  ['そんなこと言われたって、', ['たって→ても']],
  ['結婚したって、本当？', ['って→と言っている']],
  ['いいなって', ['って→と思って']],
  ['思ってました', ['てました→ていました']],
  ['だから言ったの、無理だって。', ['って→と']],
  ['これじゃ。', ['じゃ→では']],
  ['そんなんじゃ、終わらない', ['ん→の', 'じゃ→では']],
  ['子供だって、泣きたい日がある', ['だって→でも']],
  ['子供じゃ、分からない', ['じゃ→では']],
  ['そうじゃ、思い出した', ['じゃ→だ']],
  ['馬鹿みてえだな', ['みてえ→みたい']],
  ['それなw', ['それな→そのとおり']],
  ['トイレどこ？', ['トイレ→トイレは']],
  ['そんなことない、見たことある', ['こと→ことは', 'こと→ことが']],
  ['その服いいね', ['服→服は']],
  ['髪切った？まだ課題やってない', ['髪→髪を', '課題→課題を', 'てない→ていない']],
  ['充電切れそう、解除できない', ['充電→充電が']],
  ['セロ弾きの場所取り', []],
  ['何言うてんの', ['何→何を', '言うてんの→言っているの']],
  ['何奴じゃ、名を名乗れ', ['じゃ→だ']],
  ['なんか変だ、お前なんか嫌いだ', ['なんか→何か（なんとなく）', 'お前→あなた', 'なんか→など']],
])('%s', (text, hits) => {
  // Compares the whole list, so a hit too many fails just like a missing one.
  expect(explain(text).hits).toEqual(hits);
});

// Forms that look alike but belong to different rules by what surrounds them: なきゃ at the end of
// もう行かなきゃ is one rule, and before よかった another. The arrows of the table above could not tell such
// rules apart.
test.each([
  ['もう行かなきゃ', 'shukuyaku.nakya'],
  ['言わなきゃよかった', 'shukuyaku.nakya-if'],
  ['知ってりゃ行かなかった', 'shukuyaku.te-ireba'],
  ['子供じゃあるまいし', 'shukuyaku.ja-arumaishi'],
  ['もう寝よ', 'shukuyaku.ou-short'],
  ['飲もうじゃないか', 'shukuyaku.ou-janai'],
  ['よくやったじゃないか', 'shukuyaku.ja-nai-ka'],
  ['泣くんじゃない', 'shukuyaku.n-noja-nai'],
  ['気になるじゃないですか', 'shukuyaku.ja-nai-ka'],
  ['そうじゃない、違う', 'shukuyaku.ja-nai'],
  ['強すぎんだよ', 'shukuyaku.n-runo'],
  ['うるさいっての', 'casual.tte-no'],
  ['分かってっから', 'shukuyaku.te-iru'],
  ['勝手に決めんなよ', 'shukuyaku.n-runa'],
  ['食べるもんがない', 'casual.mon-noun'],
  ['あかん', 'kansai.lexicon.akan'],
  ['だってさ。どうする？', 'casual.datte-heard'],
  ['だってさ、約束したもん', 'casual.datte-start'],
  ['あいつって、変わってるよな', 'casual.tte-who'],
  ['ここで待ってな', 'casual.te-na'],
  ['死にゃあしない', 'shukuyaku.ya-shinai'],
  ['早よ帰りや', 'kansai.stem-ya'],
  ['気ぃつけて帰り', 'kansai.kii'],
  ['百円なんて、お買い得じゃない', 'shukuyaku.ja-nai-praise'],
  ['この店は便利じゃない', 'shukuyaku.ja-nai'],
  ['食べてみんしゃい', 'casual.nshai'],
  ['もうやめときなって', 'shukuyaku.toke-tte'],
  ['さっき食べたじゃありませんか', 'shukuyaku.ja-nai-ka'],
  ['忘れたんじゃないだろうな', 'shukuyaku.nja-fear'],
  ['嘘に決まってんだろ', 'casual.kimatteru'],
  ['俺が何したってんだ', 'casual.tten-da'],
  ['遅うなるさかい、先に食べとき', 'kansai.sakai'],
  ['あの子ったら、また忘れて', 'casual.ttara'],
])('%s is explained by %s', (text, ruleId) => {
  const { hits } = findRuleHits(tokenizeLine(analyser, text), compiled, text);
  // Other rules may find something in the line as well; only this one has to be among them.
  expect(hits.map((hit) => hit.ruleId)).toContain(ruleId);
});

// Tags are compared in full and in order. Several rows differ in little: こっちを見るな is a command,
// while よく食べるな, with the same ending, is not.
test.each([
  ['先生は何時にいらっしゃいますか', ['sonkei', 'teinei']],
  ['私がご案内いたします', ['kenjo', 'teinei']],
  ['少々お待ちください', ['sonkei', 'teinei', 'sekkyaku']],
  ['水をくださいな', ['teinei']],
  ['大きくなったわねえ', ['futsu', 'josei']],
  ['いいっすよ', ['teinei']],
  ['行かなくちゃいけない', ['futsu']],
  ['ここで寝ちゃいけない', ['futsu', 'meirei']],
  ['俺は行くぜ', ['futsu', 'dansei']],
  ['あら、素敵だわ', ['futsu', 'josei']],
  ['昔はよかったのう', ['futsu', 'rojin']],
  ['手を放せよ', ['futsu', 'meirei']],
  ['ふわふわであったかい', ['futsu']],
  ['ほんまにあかんで', ['futsu', 'kansai']],
  ['こっちを見るな', ['futsu', 'meirei']],
  ['行ってらっしゃい', ['futsu']],
  ['よく食べるな', ['futsu']],
  ['誰にも言うな、頼む', ['futsu', 'meirei']],
  ['是非お会いしたいです', ['kenjo', 'teinei']],
  ['転んじゃった', ['futsu']],
  ['ごめんなさい', ['teinei']],
  ['この野郎、失せろ', ['futsu', 'ranbo', 'meirei']],
  ['私がお持ちします', ['kenjo', 'teinei']],
  ['もう七時よ', ['futsu', 'josei']],
  ['今日はしんどい', ['futsu']],
  ['この問題むずい', ['wakamono']],
])('the style of %s', (text, tags) => {
  expect(explain(text).tags).toEqual(tags);
});

test('something is found in every example of the notes', () => {
  // An example reads as phrase＝meaning, and ； parts one from the next: A＝B；C＝D gives A and C. Only
  // the examples of the rules themselves are taken, not those of their variants.
  const examples = Object.values(ruleNotes).flatMap(
    ({ ex = '' }) => ex.match(/[^；]+(?=＝)/g) ?? [],
  );
  // Without this, a changed way of writing examples could leave the list empty, and the next check
  // would pass with nothing tested.
  expect(examples.length).toBeGreaterThan(400);
  // Any hit will do, even one of another rule. Keeping the failed phrases rather than counting
  // them makes the report name them.
  expect(examples.filter((text) => explain(text).hits.length === 0)).toEqual([]);
});

test('a note explains the variant that was found', () => {
  const text = 'どうすんの';
  const [hit] = findRuleHits(tokenizeLine(analyser, text), compiled, text).hits;
  // Fails with a clear message, and lets the compiler know that there is a hit below.
  if (!hit) throw new Error('nothing found');
  const note = ruleNotes['onbin.n-in-verb'];
  // The variant's texts have to win over those the rule has for all its variants, and the hit has
  // to count as explained.
  expect(applyNoteToHit(hit, note)).toEqual({ ...hit, ...note.variants?.ra, noted: true });
});

// A line goes on after a conjunction such as から or けど, a て form or a word like その that needs a
// noun. A closing particle, a closing bracket or an ellipsis ends it.
test.each([
  ['寒いから、', true],
  ['もう行ったけど', true],
  ['家に帰って', true],
  ['その', true],
  ['もう帰るね', false],
  ['本当ですか', false],
  ['「もう食べた」', false],
  ['何を…', false],
])('whether %s goes on in the next line', (text, goesOn) => {
  expect(continuesSentence(tokenizeLine(analyser, text), text)).toBe(goesOn);
});

// Guards against rules that reach too far: plain written sentences hold many of the same letters,
// such as って in 戻ってきた, and none may be taken for colloquial speech.
test('written Japanese is left alone', () => {
  const page = [
    '駅前に新しい図書館ができたので、日曜日に家族で出かけた。',
    '彼は何も言わずに部屋を出て行ったが、しばらくして戻ってきた。',
    '会議の資料は、金曜日までに担当者へ送ることになっている。',
    'この地方では、春になると川沿いの桜がいっせいに咲く。',
    '人間は考える葦である、と昔の学者は書いた。',
    '窓を開けると、冷たい風とともに子供たちの声が聞こえた。',
  ];
  // The hits of all lines go into one list, so a failure shows what was found and its standard
  // form.
  expect(page.flatMap((line) => explain(line).hits)).toEqual([]);
});
