/*
 * Draws a card with two buttons, one to move subscriptions over from another app and one to search
 * or paste a link. Both are the same row component, and nothing is remembered here: a click goes
 * straight to the caller's callback.
 */
import { Icon, type IconName } from '../../kit';
import styles from './ImportPrompt.module.css';

interface ImportPromptProps {
  readonly onImport: () => void;
  readonly onSearch: () => void;
}

/** The two ways to bring one's own subscriptions. */
export const ImportPrompt = ({ onImport, onSearch }: ImportPromptProps) => (
  <div className={styles.card}>
    <Way icon="download" text="从别的 App 搬订阅" onClick={onImport} />
    <Way icon="search" text="搜索，或贴链接" onClick={onSearch} />
  </div>
);

interface WayProps {
  readonly icon: IconName;
  readonly text: string;
  readonly onClick: () => void;
}

const Way = ({ icon, text, onClick }: WayProps) => (
  <button type="button" className={styles.way} onClick={onClick}>
    <Icon name={icon} />
    <span>{text}</span>
    <Icon name="chev" size={16} />
  </button>
);
