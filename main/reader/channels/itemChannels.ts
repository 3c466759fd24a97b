/*
 * Connects the requests about items, articles and listening positions to the store. Reads mostly
 * go straight through after a check of their arguments. Writes change the store first, and only
 * then tell the other parts that lists have changed and ask for a sync, so that whoever looks
 * again finds the new state.
 */
import { reader as channels } from '../../../src/bridge/channels/reader';
import { isAtEnd } from '../../../src/core/countsAsFinished';
import { PLACE_SENT_EVERY_MS } from '../../../src/core/placeSavedEvery';
import {
  isFlag,
  isNumber,
  isRecord,
  isText,
  isTextList,
  optional,
} from '../../../src/outsideData/checks';
import type { ItemQuery, PositionRecord } from '../../../src/reader/records';
import { atMostEvery } from '../../../src/state/atMostEvery';
import type { Answer } from '../../bridge/hostChannels';
import type { Preparation } from '../../prep';
import type { ReaderStore } from '../../readerStore';
import type { Articles } from '../articles/articles';

const isNumberOrNull = (value: unknown): value is number | null =>
  value === null || isNumber(value);

/**
 * Each kind of list needs its own field: 'unread' a list of keys to keep, 'source' the key of the
 * source, 'all' nothing more.
 */
function isItemQuery(value: unknown): value is ItemQuery {
  if (!isRecord(value)) return false;
  if (value.list === 'unread') return isTextList(value.keep);
  return value.list === 'all' || (value.list === 'source' && isText(value.key));
}

export function answerItems(
  answer: Answer,
  deps: {
    readonly store: ReaderStore;
    readonly articles: Articles;
    readonly preparation: Pick<Preparation, 'heard' | 'trim'>;
    readonly syncSoon: () => void;
    readonly changed: () => void;
    readonly positionChanged: (position: PositionRecord) => void;
  },
): void {
  const { store, articles, preparation, syncSoon, changed } = deps;
  // Made once here and not inside the handler, so that the saved positions of all items share one
  // interval.
  const syncPosition = atMostEvery(PLACE_SENT_EVERY_MS, syncSoon);

  answer(channels.today, [isTextList], async (keep) => ({
    unread: await store.unreadItems(keep),
    continuing: await store.continuing(),
  }));
  // Store methods are handed over bare, here and below, so they have to work without `this`.
  answer(channels.sourceItems, [isText], store.sourceItems);
  answer(channels.allItems, [], store.allItems);
  answer(channels.itemChanges, [isItemQuery, isNumberOrNull], store.itemChanges);
  answer(channels.continuing, [], store.continuing);
  answer(channels.item, [isText], store.item);
  answer(channels.article, [isText], articles.article);
  answer(channels.itemMoves, [], store.itemMoves);
  answer(channels.endItemMoves, [isTextList], store.endItemMoves);
  answer(channels.markRead, [isTextList, isFlag], (keys, isRead) => {
    store.markRead(keys, isRead);
    changed();
    syncSoon();
  });
  answer(channels.markAllRead, [optional(isText)], async (sourceKey?) => {
    await store.markAllRead(sourceKey);
    changed();
    syncSoon();
  });
  answer(channels.savePosition, [isText, isNumber, isNumberOrNull], (key, seconds, total) => {
    const position = store.savePosition(key, seconds, total);
    // At most one of the two notices goes out: a change of the lists takes the place of the notice
    // about the position, and without a returned position there is neither.
    if (position?.listChanged) changed();
    else if (position) deps.positionChanged(position);
    preparation.heard(key);
    // Not awaited: the answer doesn't wait for the trimming.
    if (isAtEnd(seconds, total)) void preparation.trim();
    syncPosition();
  });
}
