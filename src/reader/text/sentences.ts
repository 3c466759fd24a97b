import { DefaultSentenceSplitterOptions, split } from 'sentence-splitter';

const OPTIONS = {
  SeparatorParser: {
    // Hindi, Arabic, Urdu
    separatorCharacters: [...DefaultSentenceSplitterOptions.separatorCharacters, '।', '؟', '۔'],
  },
};

/** The splitter leaves them to the next sentence: “Who?” said he. */
const CLOSING_MARKS = /^[\p{Pe}\p{Pf}\p{Pi}"']+(?=\s|$)/u;

/** "p.m. and", "5 янв. в": what goes on in small letters went on before. */
const GOES_ON = /^\s*\p{Ps}?\p{Ll}/u;

function sentencesOf(line: string): string[] {
  const sentences: string[] = [];
  let start = 0;
  for (const node of split(line, OPTIONS)) {
    if (node.type !== 'Sentence') continue;
    const marks = line.slice(node.range[1]).match(CLOSING_MARKS)?.[0] ?? '';
    const end = node.range[1] + marks.length;
    if (end <= start || GOES_ON.test(line.slice(end))) continue;
    sentences.push(line.slice(start, end).trim());
    start = end;
  }
  sentences.push(line.slice(start).trim());
  return sentences.filter((sentence) => sentence !== '');
}

/** One sentence a line. A line feed always ends a sentence: paragraphs are never joined. */
export const toSentences = (text: string): string[] => text.split('\n').flatMap(sentencesOf);
