/*
 * Runs five starts in a row on one in-memory storage.
 */
import { expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../src/browser/memoryStorage';
import { noteVersion } from './versionRecord';

test('an update is counted once; a first start, the same version and an older one are none', async () => {
  const { local } = installMemoryStorage();
  const noteFeature = vi.fn();
  // Only 1.9.0 to 1.10 is an update, as 10 is more than 9 by number. 1.2.0 is remembered as seen
  // but leaves the notice alone.
  for (const version of ['1.9.0', '1.9.0', '1.10', '1.10', '1.2.0']) {
    await noteVersion(version, noteFeature, () => 5);
  }
  expect(noteFeature.mock.calls).toEqual([['update.done']]);
  expect(await local.get(null)).toEqual({
    updateSeen: '1.2.0',
    updateNotice: { version: '1.10', at: 5 },
  });
});
