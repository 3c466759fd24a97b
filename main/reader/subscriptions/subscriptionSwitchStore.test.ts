/*
 * Runs the switch store against real files in a fresh temporary folder for each test, reopening
 * the file where what reached the disk matters.
 */
import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openSubscriptionSwitches } from './subscriptionSwitchStore';

let dir: string;
let file: string;
beforeEach(() => {
  dir = mkdtempSync(join(tmpdir(), 'switches-'));
  file = join(dir, 'source-prefs.json');
});
afterEach(() => rmSync(dir, { recursive: true, force: true }));

test('a moment in which the file cannot be read costs no switch', () => {
  mkdirSync(file); // nothing can be read where a folder stands
  const switches = openSubscriptionSwitches(file);
  expect(switches.of('a')).toEqual({});
  // Reading answers with no switches, but saving has to throw: writing on top of an unread file
  // would lose what it holds.
  expect(() => switches.save('b', { note: true })).toThrow();
  rmSync(file, { recursive: true });
  writeFileSync(file, '{"a":{"prep":true}}');
  // The failed read was not remembered, so the same store now reads the file and keeps `a`.
  switches.save('b', { note: true });
  expect(openSubscriptionSwitches(file).all()).toEqual({ a: { prep: true }, b: { note: true } });
});

test('what is switched for a subscription holds for the one that takes it in', () => {
  const switches = openSubscriptionSwitches(file);
  switches.save('old', { prep: true, note: true });
  switches.save('new', { note: false });
  // The second pass finds no `old` and changes nothing. `note` stays false because the target's
  // own switches win.
  for (const _ of [1, 2]) switches.follow([{ from: 'old', to: 'new' }]);
  expect(switches.all()).toEqual({ new: { prep: true, note: false } });
});

test('a damaged file is set aside before another takes its place', () => {
  writeFileSync(file, '{"a":{"prep"');
  openSubscriptionSwitches(file).save('b', { note: true });
  expect(readdirSync(dir)).toHaveLength(2);
});
