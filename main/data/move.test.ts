import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import { replaceFile, replaceFileSync } from './durableFiles';

const refusals = vi.hoisted((): string[] => []);

/** A scanner that refuses to let go until it has no more reasons. */
function refuse() {
  const code = refusals.shift();
  if (code) throw Object.assign(new Error(code), { code });
}
vi.mock('node:fs', async (importOriginal) => {
  const fs = await importOriginal<typeof import('node:fs')>();
  const renameSync = (from: string, to: string) => {
    refuse();
    fs.renameSync(from, to);
  };
  return { ...fs, renameSync };
});
vi.mock('node:fs/promises', async (importOriginal) => {
  const fs = await importOriginal<typeof import('node:fs/promises')>();
  const rename = async (from: string, to: string) => {
    refuse();
    await fs.rename(from, to);
  };
  return { ...fs, rename };
});

const folder = mkdtempSync(join(tmpdir(), 'move-'));
const { platform } = process;
afterEach(() => {
  Object.defineProperty(process, 'platform', { value: platform });
  rmSync(folder, { recursive: true, force: true });
});

test('waits on Windows until a virus scanner lets go of a new file, and only for that', async () => {
  Object.defineProperty(process, 'platform', { value: 'win32' });
  const file = join(folder, 'scope.json');
  writeFileSync(file, 'old');
  for (const [text, write] of Object.entries({ now: replaceFileSync, later: replaceFile })) {
    refusals.push('EPERM', 'EACCES', 'EBUSY');
    await write(file, text);
    expect([readFileSync(file, 'utf8'), refusals]).toEqual([text, []]);
  }
  refusals.push('ENOSPC', 'EBUSY');
  await expect(replaceFile(file, 'lost')).rejects.toThrow('ENOSPC');
  expect([readFileSync(file, 'utf8'), refusals]).toEqual(['later', ['EBUSY']]);
});
