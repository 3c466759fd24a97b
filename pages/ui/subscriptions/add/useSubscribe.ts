/*
 * Runs one subscription for a component and keeps its busy and failure state. Someone signed out
 * is sent to onLogin and nothing is asked of the reader. Otherwise subscribeTo gives a key or a
 * failure, the prep setting is saved if one was passed, and onDone gets the key.
 */
import { useEffect, useRef, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import type { SubscribeFailure } from '../subscribe/subscribeFailure';
import { subscribeTo } from '../subscribe/subscribeTo';

/** What subscribing takes, wherever it is offered. */
export interface SubscribeParts {
  readonly reader: Pick<Bridge['reader'], 'subscribe' | 'saveSourcePref'>;
  readonly isSignedIn: boolean;
  readonly onLogin: () => void;
  /** Gets the source's key, unless the learner has gone on to something else meanwhile. */
  readonly onDone: (key: string) => void;
}

interface Subscribing {
  readonly isBusy: boolean;
  readonly failure: SubscribeFailure | null;
  /** `prep`: new episodes are prepared without being asked for. */
  subscribe(url: string, prep?: boolean): Promise<void>;
}

export function useSubscribe({ reader, isSignedIn, onLogin, onDone }: SubscribeParts): Subscribing {
  const [isBusy, setIsBusy] = useState(false);
  const [failure, setFailure] = useState<SubscribeFailure | null>(null);
  const isShown = useRef(false);
  useEffect(() => {
    // Set in the effect and not just as a starting value, because React's Strict Mode runs the
    // cleanup and then the effect again in development.
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return {
    isBusy,
    failure,
    async subscribe(url, prep) {
      if (!isSignedIn) {
        onLogin();
        return;
      }
      setIsBusy(true);
      setFailure(null);
      const result = await subscribeTo(reader, url);
      if ('failed' in result) {
        setFailure(result.failed);
        setIsBusy(false);
        return;
      }
      const { key } = result;
      // False is saved as well; only leaving prep out skips this. If saving fails, the error is
      // logged and onDone still follows, since the subscription itself stands.
      if (prep !== undefined) {
        await reader
          .saveSourcePref(key, { prep })
          .catch((error) => console.error('[Tessaline] 订阅的开关没存上：', error));
      }
      // After unmounting, the subscription is kept but nobody is led to it.
      if (isShown.current) onDone(key);
    },
  };
}
