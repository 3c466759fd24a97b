// Loads the tagger, which is large.
import { NO_TAGS, readSentences, type Sentence } from '../englishTagger';
import { tokenizePlainLine } from '../plainWords';
import { blockText, type RubyBlock } from '../words';
import { isEnglishBreak } from './englishBreakRule';

/** The blocks of a line before which a sense group may begin; null when nothing is known. */
export type EnglishBreaks = readonly number[] | null;

const startOf = (sentence: Sentence) => sentence[0]?.start ?? 0;
const endOf = (sentence: Sentence) => sentence.at(-1)?.end ?? 0;

/** What the tagger found in one line. */
interface TaggedLine {
  /** Where the line starts in the text that the terms count in. */
  readonly start: number;
  readonly sentences: readonly Sentence[];
}

/** Tags the lines as one text. A line that shares a sentence with another one gets nothing. */
function tagTogether(lines: readonly string[]): readonly (TaggedLine | undefined)[] {
  const sentences = readSentences(lines.join('\n'));
  let next = 0;
  let nextLine = 0;
  return lines.map((line) => {
    const start = nextLine;
    const end = start + line.length;
    nextLine = end + 1;
    const found: Sentence[] = [];
    for (let sentence = sentences[next]; sentence; sentence = sentences[next]) {
      if (startOf(sentence) >= end) break;
      found.push(sentence);
      if (endOf(sentence) > end) break;
      next++;
    }
    const isWhole = found.every((each) => startOf(each) >= start && endOf(each) <= end);
    return isWhole ? { start, sentences: found } : undefined;
  });
}

function tagAlone(line: string): TaggedLine {
  try {
    return { start: 0, sentences: readSentences(line) };
  } catch {
    return { start: 0, sentences: [] };
  }
}

/** One text of many lines is tagged sooner than each line alone, but a very long one later. */
const LINES_AT_ONCE = 200;

function tagLines(lines: readonly string[]): readonly TaggedLine[] {
  const tagged: TaggedLine[] = [];
  for (let at = 0; at < lines.length; at += LINES_AT_ONCE) {
    const some = lines.slice(at, at + LINES_AT_ONCE);
    try {
      tagged.push(...tagTogether(some).map((line, index) => line ?? tagAlone(some[index] ?? '')));
    } catch {
      tagged.push(...some.map(tagAlone));
    }
  }
  return tagged;
}

/** The tags of each block: those of the term that holds its first character. */
function tagsOfBlocks(blocks: readonly RubyBlock[], sentence: Sentence, lineStart: number) {
  let blockStart = lineStart;
  let at = 0;
  return blocks.map((block) => {
    while (at < sentence.length && (sentence[at]?.end ?? 0) <= blockStart) at++;
    const term = sentence[at];
    const tags = term && term.start <= blockStart ? term.tags : NO_TAGS;
    blockStart += blockText(block).length;
    return tags;
  });
}

function breaksOf(blocks: readonly RubyBlock[], { start, sentences }: TaggedLine): EnglishBreaks {
  const [sentence, another] = sentences;
  if (!sentence || another) return null;
  const tags = tagsOfBlocks(blocks, sentence, start);
  const textOf = (block: number) => {
    const text = (blocks[block]?.top ?? '').toLowerCase().replaceAll('’', "'");
    return text === 'cause' && /['‘’]$/.test(blocks[block - 1]?.top ?? '') ? 'because' : text;
  };
  const words = blocks.flatMap(({ kind }, block) =>
    kind === 'word' ? [{ block, text: textOf(block), tags: tags[block] ?? NO_TAGS }] : [],
  );
  return words.flatMap(({ block }, at) => (at > 0 && isEnglishBreak(words, at) ? [block] : []));
}

export function englishBreaksOfLines(lines: readonly string[]): readonly EnglishBreaks[] {
  const blocksOfLines = lines.map((line) => tokenizePlainLine('en', line).blocks);
  // White space of any kind is one blank here, so no line holds a line break.
  const tagged = tagLines(blocksOfLines.map((blocks) => blocks.map(blockText).join('')));
  return blocksOfLines.map((blocks, at) => {
    const line = tagged[at];
    return line && lines[at]?.trim() ? breaksOf(blocks, line) : null;
  });
}
