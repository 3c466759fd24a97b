// The rows of the Chinese-English dictionary.
import { importData } from '../dataPackages';

export type CedictRow = readonly [
  traditional: string,
  simplified: string,
  pinyin: string,
  english: string | readonly string[],
];

/** Notes about the entry, in place of a meaning. */
const NOTE =
  /^(?:old |erhua |Japanese )?variant of|^see |^surname |^abbr\.|^used in|^CL:|^\(?(?:old|archaic|literary|dialect|Tw|bound form)\)?$/;

export const glossesOf = ([, , , english]: CedictRow): string[] =>
  (typeof english === 'string' ? [english] : english)
    .flatMap((gloss) => gloss.split(/[;/]/))
    .map((gloss) => gloss.trim())
    .filter((gloss) => gloss && !NOTE.test(gloss));

export async function readCedict(): Promise<readonly CedictRow[]> {
  // The package offers no way to its rows but this file.
  const { default: data } = (await importData('cc-cedict', 'data/all.js')) as {
    default: { all: readonly CedictRow[] };
  };
  return data.all;
}
