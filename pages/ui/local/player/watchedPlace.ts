import { isLookAt, resumePosition } from '../../../../src/core/progress';
import { type FileTime, fileTimeOf, type SubtitleTime } from '../../../../src/core/times';
import type { Observable } from '../../../../src/state/observable';
import type { SourceHandle } from '../desktopLibrary';
import type { LocalLibrary } from '../localLibrary';
import type { OpenedSource } from '../localSources';
import type { EpisodeFeed } from './episodeFeed';
import type { SavedLook } from './playerState';
import { durationMsOf, progressOf } from './watchPlayback';

/** Where to begin: at a time of the subtitles, or where the learner stopped. */
export type StartAt = SubtitleTime | 'resume';

interface PlaceDeps {
  readonly library: Pick<LocalLibrary<SourceHandle>, 'patchEpisode' | 'touchSource'>;
  readonly player: EpisodeFeed['player'];
  readonly video: HTMLVideoElement;
  readonly source: OpenedSource;
  readonly episodeId: string;
  /** The saved line that the learner looks at, until they leave it. */
  readonly look: Observable<SavedLook | null>;
  isPlayable(): boolean;
  /** What plays says nothing of how far the learner has come. */
  isJumping(): boolean;
  now(): number;
}

/** How far the learner is in an episode, and where in it playback is to go on. */
export function createWatchedPlace(
  { library, player, video, source, episodeId, ...deps }: PlaceDeps,
  events: { onProgress(): void; onFinished(): void },
  beginAt: StartAt,
) {
  /** Until the file can be played. */
  let startAt: StartAt | null = beginAt;
  /** The time that was gone to last. */
  let wentTo = typeof beginAt === 'number' ? beginAt : null;
  const isLookedAt = () => deps.look.get()?.episodeId === episodeId;
  let wasLookedAt = isLookedAt();
  let storedMs = 0;
  let positionMs = 0;

  function goToStart() {
    if (typeof startAt === 'number') player.seek(startAt);
    else if (startAt) {
      const seconds = resumePosition(storedMs, durationMsOf(video)) / 1000;
      if (video.currentTime !== seconds) video.currentTime = seconds;
    }
    startAt = null;
  }

  return {
    position: (): FileTime => positionMs,
    /** What was stored of an earlier time. */
    restore(ms: number) {
      storedMs = ms;
      positionMs = ms;
    },
    startAt(time: SubtitleTime) {
      startAt = time;
    },
    /** The file can be played now. */
    goToStart() {
      goToStart();
      positionMs = fileTimeOf(video);
    },
    seek(time: SubtitleTime) {
      wentTo = time;
      if (deps.isPlayable()) player.seek(time);
      else startAt = time;
    },
    save() {
      if (!deps.isPlayable() || deps.isJumping()) return;
      const { ms, durationMs, isFinished } = progressOf(video);
      if (isLookedAt() && isLookAt(wentTo, player.now())) return;
      positionMs = ms;
      storedMs = ms;
      if (isFinished) events.onFinished();
      Promise.all([
        library.patchEpisode(episodeId, {
          ms,
          ...(durationMs !== null && { durationMs }),
          updatedAt: deps.now(),
          ...(isFinished && { done: true }),
        }),
        library.touchSource(source.record.id, { last: { episodeId, ms } }),
      ]).catch((error) => console.warn('[Tessaline] 存看到哪失败：', error));
      // Whoever reads the record now waits for what was just written.
      events.onProgress();
    },
    /** Who has only looked at a line goes on in the film where they were. */
    followLook() {
      const isLeft = wasLookedAt && !isLookedAt();
      wasLookedAt = isLookedAt();
      if (!isLeft || !isLookAt(wentTo, player.now())) return;
      startAt = 'resume';
      if (deps.isPlayable()) goToStart();
    },
    noteOpened() {
      const last = { episodeId, ms: positionMs };
      library
        .touchSource(source.record.id, { openedAt: deps.now(), ...(!isLookedAt() && { last }) })
        .catch((error) => console.warn('[Tessaline] 记最近看的那一集失败：', error));
    },
  };
}
