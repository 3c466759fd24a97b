/** What the update server has for each system. */
export const FEEDS = {
  win: { folder: 'win', latestInstaller: 'Tessaline-Setup-latest.exe' },
  mac: { folder: 'mac', latestInstaller: 'Tessaline-latest-arm64.dmg' },
} as const;
