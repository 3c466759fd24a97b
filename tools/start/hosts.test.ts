/*
 * Starts createHosts in a Node process of its own, with a small script in the application's place,
 * and interrupts it twice. The script writes 'open' and later 'saved' into one temporary file;
 * that file and the exit code tell the test how far it came.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test, vi } from 'vitest';

const folder = mkdtempSync(join(tmpdir(), 'hosts-'));
afterAll(() => rmSync(folder, { recursive: true }));
const file = join(folder, 'host');

/** As the framework: the second signal ends it at once. */
const HOST = `
  const { writeFileSync } = require('node:fs');
  let isAsked = false;
  process.on('SIGINT', () => {
    if (isAsked) process.exit(1);
    isAsked = true;
    setTimeout(() => {
      writeFileSync(process.argv[1], 'saved');
      process.exit(7);
    }, 300);
  });
  writeFileSync(process.argv[1], 'open');
  setInterval(() => {}, 1000);
`;
const START = `
  import { createHosts } from ${JSON.stringify(join(import.meta.dirname, 'hosts.ts'))};
  const args = ${JSON.stringify(['-e', HOST, file])};
  const hosts = createHosts({ name: '', program: process.execPath, args, isChromium: true }, {});
  hosts.open({ args: [], env: {} });
  process.exit(await hosts.ended);
`;

test.skipIf(process.platform === 'win32')('Control+C lets the application save', async () => {
  const args = ['--import', 'tsx', '--input-type=module', '-e', START];
  // A process group of its own, so the negative pid below spares the test runner.
  const start = spawn(process.execPath, args, { detached: true, stdio: 'ignore' });
  const read = () => readFileSync(file, 'utf8');
  // 'open' is written after the script has its handler, so no signal comes too early.
  await vi.waitFor(() => expect(read()).toBe('open'), { timeout: 20_000 });
  // A terminal tells all that it runs, and npm tells it again.
  process.kill(-(start.pid ?? Number.NaN), 'SIGINT');
  // Comes within SAME_WISH_MS, so createHosts drops it; passed on, it would end the script with 1
  // before it saves.
  start.kill('SIGINT');
  expect([...(await once(start, 'exit')), read()]).toEqual([7, null, 'saved']);
});
