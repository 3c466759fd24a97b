import { createContext, useContext } from 'react';
import type { ReaderItem, StoredItem } from '../../../src/reader/records';
import type { SavedLine } from '../../../src/saved';
import {
  createObservable,
  type Observable,
  type WritableObservable,
} from '../../../src/state/observable';
import type { AppFrame, Spot } from '../frame';
import { togglePlayback } from '../kit';
import type { EditedValue } from '../stores/editedValue';
import type { StudyDisplay, StudyTab } from '../stores/study';
import { asksBeforeModelDownload } from '../transcription';
import { createNotInterested, type NotInterested } from './home/notInterested';

type AnyItem = ReaderItem | StoredItem;

/** What can be done with the items of subscriptions, from whichever of their pages. */
export interface ReaderTools
  extends Pick<
    AppFrame,
    | 'subscriptions'
    | 'folders'
    | 'player'
    | 'parked'
    | 'appearance'
    | 'opener'
    | 'transcriber'
    | 'addSubscription'
    | 'importSubscriptions'
    | 'isCovered'
  > {
  readonly reader: AppFrame['bridge']['reader'];
  /** What is not to be seen in the waterfall. */
  readonly notInterested: EditedValue<NotInterested>;
  /** How the learner wants words to be shown. */
  readonly display: Observable<Pick<StudyDisplay, 'sentence'>>;
  /** Shows an item beside its list, or hides it again. */
  pick(itemKey: string): void;
  /** Plays an episode outside the study page, or pauses it. */
  toggle(item: AnyItem): void;
  study(itemKey: string, spot?: Spot, tab?: StudyTab): void;
  read(itemKey: string, line?: number): void;
  watch(item: AnyItem): void;
  /** Lets an episode be heard that can't be studied yet. */
  transcribe(item: AnyItem): void;
  openUrl(address: string): void;
  copy(text: string): void;
  showSource(sourceKey: string): void;
  /** Plays saved lines in a row. */
  listenToLines(lines: readonly SavedLine[]): void;
  /** The item whose detail asks whether the speech model may be loaded. */
  readonly modelWantedBy: WritableObservable<string | null>;
  /** Prepares an item; the speech model is only loaded after a question in its detail. */
  prepare(item: AnyItem): void;
  stopPrep(itemKey: string): void;
  /** Does what the host may refuse; the learner is then told. */
  attempt(work: Promise<unknown>): void;
}

export const ReaderToolsContext = createContext<ReaderTools | null>(null);

export function useReaderTools(): ReaderTools {
  const tools = useContext(ReaderToolsContext);
  if (!tools) throw new Error('Only the pages of subscriptions have these tools');
  return tools;
}

const FAILED = '没做成，再试一次';

export function createReaderTools(frame: AppFrame): ReaderTools {
  const {
    bridge,
    subscriptions,
    player,
    parked,
    appearance,
    transcriber,
    opener,
    navigation,
    study,
    tell,
    folders,
    addSubscription,
    importSubscriptions,
    isCovered,
  } = frame;

  function attempt(work: Promise<unknown>) {
    work.catch((error) => {
      console.error('[Tessaline] 订阅的操作没做成：', error);
      tell(FAILED);
    });
  }

  const tools: ReaderTools = {
    subscriptions,
    folders,
    player,
    parked,
    appearance,
    transcriber,
    opener,
    attempt,
    addSubscription,
    importSubscriptions,
    isCovered,
    reader: bridge.reader,
    notInterested: createNotInterested(),
    modelWantedBy: createObservable<string | null>(null),
    display: { get: () => study.store.get().display, subscribe: study.store.subscribe },
    pick(itemKey) {
      if (subscriptions.get().selected === itemKey) subscriptions.deselect();
      else attempt(subscriptions.select(itemKey));
    },
    toggle(item) {
      const study = parked.get();
      if (study?.item.key === item.key) togglePlayback(study.media);
      else if (player.status.get().item?.key === item.key) player.toggle();
      else player.play(item);
    },
    study: (key, spot, tab) =>
      void opener.open({ kind: 'episode', key, ...(tab && { tab }) }, spot),
    read: (key, line) => void opener.open({ kind: 'article', key }, { line }),
    watch({ link, key }) {
      if (link && opener.canOpen('video')) {
        void opener.open({ kind: 'video', url: link, itemKey: key });
      }
    },
    transcribe: ({ key }) => navigation.go('transcribing', { key }),
    openUrl: bridge.openPage,
    copy: (text) => attempt(bridge.reader.copyText(text)),
    listenToLines: frame.lineRun.listen,
    showSource: (key) => navigation.go('reader', { kind: 'source', key }),
    prepare({ key, hasTranscript }) {
      async function begin() {
        const needsModel = !hasTranscript && (await asksBeforeModelDownload(subscriptions));
        if (!needsModel) return subscriptions.prepare(key);
        await subscriptions.select(key);
        tools.modelWantedBy.set(key);
      }
      attempt(begin());
    },
    stopPrep: (itemKey) => attempt(subscriptions.stopPrep(itemKey)),
  };
  return tools;
}
