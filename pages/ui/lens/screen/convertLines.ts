import { LONGEST_LENS_TEXT } from '../../../../src/text/lensText';
import type { CvLine } from '../convertedLine';

/** Runs of lines that may be converted at once; a line that is too long by itself is in none. */
export function batchesOf(
  lines: readonly string[],
  mostCharacters = LONGEST_LENS_TEXT,
): readonly (readonly number[])[] {
  const batches: number[][] = [];
  let size = Number.POSITIVE_INFINITY;
  for (const [index, { length }] of lines.entries()) {
    if (length > mostCharacters) continue;
    size += length + 1; // the line break before it
    if (size > mostCharacters) {
      batches.push([]);
      size = length;
    }
    batches.at(-1)?.push(index);
  }
  return batches;
}

/** One answer for each line, however many there are; none for what could not be converted. */
export async function convertLines(
  lines: readonly string[],
  convert: (text: string) => Promise<readonly CvLine[]>,
): Promise<readonly (CvLine | undefined)[]> {
  const converted = new Array<CvLine | undefined>(lines.length).fill(undefined);
  const answers = batchesOf(lines).map(async (batch) => {
    const answer = await convert(batch.map((index) => lines[index]).join('\n'));
    batch.forEach((index, place) => {
      converted[index] = answer[place];
    });
  });
  await Promise.all(answers);
  return converted;
}
