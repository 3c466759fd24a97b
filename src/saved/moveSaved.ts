import { moveLookups } from './lookups';
import { savedLineId, savedLines } from './savedLines';
import { savedWords } from './savedWords';

/** Two recordings of this machine were one: what was saved in the first belongs to the second. */
export async function moveSaved(from: string, to: string): Promise<void> {
  const isMoved = ({ platform, episodeId }: { platform?: string; episodeId?: string }) =>
    platform === 'local' && episodeId === from;
  await savedLines.inTurn(async () => {
    const lines = (await savedLines.read()).filter(isMoved);
    const put = lines.map((line) => ({
      ...line,
      id: savedLineId('local', to, line.begin),
      episodeId: to,
    }));
    if (put.length > 0) await savedLines.edit({ put, remove: lines.map(({ id }) => id) });
  });
  await savedWords.inTurn(async () => {
    const words = (await savedWords.read()).filter(isMoved);
    if (words.length > 0) {
      await savedWords.edit({ put: words.map((word) => ({ ...word, episodeId: to })) });
    }
  });
  await moveLookups(from, to);
}
