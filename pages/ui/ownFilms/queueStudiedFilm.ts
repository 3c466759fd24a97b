import type { Observable } from '../../../src/state/observable';
import type { AppFrame } from '../frame';
import type { PlayingEntry } from '../listening';
import type { LocalPlayer } from './player/localPlayer';

/**
 * A film of this machine counts as playing for the queue while it is studied. Episodes of
 * subscriptions, which have an item, are told by whoever opens them.
 */
export function queueStudiedFilm({
  queue,
  navigation,
  item,
  film: { session, video },
}: Pick<AppFrame, 'queue' | 'navigation'> & {
  readonly item: Observable<unknown>;
  readonly film: LocalPlayer;
}): void {
  let told: PlayingEntry | null = null;

  function tell() {
    const key = session.currentEpisodeId();
    const isStudied = navigation.get().page.name === 'study' && item.get() === null;
    if (key === null || !isStudied) {
      if (told && queue.studied.get() === told) queue.studied.set(null);
      told = null;
      return;
    }
    const { folderName, coverUrl } = session.get();
    // Among shows and podcasts, "Episode 2" alone would name nothing.
    const title = session.source()?.episodes.find(({ id }) => id === key)?.title || folderName;
    if (told?.entry.key === key && told.entry.title === title) return;
    told = {
      entry: { kind: 'local', key, title, sourceTitle: '', image: coverUrl, durationSec: null },
      media: video,
    };
    queue.studied.set(told);
  }
  session.subscribe(tell);
  navigation.subscribe(tell);
  item.subscribe(tell);
}
