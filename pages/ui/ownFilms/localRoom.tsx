/*
 * Builds the part of the app that plays and studies films from this machine. It wires one player,
 * its session and the library store to two pages, a shelf of recent folders and the openers that
 * other parts call. The studied item, the look and the video are shared: the local page chooses a
 * source, studyAt or an opener moves on to the study page, and leaving that page either parks a
 * podcast or holds the player. Much of the wiring consists of callbacks that read this state when
 * called, so the order of the declarations matters.
 */
import { isAtEnd } from '../../../src/core/countsAsFinished';
import type { ReferenceTime, SubtitleTime } from '../../../src/core/times';
import { onUiLangChange } from '../../../src/i18n';
import type { LibraryShow } from '../../../src/local/films';
import type { StoredItem } from '../../../src/reader/records';
import { normalizeLangCode } from '../../../src/settings/languagesToStudy';
import { createObservable } from '../../../src/state/observable';
import { type AppFrame, type FolderShelf, type Page, type Room, tellWhenSlow } from '../frame';
import { createPodcastStudy, podcastOfTitle } from '../podcastStudy';
import { setStatPlatform, statPlatformOfKey } from '../session';
import { itemKeyForEpisode } from '../stores/reader';
import { isJumping, settingsOverlayLink } from '../stores/study';
import { FilmStudyPage } from '../study';
import { offerExampleFilm } from './exampleFilm';
import { desktopDirectoryHandle, desktopFileHandle } from './filesAndFolders';
import { createLibraryStore } from './library/libraryStore';
import { LocalPage } from './page/LocalPage';
import { createFilmLanguage } from './player/filmLanguage';
import { createLocalPlayer } from './player/localPlayer';
import { bindMediaControls } from './player/mediaControls';
import type { SavedLook } from './player/playerState';
import { createFilmSound } from './player/sound/filmSound';
import { startLocalStudy } from './player/startLocalStudy';
import { studiedFilm } from './player/studiedFilm';
import { queueStudiedFilm } from './queueStudiedFilm';
import type { RecentCard } from './recentlyWatched';
import { createShowThumbs } from './thumbnails/showThumbs';

declare module '../frame/page' {
  interface Routes {
    /** The local player's film is studied. */
    study: undefined;
  }
}

/** Only what was prepared for a subscription can be another copy of its recording. */
const ownTime = (ms: ReferenceTime | undefined): SubtitleTime | undefined => ms && Number(ms);

