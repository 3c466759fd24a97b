import type { Observable } from '../../../src/state/observable';
import {
  createOneVoice,
  type FolderShelf,
  type Navigation,
  type Opener,
  type Page,
  type PlaceOpeners,
  type Room,
} from '../frame';
import type { PlayedMedia } from '../kit';
import type { PodcastPlayer } from '../listening';
import { speechHeard } from '../session';
import { type SessionKind, showMaterial } from '../stores/materialLangs';
import { createSessionSwitcher } from '../stores/study';

interface JoinedRooms {
  readonly shelf: FolderShelf;
  /** Whatever can be heard. */
  readonly media: readonly PlayedMedia[];
  /** Keeps a study session of this kind running, and no other. */
  readonly runSession: (kind: SessionKind) => void;
}

/** Makes one application of the rooms. `isReady` is what study sessions wait for. */
export function joinRooms(
  rooms: readonly Room[],
  {
    navigation,
    opener,
    player,
    parked,
    isReady,
  }: {
    readonly navigation: Navigation & { add(page: Page): void };
    readonly opener: Opener & { add(openers: PlaceOpeners): void };
    readonly player: Pick<PodcastPlayer, 'audio' | 'pause'>;
    /** A film of this machine that plays on beside the lists. */
    readonly parked: Observable<unknown>;
    readonly isReady: Promise<void>;
  },
): JoinedRooms {
  const addVoice = createOneVoice(speechHeard);
  const ofRooms = rooms.flatMap((room) => room.media ?? []);
  // Also keeps an episode from beginning whose sound is only looked for.
  for (const each of ofRooms) each.addEventListener('play', player.pause);
  const media = [...ofRooms, player.audio];
  for (const each of media) addVoice(each);
  for (const room of rooms) {
    for (const page of room.pages) navigation.add(page);
    opener.add(room.openers ?? {});
  }

  const follow = () =>
    showMaterial(navigation.get().page.session ?? (parked.get() ? 'local' : null));
  navigation.subscribe(follow);
  parked.subscribe(follow);

  const starterOf = (kind: SessionKind) => async () => {
    await isReady;
    const start = rooms.find(({ sessions }) => sessions?.[kind])?.sessions?.[kind];
    if (!start) throw new Error(`No room studies "${kind}"`);
    return start();
  };
  const sessions = createSessionSwitcher<SessionKind>({
    local: starterOf('local'),
    youtube: starterOf('youtube'),
    article: starterOf('article'),
  });
  const shelf = rooms.find((room) => room.shelf)?.shelf;
  if (!shelf) throw new Error('No room has the folders of this machine');
  return { media, shelf, runSession: sessions.use };
}
