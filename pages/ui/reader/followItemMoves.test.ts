import { expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import { listSavedLines, listStuckLines, recordStuckCue, storeSavedLine } from '../../../src/saved';
import { createQueueStore } from '../listening';
import { feedLangScope, readLangChoice, writeLangChoice } from '../stores/chosenCaptions';
import type { SidebarLayout } from '../stores/folders';
import { addTimeMark, episodeOfItem, linkItemEpisode, takeTimeMarks } from '../stores/reader';
import { followItemMoves } from './followItemMoves';
import { createNotInterested, markNotInterested } from './home/notInterested';

test('lines, marks and the queue follow an item to its new key, and its folder the subscription', async () => {
  // Must come before the first write, as the stores below keep their data in it.
  installMemoryStorage();
  const line = { platform: 'local', title: '', index: 0, begin: 5, text: '一' } as const;
  await storeSavedLine({ ...line, episodeId: 'article:a#1' });
  await recordStuckCue({ ...line, episodeId: 'article:a#1' }, 'replay');
  await linkItemEpisode('a#1', 'episode');
  await addTimeMark('a#1', 7);
  await writeLangChoice(feedLangScope('a#1'), { lang: 'en', source: 'manual' });
  const queue = createQueueStore();
  // A second item whose old key will be taken over by another one; its link shows what happens to
  // stored data in that case.
  await linkItemEpisode('a#latest', 'yesterday');
  const entry = {
    kind: 'episode',
    title: '一',
    sourceTitle: '',
    image: null,
    durationSec: null,
  } as const;
  for (const key of ['a#1', 'a#latest']) queue.addLast({ ...entry, key });
  const notInterested = createNotInterested();
  notInterested.change(markNotInterested('a#1', 'a'));

  const endItemMoves = vi.fn(async () => {});
  // Three kinds of move: an item with a new key, a whole subscription, and an item whose old key
  // now belongs to another item.
  const itemMoves = async () => [
    { from: 'a#1', to: 'a#2' },
    { from: 'a', to: 'b' },
    { from: 'a#latest', to: 'a#latest@1', isTaken: true },
  ];
  const place = { folder: 'news', at: 1 };
  let layout: SidebarLayout = { folders: [], place: { a: place }, sort: 'manual' };
  followItemMoves({
    reader: { itemMoves, endItemMoves, onChanged: () => () => {} },
    queue,
    notInterested,
    player: { rename: () => {} },
    folders: {
      change: (edit) => {
        layout = edit(layout);
      },
    },
  });
  // Following runs in the background and returns nothing to wait for. Reporting the moves as ended
  // is its last step, so once that call is seen all the stores are done.
  await expect.poll(() => endItemMoves.mock.calls).toEqual([[['a#1', 'a', 'a#latest']]]);
  const lines = [...(await listSavedLines()), ...(await listStuckLines())];
  expect(lines.map(({ episodeId }) => episodeId)).toEqual(['article:a#2', 'article:a#2']);
  expect([await episodeOfItem('a#2'), await takeTimeMarks('a#2')]).toEqual(['episode', [7]]);
  expect(await readLangChoice(feedLangScope('a#2'))).toMatchObject({ lang: 'en' });
  // The taken key stays in the queue, because what waits under it goes on with the item that has
  // it now. The ordinary move is renamed in place, so the order holds.
  expect(queue.get().next.map(({ key }) => key)).toEqual(['a#2', 'a#latest']);
  // Stored data does leave the taken key, so the new item there doesn't inherit the old link.
  expect(await episodeOfItem('a#latest')).toBeUndefined();
  // Both halves follow: the hidden item by its own key, and the level of its source by the key of
  // the subscription.
  expect(notInterested.get()).toEqual({ hidden: ['a#2'], sources: { b: 1 } });
  expect(layout.place.b).toEqual(place);
});
