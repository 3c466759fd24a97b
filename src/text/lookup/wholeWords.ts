// no-i18n: the analyser's parts of speech
// The analyser cuts 誕生日 into 誕生 and 日, and しょうがない into ginger and ない. Dictionaries know the
// whole word.
import { commonPrefixLength, hasKanji, isKanaText, isKatakana, katakanaToHiragana } from '../kana';
import { isNumber, isPos, type Token, textOfTokens, usualSpelling } from '../token';
import type { Word } from '../words';
import type { JmdictEntry } from './jmdict';

const [MOST_BEFORE, MOST_TOKENS] = [5, 12];
const LONG = 5;

/** Tokens of a line that a dictionary may have as one word. */
export interface WordRun {
  readonly word: Word;
  /** 気にする for 気にし: how dictionaries write a word that inflects. */
  readonly isBaseForm: boolean;
  /** The reading of all but the last token. */
  readonly opening: string;
  readonly opensClause: boolean;
  /** Follows a に or へ: 散歩に行ってくる. */
  readonly hasGoal: boolean;
  readonly opensWithNumber: boolean;
  /** 値札がついている: nobody is lucky. */
  readonly hasSubject: boolean;
  readonly hasObject: boolean;
  readonly endsClause: boolean;
  /** Whether what stands before describes the first word: その先に is no 先に "first". */
  readonly isDescribed: boolean;
  readonly endsInParticle: boolean;
  /** Begins with a particle or an ending: に違いない. */
  readonly isEnding: boolean;
  /** A noun that only connects, with its particle: くせに. */
  readonly isConnective: boolean;
  /** Nothing but a verb or an adjective behind a particle: と言う. */
  readonly isParticleAndVerb: boolean;
  /** Holds a particle or an ending: no noun in kana does. */
  readonly isPhrase: boolean;
  /** Words that each keep their meaning: その晩, いい天気. */
  readonly isDescription: boolean;
  /** Begins with an お or ご, which has no meaning of its own. */
  readonly isPolite: boolean;
  readonly endsInVerb: boolean;
  readonly endsInSuffix: boolean;
  /** A verb or an adjective with its endings: 知らない. */
  readonly isInflection: boolean;
}

const BARS = /(?<=[ぁ-ゖ一-\u9fff々])[ー〜～]+/g;
/** お母さーん stands in no dictionary, but お母さん. */
const isDrawn = ({ surface, lemma }: Token) => surface !== lemma && surface.search(BARS) >= 0;
/** 話になんない is 話にならない. */
const writtenOut = (text: string, { conj, lemma }: Token) =>
  conj === '未然特殊' ? text.replace(/ん$/, lemma.endsWith('れる') ? 'れ' : 'ら') : text;
const plainText = (token: Token) =>
  isDrawn(token) ? token.surface.replace(BARS, '') : writtenOut(token.surface, token);

const readingOf = (token: Token) => {
  const reading = katakanaToHiragana(token.reading || token.surface);
  return isDrawn(token) ? reading.replace(BARS, '') : writtenOut(reading, token);
};
const plainTextOf = (tokens: readonly Token[]) => tokens.map(plainText).join('');

const isFunctional = (token: Token | undefined) =>
  isPos(token, '助詞', '助動詞', '動詞-非自立', '動詞-接尾', '形容詞-非自立', '名詞-非自立');
const isSuffix = (token: Token | undefined) => isPos(token, '名詞-接尾');
const isBreak = (token: Token | undefined) =>
  token === undefined || token.pos === '記号' || token.surface.trim() === '';
const isInflected = ({ pos, lemma, surface }: Token) =>
  /^(?:動詞|形容詞|助動詞)$/.test(pos) && lemma !== surface;

const describes = (token: Token | undefined) =>
  isPos(token, '助詞-連体化', '連体詞', '接頭詞', '名詞-接尾', '形容詞', '動詞', '助動詞') &&
  !/^(?:連用|仮定)/.test(token?.conj ?? '');

