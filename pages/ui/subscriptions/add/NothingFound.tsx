/*
 * Renders the alert shown when a preview found nothing to subscribe to. Title, text and button
 * label come from previewFailureOf; the button calls onRetry whichever label it carries.
 */
import { toUrl } from '../../../../src/reader/typedAddress';
import { Button, Icon } from '../../kit';
import { BLOCKED_HOST_TEXT, isBlockedFeedHost } from '../subscribe/blockedFeedHosts';
import styles from './add.module.css';
import { type NothingFound as Found, previewFailureOf } from './previewFailure';

interface NothingFoundProps {
  readonly found: Found;
  /** What was looked up. */
  readonly typed: string;
  readonly onRetry: () => void;
}

/** Says why a link can't be subscribed to, and how to go on. */
export function NothingFound({ found, typed, onRetry }: NothingFoundProps) {
  const { title, text, button } = previewFailureOf(found);
  // A host on the blocked list changes the text alone, and just for 'broken': with 'nofeed' the
  // usual text stays.
  const isBlocked = found.status === 'broken' && isBlockedFeedHost(toUrl(typed));
  return (
    <div role="alert" className={styles.failure}>
      <Icon name="info" size={20} />
      <div>
        <h3>{title}</h3>
        <p>{isBlocked ? BLOCKED_HOST_TEXT : text}</p>
      </div>
      <Button onClick={onRetry}>{button}</Button>
    </div>
  );
}
