import { langPackOf } from '../../../../src/settings/languagesToStudy';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { tokenizePlainLine } from '../../../../src/text/plainWords';
import type { RuleHit } from '../../../../src/text/rules';
import type { RubyBlock } from '../../../../src/text/words';

interface SampleOptions {
  /** The sense group of each word. */
  readonly groups?: readonly number[];
  /** The expression that is marked, and its category. */
  readonly marked?: { readonly text: string; readonly cat: string };
}

/** A line to look at. Words have blanks between them; those with kanji stand as `reading/kanji`. */
export function sampleLine(line: string, { groups, marked }: SampleOptions = {}): CueAnalysis {
  let at = 0;
  const blocks = line.split(' ').map((written, word): RubyBlock => {
    const [top = '', bottom = null] = written.split('/');
    const start = at;
    at += (bottom ?? top).length;
    return { kind: bottom === null ? 'kana' : 'kanji', top, bottom, start, end: at, word };
  });
  const text = blocks.map(({ top, bottom }) => bottom ?? top).join('');
  const start = marked ? text.indexOf(marked.text) : -1;
  const hit = marked && {
    text: marked.text,
    start,
    end: start + marked.text.length,
    cat: marked.cat,
    ruleId: '',
    groupKey: '',
    catLabel: '',
    catShort: '',
    catDesc: '',
    to: '',
    toLabel: '',
    written: null,
    mean: '',
    origin: '',
    feel: '',
    ex: '',
    variant: '',
    match: '',
    tokens: [],
    noted: false,
  };
  return {
    text,
    blocks,
    words: [],
    weights: blocks.map(() => 1),
    tokens: [],
    ...(groups && { groups }),
    hits: hit ? [hit satisfies RuleHit] : [],
    subtext: [],
    styles: [],
  };
}

/** The name of a language in itself: a text to look at that each of them has. */
export function ownNameLine(lang: string): CueAnalysis {
  const text = langPackOf(lang).nativeName;
  const { blocks, words } = tokenizePlainLine(lang, text);
  const nothing = { hits: [], subtext: [], styles: [], tokens: [] };
  return { text, blocks, words, weights: blocks.map(() => 1), ...nothing };
}
