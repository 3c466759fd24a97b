import { CoverThumb, Icon, titleWithKey, useUiLang } from '../../kit';
import styles from './CoverButton.module.css';

interface CoverButtonProps {
  readonly src: string | null;
  readonly title: string;
  readonly label: string;
  /** Leads up to the study page; otherwise down from it. */
  readonly isUp?: boolean;
  /** Pixels. */
  readonly size?: number;
  readonly onClick: () => void;
}

/** The episode's cover: the way between the study page and the list. */
export function CoverButton({ src, title, label, isUp, size = 48, onClick }: CoverButtonProps) {
  useUiLang();
  return (
    <button
      type="button"
      aria-label={label}
      title={isUp ? label : titleWithKey('回到列表', 'Esc')}
      className={styles.button}
      onClick={onClick}
    >
      <CoverThumb src={src} title={title} size={size} />
      <span className={`${styles.way} ${isUp ? styles.up : ''}`}>
        <Icon name="chev" size={20} />
      </span>
    </button>
  );
}
