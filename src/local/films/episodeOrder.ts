/*
 * Puts media files in the order in which a list shows them. Each file's keys are worked out once,
 * then compared from folder to rank to name. The input array keeps its order.
 */
import { lazy } from '../../state/lazy';
import { episodeOfStem, foldNumerals, isExtraStem } from './episodeNumber';
import { folderOf, stemOf } from './fileKinds';
import type { NamedFile } from './pairSubtitles';

const collator = lazy(() => new Intl.Collator('ja', { numeric: true, sensitivity: 'base' }));

/**
 * Chinese numerals are folded first, because numeric collation compares digits: 第十季 has to count
 * as 10 to follow 第三季.
 */
const collate = (a: string, b: string) => collator().compare(foldNumerals(a), foldNumerals(b));

/** The order in which people look for names: 第2話 before 第10話, 第二季 before 第三季. */
export const compareNames = (a: string, b: string): number =>
  collate(a, b) || (a < b ? -1 : a > b ? 1 : 0);

/** Folder by folder, the episodes in their order, then the extras. */
export function sortMediaFiles<File extends NamedFile>(files: readonly File[]): File[] {
  const entries = files.map((file) => {
    const stem = stemOf(file.name);
    const number = episodeOfStem(stem);
    return {
      file,
      stem,
      name: file.name.normalize('NFC'),
      folder: folderOf(file.path ?? ''),
      ranks: [isExtraStem(stem) ? 1 : 0, number ? 0 : 1, number?.season ?? 0, number?.episode ?? 0],
    };
  });
  return entries
    .sort((a, b) => {
      // The first rank that differs decides. If all are equal the index is -1, both lookups fall
      // back to 0, and the stems are compared.
      const rank = a.ranks.findIndex((value, index) => value !== b.ranks[index]);
      return (
        compareNames(a.folder, b.folder) ||
        (a.ranks[rank] ?? 0) - (b.ranks[rank] ?? 0) ||
        collate(a.stem, b.stem) ||
        compareNames(a.name, b.name)
      );
    })
    .map(({ file }) => file);
}
