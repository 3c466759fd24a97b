/*
 * Draws a subscribe button whose state belongs to the caller: sub goes through lookOf, which picks
 * icon, text, spoken name and tooltip. It keeps no state and starts no request itself, but calls
 * onSubscribe.
 */
import { localize, subscribeLabel } from '../../../../src/i18n';
import { Icon, type IconName, OFF, useUiLang } from '../../kit';
import styles from './SubscribeChip.module.css';
import { isFull, type SubscribeFailure, subscribeFailureText } from './subscribeFailure';

/** How the subscription to a show is doing. */
export type SubscribeState =
  { readonly key: string } | { readonly busy: true } | { readonly failed: SubscribeFailure };

interface SubscribeChipProps {
  readonly title: string;
  /** Absent where nobody subscribed yet. */
  readonly sub: SubscribeState | undefined;
  readonly className?: string;
  readonly onSubscribe: () => void;
}

interface Look {
  readonly icon: IconName;
  readonly text: string;
  readonly name?: string;
  readonly tip?: string;
}

/**
 * The order follows the union: nothing yet, subscribed, under way, and what remains is a failure.
 * No feed address is passed for the tooltip, so 'retry' gets the general text, without a reason
 * tied to the host or platform.
 */
function lookOf(sub: SubscribeState | undefined): Look {
  if (!sub) return { icon: 'plus', text: subscribeLabel(), name: '订阅' };
  if ('key' in sub) return { icon: 'check', text: '已订阅' };
  if ('busy' in sub) return { icon: 'plus', text: '订阅中' };
  const tip = subscribeFailureText(sub.failed);
  return isFull(sub.failed)
    ? { icon: 'blocked', text: '已满', name: '已满，订阅', tip }
    : { icon: 'reload', text: subscribeLabel(), name: '订阅', tip };
}

/** A small subscribe button, for the foot of a card. */
export function SubscribeChip({ title, sub, className = '', onSubscribe }: SubscribeChipProps) {
  useUiLang();
  // Where lookOf gives no name, the visible text is localized for the label. With a full list the
  // label reads "已满，订阅" and then the title.
  const { icon, text, name = localize(text), tip } = lookOf(sub);
  // OFF is spread last, so its props win over those of the same name above. It applies while busy
  // and once subscribed; a failed chip can still be pressed to try again.
  return (
    <button
      type="button"
      aria-label={`${name} ${title}`}
      aria-busy={(sub && 'busy' in sub) || undefined}
      title={tip}
      className={`${styles.chip} ${className}`}
      onClick={onSubscribe}
      {...(sub !== undefined && !('failed' in sub) && OFF)}
    >
      <Icon name={icon} size={14} />
      {text}
    </button>
  );
}
