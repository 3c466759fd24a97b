import { remove } from '../../data/remove';
import { isFilled } from '../files';
import { isWholeMp4, type Media, ProgramError } from '../media';
import type { EpisodeFiles } from './episodeFiles';

/** What the prober says of a file that it could read, but not understand. */
const NO_SOUND = /Invalid data|Invalid argument|End of file/;

/** Fails where nothing can tell: the prober may be missing, or the file locked for a moment. */
export async function hasSound(
  { probe }: Pick<Media, 'probe'>,
  file: string,
  signal: AbortSignal,
): Promise<boolean> {
  try {
    const { streams } = await probe(file, signal);
    return streams.some(({ codec_type }) => codec_type === 'audio');
  } catch (error) {
    if (error instanceof ProgramError && NO_SOUND.test(error.said)) return false;
    throw error;
  }
}

/**
 * Deletes sound from an earlier run that a power cut or a dying disk has left unreadable, so that it
 * is loaded anew. Looks at each episode once in a run: opening it again shall take no time.
 */
export function createSoundCheck(media: Pick<Media, 'probe'>) {
  const checked = new Set<string>();
  return async ({ dir, raw, playable }: EpisodeFiles, signal: AbortSignal): Promise<void> => {
    if (checked.has(dir)) return;
    const file = (await isFilled(playable)) ? playable : raw;
    // Only of what was made here is it known how long it has to be.
    const isWhole = async () =>
      (file === raw || (await isWholeMp4(file))) && (await hasSound(media, file, signal));
    const isBroken = (await isFilled(file)) && !(await isWhole().catch(() => true));
    if (!isBroken) {
      checked.add(dir);
      return;
    }
    console.warn('[Tessaline] 这一集的声音坏了，重新下载：', dir);
    await Promise.all([raw, playable].map(remove));
  };
}
