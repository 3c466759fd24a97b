// no-i18n: Japanese grammar
import { katakanaToHiragana } from '../kana';
import type { CompiledRule } from './compile';
import { hasPos, type Line, tokenAtOffset, tokenSpan } from './line';

export interface Rewrite {
  readonly to: string;
  readonly variant?: 'ra' | 'neg';
  /** Where the rewritten word begins. */
  readonly start?: number;
}

/** The standard form of a match whose rule computes it, or none when the match is no such form. */
export function specialRewrite(
  rule: Pick<CompiledRule, 'special' | 'map' | 'to'>,
  line: Line,
  start: number,
  matched: string,
): Rewrite | undefined {
  switch (rule.special) {
    case 'ra-nuki':
      return { to: matched.replace(/れ$/, 'られ') };
    case 'append':
      return { to: `${matched}${rule.to}` };
    case 'append-u':
      return { to: `${matched}う` };
    case 'adj-stem-tsu':
      return { to: matched.replace(/(?:[（(][ぁ-ん]+[）)])?っ$/, 'い！') };
    case 'stem-map': {
      const map = rule.map ?? {};
      const known = stemCandidates(matched).find((stem) => Object.hasOwn(map, stem));
      return known === undefined ? undefined : { to: map[known] ?? '' };
    }
    case 'n-verb':
      return verbOfN(line, start);
    default:
      return undefined;
  }
}

/** The forms under which a drawn-out word may stand in its map: すっげえー is すげ there. */
function stemCandidates(matched: string): string[] {
  const withoutTsu = matched.replace(/[っッ]/g, '');
  const withoutBar = (text: string) => text.replace(/[ー〜～]+$/, '');
  const withShortEnd = (text: string) => text.replace(/([えぇーエェ])\1+$/, '$1');
  const withoutEnd = (text: string) => text.replace(/[えぇーエェ]+$/, '');
  const forms = new Set<string>();
  for (const form of [
    matched,
    withoutTsu,
    withoutBar(matched),
    withoutBar(withoutTsu),
    ...[matched, withoutTsu].flatMap((text) => [
      withShortEnd(text),
      withShortEnd(withoutBar(text)),
      withoutEnd(text),
    ]),
  ]) {
    if (form === '') continue;
    forms.add(form);
    forms.add(katakanaToHiragana(form));
  }
  return [...forms].flatMap((form) => [form, `${form}い`]);
}

const NEGATIVE_AFTER_N = /^(?:な[いかくきけ]|ね[えぇー])/;

/** The ん inside a verb: 分かんない is 分からない, すんな is するな, 知らん is 知らない. */
function verbOfN(line: Line, start: number): Rewrite | undefined {
  const index = tokenAtOffset(line, start);
  const token = line.tokens[index];
  if (!token) return undefined;
  const tokenStart = tokenSpan(line, index).start;
  const head = line.text.slice(tokenStart, start);
  const before = line.text.charAt(start - 1);
  const after = line.text.slice(start + 1, start + 4);

  // 飲んで, 死んだ: the ordinary te-form.
  if (/[むぶぬ]$/.test(token.lemma) && /^[でだ]/.test(after)) return undefined;
  if (token.lemma.endsWith('る') && before !== 'ら') {
    const next = line.tokens[line.starts.indexOf(start + 1)];
    const isNegative =
      (hasPos(next, '助動詞') || next?.lemma === 'ない') &&
      NEGATIVE_AFTER_N.test(after) &&
      !/^(?:する|くる|来る)$/.test(token.lemma);
    return { to: head + (isNegative ? 'ら' : 'る'), variant: 'ra', start: tokenStart };
  }
  if (/[あかさたなはまやらわがざだばぱ]/.test(before)) {
    return { to: `${head}ない`, variant: 'neg', start: tokenStart };
  }
  return undefined;
}