/** 降り is no noun in 降りそう, nor 待って a call in 待っている, and いいよな agrees to nothing. */
const continues = (next: Token | undefined, last: Token) =>
  (isPos(last, '助詞-終助詞', '助詞-副助詞／並立助詞／終助詞') &&
    /^[なね]/.test(next?.surface ?? '')) ||
  // 話が違う and 首が回らない are all there before じゃん and らしい.
  (!((isPos(last, '動詞', '形容詞') || last.lemma === 'ない') && last.conj === '基本形') &&
    // 決まってんだろ
    ((isPos(last, '助詞-接続助詞') && next?.surface === 'ん') ||
      isPos(next, '動詞-非自立', '動詞-接尾', '形容詞-非自立') ||
      (isPos(next, '助動詞') &&
        !isPos(last, '名詞') &&
        !/^(?:だ|です|じゃ|や)$/.test(next?.lemma ?? '')) ||
      (isInflected(last) && (isPos(next, '助詞-接続助詞') || next?.surface === 'そう'))));

/** Inside a number, or between a noun and its する. */
function cutsWord(previous: Token | undefined, first: Token): boolean {
  const isOfNumber = isNumber(previous) || isPos(previous, '接頭詞-数接続');
  if (isOfNumber) return isNumber(first) || isSuffix(first);
  return isPos(previous, '名詞-サ変接続') && first.lemma === 'する';
}

/** Nothing begins with the past of 読んだの, nor with the なら of お金ならない. */
const isOnlyEnding = (first: Token, before: Token | undefined) =>
  isPos(first, '助動詞') &&
  (/^連用タ/.test(before?.conj ?? '') || (first.surface === 'なら' && isPos(before, '名詞')));

const [ABLE, PLAIN] = ['えけげせてねべめれ', 'うくぐすつぬぶむる'];
/** These do something themselves: 耳に入れる has nothing to do with 耳に入る. */
const NO_ABILITY =
  /^(?:入れる|付ける|つける|開ける|あける|立てる|進める|届ける|向ける|続ける|並べる|育てる|かける|掛ける|見せる|寄せる|抜ける|片付ける|緩める|やめる|傷つける|近づける|休める)$/;

/** 引く for 引ける: whoever can't 手を引ける does 手を引く. */
function plainVerbsOf({ lemma, posDetail }: Token): string[] {
  const plain = PLAIN.charAt(ABLE.indexOf(lemma.charAt(lemma.length - 2)));
  const isAble = posDetail === '動詞-自立' && /..る$/.test(lemma) && !NO_ABILITY.test(lemma);
  return isAble && plain ? [lemma.slice(0, -2) + plain] : [];
}

const PHRASE = '句';

/** What the word is as a whole: it ends as its last part does. */
function posOf(run: readonly Token[], last: Token): Pick<Word, 'pos' | 'posDetail'> {
  const holdsParticle = run
    .slice(1, -1)
    .some((token) => isPos(token, '助詞') && !isPos(token, '助詞-接続助詞'));
  if (holdsParticle && !isPos(last, '名詞')) return { pos: PHRASE, posDetail: PHRASE };
  if (isPos(last, '助動詞', '形容詞')) return { pos: '形容詞', posDetail: '形容詞-自立' };
  if (isPos(last, '動詞')) return { pos: '動詞', posDetail: '動詞-自立' };
  if (isPos(last, '助詞', '副詞')) return { pos: '副詞', posDetail: '副詞-一般' };
  return { pos: '名詞', posDetail: '名詞-一般' };
}

/** Puts weight on the noun, and nothing more. */
const isStress = (token: Token | undefined) =>
  isPos(token, '助詞-係助詞', '助詞-副助詞') &&
  /^(?:は|も|だけ|ばかり|ばっかり|ばっか|しか|さえ|すら|くらい|ぐらい|なんか|なんて)$/.test(
    token?.surface ?? '',
  );

/** What may stand between noun and verb in a dictionary: 口もきかない is 口をきく, 役には立つ 役に立つ. */
function particlesBetween(run: readonly Token[]): readonly string[] {
  const [, second, third] = run;
  // お金しかない: there is some. And 記憶もない is no 記憶にない.
  if (run.at(-1)?.lemma === 'ない' && run.length <= 3)
    return second?.surface === 'しか' ? [] : ['が'];
  if (run.length === 2 || (run.length === 3 && isStress(second))) return ['を', 'が', 'に'];
  const isStressed = run.length === 4 && isPos(second, '助詞-格助詞') && isStress(third);
  return isStressed && second ? [second.surface] : [];
}

