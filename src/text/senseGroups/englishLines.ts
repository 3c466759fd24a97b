// The tagger is large: this file is loaded when the first English line needs it.
import tagger from 'compromise/two';
import { blockText, tokenizePlainLine } from '../plainWords';
import type { RubyBlock } from '../words';
import { isEnglishBreak } from './englishBreakRule';

/** The blocks of a line before which a sense group may begin; null when nothing is known. */
export type EnglishBreaks = readonly number[] | null;

type Tags = ReadonlySet<string>;
const NO_TAGS: Tags = new Set();

/** The tags of each block; nothing when the tagger did not read the line as one sentence. */
function tagsOfBlocks(blocks: readonly RubyBlock[]): readonly Tags[] | undefined {
  const line = blocks.map(blockText).join('');
  const terms = tagger(line).document[0] ?? [];
  if (terms.map(({ pre, text, post }) => pre + text + post).join('') !== line) return undefined;

  let start = 0;
  let term = 0;
  let termStart = terms[0]?.pre.length ?? 0;
  return blocks.map((block) => {
    const blockStart = start;
    start += blockText(block).length;
    for (let next = terms[term + 1]; next; next = terms[term + 1]) {
      const { text, post } = terms[term] as typeof next;
      const nextStart = termStart + text.length + post.length + next.pre.length;
      if (nextStart > blockStart) break;
      termStart = nextStart;
      term++;
    }
    const { text = '', tags = NO_TAGS } = terms[term] ?? {};
    return blockStart >= termStart && blockStart < termStart + text.length ? tags : NO_TAGS;
  });
}

function breaksOfLine(line: string): EnglishBreaks {
  const { blocks } = tokenizePlainLine('en', line);
  const tags = tagsOfBlocks(blocks);
  if (!tags) return null;
  const words = blocks.flatMap(({ kind, top }, block) =>
    kind === 'word'
      ? [{ block, text: top.toLowerCase().replaceAll('’', "'"), tags: tags[block] ?? NO_TAGS }]
      : [],
  );
  return words.flatMap(({ block }, at) => (at > 0 && isEnglishBreak(words, at) ? [block] : []));
}

export function englishBreaksOfLines(lines: readonly string[]): readonly EnglishBreaks[] {
  return lines.map((line) => {
    if (line.trim() === '') return null;
    try {
      return breaksOfLine(line);
    } catch {
      return null; // The line is grouped by its punctuation and length.
    }
  });
}
