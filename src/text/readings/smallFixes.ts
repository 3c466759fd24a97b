import { katakanaToHiragana } from '../kana';
import { isCounter, isNumber, isPos, type Token, textOfTokens } from '../token';
import { isHitoNumber } from './numberFixes';
import { cheapest, type Fix, recut, tokenFix } from './replaceTokens';

const isSymbolOrEnd = (token: Token | undefined) => !token || token.pos === '記号';

/** The place of a verb such as 熱っ before a full stop, if it is no farther than the analyser may cut. */
function findClipped(tokens: readonly Token[], at: number): number | undefined {
  for (let end = at; end < at + 3; end++) {
    const token = tokens[end];
    if (token?.conj !== '連用タ接続' || !isSymbolOrEnd(tokens[end + 1])) continue;
    // しろっ tells to do it.
    const isWhole = token.surface.length > 1 || (end > at && isPos(tokens[end - 1], '名詞'));
    if (isWhole && token.pos === '動詞' && token.surface.endsWith('っ')) return end;
  }
  return undefined;
}

/** 熱っ and すごっ are clipped adjectives, not verbs; and 生臭っ is more than 臭っ. */
export const fixAdjectiveTsu = recut((tokens, at, findCandidates) => {
  const end = findClipped(tokens, at);
  if (end === undefined) return undefined;
  const entryOf = (surface: string, posDetail: string, conj: string) =>
    cheapest(
      findCandidates(surface).filter(
        (entry) => entry.posDetail === posDetail && entry.conj === conj,
      ),
    );
  const pieces = tokens.slice(at, end + 1);
  const text = textOfTokens(pieces);
  const adjective = entryOf(text.slice(0, -1), '形容詞-自立', 'ガル接続');
  const tsu = adjective && entryOf('っ', '動詞-非自立', '連用タ接続');
  return tsu && { length: pieces.length, parts: [adjective, tsu] };
});

const DRAWN_NAI = /^(ない|ねえ|ねぇ|ねー|なかっ|なく|なきゃ)$/;

/**
 * わかんねえ is 分からない. The analyser finds わく and a negative ん in it, and sometimes 乾く when か
 * stands before.
 */
export const fixRanai = recut((tokens, at, findCandidates) => {
  const verb = tokens[at] as Token;
  const nai = tokens[at + 2];
  if (verb.conj !== '未然形' || tokens[at + 1]?.surface !== 'ん' || !nai) return undefined;
  const isDenied = DRAWN_NAI.test(nai.surface);
  // わかんの？ asks whether one knows; nothing wells up.
  const isKnown = verb.surface === 'わか' && /^(の|だ|じゃ|で)/.test(nai.surface);
  if (!isDenied && !isKnown) return undefined;
  const whole = findCandidates(`${verb.surface}ん`).find(({ conj }) => conj?.endsWith('特殊'));
  if (!whole) return undefined;
  const { cost, ...spoken } = whole;
  return isDenied
    ? { length: 3, parts: [spoken, { ...nai, lemma: 'ない', pos: '助動詞', posDetail: '助動詞' }] }
    : { length: 2, parts: [spoken] };
});

const KURU_STEMS: Readonly<Record<string, string>> = {
  未然形: 'こ',
  基本形: 'く',
  仮定形: 'く',
  仮定縮約１: 'く',
};

/** 来んの: くる. 来んね, 来んか and 来ん！ tell that somebody doesn't. */
const isNegative = (next: Token | undefined) =>
  isSymbolOrEnd(next) || /^(?:ね|か|し|ぞ|わ|で|けど|さ|ばい|と)$/.test(next?.surface ?? '');

export const fixKuru = tokenFix((tokens, at) => {
  const token = tokens[at];
  if (token?.surface === '来ん' && token.lemma === '来る' && isNegative(tokens[at + 1]))
    return { ...token, reading: 'こん' };
  if (token?.pos !== '動詞' || !token.surface.startsWith('来') || !token.reading.startsWith('きた'))
    return undefined;
  const rest = katakanaToHiragana(token.surface.slice(1));
  const stem = KURU_STEMS[token.conj ?? ''];
  if (token.lemma === '来る' && stem) return { ...token, reading: stem + rest };
  if (token.surface === '来そ') return { ...token, lemma: '来る', reading: 'きそ' };
  if (token.lemma === '来す' && token.conj === '未然形' && tokens[at + 1]?.lemma === 'せる') {
    return { ...token, lemma: '来る', reading: `こ${rest}` };
  }
  return undefined;
});

