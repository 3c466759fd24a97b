/*
 * Shows one of three screens for the films of this machine and keeps them current with the player,
 * the sound and the library. A playing source wins and gets the episode list; otherwise an active
 * library is listed, and failing both the start screen appears. The player's session state drives
 * that choice, and its hint lies as a toast over whichever screen is up.
 */
import { useEffect } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import type { LibraryShow } from '../../../../src/local/films';
import type { Observable } from '../../../../src/state/observable';
import type { PageView } from '../../frame';
import { Toast, useObservable } from '../../kit';
import type { Transcriber } from '../../transcription';
import type { LibraryStore } from '../library/libraryStore';
import { type LibraryPlace, MediaLibrary } from '../library/MediaLibrary';
import type { PictureSource } from '../library/ShowTile';
import type { LocalPlayer } from '../player/localPlayer';
import type { FilmSound } from '../player/sound/filmSound';
import { FolderPage } from './FolderPage';
import styles from './LocalPage.module.css';
import { StartPage } from './StartPage';

interface LocalPageProps extends Pick<PageView, 'lights' | 'sidebar'> {
  readonly player: LocalPlayer;
  readonly sound: FilmSound;
  readonly transcriber: Transcriber;
  readonly library: LibraryStore;
  readonly libraryPlace: LibraryPlace;
  readonly pictures: PictureSource;
  readonly openShow: (show: LibraryShow) => void;
  /** Files are held over the window. */
  readonly isDragging: Observable<boolean>;
  readonly reveal: Bridge['fs']['reveal'];
  /** Studies an episode of the open source, by its place in the list. */
  readonly onPlay: (index: number) => void;
  readonly onBack: () => void;
}

/** Films of this machine: where to open them, or the episodes of what is open. */
export function LocalPage(allProps: LocalPageProps) {
  // The names taken out here are those the episode list doesn't get as they are. Everything left
  // in `props` is spread into it, so a prop added to the interface reaches it too unless it is
  // named here.
  const { isDragging, library, libraryPlace, pictures, openShow, ...props } = allProps;
  const isDropTarget = useObservable(isDragging);
  const { session } = props.player;
  const state = useObservable(session);
  // While this isn't null the toast is held back; the hint stays in the state and shows once the
  // wait is over, if it is still set then.
  const { waiting } = useObservable(props.sound);
  // Read anew on each render. It can be null, so the episode list needs both the 'play' view and a
  // source.
  const source = session.source();
  const { isActive, isKnown } = useObservable(library);
  const isOpen = state.view === 'open';
  // The library is followed only while the view is 'open'. What `follow` returns becomes the
  // effect's cleanup, so it runs when the view changes, the store is replaced or the page goes
  // away.
  useEffect(() => (isOpen ? library.follow() : undefined), [isOpen, library]);
  return (
    <div className={styles.page}>
      {state.view === 'play' && source ? (
        <FolderPage {...props} isDropTarget={isDropTarget} state={state} source={source} />
      ) : isActive ? (
        <MediaLibrary
          store={library}
          place={libraryPlace}
          session={session}
          pictures={pictures}
          openShow={openShow}
          player={state}
          reveal={props.reveal}
        />
      ) : (
        <StartPage
          session={session}
          state={state}
          isDropTarget={isDropTarget}
          addLibrary={isKnown ? () => void library.add() : undefined}
        />
      )}
      {state.hint !== null && waiting === null && (
        <Toast text={state.hint} onClose={session.dismissHint} />
      )}
    </div>
  );
}
