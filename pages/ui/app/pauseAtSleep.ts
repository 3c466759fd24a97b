import type { Bridge } from '../../../src/bridge/channels';
import type { AppFrame } from '../frame';
import type { PlayedMedia } from '../kit';

/** Playing on after the sleep would take back how far the learner has come elsewhere by then. */
export function pauseAtSleep(
  { onSleep }: Pick<Bridge, 'onSleep'>,
  { host }: Pick<AppFrame['study'], 'host'>,
  media: readonly PlayedMedia[],
): void {
  onSleep(() => {
    host.pause();
    for (const each of media) each.pause();
  });
}
