import { moveLookups } from './lookups';
import { savedLineId, savedLines } from './savedLines';
import { savedWords } from './savedWords';

/** What was saved in episodes of this machine goes by their new ids, given by the old ones. */
export async function moveSaved(newIds: ReadonlyMap<string, string>): Promise<void> {
  const newIdOf = ({ platform, episodeId }: { platform?: string; episodeId?: string }) =>
    platform === 'local' && episodeId !== undefined ? newIds.get(episodeId) : undefined;
  await savedLines.inTurn(async () => {
    const moved = (await savedLines.read()).flatMap((line) => {
      const episodeId = newIdOf(line);
      return episodeId === undefined ? [] : { line, episodeId };
    });
    const put = moved.map(({ line, episodeId }) => ({
      ...line,
      id: savedLineId('local', episodeId, line.begin),
      episodeId,
    }));
    if (put.length > 0) {
      await savedLines.edit({ put, remove: moved.map(({ line: { id } }) => id) });
    }
  });
  await savedWords.inTurn(async () => {
    const put = (await savedWords.read()).flatMap((word) => {
      const episodeId = newIdOf(word);
      return episodeId === undefined ? [] : { ...word, episodeId };
    });
    if (put.length > 0) await savedWords.edit({ put });
  });
  await moveLookups(newIds);
}
