/*
 * Draws a single wide button that shows the copied address and names it for screen readers as
 * well.
 */
import { formatShortcut } from '../../../../src/keys/howKeysAreWritten';
import { Icon } from '../../kit';
import styles from './add.module.css';

interface ClipboardLinkProps {
  readonly url: string;
  /**
   * Called without the link: whoever passes `url` has to know what to open, and to withdraw the
   * offer afterwards.
   */
  readonly onOpen: () => void;
}

/** Offers the link that was copied last. */
export const ClipboardLink = ({ url, onOpen }: ClipboardLinkProps) => (
  <fieldset aria-label="剪贴板里的链接" className={styles.copied}>
    <button type="button" aria-label={`看看 ${url}`} className={styles.way} onClick={onOpen}>
      <Icon name="paste" size={18} />
      <span className={styles.texts}>
        <span>剪贴板里的链接</span>
        <span data-no-i18n="" className={styles.caption}>
          {url}
        </span>
      </span>
      <kbd>{formatShortcut('Mod+V')}</kbd>
    </button>
  </fieldset>
);
