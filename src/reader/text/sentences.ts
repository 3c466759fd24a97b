import { DefaultSentenceSplitterOptions, split } from 'sentence-splitter';

const OPTIONS = {
  SeparatorParser: {
    // Hindi, Arabic, Urdu
    separatorCharacters: [...DefaultSentenceSplitterOptions.separatorCharacters, '।', '؟', '۔'],
  },
};

/** "p.m. and", "5 янв. в": what goes on in small letters went on before. */
const GOES_ON = /^\s*\p{Ll}/u;

function sentencesOf(line: string): string[] {
  const sentences: string[] = [];
  let start = 0;
  for (const node of split(line, OPTIONS)) {
    if (node.type !== 'Sentence') continue;
    const end = node.range[1];
    if (node.raw.endsWith('.') && GOES_ON.test(line.slice(end))) continue;
    sentences.push(line.slice(start, end).trim());
    start = end;
  }
  sentences.push(line.slice(start).trim());
  return sentences.filter((sentence) => sentence !== '');
}

/** One sentence a line. A line feed always ends a sentence: paragraphs are never joined. */
export const toSentences = (text: string): string[] => text.split('\n').flatMap(sentencesOf);
