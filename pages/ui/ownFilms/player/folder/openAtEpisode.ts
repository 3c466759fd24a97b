import type { SubtitleTime } from '../../../../../src/core/times';
import type { WritableObservable } from '../../../../../src/state/observable';
import type { FilmRecords } from '../../filmRecords';
import type { FolderHandle } from '../../folderHandles';
import type { OpenedFolder, OpenedFolders, OpenResult } from '../../openedFolders';
import type { RecentCards } from '../../recentlyWatched';
import { folderTitle } from '../../showName';
import { FAILED, FAILURE_TEXTS, NOT_FOUND } from '../../whyNotOpened';
import type { LocalPlayerState } from '../playerState';
import { readCover, readRecords } from './filesBesideFilms';
import type { FolderRun } from './folderRun';
import { firstToPlay } from './nextEpisode';

interface OpenOptions {
  /** The recent source that is opened again. */
  readonly recentId?: string;
  /** Where the episode begins, instead of where it was left. */
  readonly ms?: SubtitleTime;
  /** The learner still chooses it in a dialog. */
  readonly isPicking?: boolean;
}

/** Finds sources and episodes, and shows them with the episode to go on with. */
export interface FolderOpener {
  /** Answers false when the learner chose nothing. */
  open(find: () => Promise<OpenResult>, options?: OpenOptions): Promise<boolean>;
  /** Looks for an episode of any source. Until it is opened, all stays as it is. */
  findEpisode(episodeId: string): Promise<FoundEpisode>;
}

export type FoundEpisode =
  | {
      readonly ok: true;
      /** Another one where a better copy of the film took its place. */
      readonly id: string;
      /** Plays it at a time of its subtitles, or from where it was left. */
      open(ms?: SubtitleTime): Promise<void>;
    }
  /** Null where something else was asked for meanwhile. */
  | { readonly ok: false; readonly problem: string | null };

interface OpenerDeps {
  readonly filmRecords: FilmRecords<FolderHandle>;
  readonly sources: OpenedFolders;
  readonly recent: RecentCards;
  readonly run: FolderRun;
  readonly state: WritableObservable<LocalPlayerState>;
  /** Whatever was asked for before counts no more. Answers whether that still holds for this. */
  newRequest(): () => boolean;
  tell(text: string): void;
}

const OPENING = '正在打开…';
/** A disk that sleeps takes its time, and the learner would take the click for lost. */
const SLOW_MS = 1000;

export function createFolderOpener(deps: OpenerDeps): FolderOpener {
  const { filmRecords, sources, recent, run, state, newRequest, tell } = deps;

  async function open(
    find: () => Promise<OpenResult>,
    { recentId, ms, isPicking = false }: OpenOptions = {},
  ): Promise<boolean> {
    const isNewest = newRequest();
    if (state.get().view === 'open') state.patch({ openError: null });
    const tellSlow = () => !isPicking && isNewest() && state.patch({ hint: OPENING });
    const slow = setTimeout(tellSlow, SLOW_MS);
    try {
      const result = await find();
      if (result.ok) {
        await enter(result.source, isNewest, { ms });
        return true;
      }
      const { reason } = result;
      if (reason === 'cancelled') return false;
      if (isNewest()) tell(FAILURE_TEXTS[reason]);
      if (reason === 'missing' && recentId !== undefined) {
        recent.markMissing(recentId);
        await recent.refresh();
      }
    } catch (error) {
      console.warn('[Tessaline] 打开本地文件失败：', error);
      if (isNewest()) tell(FAILED);
    } finally {
      clearTimeout(slow);
      if (state.get().hint === OPENING) state.patch({ hint: null });
    }
    return true;
  }

  /** Shows a source that could be opened, with the episode that was asked for or the one to go on with. */
  async function enter(
    source: OpenedFolder,
    isNewest: () => boolean,
    wanted: { readonly id?: string; readonly ms: SubtitleTime | undefined },
  ) {
    const { record } = source;
    const [records, coverUrl] = await Promise.all([
      readRecords(filmRecords, source),
      readCover(source),
    ]);
    if (!isNewest()) return;
    recent.markFound(record.id);
    const finished = new Set(records.filter(({ done }) => done).map(({ episodeId }) => episodeId));
    run.open(source, finished);
    state.patch({
      view: 'play',
      openError: null,
      folderName: folderTitle(record),
      folderKind: record.kind,
      coverUrl,
    });
    run.play(firstToPlay(source, finished, wanted.id), wanted.ms);
    await recent.refresh();
  }

  async function findElsewhere(
    id: string,
  ): Promise<{ readonly source: OpenedFolder; readonly id: string } | string> {
    const record = await filmRecords.getEpisode(id);
    if (!record) return NOT_FOUND;
    const result = await sources.openRecent(record.sourceId);
    if (result.ok) {
      const { source } = result;
      const found =
        source.episodes.find((episode) => episode.id === id) ??
        source.episodes.find(({ path }) => path === record.path);
      return found ? { source, id: found.id } : NOT_FOUND;
    }
    if (result.reason === 'denied') return FAILURE_TEXTS.denied;
    if (result.reason === 'missing') recent.markMissing(record.sourceId);
    return NOT_FOUND;
  }

  return {
    open,
    async findEpisode(id) {
      const isNewest = newRequest();
      const index = run.source()?.episodes.findIndex((episode) => episode.id === id) ?? -1;
      if (index >= 0) {
        return {
          ok: true,
          id,
          async open(ms) {
            const episode = run.playing();
            if (index !== episode?.index) run.play(index, ms);
            else if (ms !== undefined) episode.seek(ms);
          },
        };
      }
      const found = await findElsewhere(id).catch((error: unknown) => {
        console.warn('[Tessaline] 找这一集失败：', error);
        return FAILED;
      });
      if (!isNewest()) return { ok: false, problem: null };
      if (typeof found === 'string') return { ok: false, problem: found };
      return {
        ok: true,
        id: found.id,
        open: (ms) => enter(found.source, isNewest, { id: found.id, ms }),
      };
    },
  };
}
