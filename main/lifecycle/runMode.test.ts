/*
 * Checks how a start reads its environment, as a table of facts and expected switches, and then
 * how version notes are told over several starts that share one store in memory.
 */
import { expect, test } from 'vitest';
import { noteRunVersion } from '../application/runVersion';
import { openKvStore } from '../data/kv';
import { readRunMode } from './runMode';

const AUTOMATED = { TESSALINE_INACTIVE: '1', TESSALINE_E2E: '1', TESSALINE_START: 'saved' };

// The last row sets the three opposite variables to "1", so an automated run keeps onboarding, the
// mini player and the login wall, and only the start page is left to pass on.
test.each([
  { packaged: true, env: AUTOMATED, inactive: false, pageArgs: [] },
  { packaged: false, env: {}, inactive: false, pageArgs: ['--tessaline-dev'] },
  {
    packaged: false,
    env: AUTOMATED,
    inactive: true,
    pageArgs: [
      '--tessaline-dev',
      '--tessaline-no-onboard',
      '--tessaline-no-mini',
      '--tessaline-no-login-wall',
      '--tessaline-start=saved',
    ],
  },
  {
    packaged: false,
    env: { ...AUTOMATED, TESSALINE_ONBOARD: '1', TESSALINE_MINI: '1', TESSALINE_LOGIN_WALL: '1' },
    inactive: true,
    pageArgs: ['--tessaline-dev', '--tessaline-start=saved'],
  },
])('packaged: $packaged, $env gives the pages $pageArgs', ({ packaged, env, ...expected }) => {
  // Only the fields named in a row are compared.
  expect(readRunMode({ packaged, env, platform: 'linux' })).toMatchObject(expected);
});

test('tells of a new version once, and not at the first start', () => {
  const kv = openKvStore(':memory:');
  const start = (version: string) => noteRunVersion(kv, { version, packaged: true });
  expect(start('1.0.0')).toBeNull();
  // These notes go out with 1.1.0 and are used up: 1.2.0 gets null.
  kv.set('local', { updatedNotes: 'Faster' });
  expect(start('1.1.0')).toEqual({ kind: 'updated', version: '1.1.0', notes: 'Faster' });
  expect(start('1.1.0')).toBeNull();
  expect(start('1.2.0')).toEqual({ kind: 'updated', version: '1.2.0', notes: null });
});
