import { VIDEO_PLACE_SAVED_EVERY_MS } from '../../../src/core/placeSavedEvery';
import { positionElsewhere } from '../../../src/core/whereToGoOn';
import { thumbnailUrl } from '../../../src/youtube/address';
import type { AppFrame } from '../frame';
import type { PlayingEntry } from '../listening';
import { isDrilling, isJumping } from '../stores/study';
import type { ViewControl } from './view/viewControl';

/** The video that is studied, as subscriptions and the queue know it. */
export interface WatchedVideo {
  /** This video is about to be shown; the item is the one of a subscription, if any. */
  expect(videoId: string, itemKey: string | undefined): void;
  /** Keeps how far it was watched. */
  keepPlace(): void;
  end(): void;
}

/** Seconds. Whatever is nearer to the saved time is the same. */
const LEAST_STEP = 1;

export function createWatchedVideo({
  view,
  bridge: { reader },
  queue,
  study,
  isWatching,
}: Pick<AppFrame, 'bridge' | 'queue' | 'study'> & {
  readonly view: ViewControl;
  readonly isWatching: () => boolean;
}): WatchedVideo {
  const { media } = view;
  let expected: { readonly id: string; readonly itemKey: string | undefined } | null = null;
  let watched: { readonly id: string; readonly itemKey: string | undefined } | null = null;
  let told: PlayingEntry | null = null;
  /** The time that was saved last. */
  let savedAt: number | null = null;

  function keepPlace() {
    const { currentTime, duration } = media;
    if (!watched?.itemKey || currentTime <= 0 || isJumping(study.store.get())) return;
    // Where it stands still, another machine may have gone on since.
    if (savedAt !== null && Math.abs(currentTime - savedAt) < LEAST_STEP) return;
    savedAt = currentTime;
    reader
      .savePosition(watched.itemKey, currentTime, Number.isFinite(duration) ? duration : null)
      .catch((error) => console.warn('[Tessaline] 视频看到哪没记上：', error));
  }

  /** The learner may have gone on with a paused video on another machine. */
  async function followPlace() {
    const [resting, noted] = [watched, savedAt];
    const isResting = () =>
      watched === resting && savedAt === noted && media.paused && !isDrilling(study.store.get());
    if (!resting?.itemKey || noted === null || !isResting()) return;
    const stored = await reader.item(resting.itemKey);
    if (!stored || !isResting()) return;
    const place = positionElsewhere(stored, noted);
    if (place === null) return;
    savedAt = place;
    media.currentTime = place;
  }

  function end() {
    keepPlace();
    watched = null;
    savedAt = null;
    if (told && queue.studied.get() === told) queue.studied.set(null);
    told = null;
  }

  function tellQueue() {
    const { title, channel } = view.get();
    if (!watched || !title) return;
    const key = watched.itemKey ?? `youtube:${watched.id}`;
    const { entry } = told ?? {};
    if (entry?.key === key && entry.title === title && entry.sourceTitle === channel) return;
    const image = thumbnailUrl(watched.id);
    told = {
      entry: { kind: 'youtube', key, title, sourceTitle: channel, image, durationSec: null },
      media,
    };
    queue.studied.set(told);
  }

  function follow() {
    const { watchId } = view.get();
    if (watched && watched.id !== watchId) end();
    if (!isWatching()) return;
    if (watchId !== null && !watched) {
      watched = expected?.id === watchId ? expected : { id: watchId, itemKey: undefined };
    }
    tellQueue();
  }
  view.subscribe(follow);
  setInterval(() => media.paused || keepPlace(), VIDEO_PLACE_SAVED_EVERY_MS);
  reader.onChanged(() => {
    followPlace().catch((error) => console.warn('[Tessaline] 别处看到哪没读到：', error));
  });
  media.addEventListener('pause', keepPlace);
  addEventListener('pagehide', keepPlace);

  return {
    expect(id, itemKey) {
      expected = { id, itemKey };
    },
    keepPlace,
    end,
  };
}
