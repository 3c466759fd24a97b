import { DefaultSentenceSplitterOptions, split } from 'sentence-splitter';
import { sentenceGoesOn } from './sentenceGoesOn';

const OPTIONS = {
  SeparatorParser: {
    // Hindi, Arabic, Urdu
    separatorCharacters: [...DefaultSentenceSplitterOptions.separatorCharacters, '।', '؟', '۔'],
  },
};

/** The splitter leaves them to the next sentence: “Who?” said he. */
const CLOSING_MARKS = /^[\p{Pe}\p{Pf}\p{Pi}"']+(?=\s|$)/u;

function sentencesOf(line: string): string[] {
  const sentences: string[] = [];
  let start = 0;
  for (const node of split(line, OPTIONS)) {
    if (node.type !== 'Sentence') continue;
    const marks = line.slice(node.range[1]).match(CLOSING_MARKS)?.[0] ?? '';
    const end = node.range[1] + marks.length;
    if (end <= start || sentenceGoesOn(line.slice(start, end), line.slice(end))) continue;
    sentences.push(line.slice(start, end).trim());
    start = end;
  }
  sentences.push(line.slice(start).trim());
  return sentences.filter((sentence) => sentence !== '');
}

/** One sentence a line. A line feed always ends a sentence: paragraphs are never joined. */
export const toSentences = (text: string): string[] => text.split('\n').flatMap(sentencesOf);
