import { lazy } from '../../state/lazy';
import { sentenceGoesOn } from './sentenceGoesOn';
import { thaiLines } from './thaiLines';

const segmenter = lazy(() => new Intl.Segmenter('en', { granularity: 'sentence' }));

/** French has a blank before the mark that closes speech. */
const BLANK_BEFORE_MARK = /\s(?=»(?:[\s,.;:]|$))/g;
/** Short Japanese speech stays with its verb: 「はい。」と言った。 */
const SHORT_SPEECH = /「[^「」]{1,80}」|『[^『』]{1,80}』|（[^（）]{1,80}）/g;
/** An answer follows in the same paragraph, as in Chinese from Taiwan: 「你好嗎？」「很好。」 */
const ANSWERED =
  /(?<=(?:^|[。！？])(?:[「『][^「」『』]{1,80}[」』]){0,50})[「『][^「」『』]{1,80}[。！？…—][」』](?=[「『])/g;
/** Without a blank before it, its mark would go with the sentence before. */
const NEXT_OPENING = /(?<=[。！？][”’」』）》〉】〕］]*)[“‘「『（《〈【〔［]/g;

/** Apostrophes are no quotation marks. */
const STRAIGHT_MARK = /"|(?<![a-z])'|'(?![a-z])/gi;

/** In Chinese and Japanese no blank tells which of the straight quotation marks open. */
function withRoundMarks(line: string): string {
  if (!/[。！？]/.test(line)) return line;
  const opened = new Set<string>();
  return line.replace(STRAIGHT_MARK, (mark) => {
    if (opened.delete(mark)) return '”';
    opened.add(mark);
    return '“';
  });
}

function sentencesOf(line: string): string[] {
  const sentences: string[] = [];
  const plain = withRoundMarks(line)
    .replace(BLANK_BEFORE_MARK, '»')
    .replace(ANSWERED, (speech) => `${'あ'.repeat(speech.length - 1)}。`)
    .replace(SHORT_SPEECH, (speech) => 'あ'.repeat(speech.length))
    .replace(NEXT_OPENING, 'あ');
  let start = 0;
  for (const { index, segment } of segmenter().segment(plain)) {
    const end = index + segment.trimEnd().length;
    const lastWords = line.slice(Math.max(start, end - 30), end).trimStart();
    if (sentenceGoesOn(lastWords, line.slice(end))) continue;
    sentences.push(line.slice(start, end).trim());
    start = end;
  }
  sentences.push(line.slice(start).trim());
  return sentences.filter((sentence) => sentence !== '').flatMap(thaiLines);
}

/** One sentence a line. A line feed always ends a sentence: paragraphs are never joined. */
export const toSentences = (text: string): string[] => text.split('\n').flatMap(sentencesOf);
