import {
  isFlag,
  isNumberWithin,
  isOneOf,
  isRecord,
  isWholeWithin,
} from '../../../../src/outsideData/checks';
import type { DesktopPlatform } from '../../../../src/platform/desktopPlatform';
import type { Fields } from './desktopRecord';
import { readingSizes } from './textSizes';

/** The look of the application page and a few habits that go with it. */
export interface AppearanceSettings {
  /** Index into `readingSizes`. */
  readonly level: number;
  /** Brightness of kanji in percent; 70 is the theme's own colour. */
  readonly kanji: number;
  readonly color: 'system' | 'dark';
  /** A sound when something is saved. */
  readonly chime: boolean;
  /** Global shortcuts work, on this machine. */
  readonly global: boolean;
  /** The user's own accelerators, by shortcut id. */
  readonly keys: Readonly<Record<string, string>>;
  readonly tray: boolean;
  /** The Chinese line: subtitles of the source where it has some, or always a machine's. */
  readonly subZh: 'sub' | 'mt';
  readonly zhAfter: boolean;
  readonly articleZhAfter: boolean;
  /** Articles open in the reading style. */
  readonly articleStyle: boolean;
  /** Kept for other versions: here `REPEAT_GAP` is the pause between two plays of a line. */
  readonly repeatGap: number;
  readonly progress: 'bar' | 'ticks';
  /** Show the lines around the current one. */
  readonly context: boolean;
  readonly hideMembers: boolean;
}

export const defaultAppearance = (platform: DesktopPlatform): AppearanceSettings => ({
  level: 3,
  kanji: 70,
  color: 'system',
  chime: true,
  global: platform === 'mac',
  keys: {},
  tray: true,
  subZh: 'sub',
  zhAfter: false,
  articleZhAfter: false,
  articleStyle: false,
  repeatGap: 0.5,
  progress: 'bar',
  context: false,
  hideMembers: true,
});

const CHECKS: Readonly<Record<keyof AppearanceSettings, (value: unknown) => boolean>> = {
  level: (value) => isWholeWithin(value, 0, readingSizes.length - 1),
  kanji: (value) => isNumberWithin(value, 0, 100),
  color: (value) => isOneOf(['system', 'dark'], value),
  chime: isFlag,
  global: isFlag,
  keys: (value) => isRecord(value) && Object.values(value).every((key) => typeof key === 'string'),
  tray: isFlag,
  subZh: (value) => isOneOf(['sub', 'mt'], value),
  zhAfter: isFlag,
  articleZhAfter: isFlag,
  articleStyle: isFlag,
  repeatGap: (value) => isNumberWithin(value, 0, Number.MAX_VALUE),
  progress: (value) => isOneOf(['bar', 'ticks'], value),
  context: isFlag,
  hideMembers: isFlag,
};

/** Bad values cost only themselves. Fields of other versions and systems travel along. */
export function parseAppearance(fields: Fields, platform: DesktopPlatform): AppearanceSettings {
  const isFit = ([name, value]: readonly [string, unknown]) =>
    !Object.hasOwn(CHECKS, name) || CHECKS[name as keyof AppearanceSettings](value);
  return {
    ...defaultAppearance(platform),
    ...Object.fromEntries(Object.entries(fields).filter(isFit)),
  };
}
