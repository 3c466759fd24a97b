import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { recordedCalls } from '../../chromium-desktop/records';
import type { Feed, FeedItem } from '../../src/reader/records';
import { openReaderStore } from '../readerStore';
import { createNewContentNotifications } from './newContentNotifications';

const HOUR_MS = 3_600_000;

test('tells once of what a refresh brings, also of what comes late or dated ahead', async () => {
  const dir = mkdtempSync(join(tmpdir(), 'notes-'));
  let now = 1000 * HOUR_MS;
  const store = openReaderStore(join(dir, 'reader.sqlite'), () => now);
  const tellOfNew = createNewContentNotifications({
    file: join(dir, 'notified.json'),
    store,
    open: () => {},
    now: () => now,
  });
  const listed = new Map<string, FeedItem[]>();
  /** Lists another item before the others; its age is in hours. */
  function publish(show: string, title: string, age: number | null = 0) {
    const item = { title, guid: title, summary: '', transcripts: [] };
    const date = age === null ? {} : { publishedAt: now - age * HOUR_MS };
    const items = [{ ...item, ...date }, ...(listed.get(show) ?? [])];
    listed.set(show, items);
    const feed: Feed = { kind: 'site', title: show, description: '', items };
    return store.saveFeed(show, `https://a.example/${show}`, feed, {});
  }
  async function look() {
    now += HOUR_MS;
    const before = recordedCalls().length;
    await tellOfNew(['朝', '夜']);
    return recordedCalls()
      .slice(before)
      .map(({ args }) => args);
  }

  await publish('朝', '一');
  expect(await look()).toEqual([]);
  await publish('夜', '五');
  await publish('昼', '六');
  await publish('昼', '七');
  await publish('朝', '四', 70);
  await publish('朝', '古', 80);
  await publish('朝', '三', 2);
  await publish('朝', '二', -9);
  expect(await look()).toEqual([['朝', '二 等 3 个新内容']]);
  await publish('夜', '八', null);
  expect(await look()).toEqual([['夜', '八']]);
  expect(await look()).toEqual([]);
  store.close();
  rmSync(dir, { recursive: true, force: true });
});
