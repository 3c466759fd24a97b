// A verb whose particle is missing: 歯磨いて is 歯を磨いて, and 洗濯機動かない 洗濯機が動かない. The analyser makes
// a noun of its kanji and the one before.
import { type FindCandidates, isPos, type Token, textOfTokens } from '../token';
import { cheapest, recut } from './replaceTokens';
import { VERB_ENDINGS } from './smallFixes';

/** What each form of a verb is followed by. */
const AFTER_FORM: Readonly<Record<string, RegExp>> = {
  未然形: /^(?:ない|なか|なく|なき|なけ|なさ|ねえ|ねー|ず)/,
  連用タ接続: /^(?:[てで](?!す)|[ただ](?!け)|とい|どい|とく|どく|ちゃ|じゃ)/,
  連用形: /^(?:て(?!す)|た|とい|とく|ちゃ|ます|まし|ませ|なさい)/,
};
/** 水出して, but no 化す in 変化して. */
const ENDS_IN_SU = /^[出干通足差刺消渡回直返貸押流外託倒残増]す$/;

const AFTER_VERB = Object.values(AFTER_FORM);
const goesOn = (rest: string) => AFTER_VERB.some((ending) => ending.test(rest));

const findVerb = (findCandidates: FindCandidates, surface: string, rest: string) =>
  // Most lines don't, and a look into the dictionary costs more.
  goesOn(rest)
    ? cheapest(
        findCandidates(surface).filter(
          ({ lemma, posDetail, conj = '' }) =>
            posDetail === '動詞-自立' &&
            (!surface.endsWith('し') || ENDS_IN_SU.test(lemma)) &&
            AFTER_FORM[conj]?.test(rest),
        ),
      )
    : undefined;

/** The verb that begins with a noun's last kanji, and what is left of the noun. */
function splitNoun(tokens: readonly Token[], at: number, findCandidates: FindCandidates) {
  const [noun, next, ending] = tokens.slice(at, at + 3);
  if (!noun || !next || !ending || !isPos(noun, '名詞') || !/[一-\u9fff]$/.test(noun.surface))
    return undefined;
  // Neither 駄目だった nor 目次がない
  const isOfVerb =
    /^(?!だっ)[ぁ-ん]{1,2}$/.test(next.surface) && !(noun.surface[1] && next.surface === 'が');
  if (!isOfVerb || /サ変|名詞-数/.test(noun.posDetail)) return undefined;
  const rest = textOfTokens(tokens.slice(at + 2, at + 5));
  const verb = findVerb(findCandidates, noun.surface.slice(-1) + next.surface, rest);
  if (!verb) return undefined;
  // 磨い と い て does it beforehand.
  const isCutAhead = /^[とど]い/.test(rest) && ending.surface.length === 1;
  const known = isCutAhead ? rest.slice(0, 2) : ending.surface;
  const behind = cheapest(findCandidates(known).filter((each) => isPos(each, ...VERB_ENDINGS)));
  const parts = [verb, behind ?? ending];
  return { object: noun.surface.slice(0, -1), parts, length: isCutAhead ? 4 : 3 };
}

const findNoun = (findCandidates: FindCandidates, surface: string) =>
  cheapest(findCandidates(surface).filter((each) => isPos(each, '名詞')));

export const fixVerbsBehindNouns = recut((tokens, at, findCandidates) => {
  const token = tokens[at];
  if (!token || !isPos(token, '名詞')) return undefined;
  // 論 文書 か ない
  const second = splitNoun(tokens, at + 1, findCandidates);
  const whole = second?.object && findNoun(findCandidates, token.surface + second.object);
  if (second && whole) return { length: second.length + 1, parts: [whole, ...second.parts] };

  const isBehindNoun = isPos(tokens[at - 1], '名詞');
  // 家 建て ない
  if (isBehindNoun && isPos(token, '名詞-接尾') && tokens[at + 1]?.surface === 'ない') {
    const verb = findVerb(findCandidates, token.surface, 'ない');
    const not = cheapest(findCandidates('ない').filter((each) => isPos(each, '助動詞')));
    if (verb && not) return { length: 2, parts: [verb, not] };
  }
  const found = splitNoun(tokens, at, findCandidates);
  if (!found?.object) return isBehindNoun ? found : undefined;
  const object = findNoun(findCandidates, found.object);
  return object && { length: found.length, parts: [object, ...found.parts] };
});