/** 放っておく is ほうっておく. */
export const fixHouru = tokenFix((tokens, at) => {
  const token = tokens[at];
  if (token?.surface !== '放っ' || token.lemma !== '放つ') return undefined;
  const isLeftAlone =
    tokens[at + 1]?.surface === 'て' && /^(おく|置く)$/.test(tokens[at + 2]?.lemma ?? '');
  return isLeftAlone ? { ...token, lemma: '放る', reading: 'ほうっ' } : undefined;
});

const U_ONBIN_VOWELS: Readonly<Record<string, string>> = {
  あ: 'お',
  か: 'こ',
  が: 'ご',
  さ: 'そ',
  ざ: 'ぞ',
  た: 'と',
  だ: 'ど',
  な: 'の',
  は: 'ほ',
  ば: 'ぼ',
  ぱ: 'ぽ',
  ま: 'も',
  や: 'よ',
  ら: 'ろ',
  わ: 'お',
};

/** Whether a form of て or た follows, which turns 買う into 買うて in the west of Japan. */
function isTeOrTa(token: Token | undefined): boolean {
  if (!token) return false;
  const { surface, lemma } = token;
  return (
    (isPos(token, '助詞-接続助詞') && /^(て|ても|ては|たって|たら|たり)$/.test(surface)) ||
    (isPos(token, '助動詞') && /^(た|たり)$/.test(lemma)) ||
    (isPos(token, '助詞-終助詞') && surface === 'てん') ||
    (isPos(token, '助詞-副助詞', '助詞-並立助詞') && surface === 'たり') ||
    (isPos(token, '名詞') && surface === 'たん') ||
    (isPos(token, '動詞-非自立') && surface.startsWith('て')) ||
    (isPos(token, '動詞') && surface.startsWith('と') && /^(とる|とく)$/.test(lemma))
  );
}

/** 買うて こうて, 言うて ゆうて. */
export const fixKansaiUOnbin = tokenFix((tokens, at) => {
  const token = tokens[at];
  if (token?.pos !== '動詞') return undefined;
  const { lemma, surface, reading } = token;
  if (![lemma, surface, reading].every((text) => text.endsWith('う'))) return undefined;
  if (!isTeOrTa(tokens[at + 1])) return undefined;
  const head = reading.slice(0, -2);
  const vowel = reading.at(-2) ?? '';
  if (vowel === 'い' && lemma.endsWith('言う')) return { ...token, reading: `${head}ゆう` };
  const changed = U_ONBIN_VOWELS[vowel];
  return changed ? { ...token, reading: `${head}${changed}う` } : undefined;
});

/**
 * 降りてる is 降りる, and 染みちゃった 染みる: before て, 降る and 染む end in っ and ん. The analyser minds
 * that only where て stands by itself.
 */
export const fixVerbBeforeTeru = tokenFix((tokens, at, findCandidates) => {
  const token = tokens[at];
  const next = tokens[at + 1];
  if (!token || !isPos(next, '動詞-非自立') || !/^(?:て|ちゃ)/.test(next?.surface ?? ''))
    return undefined;
  const lemma = `${token.surface}る`;
  // まだきてない is 来る.
  const isRight = [lemma, 'くる', 'する'].includes(token.lemma);
  if (isRight || !/^(?:連用形|仮定形|命令)/.test(token.conj ?? '')) return undefined;
  const verbs = findCandidates(token.surface).filter((entry) => isPos(entry, '動詞-自立'));
  return (
    cheapest(verbs.filter((entry) => entry.lemma === lemma && entry.conj === '連用形')) ??
    // いびきかいてる is かく; nobody buys.
    cheapest(verbs.filter(({ conj }) => conj === '連用タ接続'))
  );
});

/** What て and た are behind a verb. */
export const VERB_ENDINGS = ['助詞-接続助詞', '助動詞', '動詞-非自立'];

/** 車止めて is 車を止めて: no て or た follows a noun. */
export const fixVerbsInNouns = recut((tokens, at, findCandidates) => {
  const [noun, next] = [tokens[at], tokens[at + 1]];
  if (!noun || !next || !isPos(noun, '名詞') || !/^[一-\u9fff々]./.test(noun.surface))
    return undefined;
  if (!/^(?:て[るん]?|た|たら|たり|ちゃ[うっい])$/.test(next.surface)) return undefined;
  const ending = isPos(next, ...VERB_ENDINGS)
    ? next
    : cheapest(findCandidates(next.surface).filter((each) => isPos(each, ...VERB_ENDINGS)));
  for (let cut = 1; cut < noun.surface.length; cut++) {
    const [object, stem] = [noun.surface.slice(0, cut), noun.surface.slice(cut)];
    const dictionaryForms = [`${stem}る`, stem.replace(/し$/, 'す')];
    const verb = cheapest(
      findCandidates(stem).filter(
        ({ lemma, conj, posDetail }) =>
          posDetail === '動詞-自立' && conj === '連用形' && dictionaryForms.includes(lemma),
      ),
    );
    const first = cheapest(findCandidates(object).filter((each) => isPos(each, '名詞')));
    if (first && verb && ending) return { length: 2, parts: [first, verb, ending] };
  }
  return undefined;
});

