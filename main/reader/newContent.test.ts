import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { recordedCalls } from '../../chromium-desktop/records';
import { createNewContentNotes } from './newContent';
import { openReaderStore } from './store';

const HOUR_MS = 3_600_000;

test('tells of what appeared since the last look, once for each source', async () => {
  const dir = mkdtempSync(join(tmpdir(), 'notes-'));
  let now = 1000 * HOUR_MS;
  const store = openReaderStore(join(dir, 'reader.sqlite'), () => now);
  const tellOfNew = createNewContentNotes({
    file: join(dir, 'notified.json'),
    store,
    open: () => {},
    now: () => now,
  });
  const publish = (show: string, ...titles: readonly string[]) =>
    store.saveFeed(
      show,
      'https://a.example/',
      {
        kind: 'site',
        title: show,
        description: '',
        items: titles.map((title, at) => ({
          title,
          summary: '',
          publishedAt: now - at,
          transcripts: [],
        })),
      },
      {},
    );
  const look = async () => {
    const before = recordedCalls().length;
    await tellOfNew(['朝', '夜']);
    return recordedCalls()
      .slice(before)
      .map(({ args }) => args);
  };

  await publish('朝', '一');
  expect(await look()).toEqual([]);
  now += HOUR_MS;
  await publish('朝', '四', '三', '二');
  now += 1;
  await publish('夜', '五');
  await publish('昼', '六');
  expect(await look()).toEqual([
    ['夜', '五'],
    ['朝', '四 等 3 个新内容'],
  ]);
  now += HOUR_MS;
  expect(await look()).toEqual([]);
  store.close();
  rmSync(dir, { recursive: true, force: true });
});
