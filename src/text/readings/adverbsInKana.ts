// no-i18n: Japanese grammar
// まどをしめて shuts a window, and はやくかえってきて asks somebody home: in kana, many a form of a verb looks
// like an adverb that ends in て.
import { isPos, type Token } from '../token';
import { readWord } from './misjoinedWords';
import { cheapest, recut, textFrom } from './replaceTokens';

/** No adverb has these behind it: the sentence ends, or goes on with what only て leads to. */
const ENDS =
  /^(?:$|[。！？!?…」]|[ねよ](?:$|[。！？!?])|から|く[るだれ]|き[たまて]|こ[いな]|い[るたまなくき]|いっ|おいで|しま|おく|お[いき]|あげ|もら|み[るてたまよ])/;
/** People answer so: はじめて。 */
const ALONE = /^(?:はじめて|すべて|せめて)$/;

export const fixAdverbsInKana = recut((tokens, at, findCandidates) => {
  const token = tokens[at] as Token;
  if (!isPos(token, '副詞')) return undefined;
  // いたくない does not hurt.
  const adjective = /^な[いくかるっり]/.test(textFrom(tokens, at + 1))
    ? findCandidates(token.surface).find((form) => isPos(form, '形容詞-自立'))
    : undefined;
  if (adjective) return { length: 1, parts: [adjective] };
  if (!/^[ぁ-ん]+[てで]$/.test(token.surface)) return undefined;
  const hasObject = isPos(tokens[at - 1], '助詞-格助詞');
  if (!hasObject && (ALONE.test(token.surface) || !ENDS.test(textFrom(tokens, at + 1)))) {
    return undefined;
  }
  const verb = cheapest(
    findCandidates(token.surface.slice(0, -1)).filter(
      (form) => isPos(form, '動詞-自立') && /^連用/.test(form.conj ?? ''),
    ),
  );
  if (!verb) return undefined;
  const te = readWord(`${token.surface.at(-1)}:て:助詞-接続助詞`, findCandidates);
  return { length: 1, parts: [verb, te] };
});
