import type { Bridge } from '../../../src/bridge/channels';
import { resumePosition } from '../../../src/core/whereToGoOn';
import { createNewest } from '../../../src/state/newest';
import { createObservable } from '../../../src/state/observable';
import { canBeStudied } from '../items';
import { togglePlayback } from '../kit';
import {
  type PlayingEntry,
  type PlayQueueEntry,
  type PodcastPlayer,
  prepareAhead,
  type QueueControl,
  type QueueStore,
  queueEntryOf,
} from '../listening';
import { isPreview } from '../stores/reader';
import type { Navigation } from './navigation';
import type { Opener } from './opener';

interface QueuePlayerDeps {
  readonly store: QueueStore;
  readonly player: PodcastPlayer;
  readonly navigation: Pick<Navigation, 'get' | 'back'>;
  readonly opener: Pick<Opener, 'open' | 'canOpen'>;
  readonly reader: Pick<Bridge['reader'], 'item' | 'prepAhead'>;
  /** The learner is busy with a line: the next entry waits. */
  isBusy(): boolean;
  /** Shows the learner a text. */
  readonly tell: (text: string) => void;
}

/** A video's player stops a little before the end. */
const END_SEC = 2;

/** Plays the queue, in whichever room an entry belongs to, and goes on by itself. */
export function createQueuePlayer(deps: QueuePlayerDeps): QueueControl {
  const { store, player, navigation, opener, reader, tell } = deps;
  const isOpen = createObservable(false);
  const studied = createObservable<PlayingEntry | null>(null);
  const current = createObservable<PlayingEntry | null>(null);
  const plays = createNewest();

  const hasStudyPage = () => navigation.get().page.media !== undefined;

  /** Answers why it can't be played; null where it plays, or the learner knows already. */
  async function open(entry: PlayQueueEntry, isChosen: boolean): Promise<string | null> {
    const isNewest = plays.begin();
    // What follows by itself on a study without its page is only heard: no page opens unasked.
    const isStudying = hasStudyPage() || (isChosen && studied.get() !== null);
    let problem: string | null = null;
    const note = (text: string) => {
      problem = text;
    };
    store.jump(entry.key);
    if (entry.kind === 'local') {
      await opener.open({ kind: 'film', id: entry.key }, { ms: 0 }, note);
      return problem;
    }
    const item = await reader.item(entry.key);
    if (!isNewest()) return null;
    if (!item) {
      store.forget(entry.key);
      return '这一集找不到了';
    }
    const { key, link, positionSec, durationSec } = item;
    if (entry.kind === 'youtube') {
      const ms = resumePosition(positionSec, durationSec) * 1000;
      if (link) await opener.open({ kind: 'video', url: link, itemKey: key }, { ms }, note);
      return problem;
    }
    if (isStudying && opener.canOpen('episode') && canBeStudied(item)) {
      if (await opener.open({ kind: 'episode', key })) return null;
      // It wasn't opened, and waits again.
      store.forget(key);
      store.addNext(entry);
      return null;
    }
    if (hasStudyPage()) navigation.back();
    player.play(item);
    return null;
  }

  async function play(
    entry: PlayQueueEntry | null,
    isChosen = true,
    goOn?: () => Promise<void>,
  ): Promise<void> {
    if (!entry) return;
    try {
      const problem = await open(entry, isChosen);
      if (problem === null) return;
      await goOn?.();
      // Only now: the page of the next entry takes away what was told before.
      tell(problem);
    } catch (error) {
      console.error('[Tessaline] 这一集没放成：', error);
      tell('没能打开，再试一次');
    }
  }

  /** What plays, as the way back leads to it. */
  function leftBehind(): PlayQueueEntry | null {
    const playing = current.get()?.entry;
    // Nothing but its address knows what is heard without a subscription.
    if (!playing || isPreview(playing.key)) return null;
    // The cover of a film has another address in the next run.
    return playing.kind === 'local' ? { ...playing, image: null } : playing;
  }

  function next(isChosen: boolean): Promise<void> {
    const playing = current.get()?.entry.key;
    // It may have been queued while it played, and isn't heard twice.
    if (playing && store.get().next.some(({ key }) => key === playing)) store.jump(playing);
    return play(store.advance(leftBehind()), isChosen, () => next(isChosen));
  }

  function follow(isFitting: boolean) {
    const { autoNext, next: coming } = store.get();
    if (isFitting && !deps.isBusy() && autoNext && coming.length > 0) void next(false);
  }
  player.onEnd(() => follow(!hasStudyPage()));

  function followStudied({ entry, media }: PlayingEntry): () => void {
    const isVideo = entry.kind === 'youtube';
    const event = isVideo ? 'pause' : 'ended';
    function end() {
      // While the length isn't known, this is no end.
      if (isVideo && !(media.duration - media.currentTime <= END_SEC)) return;
      follow(entry.kind !== 'local' || store.get().now?.key === entry.key);
    }
    media.addEventListener(event, end);
    return () => media.removeEventListener(event, end);
  }

  let unfollow = () => {};
  let heard = player.status.get().item;
  const show = () => {
    const entry = heard && queueEntryOf({ ...heard, kind: 'episode' });
    current.set(studied.get() ?? (entry && { entry, media: player.audio }));
  };
  studied.subscribe(() => {
    unfollow();
    const now = studied.get();
    unfollow = now ? followStudied(now) : () => {};
    // Films of this machine only count where they were queued.
    if (now?.entry.kind === 'local') store.jump(now.entry.key);
    else if (now) store.touch(now.entry.key);
    show();
  });
  player.status.subscribe(() => {
    const { item } = player.status.get();
    if (item === heard) return;
    if (item && item.key !== heard?.key) store.touch(item.key);
    heard = item;
    show();
  });

  prepareAhead(store, reader);

  return {
    store,
    isOpen,
    studied,
    play: (entry) => play(entry),
    next: () => next(true),
    current: { get: current.get, subscribe: current.subscribe },
    toggleCurrent() {
      const media = studied.get()?.media;
      if (media) togglePlayback(media);
      else player.toggle();
    },
    previous: () => play(store.back()),
  };
}
