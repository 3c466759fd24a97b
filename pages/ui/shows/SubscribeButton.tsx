import { useState } from 'react';
import { localizeWith, subscribeLabel } from '../../../src/i18n';
import { Button, useObservable, useUiLang } from '../kit';
import { isFull, type SubscribeFailure, subscribeFailureText, subscribeTo } from '../subscriptions';
import { subscribedKey as findKey } from './findSubscription';
import { useShowTools } from './showTools';

interface SubscribeButtonProps {
  /** The feed's address. */
  readonly url: string;
  readonly title: string;
  /** The source's key where it is subscribed to already. */
  readonly subscribedKey: string | null;
  /** The one ink button of its view, until the show is subscribed to. */
  readonly isPrimary?: boolean;
  readonly size?: 'small' | 'medium' | 'large';
  readonly onSubscribed?: () => void;
}

/** Subscribes to a show, and leads to it from then on. */
export function SubscribeButton({
  url,
  title,
  subscribedKey,
  isPrimary,
  size = 'medium',
  onSubscribed,
}: SubscribeButtonProps) {
  const { reader, subscriptions, isSignedIn, signIn, openSource } = useShowTools();
  useUiLang();
  const [key, setKey] = useState<string | null>(null);
  // The same show may stand elsewhere, and be subscribed to or given up there.
  const listed = useObservable(subscriptions, (state) => findKey(state, url, [key, subscribedKey]));
  const [known, setKnown] = useState<string | null>(null);
  const [isBusy, setIsBusy] = useState(false);
  const [failure, setFailure] = useState<SubscribeFailure | null>(null);
  if (known !== listed) {
    setKnown(listed);
    setKey(listed);
  }

  async function subscribe() {
    setIsBusy(true);
    setFailure(null);
    const result = await subscribeTo(reader, url);
    setIsBusy(false);
    if ('failed' in result) {
      setFailure(result.failed);
      return;
    }
    setKey(result.key);
    onSubscribed?.();
  }

  if (key !== null) {
    return (
      <Button size={size} icon="check" onClick={() => openSource(key)}>
        已订阅
      </Button>
    );
  }
  const hasNoRoom = failure !== null && isFull(failure);
  return (
    <Button
      size={size}
      kind={isPrimary ? 'primary' : 'plain'}
      icon={hasNoRoom ? 'blocked' : failure ? 'reload' : 'plus'}
      aria-label={localizeWith('订阅 {s}', { s: title })}
      title={failure ? subscribeFailureText(failure, url) : undefined}
      isOff={isBusy}
      onClick={() => (isSignedIn.get() ? void subscribe() : signIn())}
    >
      {isBusy ? '订阅中' : hasNoRoom ? '已满' : subscribeLabel()}
    </Button>
  );
}
