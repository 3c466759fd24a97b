// no-i18n: the analyser's parts of speech
// 弟の面倒、ちゃんと見てあげて: the words of a set phrase may stand apart.
import { isPause, isPos, type Token } from '../token';
import type { Word } from '../words';
import { runsAround, type WordRun } from './wholeWords';

const isAdverb = (token: Token | undefined, next: Token | undefined) =>
  isPos(token, '副詞', '名詞-副詞可能', '名詞-数', '名詞-接尾-助数詞', '助詞-副詞化') ||
  // 気、悪くした？ And who lifts an arm 高く has not got better at anything.
  (/^(?:早く|はやく|よく)$/.test(token?.surface ?? '') && next?.lemma !== 'する') ||
  isPos(next, '助詞-副詞化');

interface Pair {
  readonly noun: number;
  readonly verb: number;
  /** The particles that dictionaries may write between the two. */
  readonly particles: readonly string[];
}

/** The verb that the noun belongs to, where more than its particle stands between them. */
function pairFrom(tokens: readonly Token[], noun: number): Pair | undefined {
  if (!isPos(tokens[noun], '名詞') || isPos(tokens[noun], '名詞-非自立', '名詞-代名詞', '名詞-数'))
    return undefined;
  let at = noun + 1;
  const particle = isPos(tokens[at], '助詞') ? (tokens[at++]?.surface ?? '') : '';
  if (!/^(?:[をがにはも]|くらい|ぐらい|だけ|って|なんて|)$/.test(particle)) return undefined;
  const isTopic = !/^[をがに]$/.test(particle);
  const first = at;
  if (isPause(tokens[at])) at++;
  if (isTopic && !particle && at === first) return undefined;
  let hasSubject = false;
  for (;;) {
    const [token, next] = [tokens[at], tokens[at + 1]];
    // 子供の面倒は私が見る
    const isDoer = isTopic && isPos(token, '名詞') && /^[がはもで]$/.test(next?.surface ?? '');
    if (isDoer) {
      hasSubject ||= next?.surface !== 'で';
      at += 2;
    } else if (isAdverb(token, next)) at++;
    else break;
  }
  if (at === first || !isPos(tokens[at], '動詞-自立', '形容詞-自立')) return undefined;
  const missing = hasSubject ? ['を'] : ['を', 'が'];
  return { noun, verb: at, particles: isTopic ? missing : [particle] };
}

/** あの人、ちょっと変わってる: these say no more than their words when they stand apart. */
const LITERAL = /^(?:話が(?:わか|分か)る|人が変わる|声が遠い|手を出す|山を越える)$/;

const MOST_BETWEEN = 8;

/** The phrases that the clicked word makes up with one farther away. */
export function partedPhrases(tokens: readonly Token[], clicked: Word): readonly WordRun[] {
  const { surface, start, end, tokenStart, tokenEnd } = clicked;
  const pairs: Pair[] = [];
  for (let noun = tokenEnd - 1; noun >= Math.max(0, tokenStart - MOST_BETWEEN); noun--) {
    const pair = pairFrom(tokens, noun);
    if (pair && (noun >= tokenStart || pair.verb === tokenStart)) pairs.push(pair);
  }
  return pairs.flatMap(({ noun, verb, particles }) =>
    particles.flatMap((particle) => {
      const between = { surface: particle, lemma: particle, reading: particle, pos: '助詞' };
      const together = [
        ...tokens.slice(0, noun + 1),
        { ...between, posDetail: '助詞-格助詞-一般' },
        ...tokens.slice(verb),
      ];
      return runsAround(together, { ...clicked, tokenStart: noun, tokenEnd: noun + 1 })
        .filter(
          ({ word }) =>
            word.tokenStart <= noun && word.tokenEnd > noun + 2 && !LITERAL.test(word.lemma),
        )
        .map((run) => ({
          ...run,
          word: { ...run.word, surface, start, end, tokenStart, tokenEnd },
        }));
    }),
  );
}
