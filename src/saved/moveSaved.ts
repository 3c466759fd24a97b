/*
 * Rewrites episode ids inside four stored lists, one after another: saved lines, stuck lines,
 * saved words and lookups. Each list is read and edited within its own turn, and one without a
 * match is not written.
 */
import type { StoredList } from '../storage/storedList';
import { moveLookups } from './lookupCounts';
import { movedLines, type SavedLine, savedLines } from './savedLines';
import { savedWords } from './savedWords';
import { stuckLines } from './stuckLines';

/** What was saved in episodes of this machine goes by their new ids, given by the old ones. */
export async function moveSaved(newIds: ReadonlyMap<string, string>): Promise<void> {
  const newIdOf = ({ platform, episodeId }: { platform?: string; episodeId?: string }) =>
    platform === 'local' && episodeId !== undefined ? newIds.get(episodeId) : undefined;
  const moveLines = <T extends SavedLine>(list: StoredList<T>) =>
    list.inTurn(async () => {
      const all = await list.read();
      const left = all.filter((line) => newIdOf(line) !== undefined);
      // A line's id contains its episode id, so the record needs a new id and the old one has to
      // be removed below.
      const moved = left.map((line) => ({ ...line, episodeId: newIdOf(line) ?? line.episodeId }));
      const remove = left.map(({ id }) => id);
      if (left.length > 0) await list.edit({ put: movedLines(moved, all), remove });
    });
  await moveLines(savedLines);
  await moveLines(stuckLines);
  await savedWords.inTurn(async () => {
    // A word's id is made of lemma and reading, so the record is replaced under the same id.
    const put = (await savedWords.read()).flatMap((word) => {
      const episodeId = newIdOf(word);
      return episodeId === undefined ? [] : { ...word, episodeId };
    });
    if (put.length > 0) await savedWords.edit({ put });
  });
  await moveLookups(newIds);
}
