/*
 * Ties a film to the platform's media session and to the host's wake lock. Media keys reach the
 * video directly, or the host as 'prev' and 'next', while the video's own events switch keepAwake.
 */
import type { Bridge } from '../../../../src/bridge/channels';
import type { StudyHost } from '../../session';
import type { LocalPlayer } from './localPlayer';

/** Lets the system's media keys control the film, and keeps the display awake while it plays. */
export function bindMediaControls({
  player: { video, session, studying },
  host,
  keepAwake,
}: {
  readonly player: LocalPlayer;
  readonly host: Pick<StudyHost, 'emit'>;
  readonly keepAwake: Bridge['keepAwake'];
}): void {
  const { mediaSession } = navigator;
  const actions: Readonly<Partial<Record<MediaSessionAction, () => void>>> = {
    // The promise of play() rejects when playback is refused or interrupted; unhandled, it would
    // surface as an error.
    play: () => void video.play().catch(() => undefined),
    pause: () => video.pause(),
    previoustrack: () => host.emit.control('prev'),
    nexttrack: () => host.emit.control('next'),
  };
  for (const [action, run] of Object.entries(actions)) {
    mediaSession.setActionHandler(action as MediaSessionAction, () => {
      // Asked at the key press, since the handlers stay registered.
      if (studying()) run();
    });
  }

  video.addEventListener('play', () => {
    keepAwake(true);
    const { episodeLabel, sourceName } = session.get();
    mediaSession.metadata = new MediaMetadata({
      title: episodeLabel,
      artist: sourceName,
      album: 'Tessaline',
    });
  });
  // Loading another source into a playing element fires 'emptied' without 'pause'.
  for (const event of ['pause', 'ended', 'emptied']) {
    video.addEventListener(event, () => keepAwake(false));
  }
}