/** How dictionaries write あり in 仕方ありません, and なり in 話になりません, with its reading. */
function plainNegative(verb: Token): readonly [written: string, reading: string] {
  const { surface, lemma } = verb;
  if (lemma === 'ある') return ['ない', 'ない'];
  const reading = readingOf(verb);
  if (lemma === 'する' || surface === lemma.slice(0, -1))
    return [`${surface}ない`, `${reading}ない`];
  const sound = 'わかがさたなばまら'.charAt('うくぐすつぬぶむる'.indexOf(lemma.at(-1) ?? ''));
  return [`${lemma.slice(0, -1)}${sound}ない`, `${reading.slice(0, -1)}${sound}ない`];
}

/** One word each where they are particles; in pieces they hold a verb: 席について, 目を通して. */
const PARTICLES_LIKE_VERBS = /^(?:を通して|について|にとって|によって|に(?:あ|当)たって|において)$/;

function runsOf(tokens: readonly Token[], from: number, to: number, start: number): WordRun[] {
  const run = tokens.slice(from, to);
  const [first, last] = [run[0], run.at(-1)];
  if (!first || !last) return [];
  // ふしぎなおしろ and きれいないし: な belongs to what stands before.
  if (first.surface === 'な' && isPos(run[1], '接頭詞', '名詞') && !isPos(run[1], '名詞-非自立'))
    return [];
  // 返事をしようにも: however much somebody wants to.
  if (first.surface === 'よう' && isPos(first, '名詞-接尾') && tokens[to]?.surface === 'も')
    return [];
  // 行ってみたいです: somebody wants to.
  if (first.surface === 'みたい' && isPos(tokens[from - 1], '助詞-接続助詞')) return [];
  // 明日からってことで: since tomorrow.
  if (isPos(first, '助詞-格助詞') && first.surface === 'から' && run[1]?.surface === 'って')
    return [];
  // 今日は休みなんで: because of it. But お前なんでいるの asks why.
  if (
    first.surface === 'な' &&
    run[1]?.surface === 'んで' &&
    isPos(tokens[from - 1], '名詞') &&
    !isPos(tokens[from - 1], '名詞-代名詞')
  )
    return [];
  // すきなたべものはなんですか asks what, and explains nothing.
  if (first.surface === 'なん' && isPos(first, '名詞') && last.lemma === 'です') return [];
  // 好みのタイプなんで tells a reason, and asks for none.
  if (first.surface === 'な' && run[1]?.surface === 'んで') return [];
  // あの車は私のです and 次のに乗る: somebody's, and nothing is explained.
  if (
    /^の(?:だ|です?|に)$/.test(`${first.surface}${run[1]?.lemma}`) &&
    isPos(tokens[from - 1], '名詞')
  )
    return [];
  const written = textOfTokens(run);
  // 「ごめんね」というと: having said so.
  if (/^と(?:いう|言う)と$/.test(written) && tokens[from - 1]?.surface === '」') return [];
  // もういいかい: whether somebody is ready. And 彼女が、そこで笑う: there.
  if (written === 'もういい' && /^かい?$/.test(tokens[to]?.surface ?? '')) return [];
  if (
    written === 'そこで' &&
    tokens[from - 1]?.surface === '、' &&
    isPos(tokens[from - 2], '助詞-格助詞', '助詞-係助詞')
  )
    return [];
  if (run.length > 1 && PARTICLES_LIKE_VERBS.test(textOfTokens(run))) return [];
  const before = tokens[from - 1];
  const next = tokens[to];
  const surface = textOfTokens(run);
  const opening = run.slice(0, -1);
  const shared = {
    opening: opening.map(readingOf).join(''),
    opensClause: isBreak(before),
    hasGoal: isPos(before, '助詞-格助詞') && /^[にへ]$/.test(before?.surface ?? ''),
    opensWithNumber: isNumber(first),
    hasSubject: isPos(before, '助詞-格助詞') && /^[がの]$/.test(before?.surface ?? ''),
    hasObject: isPos(before, '助詞-格助詞') && before?.surface === 'を',
    endsClause: isBreak(next) || isPos(next, '助詞-終助詞'),
    isDescribed: describes(before) && !isPos(first, '助詞'),
    endsInParticle: isPos(last, '助詞'),
    // つけて行ってらっしゃい
    isEnding: isFunctional(first) && !/^行って(?:らっしゃい|き(?:ます|て))/.test(surface),
    isConnective:
      run.length === 2 &&
      (isPos(first, '名詞-非自立') || /^(?:代わり|かわり|わり|割)$/.test(first.surface)) &&
      last.surface === 'に',
    isParticleAndVerb: run.length === 2 && isPos(first, '助詞') && isPos(last, '動詞-自立'),
    isPhrase: run.some(isFunctional),
    isDescription:
      isPos(first, '連体詞', '副詞') || (isPos(first, '形容詞') && first.conj === '基本形'),
    isPolite: isPos(first, '接頭詞') && /^[おご御]$/.test(first.surface),
    endsInVerb: isPos(last, '動詞'),
    endsInSuffix: isSuffix(last) && !last.posDetail.endsWith('助動詞語幹'),
    isInflection:
      isPos(first, '動詞', '形容詞') &&
      run.slice(1).every((token) => isPos(token, '助動詞', '助詞')),
  };
  const place = { start, end: start + surface.length, tokenStart: from, tokenEnd: to };
  const reading = run.map(readingOf).join('');
  const word = { surface, reading, lemma: plainTextOf(run), ...posOf(run, last), ...place };
  // 居心地がよかった: dictionaries have 居心地がいい.
  const isGood = /^(?:よ|良|好)い$/.test(last.lemma) && isPos(last, '形容詞');
  const isAble = run.some(isFunctional) && isPos(first, '名詞');
  const endings = [
    ...(isInflected(last) ? [last.lemma] : []),
    ...(isGood ? ['いい'] : []),
    ...(isAble ? plainVerbsOf(last) : []),
    // 話にならん
    ...(isPos(last, '助動詞') && /^[んぬ]$/.test(last.surface) ? ['ない'] : []),
  ];
  const [verb, polite] = run.slice(-3);
  const isPoliteNegative =
    verb?.pos === '動詞' && polite?.surface === 'ませ' && last.surface === 'ん';
  const negative = isPoliteNegative ? plainNegative(verb) : undefined;
  const beforeVerb = run.slice(0, -3);
  const negatives = negative
    ? [
        {
          ...shared,
          opening: beforeVerb.map(readingOf).join(''),
          isBaseForm: true,
          word: {
            ...word,
            lemma: plainTextOf(beforeVerb) + negative[0],
            reading: beforeVerb.map(readingOf).join('') + negative[1],
          },
        },
      ]
    : [];
  // 口きかない is 口をきく without its を.
  const isPair =
    isPos(first, '名詞') && !isPos(first, '名詞-非自立') && isPos(last, '動詞-自立', '形容詞-自立');
  const dropped = isPair ? particlesBetween(run) : [];
  const base = endings.map((ending) => ({
    ...shared,
    word: { ...word, lemma: plainTextOf(opening) + ending },
    isBaseForm: true,
  }));
  // 気の遠くなる話: 気が遠くなる.
  const isClause = isPair && run.length > 2 && run[1]?.surface === 'の';
  const subject = isClause
    ? [{ ...(run[1] as Token), surface: 'が', lemma: 'が', reading: 'が' }]
    : [];
  const described = subject.map((particle) => {
    const opened = [first, particle, ...run.slice(2, -1)];
    const sound = opened.map(readingOf).join('');
    return {
      ...shared,
      opening: sound,
      isBaseForm: true,
      word: { ...word, reading: sound + readingOf(last), lemma: plainTextOf(opened) + last.lemma },
    };
  });
  // おかけ直しいたします
  const isDone = isPos(last, '名詞-サ変接続') && isPos(next, '動詞') && !isPos(first, '接頭詞');
  return [
    ...(continues(next, last) && !isDone ? [] : [{ ...shared, word, isBaseForm: false }]),
    ...base,
    ...described,
    ...negatives,
    ...dropped.flatMap((particle) => {
      const opened = `${readingOf(first)}${particle}`;
      const whole = { ...word, reading: opened + readingOf(last) };
      return [last.lemma, ...(isGood ? ['いい'] : [])].map((ending) => ({
        ...shared,
        opening: opened,
        isPhrase: true,
        isBaseForm: true,
        word: { ...whole, lemma: `${first.lemma}${particle}${ending}` },
      }));
    }),
  ];
}

