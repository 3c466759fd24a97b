/*
 * Checks what findElectron reports by giving it a shell script in place of Electron. Each row
 * writes a script that runs, refuses or crashes in its own way, and pretends to be root or an
 * ordinary user. The result must then hold either the arguments to start with or a reason that
 * quotes the failure.
 */
import { chmodSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test, vi } from 'vitest';
import { findElectron } from './electron';

/**
 * The apostrophe and the space test the quoting of the command in the reason: the shell needs
 * `'\''` for an apostrophe within single quotes.
 */
const folder = mkdtempSync(join(tmpdir(), "anna's electron "));
afterAll(() => rmSync(folder, { recursive: true }));

const REFUSES_ROOT = `case "$*" in *--no-sandbox*) ;; *) echo "Running as root is not supported" >&2; exit 1;; esac`;
const FORBIDDEN =
  'echo "FATAL: The SUID sandbox helper is not configured correctly" >&2; kill -TRAP $$';
const LACKS_LIBRARY = 'echo "libnss3.so: cannot open shared object file" >&2; exit 127';

// Arrays must match in length, so the second row also proves that an ordinary user gets no
// `--no-sandbox`.
test.each([
  { user: 'root', does: REFUSES_ROOT, found: { args: ['--no-sandbox', expect.any(String)] } },
  { user: 'anna', does: 'exit 0', found: { args: [expect.any(String)] } },
  {
    user: 'anna',
    does: FORBIDDEN,
    found: { reason: expect.stringMatching(/SUID sandbox.*chmod 4755 '.*anna'\\''s.*sandbox'$/s) },
  },
  { user: 'anna', does: LACKS_LIBRARY, found: { reason: expect.stringContaining('libnss3.so') } },
])('Electron runs as it will be started, or says why not: $user, $does', async (row) => {
  const program = join(folder, 'electron');
  writeFileSync(program, `#!/bin/sh\n${row.does}\n`);
  chmodSync(program, 0o755);
  vi.stubEnv('ELECTRON_OVERRIDE_DIST_PATH', folder);
  vi.stubEnv('DISPLAY', '');
  vi.spyOn(process, 'getuid').mockReturnValue(row.user === 'root' ? 0 : 1000);
  expect(await findElectron(true)).toMatchObject(row.found);
});
