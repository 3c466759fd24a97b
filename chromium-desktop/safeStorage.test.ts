/*
 * Runs one secret through encryption, decryption and tampering in a temporary user folder whose
 * key file starts out empty, then checks the key's file mode and how often an error was logged.
 */
import { mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { app, safeStorage } from '.';

test('secrets read back, changed ones do not, and only the user can read the key', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'desktop-secrets-'));
  app.setPath('userData', folder);
  // A power cut can leave an empty file.
  writeFileSync(join(folder, 'secret.key'), '');
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});

  const sealed = await safeStorage.encryptStringAsync('{"token":"密"}');
  expect(sealed.includes('token')).toBe(false);
  expect((await safeStorage.decryptStringAsync(sealed)).result).toBe('{"token":"密"}');
  // Flips the lowest bit of the last byte, so the length stays the same and only the content
  // differs.
  sealed[sealed.length - 1] = (sealed.at(-1) ?? 0) ^ 1;
  await expect(safeStorage.decryptStringAsync(sealed)).rejects.toThrow();

  // The mask drops the file type bits and leaves the permissions.
  expect(statSync(join(folder, 'secret.key')).mode & 0o777).toBe(0o600);
  expect(told).toHaveBeenCalledTimes(1);
  told.mockRestore();
  rmSync(folder, { recursive: true });
});
