// What somebody says and nothing else. The analyser makes verbs and illnesses of it: うむ。 ほれ！ がーん！
import { type Token, textOfTokens } from '../token';
import { recut } from './replaceTokens';

const CALLS: ReadonlySet<string> = new Set(
  (
    'へい へーい うむ ふむ ふむふむ はて はてな ほれ ほれほれ おっと おっとっと あれま あれまあ がーん ばんざい ばんざーい えい えいっ とりゃ とりゃあ ' +
    'ども どもー どもども さーせん すんませーん そやな せやせや ばいばい ばいばーい べー べーだ へへーん へへへ ひっく ほっ じーっ じー ずーん ふわあ ふわあー ふぁあ ' +
    'ぷっ どきっ びくっ ぞくっ むっ はっ ぎょっ ちらっ ずこっ ぐふふ むふふ ブッブー おはー ぐえっ ぐはっ うぐっ ぬおお うおお うおー おりゃ おりゃあ うりゃ せーの ' +
    'てやんでえ てやんでい へへえっ へへえ ははー ほいっ ほい ほいほい やっほー ひえー ほえー ふえー ほほう ほほー なぬ なにっ ぎく さいなら ほなな しーっ てへ てへぺろ'
  ).split(' '),
);
const LONGEST = 6;

const isBreak = (token: Token | undefined) => !token || token.pos === '記号';

const fixCalls = recut((tokens, at) => {
  if (!isBreak(tokens[at - 1]) || isBreak(tokens[at])) return undefined;
  let end = at + 1;
  while (!isBreak(tokens[end]) && end - at < LONGEST) end++;
  const surface = textOfTokens(tokens.slice(at, end));
  if (!isBreak(tokens[end]) || !CALLS.has(surface)) return undefined;
  // Dictionaries have ばんざい, and がーん only so.
  const plain = surface.replaceAll('ー', '');
  const lemma = CALLS.has(plain) ? plain : surface;
  const call = { surface, reading: surface, lemma, pos: '感動詞', posDetail: '感動詞' };
  return { length: end - at, parts: [call] };
});

/** For the line as it is written: ばんざーい！ and がーん！ are longer than the words in them. */
export const joinCalls = (tokens: readonly Token[]) => fixCalls(tokens, () => []);
