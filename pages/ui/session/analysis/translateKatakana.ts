import { applicationTables } from '../../../../src/text/conversion';
import type { EpisodeAnalysis } from '../../../../src/text/cueAnalysis';
import { textRequests } from '../../../../src/text/requests';
import { type EnglishTable, wordsToLookUp } from '../../../../src/text/words';

/**
 * Asks a translator for the English of katakana words that neither the table nor an earlier answer
 * has, and adds it to the answers. Gives the words that were answered now.
 */
export async function askKatakanaEnglish(
  { cues }: EpisodeAnalysis,
  table: EnglishTable,
  answers: Map<string, string>,
): Promise<ReadonlySet<string>> {
  const answered = new Set<string>();
  const words = wordsToLookUp(cues, table, applicationTables.kataAmbiguous(), answers);
  if (words.length === 0) return answered;
  try {
    for (const [word, english] of await textRequests.katakanaEnglish({ words })) {
      answers.set(word, english);
      answered.add(word);
    }
  } catch (error) {
    console.warn('[Tessaline] 查不到的片假名没能问 Google，这次只显示片假名：', error);
  }
  return answered;
}
