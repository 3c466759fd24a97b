/*
 * Runs the film player's session in tests against a disk, a video element and a learner that exist
 * only in memory. A test fills `disk`, calls `openPlayer`, drops paths on the session and then
 * looks at the episodes its feed hands on. The disk and the number of the database are shared by
 * the whole module, so a second `openPlayer` finds what the first one stored until
 * `takeNewMachine` is called.
 */
import { expect, vi } from 'vitest';
import { installMemoryStorage } from '../../../../../src/browser/memoryStorage';
import type { Episode } from '../../../../../src/core/episode';
import type { Settings } from '../../../../../src/settings/allDefaults';
import { createObservable } from '../../../../../src/state/observable';
import { desktopFileHandle, type HostFiles, handlesOfPaths } from '../../filesAndFolders';
import { openFilmRecords } from '../../filmRecords';
import { withDesktopHandles } from '../../folderHandles';
import { createOpenedFolders } from '../../openedFolders';
import { createEpisodeFeed } from '../episodeFeed';
import { createFilmLanguage } from '../filmLanguage';
import { createLocalSession } from '../localSession';
import type { SavedLook } from '../playerState';
import { FakeFilm } from './fakeFilm';

/** Texts by their paths. */
export const disk = new Map<string, string>();
let databases = 0;

export function fillDisk(texts: Iterable<readonly [path: string, text: string]>) {
  disk.clear();
  for (const [path, text] of texts) disk.set(path, text);
}

/** Another machine, on which nothing was stored yet. */
export function takeNewMachine() {
  // The number is part of the database's name, so the next player opens records under a name not
  // used before. The disk keeps its files.
  databases += 1;
  installMemoryStorage();
}

/**
 * Compares with undefined and not by truthiness, so that an empty text or a size of 0 still counts
 * as found.
 */
const found = <T>(value: T | undefined) =>
  value === undefined
    ? ({ ok: false, error: 'NotFoundError' } as const)
    : ({ ok: true, value } as const);

const files: HostFiles = {
  async list(folder) {
    // Folders exist only as beginnings of paths. Files deeper down are listed too, with the rest
    // of their path as name: "/films/S1/01.mkv" is "S1/01.mkv" in "/films". A folder without files
    // gives an empty list, not an error.
    const names = [...disk.keys()].filter((path) => path.startsWith(`${folder}/`));
    return found(names.map((path) => ({ name: path.slice(folder.length + 1), dir: false })));
  },
  async stat(path) {
    // The slash keeps "/films/a" from passing for a folder because of "/films/ab.mkv".
    const dir = [...disk.keys()].some((other) => other.startsWith(`${path}/`));
    const size = dir ? 0 : disk.get(path)?.length;
    return found(size === undefined ? undefined : { size, mtime: 0, dir });
  },
  async read(path) {
    const text = disk.get(path);
    return found(text === undefined ? undefined : new TextEncoder().encode(text));
  },
  mediaUrl: async (path) => found(disk.has(path) ? `app://media/${path}` : undefined),
};

/** Where the converted copies of a film lie. */
export const copiesOf = (path: string) => `/data/media-fixed/${path.length}`;

/** A new run of the application, on what earlier runs have stored. */
export function openPlayer() {
  // Read through functions at the moment of asking, so a test can change these while the player
  // runs.
  const learner = {
    isBusy: false,
    isJumping: false,
    lacks: null as string | null,
    /** They have the film before them. */
    isBefore: false,
    /** They have the settings before them, too. */
    isChoosing: false,
  };
  const settings = createObservable<Pick<Settings, 'studyLang' | 'nativeLang'>>({
    studyLang: 'ja',
    nativeLang: 'zh-Hans',
  });
  const look = createObservable<SavedLook | null>(null);
  const language = createFilmLanguage({
    settings,
    look,
    itemOf: () => null,
    isStudied: () => learner.isBefore,
    isChosenHere: () => learner.isChoosing,
  });
  const film = new FakeFilm();
  // The cast hides from the type checker what FakeFilm lacks: a member that the player newly uses
  // has to be added there by hand.
  const video = film as unknown as HTMLVideoElement;
  const filmRecords = withDesktopHandles(openFilmRecords(`session-${databases}`), files);
  const feed = createEpisodeFeed(video);
  const pickers = { pickFolder: vi.fn(), pickFiles: vi.fn() };
  const session = createLocalSession({
    filmRecords,
    sources: createOpenedFolders({ filmRecords, pickers }),
    feed,
    video,
    settings: () => ({ ...settings.get(), showSecondary: true }),
    language,
    look,
    sounds: {
      async filmCopies(path) {
        // "/films/a.mkv" has 12 characters, so its copies lie under "/data/media-fixed/12". The
        // first path on the disk that begins so is the copy.
        const folder = copiesOf(path);
        return { folder, file: [...disk.keys()].find((file) => file.startsWith(folder)) ?? null };
      },
      probe: async () => null,
    },
    openFile: (path) => desktopFileHandle(path, files).getFile(),
    async transcriptOf(path) {
      // For "/films/a.mkv" a test puts the transcript at "/heard/films/a.mkv.srt".
      const heard = `/heard${path}.srt`;
      return disk.has(heard) ? heard : null;
    },
    pickSubtitles: async () => [],
    now: Date.now,
    isBusy: () => learner.isBusy,
    isJumping: () => learner.isJumping,
    loadOn: async () => learner.lacks,
  });
  const studied: (Episode | null)[] = [];
  const adapter = feed.createAdapter();
  adapter.onEpisode((episode) => studied.push(episode));
  adapter.onClear(() => studied.push(null));
  adapter.start();
  /** The texts of both lines of what is studied. */
  const lines = () => {
    // After a clear the last entry is null, and both texts are undefined.
    const episode = studied.at(-1);
    return [episode?.primary, episode?.secondary].map((track) => track?.cues[0]?.text);
  };
  const drop = async (...paths: readonly string[]) =>
    session.drop(await handlesOfPaths(paths, files));
  const plays = (label: string) =>
    vi.waitFor(() => {
      // Read anew on each try, as `waitFor` repeats this until the expectation holds or its time
      // is up.
      const { episodeLabel, subs } = session.get();
      expect([episodeLabel, subs !== null, film.paused]).toEqual([label, true, false]);
    });
  return { session, film, learner, settings, look, lines, drop, plays };
}
