import { useEffect, useRef, useState } from 'react';
import { localize, localizeWith } from '../../../../src/i18n';
import { useObservable } from '../../kit';
import {
  isFull,
  type SubscribeFailure,
  type SubscribeState,
  subscribeFailureText,
  subscribeTo,
} from '../../subscriptions';
import { type ShowRef, useShowTools } from '../showTools';

/** What went wrong last, in words. */
export interface SubscribeHint {
  readonly text: string;
  /** Absent where it can't help. */
  readonly retry?: () => void;
}

export interface RecSubscribe {
  /** By the feed's address. */
  readonly subs: Readonly<Partial<Record<string, SubscribeState>>>;
  subscribe(show: Pick<ShowRef, 'feedUrl' | 'title'>): void;
  /** In words, that it worked: the show's card may be gone by then. */
  readonly done: string;
  readonly hint: SubscribeHint | null;
  dismiss(): void;
}

function hintText(title: string, failure: SubscribeFailure): string {
  const names = { s: title };
  if (isFull(failure)) {
    const reason = localize(subscribeFailureText(failure));
    return localizeWith('没订上「{s}」：{s1}', { ...names, s1: reason });
  }
  if (failure === 'retry') return localizeWith('没订上「{s}」', names);
  return localizeWith('没订上「{s}」：源回了 {s1}', { ...names, s1: failure.http });
}

/** Subscribes to recommended shows. Keep it where their cards are, so that it outlives each of them. */
export function useRecSubscribe(): RecSubscribe {
  const { reader, isSignedIn, signIn, subscriptions } = useShowTools();
  const [subs, setSubs] = useState<RecSubscribe['subs']>({});
  const [hint, setHint] = useState<SubscribeHint | null>(null);
  const [done, setDone] = useState('');
  const running = useRef(new Set<string>());
  const sources = useObservable(subscriptions, (state) => state.sources);

  // Who unsubscribes elsewhere can subscribe again. A new subscription takes a moment to be listed.
  const seen = useRef(new Set<string>());
  useEffect(() => {
    const listed = new Set(sources.map(({ key }) => key));
    const isGone = (sub: SubscribeState | undefined) =>
      sub !== undefined && 'key' in sub && seen.current.has(sub.key) && !listed.has(sub.key);
    for (const sub of Object.values(subs)) {
      if (sub && 'key' in sub && listed.has(sub.key)) seen.current.add(sub.key);
    }
    if (!Object.values(subs).some(isGone)) return;
    setSubs(Object.fromEntries(Object.entries(subs).filter(([, sub]) => !isGone(sub))));
    // Subscribed to anew, it takes its moment again.
    seen.current = listed;
  }, [sources, subs]);

  async function subscribe(show: Pick<ShowRef, 'feedUrl' | 'title'>) {
    const { feedUrl, title } = show;
    if (!isSignedIn.get()) {
      signIn();
      return;
    }
    if (running.current.has(feedUrl)) return;
    running.current.add(feedUrl);
    const note = (sub: SubscribeState) => setSubs((before) => ({ ...before, [feedUrl]: sub }));
    setHint(null);
    setDone('');
    note({ busy: true });
    const result = await subscribeTo(reader, feedUrl);
    running.current.delete(feedUrl);
    note(result);
    if (!('failed' in result)) {
      setDone(`${localize('已订阅')} ${title}`);
      return;
    }
    const { failed } = result;
    setHint({
      text: hintText(title, failed),
      ...(!isFull(failed) && { retry: () => void subscribe(show) }),
    });
  }

  return {
    subs,
    subscribe: (show) => void subscribe(show),
    done,
    hint,
    dismiss: () => setHint(null),
  };
}
