// no-i18n: Japanese grammar
// Names written in kana look like casual speech. Those joined by a middle dot are recognised, and
// remembered for the other lines of the episode.
import { isKatakana } from '../kana';
import type { Token } from '../token';
import { hasPos, isBlank, isSymbol, type Line, layoutLine, type Span, tokenSpan } from './line';

const SIDE_TOKENS = 4;
const isDot = (token: Token | undefined) => token?.surface === '・' || token?.surface === '･';

/** What stands on one side of a dot. */
interface NameSide extends Span {
  /** A single word of the dictionary: no name that needs remembering. */
  readonly isWord: boolean;
}

type Script = 'katakana' | 'kanji' | 'other';

function scriptOf(text: string): Script {
  if (isKatakana(text)) return 'katakana';
  return /^[一-\u9fff々]+$/.test(text) ? 'kanji' : 'other';
}

const endsName = (token: Token | undefined) =>
  !token ||
  isDot(token) ||
  isBlank(token) ||
  isSymbol(token) ||
  hasPos(token, '助詞', '連体詞', '接続詞', '感動詞') ||
  token.posDetail.includes('接尾-人名') ||
  (hasPos(token, '助動詞') && (token.lemma === 'だ' || token.lemma === 'です'));

function sideOf(line: Line, dot: number, step: 1 | -1): NameSide | undefined {
  const { tokens } = line;
  const first = tokens[dot + step];
  if (!first || endsName(first)) return undefined;
  const script = scriptOf(first.surface);
  let count = 1;
  while (count < SIDE_TOKENS) {
    const token = tokens[dot + step * (count + 1)];
    if (!token || endsName(token)) break;
    if (script !== 'other' && scriptOf(token.surface) !== script) break;
    count++;
  }
  const [left, right] = step === 1 ? [dot + 1, dot + count] : [dot - count, dot - 1];
  return {
    start: tokenSpan(line, left).start,
    end: tokenSpan(line, right).end,
    isWord: count === 1 && tokens[left]?.reading !== '',
  };
}

/** Both sides of every dot that joins two names. */
function nakaguroPairs(line: Line): (readonly [NameSide, NameSide])[] {
  return line.tokens.flatMap((token, index): (readonly [NameSide, NameSide])[] => {
    if (isDot(token)) {
      const left = sideOf(line, index, -1);
      const right = sideOf(line, index, 1);
      return left && right ? [[left, right]] : [];
    }
    // The analyser leaves unknown names in one piece, dot included.
    const { start, end } = tokenSpan(line, index);
    const dot = token.surface.search(/(?<=.)[・･](?=.)/);
    if (dot < 0) return [];
    return [
      [
        { start, end: start + dot, isWord: false },
        { start: start + dot + 1, end, isWord: false },
      ],
    ];
  });
}

/** Where no rule may hit: dotted names, and the episode's known names. */
export function blockedSpans(line: Line, names: readonly string[]): Span[] {
  const blocked: Span[] = nakaguroPairs(line).map(([left, right]) => ({
    start: left.start,
    end: right.end,
  }));
  for (const name of names) {
    for (let at = line.text.indexOf(name); at >= 0; at = line.text.indexOf(name, at + 1)) {
      const span = { start: at, end: at + name.length };
      if (isWholeTokens(line, span)) blocked.push(span);
    }
  }
  return blocked;
}

const isWholeTokens = (line: Line, { start, end }: Span) =>
  line.starts.includes(start) && line.tokens.some((_, index) => tokenSpan(line, index).end === end);

/** The kana names of an episode that the analyser may take for other words. */
export function collectKanaPhrases(
  lines: readonly { readonly tokens: readonly Token[]; readonly text: string }[],
): string[] {
  const names = new Set<string>();
  for (const { tokens, text } of lines) {
    if (!/[・･]/.test(text)) continue;
    const line = layoutLine(tokens, text);
    for (const { start, end, isWord } of nakaguroPairs(line).flat()) {
      const name = line.text.slice(start, end);
      if (!isWord && /^[ぁ-んァ-ヶー]{2,}$/.test(name)) names.add(name);
    }
  }
  return [...names];
}