const SPANS_OF_TIME = /^(日|晩|週間|ヶ月|ヵ月|か月|カ月|ケ月|箇月|年|夜)$/;
const FILLED_PLACES =
  /^(体|部屋|学校|クラス|会社|教室|店|村|島|親戚|近所|職場|会場|町内|家族|病院|ホテル|館|船|業界|客席|今日|明日|今年|今晩|今夜)$/;
const TIMES_TO_KEEP = /(週|月|午前|午後|期間|学期)$/;

/** 中 after a noun: じゅう is throughout (一日中), ちゅう within (午前中). */
export const fixNaka = tokenFix((tokens, at) => {
  const token = tokens[at];
  const before = tokens[at - 1];
  if (token?.surface !== '中' || token.pos !== '名詞' || before?.pos !== '名詞') return undefined;
  const isThroughout =
    (isCounter(before) && SPANS_OF_TIME.test(before.surface) && isHitoNumber(tokens, at - 2)) ||
    isPos(before, '名詞-固有名詞-地域') ||
    FILLED_PLACES.test(before.surface);
  if (isThroughout) return token.reading === 'じゅう' ? undefined : { ...token, reading: 'じゅう' };
  const isWithin =
    token.reading === 'なか' &&
    isPos(before, '名詞-副詞可能') &&
    TIMES_TO_KEEP.test(before.surface);
  return isWithin ? { ...token, reading: 'ちゅう' } : undefined;
});

/** The dictionary spells these with づ and ぢ; today's spelling is ず and じ. */
const OLD_KANA_LEMMAS: ReadonlySet<string> = new Set(
  '預ける 預け 預け入れ 預け入れる お預け 授ける 図形 骨髄 骨髄腫 靴擦れ 靴ずれ 靴墨 別刷り 客好き'.split(
    ' ',
  ),
);

export const fixOldKana = tokenFix((tokens, at) => {
  const token = tokens[at];
  if (!token || !OLD_KANA_LEMMAS.has(token.lemma) || !/[づぢ]/.test(token.reading))
    return undefined;
  return { ...token, reading: token.reading.replaceAll('づ', 'ず').replaceAll('ぢ', 'じ') };
});

/** A repeated verb keeps one reading: 行け行け. */
export const fixRepeatVerb: Fix = (tokens, findCandidates) => {
  let first: Token | undefined;
  return tokenFix((_, at) => {
    const token = tokens[at];
    if (token?.pos !== '動詞' || token.surface !== first?.surface) {
      first = token?.pos === '動詞' ? token : undefined;
      return undefined;
    }
    return token.reading === first.reading ? undefined : { ...token, reading: first.reading };
  })(tokens, findCandidates);
};

/** People say にほん; only organisations insist on にっぽん. */
export const fixNihon = tokenFix((tokens, at) => {
  const token = tokens[at];
  const isCompound = token !== undefined && token.surface.length > 2;
  if (!isCompound || !token.reading.includes('にっぽん') || isPos(token, '名詞-固有名詞-組織')) {
    return undefined;
  }
  return { ...token, reading: token.reading.replace('にっぽん', 'にほん') };
});

/** Behind a family name stands a given name: 田中明 is たなか あきら, not めい. */
export const fixGivenNames = tokenFix((tokens, at, findCandidates) => {
  const token = tokens[at];
  const isAfterFamilyName = isPos(tokens[at - 1], '名詞-固有名詞-人名-姓');
  if (!token || !isAfterFamilyName || !isPos(token, '名詞-一般', '名詞-サ変接続')) {
    return undefined;
  }
  return cheapest(
    findCandidates(token.surface).filter((entry) => isPos(entry, '名詞-固有名詞-人名-名')),
  );
});

