/*
 * Merges the player's session, the stored item and the state of the sound into one observable for
 * the study page. A change in any of the three rebuilds the whole state from their current values,
 * so it doesn't matter which of them changed first. Commands bypass that state and go straight to
 * the player or its session.
 */
import type { StoredItem } from '../../../../src/reader/records';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { itemImageOf } from '../../items';
import type { FilmSource, FilmState } from '../../study';
import type { OpenedFolder } from '../openedFolders';
import type { LocalPlayer } from './localPlayer';
import type { LocalPlayerState } from './playerState';
import type { FilmSound } from './sound/filmSound';
import { lacksSound, stageErrorText } from './whatCantBePlayed';

/** The path of the file that is open. */
function pathOf({ session }: LocalPlayer): string | null {
  const id = session.currentEpisodeId();
  // Null when no source is open or the id is not among its episodes.
  const open = session.source()?.episodes.find((episode) => episode.id === id);
  return open?.file.handle.path ?? null;
}

function stateOf(
  state: LocalPlayerState,
  source: OpenedFolder | null,
  item: StoredItem | null,
): Omit<FilmState, 'path' | 'hintAction'> {
  const { audioOnly, episodeLabel, hint, nextUp, offsetMs, stageError, subs } = state;
  // A source of single files is named after the first of them, with its ending.
  const isFile = !item && source !== null && source.showName === '';
  // The item's title goes first. A single file without a show name takes its episode label as the
  // title, and `label` is then left empty so that the same words don't appear twice.
  return {
    audioOnly,
    hint,
    nextUp,
    offsetMs,
    subs,
    title: item?.title ?? (isFile ? episodeLabel : state.folderName),
    label: isFile ? '' : episodeLabel,
    cover: (item && itemImageOf(item)) ?? state.coverUrl,
    channel: item?.sourceTitle ?? null,
    notes: item?.summary ?? null,
    error: stageError && stageErrorText(stageError),
    canRetry: stageError?.reason === 'gone',
  };
}

/** What the local player plays, for the study page. */
export function studiedFilm(
  player: LocalPlayer,
  item: Observable<StoredItem | null>,
  sound: FilmSound,
): FilmSource {
  const { video, session, swapSub, chooseSub, setEncoding } = player;
  const convert = { label: '转音轨', run: () => void sound.convert() };
  // A `waiting` text replaces the session's hint and removes the button, so the conversion can't
  // be started again from here meanwhile.
  function now(): FilmState {
    const state = stateOf(session.get(), session.source(), item.get());
    const { waiting } = sound.get();
    return {
      ...state,
      path: pathOf(player),
      hint: waiting ?? state.hint,
      hintAction: waiting === null && lacksSound(state.hint) ? convert : null,
    };
  }
  const state = createObservable(now());
  const follow = () => state.patch(now());
  session.subscribe(follow);
  item.subscribe(follow);
  sound.subscribe(follow);
  // These are called without their session, so they must not depend on `this`.
  const { nudgeOffset, cancelNext, playNext, dismissHint } = session;
  return {
    get: state.get,
    subscribe: state.subscribe,
    video,
    swapSub,
    chooseSub,
    setEncoding,
    nudgeOffset,
    cancelNext,
    playNext,
    dismissHint,
  };
}
