import { beforeEach, expect, test } from 'vitest';
import { installMemoryStorage } from '../../../../src/platform/browser/memoryStorage';
import type { StoredItem } from '../../../../src/reader/records';
import { setStudyLangOverride, studyLangOverride } from '../../../../src/settings/studyLang';
import { createObservable } from '../../../../src/state/observable';
import { followContentLanguage } from './followContentLanguage';

beforeEach(installMemoryStorage);

/**
 * The follower sets the override only after an await, so a check that nothing changed has to wait;
 * polling would pass at once.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

test('an episode that ends leaves the article its language, and none to the lists', async () => {
  let open: string | null = null;
  const player = createObservable({});
  const navigation = createObservable<object>({ page: { name: 'reader' } });
  const show = (id: string | null) => {
    open = id;
    player.set({});
  };
  followContentLanguage(
    {
      ...player,
      currentEpisodeId: () => open,
      source: () => ({ episodes: [{ id: 'a', file: { handle: { path: '/a.mp3' } } }] }),
    } as unknown as Parameters<typeof followContentLanguage>[0],
    () => ({ key: 'a', language: 'ja' }) as StoredItem,
    navigation as unknown as Parameters<typeof followContentLanguage>[2],
  );
  show('a');
  await expect.poll(studyLangOverride).toBe('ja');

  // This comes before the episode ends: with `media` set and a session other than 'local', a null
  // path leaves the override as it is.
  navigation.set({ page: { name: 'read', session: 'article', media: {} } });
  show(null);
  setStudyLangOverride('en');
  await settled();
  expect(studyLangOverride()).toBe('en');

  setStudyLangOverride('ja'); // as it was before the article
  // The skipped null path left `shown` undefined, so null now counts as a change and the override
  // is cleared.
  navigation.set({ page: { name: 'reader' } });
  await expect.poll(studyLangOverride).toBeNull();
});
