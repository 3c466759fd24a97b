/*
 * Draws the page for browsing the video site: a bar with a back button and a link field, and below
 * it either the site's stage or a problem with a retry. Whether the site failed and whether it can
 * go back are read from the view control, which also receives the back, open and reopen calls. A
 * pasted link reaches it only after it has been parsed into an address on the site.
 */
import { type FormEvent, useId, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { keysOf } from '../../../../src/keys/appKeys';
import {
  Button,
  IconButton,
  PageBar,
  Problem,
  SidebarToggle,
  TextField,
  useObservable,
} from '../../kit';
import { SiteStage } from '../stage/SiteStage';
import type { ViewControl } from '../view/viewControl';
import { parseYoutubeLink } from './pastedLink';
import styles from './YoutubePage.module.css';

interface YoutubePageProps {
  readonly view: ViewControl;
  readonly bridge: Pick<Bridge, 'web' | 'stage'>;
  /** The window's own buttons lie over the page's corner. */
  readonly lights: boolean;
  /** Shows the sidebar, while it is hidden. */
  readonly onSidebar: (() => void) | undefined;
}

/** The video site, to look around and to open a video. */
export function YoutubePage({ view, bridge, lights, onSidebar }: YoutubePageProps) {
  const hasFailed = useObservable(view, (state) => state.hasFailed);
  const canBack = useObservable(view, (state) => state.canBack);
  return (
    <main aria-label="YouTube" className={styles.page}>
      <PageBar
        even
        lights={lights}
        left={
          <>
            {onSidebar && <SidebarToggle onToggle={onSidebar} />}
            <IconButton
              label="后退"
              shortcut={keysOf('back')}
              icon="back"
              isOff={!canBack}
              onClick={view.back}
            />
          </>
        }
        centre={<h1 className={styles.title}>YouTube</h1>}
        right={<LinkForm onOpen={view.open} />}
      />
      {hasFailed ? (
        <Problem text="YouTube 打不开" onRetry={view.reopen} />
      ) : (
        <SiteStage bridge={bridge} />
      )}
    </main>
  );
}

/**
 * Keeps the typed text and the error mark to itself; the parent hears only of addresses that
 * parsed.
 */
function LinkForm({ onOpen }: { readonly onOpen: (address: string) => void }) {
  const [text, setText] = useState('');
  const [isWrong, setIsWrong] = useState(false);
  // Ties the alert to the field, so that a screen reader can read it as the field's description.
  const problem = useId();

  function submit(event: FormEvent) {
    // Otherwise the browser would submit the form itself and reload the page.
    event.preventDefault();
    if (!text.trim()) return;
    const address = parseYoutubeLink(text);
    // Set before the early return, so a good link also clears an earlier error. A bad one stays in
    // the field to be corrected.
    setIsWrong(address === null);
    if (address === null) return;
    setText('');
    onOpen(address);
  }
  return (
    <form className={styles.form} noValidate onSubmit={submit}>
      {isWrong && (
        <span id={problem} role="alert" className={styles.problem}>
          这不是 YouTube 的链接
        </span>
      )}
      <TextField
        icon="link"
        label="贴 YouTube 链接"
        placeholder="贴 YouTube 链接"
        className={styles.field}
        aria-invalid={isWrong || undefined}
        aria-describedby={isWrong ? problem : undefined}
        value={text}
        onChange={(typed) => {
          setText(typed);
          // The error spoke of the old text, so it goes with the first change.
          setIsWrong(false);
        }}
      />
      {text.trim() && (
        <Button type="submit" kind="primary">
          打开
        </Button>
      )}
    </form>
  );
}