/** Nouns of one kanji that people name by themselves. As endings they are rare after these words. */
const NOUNS =
  '家店手式車声顔目口話薬味箱音金水酒紙色町街村島橋川国船力体道骨服歌首頭耳足腹鼻毛髪心命親父母兄姉弟妹子犬猫鳥虫馬' +
  '魚花木山海雨雪空星光火傘鍵靴皿袋玉球種罪罰神城池石土波港湖肉米油粉糸針刀筆本絵札席駅愛技人';
const TIMES =
  /^(?:今日|昨日|明日|明後日|一昨日|今朝|今夜|今晩|昨夜|昨晩|さっき|最近|今|今度|今回|(?:先|今|来|毎)[週月年]|去年|毎[日朝晩回度]|朝|翌朝|早朝|明け方|深夜|夜中|いつも|普段|ら|たち|昔|この間|この前|以前|当時|将来|一日中|夕方)$/;

/** 今日家に, お前手が: the analyser takes 家 and 手 for endings when a particle is left out. */
export const fixNounsAfterTimes = tokenFix((tokens, at, findCandidates) => {
  const token = tokens[at];
  const before = tokens[at - 1];
  const isNoun = token?.surface.length === 1 && NOUNS.includes(token.surface);
  if (!isNoun || !isPos(token, '名詞-接尾')) return undefined;
  const isApart = isPos(before, '名詞-代名詞') || TIMES.test(before?.surface ?? '');
  if (!isApart || isPos(tokens[at + 1], '名詞-接尾')) return undefined;
  return cheapest(
    findCandidates(token.surface).filter((entry) => isPos(entry, '名詞-一般', '名詞-サ変接続')),
  );
});

/** 年に一回: ねん. */
export const fixTimesAYear = tokenFix((tokens, at) => {
  const token = tokens[at];
  const isYearly =
    token?.surface === '年' && tokens[at + 1]?.surface === 'に' && isNumber(tokens[at + 2]);
  return token && isYearly ? { ...token, reading: 'ねん' } : undefined;
});

/** 間違えてかけた: かける only goes on from another verb without て, as in 話しかける. */
export const fixVerbAfterTe = tokenFix((tokens, at) => {
  const token = tokens[at];
  const isSecond =
    isPos(token, '動詞-非自立') && /^(?:かける|だす|出す|きる|切る)$/.test(token?.lemma ?? '');
  const isAfterTe =
    isPos(tokens[at - 1], '助詞-接続助詞') && /^[てで]$/.test(tokens[at - 1]?.surface ?? '');
  return token && isSecond && isAfterTe ? { ...token, posDetail: '動詞-自立' } : undefined;
});

const GOES = /^(?:いく|行く|ゆく|くる|来る|でかける|出かける|もどる|戻る|かえる|帰る|はしる|走る)$/;

/** みずをくみにいく: what somebody goes for, and nothing bitter. */
export const fixPurpose = tokenFix((tokens, at, findCandidates) => {
  const [object, token, to, verb] = tokens.slice(at - 1, at + 3);
  const isPurpose =
    isPos(token, '名詞-一般') &&
    object?.surface === 'を' &&
    to?.surface === 'に' &&
    GOES.test(verb?.lemma ?? '');
  return token && isPurpose
    ? cheapest(
        findCandidates(token.surface).filter(
          ({ posDetail, conj }) => posDetail === '動詞-自立' && conj === '連用形',
        ),
      )
    : undefined;
});

/**
 * この恨み、, これで終わりです and 唐揚げください: nouns, not forms of 恨む, 終わる and 揚げる, which would be
 * お揚げください.
 */
export const fixNounsAfterThis = tokenFix((tokens, at) => {
  const token = tokens[at];
  const [before, next] = [tokens[at - 1], tokens[at + 1]];
  if (!isPos(token, '動詞-自立') || !token?.conj?.startsWith('連用形')) return undefined;
  // とりになって and とりだったら: a bird, and nobody takes anything.
  const isBeing =
    /^(?:です|だ)$/.test(next?.lemma ?? '') ||
    (next?.surface === 'に' &&
      tokens[at + 2]?.lemma === 'なる' &&
      !isPos(before, '接頭詞', '名詞'));
  const isWord = token.surface.length > 1;
  if (!/[\u4e00-\u9fff]/.test(token.surface) && !(isBeing && isWord)) return undefined;
  const isThis =
    isPos(before, '連体詞') &&
    (isSymbolOrEnd(next) || isPos(next, '助詞-格助詞', '助詞-係助詞', '助詞-連体化'));
  const isNoun = isThis || isBeing || (isPos(before, '名詞') && next?.lemma === 'くださる');
  return isNoun
    ? { ...token, pos: '名詞', posDetail: '名詞-一般', lemma: token.surface }
    : undefined;
});
