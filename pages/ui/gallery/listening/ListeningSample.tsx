import { useMemo } from 'react';
import { setStudyLangOverride } from '../../../../src/settings/studyLang';
import { createObservable } from '../../../../src/state/observable';
import { createQueuePlayer } from '../../frame';
import { TooltipLayer } from '../../kit';
import {
  createQueueStore,
  PlayQueueContext,
  QueueAddButton,
  QueueDrawer,
  queueEntryOf,
} from '../../listening';
import { StudyContext } from '../../session';
import { createReaderStore } from '../../stores/reader';
import { NowPlayingSlot, type ParkedStudy } from '../../study';
import { EVENING_PICTURE } from '../study/eveningPicture';
import { createSampleFilm } from '../study/sampleFilm';
import { createSampleStudy } from '../study/sampleStudy';
import styles from './ListeningSample.module.css';
import { SAMPLE_ITEMS } from './sampleItems';
import { createSamplePlayer } from './samplePlayer';

/**
 * Both the queue player and the drawer look items up through this. An unknown key gives null, not
 * an error.
 */
const readItem = async (key: string) => SAMPLE_ITEMS.find((item) => item.key === key) ?? null;
const nothing = () => () => {};

/** A store of subscriptions without any, but for what is told of an item that is prepared. */
function createSampleSubscriptions() {
  const none = async () => [];
  const reader = {
    sources: none,
    continuing: none,
    setting: async () => null,
    // One whole, empty set of changes with nothing more to fetch, so a caller that pages through
    // changes stops after the first answer.
    itemChanges: async () => ({ version: 1, isWhole: true, removed: [], put: [], hasMore: false }),
    onChanged: nothing,
    onPosition: nothing,
    // The report belongs to `market`, the sample item that is marked as being transcribed at the
    // same 46 percent. The keys must agree, or the progress would belong to no row.
    onProgress(listener: (progress: object) => void) {
      const progress = {
        key: 'market',
        step: 'transcribe',
        percent: 46,
        etaSec: 360,
        startedAt: 1,
      };
      // The listener is called in a later task, so the subscriber has its unsubscribe function in
      // hand before the first report comes. It is told once.
      setTimeout(() => listener(progress));
      return () => {};
    },
  };
  // The cast hides what this reader lacks. If the store starts calling another method of it, the
  // compiler will not complain and the call will fail when the page runs.
  return createReaderStore({
    reader: reader as unknown as Parameters<typeof createReaderStore>[0]['reader'],
    appearance: createObservable({ hideMembers: false }) as never,
  });
}

function parkedStudy(media: HTMLVideoElement): ParkedStudy {
  // no-i18n: the name of an episode
  const item = {
    key: 'parked',
    title: '#109 潮待ちの町',
    sourceTitle: '港町ラジオ',
    imageUrl: EVENING_PICTURE,
  };
  return { item: { ...item, sourceImage: null }, media, open() {}, close() {} };
}

function startSample(state: string) {
  setStudyLangOverride('ja');
  // The first item is the one that plays; the other seven are candidates for the queue.
  const [first, ...others] = SAMPLE_ITEMS;
  if (!first) throw new Error('There are no samples');
  const player = createSamplePlayer(first);
  const store = createQueueStore();
  const queue = createQueuePlayer({
    player,
    store,
    navigation: {
      get: () => ({ page: { name: 'blank', render: () => null } }) as never,
      back() {},
    },
    opener: { open: async () => true, canOpen: () => false },
    reader: { item: readItem, prepAhead: async () => {} },
    isBusy: () => false,
    tell: console.log,
  });
  const film = createSampleFilm();
  const study = createSampleStudy('ja', film);
  study.show(1);
  // Only the state `study` has something parked. It matches none of the early returns below, so
  // the player starts in that state too.
  const parked = createObservable(state === 'study' ? parkedStudy(film) : null);
  // The function returns before this runs, so the first drawing may still show an empty queue. The
  // entries must wait for the store to be ready.
  void store.ready.then(() => {
    // An item that yields no entry is dropped here, because flatMap flattens the empty array away.
    const entries = others.flatMap((item) => queueEntryOf(item) ?? []);
    if (state === 'empty') return;
    store.addAll(entries);
    if (state === 'idle') return;
    // Jumping to the last two, `nets` and `last bus`, turns them into entries already played and
    // leaves five to come. It is done before `play`, so that the first item is what ends up
    // playing.
    for (const played of entries.slice(-2)) store.jump(played.key);
    player.play(first);
    // The silent audio never fails or stalls by itself, so the event is sent by hand, 100 ms after
    // playing was asked for.
    if (state === 'failed') setTimeout(() => player.audio.dispatchEvent(new Event('error')), 100);
    if (state === 'waiting')
      setTimeout(() => player.audio.dispatchEvent(new Event('waiting')), 100);
  });
  return { player, queue, study, parked, subscriptions: createSampleSubscriptions() };
}

/**
 * The bar at the foot and the queue: `?page=listening&state=playing&queue`. States: empty, idle,
 * playing, waiting, failed, study.
 */
export function ListeningSample({
  state,
  hasQueue,
}: {
  readonly state: string;
  readonly hasQueue: boolean;
}) {
  const { player, queue, study, parked, subscriptions } = useMemo(() => {
    const sample = startSample(state);
    // Set before the sample is handed over, so the drawer is open or shut from the first drawing
    // on.
    sample.queue.isOpen.set(hasQueue);
    return sample;
  }, [state, hasQueue]);
  const appearance = useMemo(() => createObservable({ progress: 'ticks' as const }), []);
  return (
    <PlayQueueContext value={queue}>
      <div className={styles.window}>
        <ul className={styles.page}>
          {SAMPLE_ITEMS.map((item) => (
            <li key={item.key}>
              <QueueAddButton item={item} />
              <span lang="ja">{item.title}</span>
            </li>
          ))}
        </ul>
        <div className={styles.queue}>
          <QueueDrawer queue={queue} subscriptions={subscriptions} readItem={readItem} />
        </div>
        <StudyContext value={study}>
          <NowPlayingSlot
            player={player}
            queue={queue}
            parked={parked}
            appearance={appearance}
            onOpen={console.log}
          />
        </StudyContext>
      </div>
      <TooltipLayer />
    </PlayQueueContext>
  );
}
