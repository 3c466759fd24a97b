import type { Bridge } from '../../../../src/bridge/channels';
import { HEADPHONE_KEYS } from '../../../../src/keys/headphoneKeys';
import type { Observable } from '../../../../src/state/observable';
import { itemImageOf } from '../../items';
import type { PodcastPlayer, QueueControl } from '../../listening';
import type { StudyHost } from '../../session';
import type { LocalPlayer } from './localPlayer';

interface Heard {
  readonly player: PodcastPlayer;
  readonly queue: Pick<QueueControl, 'next' | 'previous'>;
}

/** What is heard outside the study has the same keys, and the same place in the system's controls. */
function controlsOf({ player, queue }: Heard): Readonly<Record<string, () => void>> {
  player.audio.addEventListener('playing', () => {
    const { item } = player.status.get();
    if (!item) return;
    const image = itemImageOf(item);
    navigator.mediaSession.metadata = new MediaMetadata({
      title: item.title,
      artist: item.sourceTitle,
      album: 'Tessaline',
      ...(image && { artwork: [{ src: image }] }),
    });
  });
  return {
    play: () => player.audio.paused && player.toggle(),
    pause: player.pause,
    previoustrack: () => void queue[HEADPHONE_KEYS.heard.previoustrack](),
    nexttrack: () => void queue[HEADPHONE_KEYS.heard.nexttrack](),
  };
}

/** Lets the system's media keys control the film, and keeps the display awake while it plays. */
export function bindMediaControls({
  player: { video, session, studying },
  host,
  keepAwake,
  heard,
  isCovered,
}: {
  readonly player: LocalPlayer;
  readonly host: Pick<StudyHost, 'emit'>;
  readonly keepAwake: Bridge['keepAwake'];
  readonly heard: Heard;
  /** Nobody can use the window now. */
  readonly isCovered: Observable<boolean>;
}): void {
  const { mediaSession } = navigator;
  const actions: Readonly<Partial<Record<MediaSessionAction, () => void>>> = {
    play: () => void video.play().catch(() => undefined),
    pause: () => video.pause(),
    previoustrack: () => host.emit.control(HEADPHONE_KEYS.studied.previoustrack),
    nexttrack: () => host.emit.control(HEADPHONE_KEYS.studied.nexttrack),
  };
  const elsewhere = controlsOf(heard);
  for (const [action, run] of Object.entries(actions)) {
    mediaSession.setActionHandler(action as MediaSessionAction, () => {
      if (isCovered.get()) return;
      if (studying()) run();
      else if (heard.player.status.get().item) elsewhere[action]?.();
    });
  }

  // A page that went down while a film played has left it on.
  keepAwake(false);
  video.addEventListener('play', () => {
    keepAwake(true);
    const { episodeLabel, folderName } = session.get();
    mediaSession.metadata = new MediaMetadata({
      title: episodeLabel,
      artist: folderName,
      album: 'Tessaline',
    });
  });
  for (const event of ['pause', 'ended', 'emptied']) {
    video.addEventListener(event, () => keepAwake(false));
  }
}