const isPlaceName = (noun: Token | undefined) =>
  isPos(noun, '名詞-固有名詞-地域', '名詞-接尾-地域') ||
  /(?:[外内中校社場店家駅市県町村界所室館園屋域国]|ここ|そこ)$/.test(noun?.lemma ?? '');

/** 母さんには and 海外でも stress what their に and で say: dictionaries have でも "but". */
const isStressedCase = (tokens: readonly Token[], from: number, to: number) =>
  to === from + 2 &&
  isPos(tokens[from - 1], '名詞') &&
  isPos(tokens[from], '助詞-格助詞') &&
  isPos(tokens[from + 1], '助詞-係助詞') &&
  // 同じ言葉でも
  (tokens[from]?.surface !== 'で' || isPlaceName(tokens[from - 1])) &&
  // 明日でもいい
  !/^(?:いい|良い|よい|大丈夫|構う|かまう)$/.test(tokens[to]?.lemma ?? '');

/** 人によると思う: somebody thinks so, and nobody is a source. */
const endsInQuote = (tokens: readonly Token[], to: number) =>
  (tokens[to - 1]?.surface === 'だって' && /^(?:言う|いう)$/.test(tokens[to]?.lemma ?? '')) ||
  (isPos(tokens[to - 1], '助詞-格助詞-引用') &&
    /^(?:思う|おもう|考える|感じる|信じる|問う|問いかける|聞く|聞かれる|尋ねる)$/.test(
      tokens[to]?.lemma ?? '',
    ));

