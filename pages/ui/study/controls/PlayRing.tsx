/*
 * Draws a play button inside a ring that shows how far the repeats of a line have come. The ring's
 * two paths are computed from the count, the running pass and whether repeats are on. The button
 * in the middle gets the same pass and shows it as a number while playing. Nothing is stored here:
 * the caller owns the state and gets clicks through `onToggle`.
 */
import { keysOf } from '../../../../src/keys/appKeys';
import {
  type RepeatCount,
  repeatCountLabel,
} from '../../../../src/settings/choices/speedAndRepeat';
import { Icon, titleWithKey, useUiLang } from '../../kit';
import styles from './PlayRing.module.css';
import { repeatRingPaths } from './repeatRing';

interface PlayRingProps {
  readonly count: RepeatCount;
  /** The play that runs; 0 without repeats. */
  readonly pass: number;
  readonly isRepeating: boolean;
  /**
   * Decides both icon and label: paused shows the play icon with `name`, playing shows the pause
   * icon with a fixed label.
   */
  readonly isPaused: boolean;
  /** What the button does while it is paused. */
  readonly name: string;
  readonly onToggle: () => void;
  /** What the ring tells; the number of repeats when absent. */
  readonly label?: string;
  readonly isLarge?: boolean;
}

/** The play button, with the plays of the line around it. */
export function PlayRing({
  count,
  pass,
  isRepeating,
  isPaused,
  name,
  onToggle,
  label = isRepeating ? `复读 ${repeatCountLabel(count)}` : '复读关着',
  isLarge,
}: PlayRingProps) {
  // Both paths are drawn in a box of 68 by 68, with the plays that are done painted over the rest.
  // The button below gets pass 0 when repeats are off, so a pass left over from before shows no
  // number.
  const { done, rest } = repeatRingPaths(count, pass, isRepeating);
  return (
    // biome-ignore lint/a11y/useSemanticElements: no fields
    <div role="group" aria-label={label} data-large={isLarge} className={styles.ring}>
      <svg viewBox="0 0 68 68" aria-hidden="true">
        <path d={rest} className={styles.rest} />
        <path d={done} className={styles.done} />
      </svg>
      <PlayButton
        isPaused={isPaused}
        pass={isRepeating ? pass : 0}
        name={name}
        onToggle={onToggle}
      />
    </div>
  );
}

type PlayButtonProps = Pick<PlayRingProps, 'isPaused' | 'pass' | 'name' | 'onToggle'>;

/**
 * Keeps longer numbers inside the button: 9 has the normal size, 10 to 99 the medium one, and 100
 * or more the small one, which an endless repeat can reach.
 */
const sizeOfNumber = (pass: number) => {
  if (pass > 99) return styles.small;
  return pass > 9 ? styles.medium : '';
};

function PlayButton({ isPaused, pass, name, onToggle }: PlayButtonProps) {
  useUiLang();
  // No number shows while paused or at pass 0; in the third play of a line the button shows 3 and
  // its label reads "暂停（第 3 遍）".
  const isCounting = !isPaused && pass > 0;
  const label = isPaused ? name : isCounting ? `暂停（第 ${pass} 遍）` : '暂停';
  return (
    <button
      type="button"
      aria-label={label}
      title={titleWithKey(label, keysOf('play'))}
      onClick={onToggle}
      className={styles.play}
    >
      {isCounting && <span className={`${styles.pass} ${sizeOfNumber(pass)}`}>{pass}</span>}
      <span className={styles.icon}>
        <Icon name={isPaused ? 'play' : 'pause'} size={isPaused ? 22 : 18} />
      </span>
    </button>
  );
}
