// The subtitle files of the episode that plays, and which of them give its two lines.
import { localize } from '../../../../../src/i18n';
import {
  addedSubtitlePath,
  type ChosenSubtitles,
  candidateSubtitles,
  choosePrimarySubtitle,
  chooseSecondarySubtitle,
  chooseSubtitles,
  episodeSubtitleInputs,
  isAddedSubtitlePath,
  isRemembered,
  otherSubtitlesOf,
  type SavedSubtitles,
  type SubtitleEncoding,
  type SubtitleInput,
  type SubtitleMenuState,
  type SubtitleRole,
  studiedLangOf,
  subtitleFileFor,
  subtitleMenuStateOf,
  subtitleRoleOf,
  withoutOutsideSub,
  withSavedSub,
} from '../../../../../src/local/subtitles';
import type { Settings } from '../../../../../src/settings/allDefaults';
import { effectiveNativeLang } from '../../../../../src/settings/languagesToTranslateInto';
import { createSerialQueue } from '../../../../../src/state/serialQueue';
import type { DesktopFile } from '../../filesAndFolders';
import type { FilmRecords } from '../../filmRecords';
import type { FolderHandle } from '../../folderHandles';
import type { OpenedFolder, OpenedMedia } from '../../openedFolders';
import { readPickedSubtitles, readSubtitleEntries } from '../../readSubtitles';
import type { FilmLanguage } from '../filmLanguage';

/** A subtitle file from outside the opened source. */
interface AddedSubtitle extends SubtitleInput {
  /** Where it lies on the disk. */
  readonly outside: string;
}

/** What the learner did with an episode's subtitles, for as long as its source stays open. */
export interface SubtitleNotes {
  added: readonly AddedSubtitle[];
  /** Files that were added or picked for a line: they go before what is stored. */
  chosen: Readonly<Partial<Record<SubtitleRole, string>>>;
}

export const newSubtitleNotes = (): SubtitleNotes => ({ added: [], chosen: {} });

export type SubtitleSettings = Pick<Settings, 'nativeLang' | 'showSecondary'>;

export interface EpisodeSubtitles {
  /** Reads the files and chooses among them for the first time. */
  load(saved?: SavedSubtitles): Promise<void>;
  /** Chooses anew: the languages or the length of the episode may have changed. */
  choose(): void;
  /** Adds files for a line, or for what their language fits. */
  add(files: readonly DesktopFile[], role?: SubtitleRole): Promise<void>;
  /** Null chooses automatically; for the second line it means none. */
  use(role: SubtitleRole, path: string | null): Promise<void>;
  setEncoding(encoding: SubtitleEncoding | 'auto'): void;
  /** Adds the transcript of the episode's sound once there is one. */
  addTranscript(): Promise<void>;
}

interface Deps {
  readonly filmRecords: Pick<FilmRecords<FolderHandle>, 'getEpisode' | 'patchEpisode'>;
  readonly source: OpenedFolder;
  readonly episode: OpenedMedia;
  readonly notes: SubtitleNotes;
  /** Ends when another episode is opened. */
  readonly signal: AbortSignal;
  settings(): SubtitleSettings;
  readonly language: Pick<FilmLanguage, 'open' | 'wanted'>;
  /** Milliseconds; null while it is unknown. */
  duration(): number | null;
  openFile(path: string): Promise<DesktopFile>;
  /** The path of a file's finished transcript. */
  transcriptOf(path: string): Promise<string | null>;
  onChosen(chosen: ChosenSubtitles, menu: SubtitleMenuState): void;
  now(): number;
}

const ROLES = ['primary', 'secondary'] as const;

/** Numbers the added files of this run. */
let addedFiles = 0;

