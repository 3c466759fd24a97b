/** What the update server has for each system. */
export const FEEDS = {
  win: { folder: 'win', latestInstaller: 'Tessaline-Setup-latest.exe' },
  mac: { folder: 'mac', latestInstaller: 'Tessaline-latest-arm64.dmg' },
  linux: { folder: 'linux', latestInstaller: 'Tessaline-latest.tar.gz' },
} as const;

/**
 * Any system but Windows and Linux counts as `mac`. The result is a key of `FEEDS` and of the
 * error texts.
 */
export function feedSystemOf(platform: NodeJS.Platform): keyof typeof FEEDS {
  if (platform === 'win32') return 'win';
  return platform === 'linux' ? 'linux' : 'mac';
}
