/*
 * Lets the learner type, paste or search, and shows what that leads to below the field.
 * `useLookup` holds the text and the answer, and `result` picks the view for that answer: offers
 * before any lookup, a note while it runs or after it failed, then a feed or a list of shows.
 * Opening a show looks up its feed address, so a search goes on to the same view as a pasted link.
 */
import { useEffect, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { localizeWith } from '../../../../src/i18n';
import { FEED_LINK } from '../../../../src/reader/feedSchemes';
import { Sheet, TextField } from '../../kit';
import styles from './add.module.css';
import { ClipboardLink } from './ClipboardLink';
import { Elsewhere, type ElsewhereProps } from './Elsewhere';
import { FoundFeed } from './FoundFeed';
import { NothingFound } from './NothingFound';
import { ShowResult } from './ShowResult';
import { DIRECTORY_UNREACHABLE, studiedStorefront } from './searchedDirectory';
import { useLookup } from './useLookup';
import type { SubscribeParts } from './useSubscribe';

interface AddSubscriptionDialogProps extends SubscribeParts, ElsewhereProps {
  readonly reader: SubscribeParts['reader'] & Pick<Bridge['reader'], 'preview' | 'searchShows'>;
  /** What is looked up at once; may be empty. */
  readonly initial: string;
  readonly onClose: () => void;
}

/** The link that the learner may just have copied, until it was used. */
function useClipboardLink(isWanted: boolean) {
  const [link, setLink] = useState<string | null>(null);
  useEffect(() => {
    // The clipboard is read only if the dialog opened with nothing to look up.
    if (!isWanted) return;
    navigator.clipboard.readText().then(
      (text) => FEED_LINK.test(text.trim()) && setLink(text.trim()),
      () => undefined, // then there is nothing to offer
    );
  }, [isWanted]);
  return { link, withdraw: () => setLink(null) };
}

/** Takes a link or words, and subscribes to what they lead to. */
export function AddSubscriptionDialog(props: AddSubscriptionDialogProps) {
  const { reader, initial, onClose, isSignedIn, onLogin, onDone } = props;
  const { text, answer, type, look } = useLookup(reader, initial);
  const copied = useClipboardLink(initial === '');
  // What the views that can subscribe need; the other props stay here.
  const parts = { reader, isSignedIn, onLogin, onDone };

  function lookAtCopied() {
    // The offer is only drawn with a link, so the fallback is there for the type. Withdrawing it
    // keeps a used link from being offered again once there is no answer.
    look(copied.link ?? '');
    copied.withdraw();
  }

  function result() {
    // The order matters: null and the two plain strings must be ruled out before `kind` can be
    // read.
    if (answer === null) {
      return (
        <>
          {copied.link !== null && <ClipboardLink url={copied.link} onOpen={lookAtCopied} />}
          <Elsewhere {...props} />
        </>
      );
    }
    if (answer === 'busy') {
      return (
        <p role="status" className={styles.note}>
          正在找
        </p>
      );
    }
    if (answer === 'failed') {
      return (
        <p role="status" className={styles.note}>
          {DIRECTORY_UNREACHABLE}
        </p>
      );
    }
    if (answer.kind === 'feed') {
      const { found } = answer;
      // The key gives another feed a fresh card, so the switch and a failure of the previous one
      // don't carry over.
      if (found.status === 'found') return <FoundFeed key={found.url} {...parts} found={found} />;
      // After `nofeed` the same text would lead to the same end, so the retry hands over an empty
      // one; any other status tries the text again.
      const isOther = found.status === 'nofeed';
      return <NothingFound found={found} typed={text} onRetry={() => look(isOther ? '' : text)} />;
    }
    // The message takes the words from the answer, not from the field.
    if (answer.shows.length === 0) {
      return (
        <div role="status" className={styles.note}>
          <p>{localizeWith('苹果目录里没搜到「{s}」', { s: answer.words })}</p>
          <p>有 RSS 或网站链接的话，直接贴进来</p>
        </div>
      );
    }
    return (
      <section>
        <h3 className={styles.heading}>
          {studiedStorefront() === 'jp' ? '播客 · 苹果日本区目录' : '播客 · 苹果目录'}
        </h3>
        <ul>
          {answer.shows.map((show) => (
            <ShowResult
              key={show.feedUrl}
              {...parts}
              show={show}
              onOpen={() => look(show.feedUrl)}
            />
          ))}
        </ul>
      </section>
    );
  }

  return (
    <Sheet title="添加订阅" hasClose className={styles.dialog} onClose={onClose}>
      <TextField
        icon="search"
        label="搜播客，或贴链接"
        placeholder="搜播客，或贴链接"
        data-autofocus=""
        className={styles.field}
        canClear
        value={text}
        onChange={type}
        onPaste={(event) => {
          // Otherwise the browser would insert the untrimmed text at the caret besides the lookup.
          event.preventDefault();
          look(event.clipboardData.getData('text').trim());
        }}
        onKeyDown={(event) => {
          // An Enter that only confirms a word in an input method, as in Japanese, must not start
          // a lookup.
          if (event.key === 'Enter' && !event.nativeEvent.isComposing) look(text);
        }}
      />
      <div className={styles.result}>{result()}</div>
    </Sheet>
  );
}