export function createEpisodeSubtitles(deps: Deps): EpisodeSubtitles {
  const { filmRecords, source, episode, notes, signal, language } = deps;
  const writes = createSerialQueue();
  /** Files of the source; those from outside stand in the notes. */
  let read: readonly SubtitleInput[] = [];
  let saved: SavedSubtitles = {};
  let isReady = false;
  let chosen: ChosenSubtitles | null = null;
  /** Where the transcript lies. */
  let heard: string | null = null;
  let [studyLang] = language.wanted();

  const outsideOf = (path: string | undefined) =>
    notes.added.find((file) => file.path === path)?.outside;

  function choose() {
    if (!isReady) return;
    const { nativeLang, showSecondary } = deps.settings();
    const wanted = { ...saved, ...notes.chosen };
    const files = [...read, ...notes.added].map((file) => subtitleFileFor(file, saved.encoding));
    const candidates = candidateSubtitles(files, episode, wanted);
    studyLang = studiedLangOf(candidates, language.wanted());
    const now = chooseSubtitles(
      candidates,
      effectiveNativeLang(nativeLang, studyLang),
      wanted,
      deps.duration(),
      studyLang,
    );
    chosen = now;

    // A file that was added as well is listed once.
    const outside = new Set(notes.added.map((file) => file.outside));
    const hidden = new Set(
      source.subs
        .filter(({ path, handle }) => outside.has(handle.path) && !isChosen(now, path))
        .map(({ path }) => path),
    );
    const isListed = ({ path }: { readonly path: string }) => !hidden.has(path);
    deps.onChosen(
      now,
      subtitleMenuStateOf({
        files: files.filter(isListed),
        chosen: now,
        savedEncoding: saved.encoding,
        secondaryOff: !showSecondary,
        others: otherSubtitlesOf(source, files).filter(isListed),
        studyLang,
        nativeLang,
      }),
    );
  }

  /** Changes what is remembered of the choice, here and in the film's record. */
  function remember(change: (saved: SavedSubtitles) => SavedSubtitles) {
    saved = change(saved);
    writes(async () => {
      const record = await filmRecords.getEpisode(episode.id);
      const subs = change(record?.subs ?? {});
      await filmRecords.patchEpisode(episode.id, { subs, updatedAt: deps.now() });
    }).catch((error) => console.warn('[Tessaline] 记住字幕选择失败：', error));
  }

  function rememberOutside(given: SubtitleNotes['chosen'] = {}) {
    for (const role of ROLES) {
      const used = chosen?.[`${role}Path`] ?? undefined;
      const path = outsideOf(used);
      if (path === undefined) continue;
      const isGiven = given[role] === used;
      const hasAnother = notes.added.some(({ outside }) => outside === saved.outside?.[role]);
      if (!isRemembered({ isGiven, hasAnother, isTranscript: path === heard })) continue;
      remember((now) => ({ ...now, outside: { ...now.outside, [role]: path } }));
    }
  }

  function note(file: DesktopFile, bytes: Uint8Array): AddedSubtitle {
    const known =
      notes.added.find(({ outside }) => outside === file.path) ??
      notes.added.find(({ name }) => name === file.name);
    addedFiles += known ? 0 : 1;
    const path = known?.path ?? addedSubtitlePath(addedFiles, file.name);
    const added = { path, name: file.name, bytes, outside: file.path };
    notes.added = known
      ? notes.added.map((other) => (other === known ? added : other))
      : [...notes.added, added];
    return added;
  }

  const roleOf = (file: AddedSubtitle) => subtitleRoleOf(subtitleFileFor(file), studyLang);

  /** A translation that the learner doesn't read takes nobody's place. */
  function isReadable(file: AddedSubtitle): boolean {
    const native = effectiveNativeLang(deps.settings().nativeLang, studyLang);
    const files = [subtitleFileFor(file, saved.encoding)];
    return chooseSecondarySubtitle(files, native, undefined, null, studyLang) !== null;
  }

  /** Notes the files and answers for which lines they are: the first one takes a line. */
  async function take(files: readonly DesktopFile[], role?: SubtitleRole) {
    const taken: Partial<Record<SubtitleRole, string>> = {};
    const picked = await readPickedSubtitles(files);
    if (signal.aborted) return taken;
    for (const { file, bytes } of picked) {
      const added = note(file, bytes);
      const line = role ?? roleOf(added);
      if (line === 'primary' || (line && isReadable(added))) taken[line] ??= added.path;
    }
    return taken;
  }

  async function openRemembered(path: string | undefined): Promise<DesktopFile | null> {
    try {
      return path === undefined ? null : await deps.openFile(path);
    } catch (error) {
      console.warn(`[Tessaline] 读不到记着的字幕 ${path}：`, error);
      return null;
    }
  }

  /** Nothing for one that is known: it needn't be read again. */
  async function findTranscript(known: readonly AddedSubtitle[]): Promise<readonly DesktopFile[]> {
    try {
      heard = await deps.transcriptOf(episode.file.handle.path);
      const isKnown = known.some(({ outside }) => outside === heard);
      if (heard === null || isKnown) return [];
      return [{ ...(await deps.openFile(heard)), name: localize('自动转写') }];
    } catch (error) {
      console.warn('[Tessaline] 读不到转写的字幕：', error);
      return [];
    }
  }

  /** A file beside the film that has lines to study. */
  function ownLines(): Pick<SubtitleNotes['chosen'], 'primary'> {
    const files = read.map((file) => subtitleFileFor(file, saved.encoding));
    const own = candidateSubtitles(files, episode, saved);
    const found = choosePrimarySubtitle(own, studiedLangOf(own, language.wanted()));
    return found ? { primary: found.sub.path } : {};
  }

  /** A transcript serves where the learner has chosen nothing. */
  async function takeTranscript(files: readonly DesktopFile[]) {
    const taken = await take(files);
    // Better ones may have come since.
    if (taken.primary) Object.assign(taken, ownLines());
    if (saved.primary === undefined) notes.chosen = { ...taken, ...notes.chosen };
  }

  return {
    choose() {
      choose();
      rememberOutside();
    },
    async load(stored = {}) {
      saved = stored;
      await language.open(episode);
      if (signal.aborted) return;
      [studyLang] = language.wanted();
      const inputs = episodeSubtitleInputs(source, episode, saved);
      const [files, transcript, ...remembered] = await Promise.all([
        readSubtitleEntries(inputs),
        findTranscript(notes.added),
        ...ROLES.map((role) => openRemembered(saved.outside?.[role])),
      ]);
      for (const [index, file] of remembered.entries()) {
        if (!file) continue;
        // What was chosen while the source stayed open is newer.
        notes.chosen = { ...(await take([file], ROLES[index])), ...notes.chosen };
      }
      read = files;
      await takeTranscript(transcript);
      if (signal.aborted) return;
      isReady = true;
      choose();
    },

    async add(files, role) {
      const taken = await take(files, role);
      if (signal.aborted) return;
      notes.chosen = { ...notes.chosen, ...taken };
      choose();
      rememberOutside(taken);
    },

    async use(role, path) {
      if (path !== null && isAddedSubtitlePath(path)) {
        notes.chosen = { ...notes.chosen, [role]: path };
        choose();
        rememberOutside({ [role]: path });
        return;
      }
      const entry = source.subs.find((sub) => sub.path === path);
      if (entry && !read.some((file) => file.path === path)) {
        const found = await readSubtitleEntries([entry]);
        if (found.length === 0 || signal.aborted) return;
        read = [...read, ...found];
      }
      const { [role]: _, ...others } = notes.chosen;
      notes.chosen = others;
      const automatic = role === 'secondary' ? null : undefined;
      remember((now) => withoutOutsideSub(withSavedSub(now, role, path ?? automatic), role));
      choose();
    },

    setEncoding(encoding) {
      const value = encoding === 'auto' ? undefined : encoding;
      remember((now) => withSavedSub(now, 'encoding', value));
      choose();
    },

    async addTranscript() {
      await takeTranscript(await findTranscript([]));
      if (!signal.aborted) choose();
    },
  };
}

const isChosen = ({ primaryPath, secondaryPath }: ChosenSubtitles, path: string) =>
  path === primaryPath || path === secondaryPath;
