/*
 * Checks hotUiIdle against a table of moments, with fake windows and with idle time and sound
 * mocked. Each row names only what differs from a visible, restored, unfocused main window, no
 * other windows, silence and an idle time of 0 s.
 */
import { type BrowserWindow, powerMonitor, webContents } from 'electron';
import { afterEach, expect, test, vi } from 'vitest';
import { hotUiIdle } from './takeOverWhenIdle';

afterEach(() => vi.restoreAllMocks());

interface Facts {
  readonly isVisible?: boolean;
  readonly isMinimized?: boolean;
  readonly isFocused?: boolean;
}

const windowOf = ({ isVisible = true, isMinimized = false, isFocused = false }: Facts) =>
  ({
    isDestroyed: () => false,
    isVisible: () => isVisible,
    isMinimized: () => isMinimized,
    isFocused: () => isFocused,
  }) as BrowserWindow;

interface Moment {
  readonly what: string;
  readonly main: Facts;
  /**
   * Left out it counts as 0, so the minimised and hidden rows show that those states need no idle
   * time.
   */
  readonly idleS?: number;
  readonly isAudible?: boolean;
  readonly others?: readonly Facts[];
  readonly idle: boolean;
}

test.each<Moment>([
  { what: 'somebody reads', main: { isFocused: true }, idleS: 900, idle: false },
  { what: 'somebody works beside it', main: {}, idleS: 599, idle: false },
  { what: 'nobody is there', main: {}, idleS: 600, idle: true },
  { what: 'it is minimised', main: { isMinimized: true }, idle: true },
  { what: 'it is hidden', main: { isVisible: false }, idle: true },
  { what: 'something plays', main: { isMinimized: true }, isAudible: true, idle: false },
  { what: 'another window is open', main: { isMinimized: true }, others: [{}], idle: false },
  {
    what: 'its hidden page runs',
    main: {},
    idleS: 600,
    others: [{ isVisible: false }],
    idle: true,
  },
])('whether the pages may be loaded anew while $what: $idle', (moment) => {
  const { idleS = 0, isAudible = false, others = [] } = moment;
  vi.spyOn(powerMonitor, 'getSystemIdleTime').mockReturnValue(idleS);
  const page = { isDestroyed: () => false, isCurrentlyAudible: () => isAudible };
  vi.spyOn(webContents, 'getAllWebContents').mockReturnValue([page as Electron.WebContents]);
  const main = windowOf(moment.main);
  // The main window stands in the list too, as in the real call: being visible itself must not
  // count as another open window.
  expect(hotUiIdle(main, [main, ...others.map(windowOf)])).toBe(moment.idle);
});
