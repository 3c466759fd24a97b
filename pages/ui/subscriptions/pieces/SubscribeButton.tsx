/*
 * Subscribes to a show and then turns into a button that opens its source. The key comes from the
 * subscribedKey prop or from the button's own request, whichever changed last, so the switch
 * needn't wait for the parent to pass the new key. A failure stays on the button as its icon and
 * tooltip until the next try.
 */
import { useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { Button } from '../../kit';
import {
  classifySubscribeFailure,
  isFull,
  type SubscribeFailure,
  subscribeFailureText,
} from '../subscribe/subscribeFailure';

interface SubscribeButtonProps {
  /** The feed's address. */
  readonly url: string;
  readonly title: string;
  /** The source's key where it is subscribed to already. */
  readonly subscribedKey: string | null;
  readonly signedIn: boolean;
  /** The one ink button of its view, until the show is subscribed to. */
  readonly isPrimary?: boolean;
  readonly subscribe: Bridge['reader']['subscribe'];
  readonly onLogin: () => void;
  readonly onSource: (sourceKey: string) => void;
}

/** Subscribes to a show, and leads to it from then on. */
export function SubscribeButton(props: SubscribeButtonProps) {
  const { url, title, subscribedKey, isPrimary } = props;
  const [known, setKnown] = useState(subscribedKey);
  const [key, setKey] = useState(subscribedKey);
  const [isBusy, setIsBusy] = useState(false);
  const [failure, setFailure] = useState<SubscribeFailure | null>(null);
  // Setting state while rendering makes React render again at once with the new key. Comparing
  // with known, not key, keeps a key just received while the prop is still null: after
  // subscribing, known is null and key is 'a'. If the prop becomes 'a' and later null, key follows
  // and subscribing is offered again.
  if (known !== subscribedKey) {
    setKnown(subscribedKey);
    setKey(subscribedKey);
  }

  async function subscribe() {
    setIsBusy(true);
    setFailure(null);
    try {
      setKey(await props.subscribe(url));
    } catch (error) {
      console.error('[Tessaline] 订阅失败：', error);
      setFailure(classifySubscribeFailure(error));
    } finally {
      setIsBusy(false);
    }
  }

  if (key !== null) {
    return (
      <Button icon="check" onClick={() => props.onSource(key)}>
        已订阅
      </Button>
    );
  }
  // A full list changes the icon and label but doesn't disable the button, so it can be tried
  // again after making room.
  const hasNoRoom = failure !== null && isFull(failure);
  return (
    <Button
      kind={isPrimary ? 'primary' : 'plain'}
      icon={hasNoRoom ? 'blocked' : failure ? 'reload' : 'plus'}
      aria-label={`订阅 ${title}`}
      title={failure ? subscribeFailureText(failure, url) : undefined}
      disabled={isBusy}
      onClick={() => (props.signedIn ? void subscribe() : props.onLogin())}
    >
      {isBusy ? '订阅中' : hasNoRoom ? '已满' : '订阅'}
    </Button>
  );
}
