import { FIRST_VOLUME } from '../../../src/settings/allDefaults';
import { createObservable, type Observable } from '../../../src/state/observable';

const KEY = 'wq-volume';

/** 0 to 1, in hundredths. */
export const clampVolume = (value: number): number =>
  Number.isFinite(value) ? Math.round(Math.min(1, Math.max(0, value)) * 100) / 100 : 1;

/** The one volume of all players. */
export interface VolumeStore extends Observable<number> {
  set(value: number): void;
  /** Keeps a media element at the volume. Returns its undo. */
  bind(media: Pick<HTMLMediaElement, 'volume'>): () => void;
}

export function createVolumeStore(
  storage: () => Pick<Storage, 'getItem' | 'setItem'>,
): VolumeStore {
  const volume = createObservable(FIRST_VOLUME);
  let isRead = false;

  function get(): number {
    if (!isRead) {
      isRead = true;
      try {
        volume.set(clampVolume(Number(storage().getItem(KEY) || FIRST_VOLUME)));
      } catch {
        // A page without storage starts at full volume.
      }
    }
    return volume.get();
  }

  return {
    get,
    subscribe: volume.subscribe,
    set(value) {
      const next = clampVolume(value);
      if (next === get()) return;
      try {
        storage().setItem(KEY, String(next));
      } catch {
        // The volume holds until the application ends.
      }
      volume.set(next);
    },
    bind(media) {
      const apply = () => {
        media.volume = get();
      };
      apply();
      return volume.subscribe(apply);
    },
  };
}

export const volumeStore = createVolumeStore(() => localStorage);
