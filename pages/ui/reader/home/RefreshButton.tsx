/*
 * Asks the subscriptions store to refresh and reflects its progress. The button keeps no state of
 * its own.
 */
import { keysOf } from '../../../../src/keys/appKeys';
import { IconButton, useObservable } from '../../kit';
import { useReaderTools } from '../readerTools';
import styles from './RefreshButton.module.css';

/** Fetches what is new in what is shown. */
export function RefreshButton() {
  const { subscriptions, attempt } = useReaderTools();
  // While this is true the button is marked as off and gets the turning style, also when the
  // refresh was started elsewhere.
  const isRefreshing = useObservable(subscriptions, ({ refreshing }) => refreshing);
  return (
    <IconButton
      label="刷新"
      shortcut={keysOf('refresh-feeds')}
      icon="reload"
      isOff={isRefreshing}
      className={isRefreshing ? styles.turning : ''}
      onClick={() => attempt(subscriptions.refresh())}
    />
  );
}
