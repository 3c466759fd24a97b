import { type Cue, cueSentence } from '../../../src/core/cue';
import { lastCueBegunBy } from '../../../src/core/cueAtTime';
import { isLookAt } from '../../../src/core/onlyLookingUp';
import { fromRefTime, refTimeOf, toRefTime } from '../../../src/core/referenceTime';
import type { SubtitleTime } from '../../../src/core/times';
import { isElsewhere, positionElsewhere, resumePosition } from '../../../src/core/whereToGoOn';
import { localizeWith } from '../../../src/i18n';
import type { StoredItem } from '../../../src/reader/records';
import { isSameItem } from '../../../src/reader/sameEpisode';
import { storeSavedLine } from '../../../src/saved';
import { isJapanese, normalizeLangCode } from '../../../src/settings/languagesToStudy';
import type { WritableObservable } from '../../../src/state/observable';
import { type AppFrame, type OpenPlace, tellWhenSlow } from '../frame';
import { numberedTitle } from '../items';
import { watchProgress } from '../kit';
import { loadCues, queueEntryOf } from '../listening';
import type { MediaPlayer } from '../session';
import { materialLangs } from '../stores/materialLangs';
import { episodeOfItem, linkItemEpisode, takeTimeMarks } from '../stores/reader';
import { isDrilling, isJumping } from '../stores/study';
import { PLAYS_ON_PAGES } from './playsOnPages';

/** Studies episodes of subscriptions, from the files that were prepared of them. */
export interface PodcastStudy {
  readonly open: OpenPlace<'episode'>;
  /** The study page is left. Answers whether the episode plays on without it. */
  park(): boolean;
}

/** The player of films: episodes of subscriptions are studied in it, too. */
interface FilmPlayer {
  readonly video: HTMLVideoElement;
  readonly feed: { readonly player: Pick<MediaPlayer, 'now' | 'play'> };
  readonly session: {
    get(): { readonly openError: string | null };
    subscribe(listener: () => void): unknown;
    /** Another one for each source that is opened. */
    source(): unknown;
    currentEpisodeId(): string | null;
    seek(time: SubtitleTime): void;
    refreshRecent(): Promise<void>;
    back(): void;
  };
  hold(isHeld: boolean): void;
  open(paths: readonly string[], ms?: SubtitleTime, episodeId?: string): Promise<void>;
}

type PodcastStudyDeps = Pick<
  AppFrame,
  'bridge' | 'navigation' | 'parked' | 'player' | 'queue' | 'study' | 'tell'
> & {
  /** The item that is opened or studied; null for a film of this machine. */
  readonly item: WritableObservable<StoredItem | null>;
  readonly film: FilmPlayer;
  /** Opens the study page. */
  readonly show: () => void;
};

interface Studied {
  readonly item: StoredItem;
  readonly episodeId: string;
  readonly end: AbortController;
  /** They also know the time in the standard recording, which positions are kept in. */
  cues: readonly Cue[];
  /** The time of a line that was gone to. */
  lookedUp: SubtitleTime | null;
  /** What was saved last: the time, and what the host was told or told itself, in seconds. */
  saved: { readonly at: SubtitleTime; readonly positionSec: number };
  /** How far another machine has come meanwhile, while this one plays. Only what lies beyond is kept. */
  heardElsewhere: number;
}

/** Whatever is nearer to the saved time is the same. */
const LEAST_STEP_MS = 100;

/** Moments that were marked before there was a transcript become saved lines. */
async function keepMarkedLines({ item, episodeId, cues }: Studied): Promise<void> {
  if (cues.length === 0) return;
  const marks = await takeTimeMarks(item.key);
  const lang = normalizeLangCode(item.language) ?? materialLangs.local.get();
  for (const ms of marks) {
    const cue = cues[Math.max(0, lastCueBegunBy(cues, ms))];
    if (!cue) continue;
    await storeSavedLine({
      platform: 'local',
      episodeId,
      title: item.title,
      index: cue.index,
      begin: refTimeOf(cue),
      text: cueSentence(cue),
      ...(lang && !isJapanese(lang) && { lang }),
    });
  }
}

