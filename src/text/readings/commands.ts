import { hasKanji } from '../kana';
import { type FindCandidates, isPos, type Token } from '../token';
import { cheapest, type Fix, tokenFix } from './fix';

/** Written like a noun, but a verb when somebody is told to do it: 立て！ 前へ進め. */
const SHOUTED = /^(立て|切れ|割れ|引け|売れ|破れ|届け|焼け|分かれ|伝え|向け|付け|つけ|すすめ)$/;

const endsCommand = (next: Token | undefined) =>
  !next ||
  (next.pos === '記号' && next.surface !== '、') ||
  /^(よ|って|っつっ)$/.test(next.surface);

const maySayCommand = (previous: Token | undefined) =>
  !previous ||
  isPos(previous, '記号', '感動詞', '副詞', '接続詞', '名詞-代名詞', '助詞-係助詞') ||
  /^[をにへで]$/.test(previous.surface) ||
  /^(全員|みんな|皆|早く|さっさと)$/.test(previous.surface);

/**
 * Commands that the dictionary takes for something else: 出ろ is no しゅつろ, 立て！ no だて, and
 * はじめろ is one word.
 */
export const fixCommands: Fix = (tokens, findCandidates) => {
  if (!tokens.some(isSuspicious)) return tokens;
  const output: Token[] = [];
  tokens.forEach((token, at) => {
    const previous = output.at(-1);
    if (!isSuspicious(token)) {
      output.push(token);
      return;
    }
    if (/^[げべ]?ろ$/.test(token.surface)) {
      const whole = previous && previous.surface !== 'の' && previous.surface + token.surface;
      const verb = whole && whole.length > 2 && commandOf(whole, findCandidates);
      if (verb) output.pop();
      output.push(verb || token);
      return;
    }
    const isCommand = token.surface.endsWith('ろ')
      ? hasKanji(token.surface)
      : endsCommand(tokens[at + 1]) && maySayCommand(previous);
    output.push((isCommand && commandOf(token.surface, findCandidates)) || token);
  });
  return output;
};

/** Only these are still used with よ: 見よ！ Whoever says もう寝よ means 寝よう. */
const SOLEMN =
  /^(見る|する|せる|くれる|呉れる|知る|答える|求める|目覚める|恐れる|備える|生きる|集める|与える|立てる|捧げる)$/;

export const fixInvitations: Fix = (tokens, findCandidates) =>
  tokenFix((_, at) => {
    const token = tokens[at];
    if (token?.conj !== '命令ｙｏ' || SOLEMN.test(token.lemma)) return undefined;
    return cheapest(
      findCandidates(token.surface).filter(
        ({ lemma, conj }) => lemma === token.lemma && conj === '未然ウ接続',
      ),
    );
  })(tokens, findCandidates);

const isSuspicious = ({ pos, surface }: Token) =>
  pos === '名詞' && (surface.endsWith('ろ') || SHOUTED.test(surface));

const commandOf = (surface: string, findCandidates: FindCandidates) =>
  cheapest(
    findCandidates(surface).filter(
      ({ pos, conj }) => pos === '動詞' && /^命令(ｒｏ|ｅ)$/.test(conj ?? ''),
    ),
  );
