import { createObservable, type Observable } from '../../../src/state/observable';
import type { LocalPlayer } from '../local';
import type { StudyHost } from '../session';
import { NO_HISTORY, type PageHistory, stepBack, stepForward, visit } from './pageHistory';

/** What the window shows. */
export type AppRoute =
  /** Films of this machine: the start page, or the source that was opened. */
  | { readonly name: 'local' }
  /** The local player's film is studied. */
  | { readonly name: 'study' };

type RouteName = AppRoute['name'];

/** The study session that runs while a page is shown. */
export const SESSION_OF = { local: 'local', study: 'local' } as const satisfies Record<
  RouteName,
  string
>;
export type SessionKind = (typeof SESSION_OF)[RouteName];

/** On these pages an episode is studied. Back does not lead to them. */
const STUDY_ROUTES: ReadonlySet<RouteName> = new Set(['study']);
export const isStudyRoute = ({ name }: AppRoute): boolean => STUDY_ROUTES.has(name);

/** Moves between the pages, and leaves each as it should be left. */
export interface Navigation extends Observable<AppRoute> {
  openLocal(): void;
  /** Studies an episode of the source that is open, by its place in the list. */
  study(index: number): void;
  leaveStudy(): void;
  /** Films, folders and subtitles, dropped on the window or handed over by the system. */
  openFiles(paths: readonly string[], isForStudy: boolean): Promise<void>;
  /** From a study to its page, from a source to the start page, else to the page before. */
  back(): void;
  forward(): void;
}

interface ListedPage {
  readonly key: string;
  open(): void;
}

/** A film that stands here begins anew. */
const END_SHARE = 0.95;

export function createNavigation({
  player,
  host,
}: {
  readonly player: LocalPlayer;
  readonly host: Pick<StudyHost, 'emit'>;
}): Navigation {
  const { session, video } = player;
  const route = createObservable<AppRoute>({ name: 'local' });
  let history: PageHistory<ListedPage> = visit(NO_HISTORY, { key: 'local', open: openLocal });

  function leave() {
    if (!isStudyRoute(route.get())) return;
    host.emit.stopDrill();
    player.hold(true);
    video.pause();
    session.cancelNext();
  }

  function openLocal() {
    if (route.get().name === 'local' && session.get().view === 'play') session.back();
    showLocal();
  }

  function showLocal() {
    leave();
    route.set({ name: 'local' });
    history = visit(history, { key: 'local', open: openLocal });
  }

  function study(index: number) {
    player.hold(false);
    route.set({ name: 'study' });
    const { episodes, stageError } = session.get();
    if (!episodes[index]?.current || stageError !== null) {
      session.select(index);
      return;
    }
    if (video.currentTime >= video.duration * END_SHARE) video.currentTime = 0;
    player.feed.player.play();
  }

  function turn(step: typeof stepBack) {
    const next = step(history);
    if (next === history) return;
    history = next;
    next.now?.open();
  }

  return {
    get: route.get,
    subscribe: route.subscribe,
    openLocal,
    study,
    leaveStudy: showLocal,
    async openFiles(paths, isForStudy) {
      if (paths.length === 0) return;
      const before = session.source();
      await player.open(paths);
      const current = session.get().episodes.findIndex((episode) => episode.current);
      if (isForStudy && current >= 0 && session.source() !== before) study(current);
      else if (!isStudyRoute(route.get())) showLocal();
    },
    back() {
      if (isStudyRoute(route.get())) showLocal();
      else if (route.get().name === 'local' && session.get().view === 'play') session.back();
      else turn(stepBack);
    },
    forward: () => turn(stepForward),
  };
}