/** The runs of tokens around a word of the line, the longest first. */
export function runsAround(tokens: readonly Token[], clicked: Word): readonly WordRun[] {
  const head = clicked.tokenStart;
  const runs: WordRun[] = [];
  // めをとじる is looked up as 目をとじる, too.
  const respelled = tokens.map((token) => {
    const surface = usualSpelling(token);
    return surface === token.surface ? token : { ...token, surface };
  });
  for (let from = head; from >= Math.max(0, head - MOST_BEFORE); from--) {
    const first = tokens[from];
    if (!first || isBreak(first)) break;
    const before = tokens[from - 1];
    // 誰かに後をつけられる: nothing ends in 後. 別れようがない: what よう belongs to comes behind it.
    const isPiece =
      isSuffix(first) &&
      first.surface !== 'よう' &&
      !/^そう[にも]$/.test(`${first.surface}${tokens[from + 1]?.surface}`) &&
      !isPos(before, '助詞') &&
      !isBreak(before);
    // 行くそうだ is no そうだ "that's right".
    if (isPiece || isPos(first, '名詞-特殊') || cutsWord(before, first)) continue;
    if (isOnlyEnding(first, before)) continue;
    // 凶器のメス is no form of のめす.
    if (isPos(first, '助詞') && isKatakana(tokens[from + 1]?.surface ?? '')) continue;
    // びくっとして: nobody serves as something.
    if (first.surface === 'と' && isPos(before, '副詞')) continue;
    const start = clicked.start - textOfTokens(tokens.slice(from, head)).length;
    for (let to = from + 2; to <= from + MOST_TOKENS && !isBreak(tokens[to - 1]); to++) {
      if (to <= head || isStressedCase(tokens, from, to) || endsInQuote(tokens, to)) continue;
      runs.push(...runsOf(tokens, from, to, start));
      const run = tokens.slice(from, to);
      if (run.every((token, at) => token === respelled[from + at])) continue;
      const surface = textOfTokens(run);
      const place = { surface, end: start + surface.length };
      runs.push(
        ...runsOf(respelled, from, to, start).map((each) => ({
          ...each,
          word: { ...each.word, ...place },
        })),
      );
    }
  }
  return runs.sort((a, b) => b.word.surface.length - a.word.surface.length);
}

