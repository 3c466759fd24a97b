/*
 * Checks how createScopedKv makes two stores look like one, and the classes that decide which
 * store owns a key. Each behaviour test builds a fresh pair in memory, writes through the joined
 * store, then reads the two underneath to see where the data went.
 */
import { expect, test } from 'vitest';
import { openKvStore } from '../data/kv';
import { createScopedKv } from './scopedKv';
import { classOf } from './whatStaysAtSignOut';

// The class hangs on area and key together: vault:kiv-sync expires in main but is kept in local.
// The constructor row guards against a lookup that finds a name every plain object inherits.
test.each([
  ['local', 'installId', 'device'],
  ['local', 'desktopUiLang', 'device'],
  ['sync', 'telemetryDay', 'device'],
  ['main', 'vault:kiv-account', 'device'],
  ['main', 'vault:kiv-sync', 'expire'],
  ['local', 'vault:kiv-sync', 'keep'],
  ['main', 'kivSeen:abc', 'expire'],
  ['local', 'settings', 'expire'],
  ['local', 'itemEpisodes', 'expire'],
  ['main', 'fileRoots', 'keep'],
  ['local', 'constructor', 'keep'],
])('in %s, %s is of class %s', (area, key, expected) => {
  expect(classOf(area, key)).toBe(expected);
});

function openBoth() {
  const root = openKvStore(':memory:');
  const personal = openKvStore(':memory:');
  let isFrozen = false;
  // The flag is passed as a function, so freeze() also takes effect on a kv that already exists.
  const kv = createScopedKv(root, personal, classOf, () => isFrozen);
  return { root, personal, kv, freeze: () => (isFrozen = true) };
}

test('every key goes to its own store, and the caller sees one', () => {
  const { root, personal, kv } = openBoth();
  expect(kv.set('local', { settings: 1, installId: 'x' })).toEqual({
    area: 'local',
    changes: { installId: { newValue: 'x' }, settings: { newValue: 1 } },
  });
  kv.set('session', { settings: 2 });
  expect([root.get('local', null), personal.get('local', null)]).toEqual([
    { installId: 'x' },
    { settings: 1 },
  ]);
  // Left behind by an interrupted clean-up: not for anyone's eyes.
  root.set('local', { settings: 'stray', saved: 'stray' });
  personal.set('local', { installId: 'stray' });
  // Personal entries are merged last, so without the ownership filter the stray installId would
  // replace 'x'.
  expect(kv.get('local', null)).toEqual({ installId: 'x', settings: 1 });
  expect(kv.get('local', ['saved', 'settings', 'installId'])).toEqual({
    installId: 'x',
    settings: 1,
  });
  expect(kv.get('session', null)).toEqual({ settings: 2 });

  expect(kv.clear('local')?.changes).toEqual({ settings: { oldValue: 1 } });
  expect(kv.get('local', null)).toEqual({ installId: 'x' });
  // The clear above already took settings from personal, and root's stray copy is not consulted,
  // so only installId is reported.
  expect(kv.remove('local', ['installId', 'settings'])?.changes).toEqual({
    installId: { oldValue: 'x' },
  });
});

test('before a restart for another account, only machine keys can be written', () => {
  const { root, personal, kv, freeze } = openBoth();
  kv.set('local', { settings: 1 });
  freeze();
  const refusal = 'kv: 正在切换账号，稍后重试';
  // One personal key is enough to refuse the whole call, and before root is written: installId
  // must not be stored either.
  expect(() => kv.set('local', { installId: 'x', settings: 2 })).toThrow(refusal);
  expect(() => kv.remove('local', ['settings'])).toThrow(refusal);
  expect(() => kv.clear('local')).toThrow(refusal);
  expect([root.get('local', null), personal.get('local', null)]).toEqual([{}, { settings: 1 }]);

  kv.set('local', { desktopUiLang: 'en' });
  kv.set('session', { settings: 1 });
  kv.clear('session');
  expect(kv.get('local', null)).toEqual({ desktopUiLang: 'en', settings: 1 });
});
