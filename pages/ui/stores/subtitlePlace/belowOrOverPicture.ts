import {
  type CinemaDefault,
  DEFAULT_START_PLACE,
  type Settings,
} from '../../../../src/settings/allDefaults';
import { loadOnce } from '../../../../src/state/loadOnce';
import { createObservable, type WritableObservable } from '../../../../src/state/observable';
import { storageItem } from '../../../../src/storage/storageItem';

/** Below the picture, or over it. */
export type SubtitlePlace = Settings['layout'];

/** In force over the settings' layout; null follows the settings. */
export const layoutOverride: WritableObservable<SubtitlePlace | null> = createObservable(null);

export const cinemaDefault = storageItem<CinemaDefault>('local:desktopCinemaDefault', {
  fallback: DEFAULT_START_PLACE,
});

export interface CinemaSetting {
  /** Reads where subtitles stand and keeps them there. Study sessions start after it. */
  load(): Promise<void>;
  set(isOn: boolean): Promise<void>;
}

/** Subtitles over the picture ("cinema") or below it, for every episode of this run. */
export function createCinemaSetting(
  override: WritableObservable<SubtitlePlace | null>,
): CinemaSetting {
  const flag = storageItem<unknown>('local:desktopCinema', { fallback: false });
  let isOn = false;

  const settle = () => override.set(isOn ? 'overlay' : 'below');

  async function read() {
    const [stored, atStart] = await Promise.all([
      flag.getValue().catch((error: unknown) => {
        console.warn('[Tessaline] 读不到影院设置，先按没开：', error);
        return false;
      }),
      cinemaDefault.getValue().catch(() => DEFAULT_START_PLACE),
    ]);
    isOn = atStart === 'overlay' || (atStart !== 'below' && stored === true);
    override.subscribe(settle);
    settle();
  }

  return {
    load: loadOnce(read),
    async set(on) {
      isOn = on;
      settle();
      try {
        await flag.setValue(on);
      } catch (error) {
        console.warn('[Tessaline] 影院设置没存上：', error);
      }
    },
  };
}

/** The page's one setting. */
export const { load: loadCinemaSetting, set: setCinema } = createCinemaSetting(layoutOverride);