const isOnly = ({ pos }: JmdictEntry, ...codes: readonly string[]) =>
  pos.every((code) => codes.some((each) => code.startsWith(each)));

/** 学校帰り is heard with かえり as well as with がえり. */
const unvoiced = (sound: string) => sound.normalize('NFD').replace(/\u3099/g, '');

/** 今日は reads きょうは in the middle of a sentence. */
function isReadSo({ kana }: JmdictEntry, run: WordRun): boolean {
  const { word, opening } = run;
  const sounds = kana.map(katakanaToHiragana);
  if (!run.isBaseForm) return sounds.map(unvoiced).includes(unvoiced(word.reading));
  const isIrregular = /(?:する|来る|くる|いい|ない)$/.test(word.lemma);
  const least = opening.length + (isIrregular ? 0 : 1);
  return sounds.some((sound) => commonPrefixLength(sound, word.reading) >= least);
}

/** Runs that are spelled like a word of the dictionary, and where they are none. */
const LOOKALIKES: readonly (readonly [written: RegExp, isNone: (run: WordRun) => boolean])[] = [
  // ここに置いて: において is written in kana. にかけて is one token unless somebody calls a number.
  [/^(?:に(?:置い|かけ)て|にあたり|と(?:言|い)った(?:ら|り)?|を(?:持|も)って|には)$/, () => true],
  // はやくかえって, 鳥がとんだ, にげないで, 早く見てくれ: verbs, where the analyser sees pieces.
  [/^(?:かえって|かって|とんだ|にげない|見てくれ)$/, () => true],
  // 山へ行ってきました: nobody says goodbye.
  [/^(?:行|い)ってきまし/, () => true],
  // 行けなくなった: somebody can't go.
  [/^行けな/, () => true],
  // その後ではまた: nobody says goodbye.
  [/^(?:では|じゃあ?)また/, ({ opensClause }) => !opensClause],
  // 名前だけを言う, また明日やる
  [/^(?:名前だけ|また(?:明日|あした|来週|後で|あとで|来年))$/, ({ endsClause }) => !endsClause],
  // 人がいいから騙される
  [/^いいから$/, ({ opensClause }) => !opensClause],
  // 書けないのではない: ので "because" is one token.
  [/^ので$/, () => true],
  // 難しいものになる: nobody makes good.
  [/^(?:もの|物)に[なす]/, ({ isDescribed }) => isDescribed],
  // だれか いませんか asks for somebody, and nothing is in vain.
  [/^かい(?:ない|ません)/, () => true],
  // かきの みを: its fruit. The のみ that means only is one token.
  [/^のみ$/, () => true],
  // この本には is about a book, and vows nothing.
  [/^本に$/, () => true],
  // お便りをいただきました: nobody begins to eat.
  [/^いただきま/, ({ isBaseForm, word }) => isBaseForm && word.lemma === 'いただきます'],
  // 結婚が決まって and 番号が変わった tell of their subject.
  [/^(?:決まって|変わった|たった)$/, ({ hasSubject }) => hasSubject],
  // 押しても引いても開かない: nobody is talked into it.
  [/^押して$/, () => true],
  // ベルを押して and 粉をふるって tell what is done: nobody perseveres, nor is invited to.
  [
    /^(?:押し|追っ|ふるっ|振るっ|進ん|続い|重ね|折り返し|思い切っ)[てで]も?$/,
    ({ hasObject }) => hasObject,
  ],
  // 嫌になるほど: nobody sees a point. 何かあったら: nobody pities anything.
  [/^なるほど$/, ({ opensClause }) => !opensClause],
  [/^あったら$/, () => true],
  // 経験のある人 has some, and is not just somebody.
  [/^ある(?:人|日|時|程度)/, ({ hasSubject, isDescribed }) => hasSubject || isDescribed],
  // 発見には至らない is no fault of anybody's.
  [/^至ら/, ({ opensClause }) => !opensClause],
  // 時間があるときに: when, and nobody comes to speak of it.
  [/^(?:とき|時)に$/, ({ opensClause }) => !opensClause],
  // 目を離したすきに: while nobody looked.
  [/^(?:すき|好き)に$/, ({ isDescribed }) => isDescribed],
  // 今晩は雪が降る: nobody is greeted.
  [/^(?:今晩|こんばん)は$/, ({ endsClause }) => !endsClause],
  // 俺のこと何だと思ってる？
  [/^(?:何|なん)だ$/, ({ endsClause }) => !endsClause],
  // 雲の中に入る: into them, and between nobody.
  [/^(?:なか|中)に(?:はい|入)/, ({ isDescribed }) => isDescribed],
  // もっと早く言えばいいのに
  [/^早く言えば$/, ({ endsClause }) => !endsClause],
  // 天気がよければ: fine, and nobody is asked.
  [/^よければ$/, ({ hasSubject }) => hasSubject],
  // まだ決まってない: nobody knows for sure.
  [
    /^決まって/,
    ({ hasGoal, opensClause, word }) =>
      /^決まってい?る$/.test(word.lemma) && !hasGoal && !opensClause,
  ],
  // 待った！ and ごめん、待った？ speak of waiting: dictionaries have a false start in wrestling.
  [/^待った$/, () => true],
  // 杖をついて and 嘘ついてる: nobody speaks about it. 連れてって: nobody is quoted.
  [/^(?:ついて|って|にて|はなから|いったん|わけて)$/, () => true],
  // えだにとりがいた: a bird, and for nobody.
  [/^にとり$/, ({ endsClause }) => !endsClause],
  // そんなことに興味はない, but 悲しいことに、.
  [/^ことに$/, ({ endsClause }) => !endsClause],
  // できることがあれば: something that can be done.
  [/^ことがあ(?:れ|ったら)/, () => true],
  // ポケットに手を入れる: nobody corrects it.
  [/^手を入れ/, ({ hasGoal }) => hasGoal],
  // なかにはいって: into it, and not among them.
  [/^なかに$/, () => true],
  // 俺のせいやない, まだ三つやで, わかんないや and 泣いてなんかいない: Kansai's や, and no holy night.
  [/^(?:せいや|つや|いや|なんかい)$/, ({ opensClause }) => !opensClause],
  // ピアノを習い始めまして and お店を始めまして: somebody began, and greets nobody.
  [/^(?:始|はじ)めまして$/, ({ isEnding, hasObject }) => isEnding || hasObject],
  // 何時から始まるの asks for the hour: dictionaries have いつ.
  [/^何時から$/, ({ word }) => word.reading.startsWith('なんじ')],
  // 絵を描いてまして: polite, and nothing is less likely still.
  [/^まして$/, ({ opensClause }) => !opensClause],
  // 聞いてみたところ: having asked.
  [/^みたところ$/, ({ opensClause }) => !opensClause],
  // 誰だって？ asks who.
  [/^(?:誰|だれ|どこ|いつ)だって$/, ({ endsClause }) => endsClause],
  // やってみな
  [/^みな$/, ({ isEnding }) => isEnding],
  // 態度がなってない, but まだ大人になってない.
  [/^なって(?:い)?(?:ない|ません)$/, ({ hasSubject }) => !hasSubject],
  // 今日はついてる, but 値札がついてる and 嘘をついてる.
  [
    /^[つ付]いて/,
    ({ hasGoal, hasObject, hasSubject, isDescribed, word }) =>
      /^[つ付]いてい?る$/.test(word.lemma) && (hasGoal || hasObject || hasSubject || isDescribed),
  ],
];

