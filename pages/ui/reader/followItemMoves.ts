import type { Bridge } from '../../../src/bridge/channels';
import { moveSaved } from '../../../src/saved';
import { createSerialQueue } from '../../../src/state/serialQueue';
import type { PodcastPlayer, QueueStore } from '../listening';
import { feedLangScope, moveLangChoices } from '../stores/chosenCaptions';
import type { EditedValue } from '../stores/editedValue';
import { followKeys, type SidebarLayoutStore } from '../stores/folders';
import { moveItemEpisodes, moveTimeMarks } from '../stores/reader';
import type { NotInterested } from './home/notInterested';

interface ItemMovesDeps {
  readonly reader: Pick<Bridge['reader'], 'itemMoves' | 'endItemMoves' | 'onChanged'>;
  readonly queue: Pick<QueueStore, 'rename'>;
  readonly player: Pick<PodcastPlayer, 'rename'>;
  readonly folders: Pick<SidebarLayoutStore, 'change'>;
  readonly notInterested: Pick<EditedValue<NotInterested>, 'change'>;
}

/**
 * Feeds give items other keys than before, and a show that moved may stand twice until one subscription
 * takes in the other: what the learner did with them goes by the new ones. */
export function followItemMoves({
  reader,
  queue,
  player,
  folders,
  notInterested,
}: ItemMovesDeps): void {
  const inTurn = createSerialQueue();

  async function follow() {
    const moves = await reader.itemMoves();
    if (moves.length === 0) return;
    const newKeys = new Map(moves.map(({ from, to }) => [from, to]));
    const renamed = (nameOf: (key: string) => string) =>
      new Map(moves.map(({ from, to }) => [nameOf(from), nameOf(to)]));
    await moveItemEpisodes(newKeys);
    await moveTimeMarks(newKeys);
    await moveLangChoices(renamed((key) => feedLangScope(key).item));
    await moveLangChoices(renamed((key) => `${feedLangScope('', key).group}`));
    await moveSaved(renamed((key) => `article:${key}`));
    // What waits or plays by a key that is another item's now goes on with that one.
    const left = new Map(moves.flatMap(({ from, to, isTaken }) => (isTaken ? [] : [[from, to]])));
    queue.rename(left);
    player.rename(left);
    folders.change((layout) => followKeys(layout, newKeys));
    notInterested.change(({ hidden, sources }) => ({
      hidden: hidden.map((key) => newKeys.get(key) ?? key),
      sources: Object.fromEntries(
        Object.entries(sources).map(([key, level]) => [newKeys.get(key) ?? key, level]),
      ),
    }));
    await reader.endItemMoves([...newKeys.keys()]);
  }

  const start = () =>
    void inTurn(follow).catch((error) => console.warn('[Tessaline] 换了编号的内容没跟上：', error));
  start();
  reader.onChanged(start);
}