export function createPodcastStudy(deps: PodcastStudyDeps): PodcastStudy {
  const { bridge, navigation, parked, player, queue, study, tell, item, film, show } = deps;
  const { session, video } = film;
  let studied: Studied | null = null;

  const isLook = ({ lookedUp }: Studied) => isLookAt(lookedUp, film.feed.player.now());

  function savePosition() {
    if (isJumping(study.store.get())) return;
    if (!studied || session.currentEpisodeId() !== studied.episodeId || !video.currentTime) return;
    const now = film.feed.player.now();
    const { cues, saved } = studied;
    // Where it stands still, another machine may have gone on since.
    const isMoved = Math.abs(now - saved.at) >= LEAST_STEP_MS;
    if (isLook(studied) || !isMoved) return;
    const positionSec = toRefTime(cues, now) / 1000;
    if (positionSec < studied.heardElsewhere) return;
    studied.heardElsewhere = 0;
    studied.saved = { at: now, positionSec };
    const end = now + (video.duration - video.currentTime) * 1000;
    const length = Number.isFinite(end) ? toRefTime(cues, end) / 1000 : null;
    bridge.reader
      .savePosition(studied.item.key, positionSec, length)
      .catch((error) => console.warn('[Tessaline] 学到哪没记上：', error));
  }

  function forget() {
    studied?.end.abort();
    studied = null;
    parked.set(null);
    queue.studied.set(null);
    item.set(null);
  }

  function stop() {
    savePosition();
    video.pause();
    film.hold(true);
    forget();
    session.back();
  }

  function keepMarks(begun: Studied) {
    keepMarkedLines(begun).catch((error) =>
      console.warn('[Tessaline] 标过的句子没收藏上：', error),
    );
  }

  function begin(begun: Studied) {
    studied = begun;
    const entry = queueEntryOf(begun.item);
    if (entry) queue.studied.set({ entry, media: video });
    watchProgress(video, savePosition, begun.end.signal);
    linkItemEpisode(begun.item.key, begun.episodeId)
      .then(session.refreshRecent)
      .catch((error) => console.warn('[Tessaline] 这一集属于哪个订阅没记上：', error));
    keepMarks(begun);
  }

  // Something else was opened in the player.
  session.subscribe(() => {
    if (!studied || session.currentEpisodeId() === studied.episodeId) return;
    // Beside the lists, only what was studied plays on: nothing there could pause a film.
    if (parked.get()) film.hold(true);
    forget();
  });
  navigation.subscribe(() => {
    if (parked.get() && !PLAYS_ON_PAGES.has(navigation.get().page.name)) stop();
  });
  player.status.subscribe(() => {
    const { playing, waiting } = player.status.get();
    if (parked.get() && (playing || waiting)) stop();
  });
  bridge.reader.onSubtitle(async ({ key, path }) => {
    if (key !== studied?.item.key) return;
    const fitted = await loadCues(bridge.fs, path);
    if (key !== studied?.item.key) return;
    studied.cues = fitted;
    await film.open([path]);
    if (studied) keepMarks(studied);
  });

  /** Where to begin. Its lines may have other times than in another copy. */
  const startOf = (
    { positionSec, durationSec }: StoredItem,
    cues: readonly Cue[],
    { ms = resumePosition(positionSec, durationSec) * 1000 }: Parameters<PodcastStudy['open']>[1],
  ): SubtitleTime => fromRefTime(cues, ms);

  /** The learner may have gone on with the episode on another machine. */
  async function followPlace() {
    const followed = studied;
    if (!followed || isLook(followed)) return;
    const { saved } = followed;
    const stored = await bridge.reader.item(followed.item.key);
    if (stored && !isSameItem(stored, followed.item)) {
      // Its key stands for another episode by now, whose place this isn't.
      followed.heardElsewhere = Number.POSITIVE_INFINITY;
      return;
    }
    if (!stored || studied !== followed || followed.saved !== saved) return;
    const isNews = isElsewhere(stored.positionSec, saved.positionSec);
    if (!isNews || stored.positionSec === followed.heardElsewhere) return;
    if (!video.paused || isDrilling(study.store.get())) {
      followed.heardElsewhere = stored.positionSec;
      return;
    }
    const positionSec = positionElsewhere(stored, saved.positionSec);
    if (positionSec === null) return;
    const at = fromRefTime(followed.cues, positionSec * 1000);
    followed.saved = { at, positionSec };
    session.seek(at);
  }
  bridge.reader.onChanged(() => {
    followPlace().catch((error) => console.warn('[Tessaline] 别处学到哪没读到：', error));
  });

  const heardKey = () => queue.current.get()?.entry.key;
  /** Answers whether the learner has gone on to something else since. */
  function watchLearner(key: string, signal: AbortSignal): () => boolean {
    const { page, route } = navigation.get();
    const heard = heardKey();
    return () => {
      const now = navigation.get();
      const isOnPage = now.page === page && now.route === route;
      return signal.aborted || !isOnPage || ![undefined, heard, key].includes(heardKey());
    };
  }

  return {
    async open({ key, tab }, spot, signal) {
      const hasGoneOn = watchLearner(key, signal);
      const { result: files, isTold } = await tellWhenSlow(
        bridge.reader.study(key),
        '准备好就打开',
        tell,
      );
      if (hasGoneOn()) {
        const ready = files.ok && isTold && (await bridge.reader.item(key));
        if (ready && ready.prepLines !== 0) tell(localizeWith('「{s}」能学了', { s: ready.title }));
        return null;
      }
      if (!files.ok) return files.reason;
      // What is heard tells how far it is, before that is read.
      player.pause();
      savePosition();
      const opened = await bridge.reader.item(key);
      if (signal.aborted) return null;
      if (!opened) return '这一集找不到了';
      const subtitles = files.paths.find((path) => /\.(vtt|srt)$/i.test(path));
      const cues = await loadCues(bridge.fs, subtitles ?? null);
      if (signal.aborted) return null;

      // It is heard in the study from now on.
      if (player.status.get().item?.key === key) player.close();
      const startMs = startOf(opened, cues, spot);
      const isSavedLine = spot.line !== undefined;
      const lookedUp = isSavedLine ? startMs : null;
      if (studied && isSameItem(studied.item, opened)) {
        show();
        if (spot.ms !== undefined) {
          studied.lookedUp = lookedUp;
          session.seek(startMs);
        }
        film.feed.player.play();
      } else {
        forget();
        item.set({ ...opened, title: numberedTitle(opened) });
        show();
        const before = session.source();
        // Its id stays, though the sound may come in another file than last time: saved lines go by it.
        await film.open(files.paths, startMs, await episodeOfItem(key));
        if (signal.aborted) {
          if (!studied && item.get()?.key === key) item.set(null);
          return null;
        }
        const episodeId = session.currentEpisodeId();
        if (episodeId === null || session.source() === before) {
          item.set(null);
          navigation.back();
          return session.get().openError ?? '没能打开，再试一次';
        }
        begin({
          item: opened,
          episodeId,
          cues,
          lookedUp,
          saved: { at: startMs, positionSec: opened.positionSec },
          heardElsewhere: 0,
          end: new AbortController(),
        });
      }
      if (tab) study.host.emit.openTab(tab);
      if (files.notice) tell(files.notice);
      return null;
    },
    park() {
      if (!studied) return false;
      savePosition();
      if (isLook(studied)) {
        // Parked, it would play on from the looked-up line, away from the learner's place.
        stop();
        return false;
      }
      parked.set({
        item: { ...studied.item, title: numberedTitle(studied.item) },
        media: video,
        open: show,
        close: stop,
      });
      return true;
    },
  };
}