/** Films, recordings and subtitles of this machine. */
export function localRoom(frame: AppFrame): Room {
  const { bridge, navigation, study } = frame;
  const { transcriber } = frame;
  const item = createObservable<StoredItem | null>(null);
  // Reads a constant declared further down, so it must not be called until the room has been built
  // that far; before that it would throw.
  const isStudying = () => navigation.get().page === studyPage;
  // The subtitle language wanted for one episode, set when a film is opened at a line and cleared
  // on leaving the study page.
  const look = createObservable<SavedLook | null>(null);
  const language = createFilmLanguage({
    look,
    settings: frame.settings,
    itemOf: item.get,
    isStudied: isStudying,
    isChosenHere: settingsOverlayLink.open,
  });
  const player = createLocalPlayer({
    files: bridge.fs,
    transcripts: {
      localTranscript: bridge.reader.localTranscript,
      onTranscriptDone: transcriber.files.onTranscriptDone,
    },
    settings: frame.settings,
    sounds: bridge.reader,
    language,
    look,
    isBusy: study.host.isBusy,
    isJumping: () => isJumping(study.store.get()),
    // Answers null when nothing is studied or the files are in order, else the reason why they
    // could not be loaded.
    async loadOn() {
      const key = item.get()?.key;
      const files = key === undefined ? null : await bridge.reader.study(key);
      return files && !files.ok ? files.reason : null;
    },
  });
  const { session, video } = player;
  const library = createLibraryStore(bridge.library);
  // Made here and not in render, so that each rendering of the local page gets the same object.
  const libraryPlace = { text: '', top: 0 };
  const pictures = {
    thumbs: createShowThumbs(bridge.library, bridge.fs.mediaUrl),
    mediaUrl: bridge.fs.mediaUrl,
  };
  // A show kept as a folder is handed over as one directory, a loose one as its list of files;
  // both take the way of dropped files.
  const openShow = ({ open }: LibraryShow) =>
    void session.drop(
      open.kind === 'folder'
        ? [desktopDirectoryHandle(open.path, bridge.fs)]
        : open.paths.map((path) => desktopFileHandle(path, bridge.fs)),
    );
  item.subscribe(() => setStatPlatform(statPlatformOfKey(item.get()?.key)));
  const sound = createFilmSound({
    reader: bridge.reader,
    video,
    item,
    session,
    isStudying,
    tell: frame.tell,
  });
  const film = studiedFilm(player, item, sound);
  const podcastStudy = createPodcastStudy({
    ...frame,
    item,
    film: player,
    show: () => navigation.go('study'),
  });
  queueStudiedFilm({ ...frame, item, film: player });
  const { isCovered } = frame;
  bindMediaControls({
    player,
    host: study.host,
    keepAwake: bridge.keepAwake,
    heard: frame,
    isCovered,
  });
  void session.refreshRecent();
  onUiLangChange(session.refreshTexts);
  if (bridge.sample) void offerExampleFilm(bridge.sample, player);

  /** Studies an episode of the open source, by its place in the list. */
  function studyAt(index: number) {
    navigation.go('study');
    const { episodes, stageError } = session.get();
    if (!episodes[index]?.current || stageError !== null) {
      session.select(index);
      return;
    }
    // A film that stands at its end would have nothing left to play, so it starts over.
    if (isAtEnd(video.currentTime, video.duration)) video.currentTime = 0;
    player.feed.player.play();
    void session.followFile();
  }

  // A source that is open has a bar of its own.
  const isStart = createObservable(true);
  const shelf = createObservable<ReturnType<FolderShelf['get']>>({ folders: [], openId: null });
  // The last list seen, compared by identity: the folders are filtered again only when the session
  // brings a new array, not at every change.
  let listed: readonly RecentCard[] = [];
  function followSession() {
    const { view, recent } = session.get();
    if (recent !== listed) {
      listed = recent;
      shelf.patch({ folders: recent.filter(({ kind }) => kind === 'folder') });
    }
    isStart.set(view === 'open');
    // A source counts as open on the shelf only while it is being played, even if the session
    // still holds one.
    const openId = view === 'play' ? (session.source()?.record.id ?? null) : null;
    shelf.patch({ openId });
  }
  session.subscribe(followSession);
  // Fills in the first values without waiting for the session to change.
  followSession();

  const localPage: Page<'local'> = {
    name: 'local',
    session: 'local',
    topBar: isStart,
    // Goes from the playing source back to the start view and answers true; in any other view it
    // answers false and changes nothing.
    back() {
      if (session.get().view !== 'play') return false;
      session.back();
      return true;
    },
    render: (_route, { lights, sidebar }) => (
      <LocalPage
        player={player}
        transcriber={transcriber}
        lights={lights}
        sidebar={sidebar}
        library={library}
        libraryPlace={libraryPlace}
        pictures={pictures}
        openShow={openShow}
        sound={sound}
        isDragging={frame.isDragging}
        reveal={bridge.fs.reveal}
        onPlay={studyAt}
        onBack={navigation.back}
      />
    ),
  };

  const studyPage: Page<'study'> = {
    name: 'study',
    session: 'local',
    media: video,
    subject: film,
    open() {
      // Undoes the hold that leaving the page may have set.
      player.hold(false);
      frame.parked.set(null);
    },
    leave() {
      // Read before the drill is stopped, since stopping it can start the video and the earlier
      // state would be lost.
      const wasPaused = video.paused;
      study.host.emit.stopDrill();
      // A drill may lead back to the learner's line, which plays it.
      if (wasPaused) video.pause();
      session.cancelNext();
      // A podcast that can be parked is not held or paused here; anything else is stopped.
      if (!podcastStudy.park()) {
        player.hold(true);
        video.pause();
      }
      look.set(null);
    },
    // With an item under study it answers false. Without one it goes to the local page itself.
    back() {
      if (item.get()) return false;
      navigation.go('local');
      return true;
    },
    render: (_route, view) => (
      <FilmStudyPage
        film={film}
        transcriber={transcriber}
        {...frame.studyParts}
        {...view}
        onBack={navigation.back}
      />
    ),
  };

  return {
    pages: [localPage, studyPage],
    media: [video],
    shelf: {
      get: shelf.get,
      subscribe: shelf.subscribe,
      open(id) {
        navigation.go('local');
        void session.openRecent(id);
      },
      show() {
        // Closes the playing source only if the local page is already in front; coming from
        // another page, the learner finds it still open.
        if (navigation.get().page === localPage && session.get().view === 'play') session.back();
        navigation.go('local');
      },
      async pick(kind) {
        const hasPicked = await (kind === 'files' ? session.pickFiles() : session.pickFolder());
        // A cancelled choice moves nowhere, and someone who is studying stays on the study page.
        if (hasPicked && !isStudying()) navigation.go('local');
      },
    },
    sessions: {
      // A function, so the study starts when it is called and not while the room is built.
      local: () =>
        startLocalStudy({
          host: study.host,
          player,
          opener: frame.opener,
          appearance: frame.appearance,
        }),
    },
    openers: {
      // Looks first for an item of a subscription, then for a film on this machine, and last for a
      // podcast of the same title. A text in the answer says what went wrong; null means that it
      // was opened or that the wish was taken back.
      async film({ id, title }, spot, signal) {
        // Without a line in the spot, an earlier look is cleared instead of being kept for the
        // wrong film.
        const lookAt = (episodeId: string) =>
          look.set(
            spot.line === undefined ? null : { episodeId, lang: normalizeLangCode(spot.lang) },
          );
        const key = await itemKeyForEpisode(id);
        if (key !== null) {
          // Its files have gone with the subscription: no folder could bring it back.
          if (!(await bridge.reader.item(key))) return '这一集找不到了';
          lookAt(id);
          return podcastStudy.open({ key }, spot, signal);
        }
        // Its disk may have to wake up first.
        const { result: found } = await tellWhenSlow(
          session.findEpisode(id),
          '正在打开…',
          frame.tell,
        );
        // The search may have taken long; if the wish was taken back meanwhile, neither look nor
        // page may change.
        if (signal.aborted) return null;
        if (!found.ok) {
          // It may be a podcast that was only studied on another machine.
          const heard = found.problem && title && (await podcastOfTitle(bridge.reader, title));
          return heard ? podcastStudy.open({ key: heard }, spot, signal) : (found.problem ?? '');
        }
        lookAt(found.id);
        // Both are noted before the page and the film change. A film that was already loaded and
        // is reached from another page is then started here.
        const isLoaded = found.id === session.currentEpisodeId();
        const wasStudying = isStudying();
        if (!wasStudying) navigation.go('study');
        await found.open(ownTime(spot.ms));
        if (isLoaded && !wasStudying) player.feed.player.play();
        return null;
      },
      episode: podcastStudy.open,
      async files({ paths, isForStudy }, { ms }, signal) {
        if (paths.length === 0) return null;
        // Kept to tell by identity, after opening, whether the paths led to another source.
        const before = session.source();
        await player.open(paths, ownTime(ms));
        if (signal.aborted) return null;
        const isOther = session.source() !== before;
        const current = session.get().episodes.findIndex((episode) => episode.current);
        // Study starts only for a new source with a current episode. Otherwise the local page is
        // shown, unless the learner is studying, who then stays there.
        if (isForStudy && isOther && current >= 0) {
          studyAt(current);
        } else if (!isStudying()) navigation.go('local');
        return null;
      },
    },
  };
}
