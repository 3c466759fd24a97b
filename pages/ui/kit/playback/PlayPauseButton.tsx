import { localize, playLabel } from '../../../../src/i18n';
import { ProgressRing } from '../content/Progress';
import { Icon } from '../icons/Icon';
import { titleWithKey } from '../keys/titleWithKey';
import { useUiLang } from '../languages/useUiLang';
import styles from './PlayPauseButton.module.css';

interface PlayPauseButtonProps {
  readonly paused: boolean;
  /** What it plays, where the plain word says too little. */
  readonly name?: string;
  /** Which one it is of many, for assistive technology. */
  readonly subject?: string;
  /** As the system writes it. */
  readonly shortcut?: string;
  readonly disabled?: boolean;
  /** It will play once it is loaded. */
  readonly isWaiting?: boolean;
  /** Grey until it plays, for lists with one in each row. */
  readonly isQuiet?: boolean;
  readonly size?: 'medium' | 'large';
  readonly onClick: () => void;
}

export function PlayPauseButton({
  paused,
  name,
  subject,
  shortcut,
  disabled,
  isWaiting,
  isQuiet,
  size = 'large',
  onClick,
}: PlayPauseButtonProps) {
  useUiLang();
  const label = paused ? (name ?? playLabel()) : '暂停';
  const isSolid = !isQuiet || !paused;
  const iconSize = size === 'large' ? 22 : 18;
  return (
    <button
      type="button"
      aria-label={subject ? `${localize(label)} ${subject}` : label}
      title={titleWithKey(label, shortcut)}
      disabled={disabled}
      onClick={onClick}
      className={`${styles.button} ${styles[size]} ${isSolid ? styles.solid : ''}`}
    >
      {isWaiting ? (
        <ProgressRing label="加载中" size={iconSize - 2} />
      ) : (
        <Icon name={paused ? 'play' : 'pause'} size={iconSize} />
      )}
    </button>
  );
}
