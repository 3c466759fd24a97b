// How this platform is told to run. Everything is optional.
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const { env, platform } = process;

/** Whether windows can be seen. */
export const hasDisplay = (): boolean =>
  env.TESSALINE_CHROMIUM_HEADLESS !== '1' &&
  (platform !== 'linux' || Boolean(env.DISPLAY || env.WAYLAND_DISPLAY));

/** Under Wayland a program may neither place its windows nor let presses through, but in its X server. */
export const placingFlags = (): string[] =>
  platform === 'linux' && env.DISPLAY ? ['--ozone-platform=x11'] : [];

/** The system that host and pages take this one for. Programs and files stay those of the real one. */
export const playedPlatform: NodeJS.Platform =
  env.TESSALINE_PLATFORM === 'darwin' || env.TESSALINE_PLATFORM === 'win32'
    ? env.TESSALINE_PLATFORM
    : platform;

/** What Chromium says about the system in its own name, where another one is played. */
const SYSTEM_IN_USER_AGENT: Partial<Record<NodeJS.Platform, string>> = {
  darwin: 'Macintosh; Intel Mac OS X 10_15_7',
  win32: 'Windows NT 10.0; Win64; x64',
};

/** The browser's name as it would be on the played system. */
export function playedUserAgent(real: string): string {
  const system = SYSTEM_IN_USER_AGENT[playedPlatform];
  return system ? real.replace(/\([^)]*\)/, `(${system})`) : real;
}

/** "1" opens a debugging port beside the pipe; its number stands in the user-data folder. */
export const wantsDebuggingPort = (): boolean => env.TESSALINE_CHROMIUM_PORT === '1';

/** More flags for the browser, divided by blanks. */
export const extraFlags = (): string[] =>
  (env.TESSALINE_CHROMIUM_FLAGS ?? '').split(' ').filter(Boolean);

function canRun(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** The first of these programs that is installed. */
export const findOnPath = (names: readonly string[]): string | undefined =>
  (env.PATH ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find(canRun);

function findInUsualPlaces(): string | undefined {
  switch (platform) {
    case 'darwin':
      return ['Chromium', 'Google Chrome']
        .map((name) => `/Applications/${name}.app/Contents/MacOS/${name}`)
        .find(canRun);
    case 'win32':
      return [env.PROGRAMFILES, env['PROGRAMFILES(X86)'], env.LOCALAPPDATA]
        .flatMap((folder) => [`${folder}\\Chromium`, `${folder}\\Google\\Chrome`])
        .map((folder) => `${folder}\\Application\\chrome.exe`)
        .find(canRun);
    default:
      // On Ubuntu the last one is a snap, which may not use hidden folders, such as the settings'.
      return findOnPath(['chromium', 'google-chrome', 'google-chrome-stable', 'chromium-browser']);
  }
}

/** The installed browser: `TESSALINE_CHROMIUM` names one, else the usual places are searched. */
export function findChromium(): string | undefined {
  const named = env.TESSALINE_CHROMIUM;
  return named ? [named].find(canRun) : findInUsualPlaces();
}

export const HOW_TO_INSTALL =
  platform === 'linux'
    ? 'Chromium is missing. Install Chromium or Google Chrome (on Debian: sudo apt install chromium), or name one in TESSALINE_CHROMIUM.'
    : 'Chromium is missing. Install Chromium or Google Chrome, or name one in TESSALINE_CHROMIUM.';
