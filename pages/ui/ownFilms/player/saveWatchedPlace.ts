import { isLookAt } from '../../../../src/core/onlyLookingUp';
import { type FileTime, fileTimeOf, type SubtitleTime } from '../../../../src/core/times';
import { resumePosition } from '../../../../src/core/whereToGoOn';
import type { Observable } from '../../../../src/state/observable';
import type { FilmRecords } from '../filmRecords';
import type { FolderHandle } from '../folderHandles';
import type { OpenedFolder } from '../openedFolders';
import type { EpisodeFeed } from './episodeFeed';
import type { SavedLook } from './playerState';
import { durationMsOf, progressOf } from './positionOfFilm';

/** Where to begin: at a time of the subtitles, or where the learner stopped. */
export type StartAt = SubtitleTime | 'resume';

interface PlaceDeps {
  readonly filmRecords: Pick<FilmRecords<FolderHandle>, 'patchEpisode' | 'touchFolder'>;
  readonly player: EpisodeFeed['player'];
  readonly video: HTMLVideoElement;
  readonly source: OpenedFolder;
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
  { filmRecords, player, video, source, episodeId, ...deps }: PlaceDeps,
  events: { onProgress(): void; onFinished(): void },
  beginAt: StartAt,
) {
  /** The time that was gone to last. */
  let wentTo = typeof beginAt === 'number' ? beginAt : null;
  const isLookedAt = () => deps.look.get()?.episodeId === episodeId;
  let wasLookedAt = isLookedAt();
  let storedMs = 0;
  let positionMs = 0;

  const goOn = (lengthMs: number | null) => {
    video.currentTime = resumePosition(storedMs / 1000, lengthMs && lengthMs / 1000);
  };
  if (wentTo !== null) player.seek(wentTo);

  return {
    position: (): FileTime => positionMs,
    /** Goes to where the film is to begin, by what was stored of an earlier time. */
    restore(ms: number, lengthMs: number | null) {
      storedMs = ms;
      positionMs = ms;
      if (wentTo === null) goOn(lengthMs);
      else player.seek(wentTo);
    },
    /** The file can be played now. */
    noteLoaded() {
      positionMs = fileTimeOf(video);
    },
    seek(time: SubtitleTime) {
      wentTo = time;
      player.seek(time);
    },
    save() {
      if (!deps.isPlayable() || deps.isJumping()) return;
      const { ms, durationMs, isFinished } = progressOf(video);
      if (isLookedAt() && isLookAt(wentTo, player.now())) return;
      positionMs = ms;
      storedMs = ms;
      if (isFinished) events.onFinished();
      Promise.all([
        filmRecords.patchEpisode(episodeId, {
          ms,
          ...(durationMs !== null && { durationMs }),
          updatedAt: deps.now(),
          ...(isFinished && { done: true }),
        }),
        filmRecords.touchFolder(source.record.id, { last: { episodeId, ms } }),
      ]).catch((error) => console.warn('[Tessaline] 存看到哪失败：', error));
      // Whoever reads the record now waits for what was just written.
      events.onProgress();
    },
    /** Who has only looked at a line goes on in the film where they were. */
    followLook() {
      const isLeft = wasLookedAt && !isLookedAt();
      wasLookedAt = isLookedAt();
      if (!isLeft || !isLookAt(wentTo, player.now())) return;
      wentTo = null;
      goOn(durationMsOf(video));
    },
    noteOpened() {
      const last = { episodeId, ms: positionMs };
      filmRecords
        .touchFolder(source.record.id, { openedAt: deps.now(), ...(!isLookedAt() && { last }) })
        .catch((error) => console.warn('[Tessaline] 记最近看的那一集失败：', error));
    },
  };
}
