/*
 * Runs real shell scripts in the helper's place and checks what `ask` makes of them: the record on
 * the last line, or the same error for whatever can't be read. The scripts lie in a temporary
 * folder that is removed at the end. They rely on `/bin/sh` and an execute bit, and so on a
 * Unix-like system.
 */
import { chmodSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { createHelperProgram } from './helperProgram';

const folder = mkdtempSync(join(tmpdir(), 'lens-helper-'));
afterAll(() => rmSync(folder, { recursive: true }));

/**
 * Each call overwrites the same file, so tests that use it must not run side by side.
 */
function helper(script: string) {
  const file = join(folder, 'helper');
  writeFileSync(file, `#!/bin/sh\n${script}\n`);
  chmodSync(file, 0o755);
  return createHelperProgram(file);
}

const UNREADABLE = '小帮手的输出看不懂';

// In the row with the cut character, あ is the bytes 343 201 202 in octal. The pause sends the
// first one ahead, so the output has to be joined before it is decoded.
test.each([
  { does: 'prints remarks first', script: `echo loading; echo '{"ok":1}'`, answer: { ok: 1 } },
  { does: 'fails after its record', script: `echo '{"ok":1}'; exit 3`, answer: { ok: 1 } },
  {
    does: 'cuts a character',
    script: `printf '"\\343'; sleep 0.1; printf '\\201\\202"'`,
    answer: 'あ',
  },
  { does: 'prints nonsense', script: 'echo hello', answer: UNREADABLE },
  { does: 'dies', script: 'kill -SEGV $$', answer: UNREADABLE },
  { does: 'hangs', script: `printf '{"ok"'; sleep 30`, answer: UNREADABLE },
  { does: 'never stops printing', script: 'exec yes', answer: UNREADABLE },
])('a helper that $does harms nobody', async ({ script, answer }) => {
  // More than a pipe holds: these programs end without reading it.
  const input = 'x'.repeat(1_000_000);
  const asked = helper(script).ask([], 1000, input);
  expect(await asked.catch(({ message }: Error) => message)).toEqual(answer);
});

test('a helper that is missing or no program is told from one that fails', async () => {
  const missing = createHelperProgram(join(folder, 'missing'));
  expect(missing.exists()).toBe(false);
  // A file that can't be started raises an `error` event, whose own reason comes through.
  await expect(missing.ask([], 1000, 'x')).rejects.toThrow('ENOENT');
});

test('nothing runs on when the application ends', async () => {
  // `exec` puts `sleep` in the shell's place. Otherwise `close` would kill the shell alone, and
  // `sleep` would hold the output open.
  const program = helper('exec sleep 30');
  const asked = program.ask([], 20_000);
  program.close();
  await expect(asked).rejects.toThrow(UNREADABLE);
});
