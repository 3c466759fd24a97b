// no-i18n: Japanese grammar
// まどをしめて shuts a window, and はやくかえってきて asks somebody home: in kana, many a form of a verb looks
// like an adverb that ends in て.
import { isPos, type Token } from '../token';
import { readWord } from './misjoinedWords';
import { cheapest, recut, textFrom, tokenFix } from './replaceTokens';

/** No adverb has these behind it: the sentence ends, or goes on with what only て leads to. */
const ENDS =
  /^(?:$|[。！？!?…」]|も(?:いい|ら)|[ねよ](?:$|[。！？!?])|から|く[るだれ]|き[たまて]|こ[いな]|い[るたまなくき]|いっ|おいで|しま|おく|お[いき]|あげ|もら|み[るてたまよ])/;
/** Adverbs far more often than verbs: 汽車をはじめて見た, それをあえてしない, はじめて。 */
const USUAL = /^(?:あえて|きわめて|すべて|せめて|はじめて|はたして)$/;

export const fixAdverbsInKana = recut((tokens, at, findCandidates) => {
  const token = tokens[at] as Token;
  if (token.pos !== '副詞' || !/^[ぁ-ん]+[てでく]$/.test(token.surface)) return undefined;
  if (token.surface.endsWith('く')) {
    // いたくない does not hurt.
    const adjective = /^な(?:[いくかるっり]|$)/.test(tokens[at + 1]?.surface ?? '')
      ? findCandidates(token.surface).find((form) => isPos(form, '形容詞-自立'))
      : undefined;
    return adjective && { length: 1, parts: [adjective] };
  }
  const { surface } = token;
  // あたまをまげて, and こっそりかえって: what describes an adverb is rare.
  const isDone = tokens[at - 1]?.surface === 'を' || isPos(tokens[at - 1], '副詞');
  if (USUAL.test(surface) || !(isDone || ENDS.test(textFrom(tokens, at + 1)))) return undefined;
  const verb = cheapest(
    findCandidates(token.surface.slice(0, -1)).filter(
      (form) => isPos(form, '動詞-自立') && /^連用/.test(form.conj ?? ''),
    ),
  );
  if (!verb) return undefined;
  const te = readWord(`${token.surface.at(-1)}:て:助詞-接続助詞`, findCandidates);
  return { length: 1, parts: [verb, te] };
});

/** かえる ひ and もう かえる！ are about going home: no frog stands without a particle. */
export const fixVerbsForNouns = tokenFix((tokens, at, findCandidates) => {
  const token = tokens[at] as Token;
  if (token.posDetail !== '名詞-一般' || !/^[ぁ-ん]+[うくぐすつぬぶむる]$/.test(token.surface)) {
    return undefined;
  }
  const [before, next] = [tokens[at - 1], tokens[at + 1]];
  const isNoun =
    isPos(next, '助詞', '助動詞', '名詞-接尾', '名詞-固有名詞') ||
    /^[、」』）]$/.test(next?.surface ?? '') ||
    isPos(before, '助詞-連体化', '連体詞', '形容詞', '動詞', '助動詞', '接頭詞');
  return isNoun
    ? undefined
    : findCandidates(token.surface).find(
        (form) => isPos(form, '動詞-自立') && form.conj === '基本形',
      );
});
