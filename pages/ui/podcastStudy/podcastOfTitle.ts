import type { Bridge } from '../../../src/bridge/channels';
import { episodeFullTitle } from '../../../src/local/films';

/** Studied episodes are called by their files, whose names lack some signs and can be cut. */
const COMPARED = 60;
const lettersOf = (title: string) => title.replace(/[^\p{L}\p{N}]/gu, '').slice(0, COMPARED);

/**
 * The item of a subscription that another machine studied under this title. Null where none is
 * called so, or several are.
 */
export async function podcastOfTitle(
  reader: Pick<Bridge['reader'], 'allItems'>,
  title: string,
): Promise<string | null> {
  const wanted = lettersOf(title);
  const items = (await reader.allItems()).filter(
    ({ kind, title }) =>
      kind === 'episode' && lettersOf(episodeFullTitle(`${title}.mp3`, '')) === wanted,
  );
  return items.length === 1 && items[0] ? items[0].key : null;
}