const isLookalike = (run: WordRun) =>
  LOOKALIKES.some(([written, isNone]) => written.test(run.word.surface) && isNone(run));

/** Particles that mean something together: 来るかな, 呼んでも. */
const JOINED_PARTICLES = /^(?:かな(?:[あぁー])?|ても|よ[ねな])$/;

/** Whether the run is the dictionary's word here, and doesn't only look like it. */
export function isWholeWord(
  run: WordRun,
  entry: JmdictEntry | null,
  glosses: readonly string[],
): boolean {
  const { word, opensClause, endsInParticle, isEnding } = run;
  const isKnown = glosses.length > 0;
  if (run.isParticleAndVerb || isLookalike(run)) return false;
  if (isEnding && JOINED_PARTICLES.test(word.surface)) return true;
  // 牛乳を一本取って: no fighter scores.
  if (run.opensWithNumber && run.endsInVerb && !isKnown) return false;
  if (!entry) {
    // 思ったより goes on, whatever it is compared with.
    const compares = /(?:より|ほど)$/.test(word.surface);
    if (run.isInflection) return isKnown && (compares || (opensClause && run.endsClause));
    // お持ちですか asks for 持つ.
    const isRequest = /(?:ください|下さい)$/.test(word.surface);
    if (run.isPolite && run.endsInVerb && !isRequest) return false;
    return isKnown && !(isEnding && endsInParticle && !opensClause);
  }
  if (!isReadSo(entry, run) || (run.isInflection && !isKnown)) return false;
  // そう言ってた: nothing that only describes nouns has a past.
  if (run.isBaseForm && isOnly(entry, 'adj-pn')) return false;
  // 歯を磨く says no more than its words, and most such phrases do.
  if ((run.isPhrase || run.isDescription) && !isKnown && !entry.common) return false;
  const isCall = entry.pos.includes('int');
  // すまねえ is as much of a call as すまない.
  const isInflected = run.isBaseForm && !word.lemma.endsWith('ない');
  if (isCall && (isInflected || run.hasGoal)) return false;
  // どこにしまったの？ asks where something is, but しまった！ is a call.
  if (isOnly(entry, 'int') && run.isInflection && !opensClause) return false;
  if (isEnding) {
    if (isOnly(entry, 'n', 'adj-n', 'v') || !(isKnown || entry.common)) return false;
    if (isCall && !opensClause) return false;
  }
  // くせに and うちに always follow what they speak of.
  if (endsInParticle && run.isConnective) return isKnown;
  if (endsInParticle) {
    if (isOnly(entry, 'conj', 'int', 'exp') && !isOnly(entry, 'exp')) return opensClause;
    // この街のどこか
    const isSome = /^(?:誰|だれ|何|なに|いつ|どこ)か$/.test(word.surface);
    if ((run.isDescribed && !isSome) || isOnly(entry, 'n', 'adj-pn', 'prt')) return false;
  }
  if (hasKanji(word.lemma) || !isKanaText(word.surface)) return true;
  // In kana, many a noun is only a piece of grammar: してい is no 指定.
  const isOftenKana =
    entry.kanji.length === 0 || (entry.tags?.some((tags) => /\buk\b/.test(tags)) ?? false);
  // おつり, できたて, ついてくる and だだをこねる are written in kana as well.
  const isWritten =
    run.isPolite ||
    // おげんきですか and しかたない: so long a piece of grammar there is none.
    (word.surface.length >= LONG && !isOnly(entry, 'n', 'v', 'adj-n')) ||
    /^(?:だれ|なに|いつ|どこ)(?:か|も|にも)$/.test(word.lemma) ||
    run.endsInSuffix ||
    /[てで](?:くる|いく)$|..を../.test(word.lemma) ||
    // と見られる
    (isEnding && entry.kanji.some((kanji) => kanji.startsWith(word.surface.charAt(0))));
  if (isKnown && (isWritten || isOnly(entry, 'adv'))) return true;
  return isOftenKana && !(run.isPhrase && isOnly(entry, 'n', 'v', 'pref', 'suf', 'adj-n'));
}

const PARTS_OF_SPEECH: readonly (readonly [code: string, pos: string])[] = [
  ['int', '感動詞'],
  ['conj', '接続詞'],
  ['adj-i', '形容詞'],
  ['adj-pn', '連体詞'],
  ['v', '動詞'],
  ['adv', '副詞'],
];

/** The dictionary knows better than the last piece what the whole is: では is a conjunction. */
export function wordOfEntry(word: Word, entry: JmdictEntry | null): Word {
  const codes = entry?.pos ?? [];
  if (word.pos === PHRASE && codes.includes('exp')) return word;
  const named = PARTS_OF_SPEECH.find(([code]) => codes.some((each) => each.startsWith(code)))?.[1];
  const pos = named ?? (codes.includes('exp') ? PHRASE : undefined);
  return pos && !codes.includes('n') ? { ...word, pos, posDetail: pos } : word;
}
