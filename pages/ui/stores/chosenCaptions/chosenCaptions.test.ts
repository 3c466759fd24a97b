/*
 * Checks how a choice of subtitles is scoped, stored, found again and matched to a track. The
 * scopes give the keys, and a choice is looked up by item first and by group second. The tests go
 * through storage in memory, but the scope that is open lives in the module, so remembering or
 * dropping a choice works on whatever was resolved last.
 */
import { beforeEach, expect, test } from 'vitest';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import type { StorageArea } from '../../../../src/storage/storageItem';
import {
  dropLangChoice,
  fileLangScope,
  getLangChoiceState,
  readLangChoice,
  rememberLangChoice,
  resolveLangChoice,
  sortCaptionTracks,
  trackForChoice,
  videoLangScope,
  writeLangChoice,
} from '.';

let local: StorageArea;
beforeEach(() => {
  ({ local } = installMemoryStorage());
});

// The id of the channel wins over its name, and a blank name makes no group. A file right under
// the root has no folder to share a choice with.
test.each([
  [videoLangScope('v', 'c', ' NHK '), 'yt:c', 'NHK'],
  [videoLangScope('v', null, ' NHK '), 'yt-name:NHK', 'NHK'],
  [videoLangScope('v', undefined, '  '), null, ''],
  [fileLangScope('C:\\v\\a.mp4'), 'dir:C:\\v', 'v'],
  [fileLangScope('/a.mp4'), null, ''],
])('a choice can hold for the whole group (%#)', (scope, group, groupName) => {
  expect(scope).toMatchObject({ group, groupName });
});

test('a choice for the group replaces the one for the item, until the item gets its own', async () => {
  const scope = videoLangScope('v', 'c', 'NHK');
  await writeLangChoice(scope, { lang: 'ja', source: 'asr' });
  // This also opens the scope, which the calls of rememberLangChoice and dropLangChoice below rely
  // on. The stored choice wins over the 'en' of the feed.
  expect(await resolveLangChoice(scope, 'en')).toBe('ja');
  await rememberLangChoice({ lang: 'ko', source: 'manual' }, true);
  expect(await readLangChoice(videoLangScope('other', 'c', ''))).toMatchObject({ lang: 'ko' });
  // Writing for the group deleted the item's own 'ja', which would have been found first.
  expect(await readLangChoice(scope)).toMatchObject({ lang: 'ko' });
  await rememberLangChoice({ lang: 'fr', source: 'manual' });
  expect(await readLangChoice(scope)).toMatchObject({ lang: 'fr' });

  await dropLangChoice();
  // Both the item's 'fr' and the group's 'ko' are gone from storage, so resolving again finds
  // nothing.
  expect(getLangChoiceState()).toEqual({ scope, remembered: null });
  expect(await resolveLangChoice(scope)).toBeNull();
});

test('a damaged choice is passed over, and the oldest of too many is forgotten', async () => {
  const choice = { lang: 'ja', source: 'manual' };
  // Times run from 1 to 500, so item:9 has time 10, by which it is recognized below.
  const many = Array.from({ length: 500 }, (_, at) => [`item:${at}`, { ...choice, at: at + 1 }]);
  const scope = { item: 'item:0', group: 'item:9', groupName: '' };
  await local.set({
    langChoices: { ...Object.fromEntries(many), 'item:0': { lang: 'ja', source: 'auto', at: 1 } },
  });
  // 'auto' is no known source, so the item's entry is skipped and the group's is taken.
  expect(await readLangChoice(scope)).toMatchObject({ at: 10 });

  // This makes 501 entries. The new one has the present time, and item:0 with time 1 is the
  // oldest.
  await writeLangChoice({ ...scope, item: 'new' }, { lang: 'en', source: 'asr' });
  const { langChoices } = (await local.get('langChoices')) as { langChoices: object };
  expect(Object.keys(langChoices)).toHaveLength(500);
  expect(langChoices).not.toHaveProperty('item:0');
});

const track = (lang: string, kind: 'manual' | 'asr', label = lang) => ({ lang, kind, label });

test('tracks in the spoken language come first', () => {
  const tracks = [
    track('en', 'manual', 'English'),
    track('ja', 'asr'),
    track('de', 'manual', 'Deutsch'),
    track('ja-JP', 'manual'),
  ];
  // No hint is given, so the single machine track tells that Japanese is spoken. Within that
  // language people's subtitles go first; the rest follow by label, Deutsch before English.
  const order = sortCaptionTracks(tracks, null).map(({ lang }) => lang);
  expect(order).toEqual(['ja-JP', 'ja', 'de', 'en']);
  expect(trackForChoice({ lang: 'ja', source: 'asr', at: 0 }, tracks)).toBe(tracks[1]);
  // A transcript made on this computer is not among the tracks, even if one has the same language.
  expect(trackForChoice({ lang: 'ja', source: 'whisper', at: 0 }, tracks)).toBeNull();
});
