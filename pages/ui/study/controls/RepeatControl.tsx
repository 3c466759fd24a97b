/*
 * Lets the learner switch repeats on or off and choose how many there are. RepeatControl joins two
 * buttons: one emits the switch, the other opens a popover with RepeatChoice inside. The choice
 * previews a count under the pointer or focus in local state, and only a click passes it on, as an
 * emitted count followed by closing the popover. The caller owns whether the popover is open, as
 * well as the switch and the count.
 */
import { type CSSProperties, useRef, useState } from 'react';
import { keysOf } from '../../../../src/keys/appKeys';
import {
  REPEAT_CHOICES,
  type RepeatCount,
  repeatCountLabel,
} from '../../../../src/settings/choices/speedAndRepeat';
import { Popover } from '../../kit';
import { useStudy } from '../../session';
import { BarButton } from './BarButton';
import styles from './popovers.module.css';

interface RepeatChoiceProps {
  readonly selected: RepeatCount;
  readonly isAutoPaused: boolean;
  readonly onPick: (count: RepeatCount) => void;
}

/**
 * 'loop' is handled first because it has no number to put in the sentence and never gets to a
 * pause or a next line.
 */
function explain(count: RepeatCount, isAutoPaused: boolean): string {
  if (count === 'loop') return '一直复读这一句';
  return isAutoPaused ? `每句读 ${count} 遍，读完停下` : `每句读 ${count} 遍，读完接着下一句`;
}

/** How often each line is played: the bars fill up to the count under the pointer. */
export function RepeatChoice({ selected, isAutoPaused, onPick }: RepeatChoiceProps) {
  // Null means that nothing is previewed. The pointer resets it when it leaves the whole row of
  // bars, not a single button, so the preview does not flicker in the gaps.
  const [pointed, setPointed] = useState<RepeatCount | null>(null);
  // The sentence and the lit bars follow this value, while `aria-pressed` stays with the count
  // that is really selected.
  const shown = pointed ?? selected;
  // Shared by the numbered buttons and the endless one. If 3 is shown, buttons 1 to 3 are lit and
  // 'loop' is not; if 'loop' is shown, all are lit. `undefined` instead of false leaves the
  // attribute out, so a style that asks for its presence works. Bars grow by 3 pixels per play: a
  // count of 3 is 8 + 9 = 17 pixels high.
  const choiceProps = (count: RepeatCount) => ({
    type: 'button' as const,
    'aria-pressed': count === selected,
    'data-lit': shown === 'loop' || (count !== 'loop' && count <= shown) || undefined,
    onPointerEnter: () => setPointed(count),
    // Focus previews as the pointer does, so keyboard users also get the explanation before they
    // choose.
    onFocus: () => setPointed(count),
    onClick: () => onPick(count),
  });
  return (
    <div className={styles.choice}>
      <p className={styles.head}>{explain(shown, isAutoPaused)}</p>
      <div className={styles.bars} onPointerLeave={() => setPointed(null)}>
        {REPEAT_CHOICES.map((count) => (
          <button
            key={count}
            {...choiceProps(count)}
            aria-label={`${count} 遍`}
            style={{ '--height': `${8 + 3 * count}px` } as CSSProperties}
          >
            <span data-no-i18n="">{count}</span>
          </button>
        ))}
        <button {...choiceProps('loop')} aria-label="一直复读这一句" className={styles.loop}>
          <b data-no-i18n="">∞</b>
          <span>一直</span>
        </button>
      </div>
    </div>
  );
}

interface RepeatControlProps {
  readonly isOn: boolean;
  readonly count: RepeatCount;
  /**
   * Changes the explanation alone: whether playback stops after the last repeat or goes on to the
   * next line.
   */
  readonly isAutoPaused: boolean;
  readonly hasText: boolean;
  /** The page's keys work where it stands. */
  readonly hasKeys?: boolean;
  /**
   * Comes from the caller, so that this popover and others of the bar can be ruled by one state.
   */
  readonly isOpen: boolean;
  readonly onToggle: () => void;
  readonly onClose: () => void;
}

/** The switch for repeats, joined to how many they are. */
export function RepeatControl({
  isOn,
  count,
  isAutoPaused,
  hasText,
  hasKeys = true,
  isOpen,
  onToggle,
  onClose,
}: RepeatControlProps) {
  const { emit } = useStudy();
  // Refers to the button with the count, not to the switch, because that is what opens the popover
  // and serves as its opener.
  const button = useRef<HTMLButtonElement>(null);
  return (
    <span className={styles.pair}>
      <BarButton
        label="复读"
        shortcut={hasKeys ? keysOf('repeat') : undefined}
        icon="repeat"
        text={hasText && '复读'}
        isOn={isOn}
        onClick={() => emit.control('repeat')}
      />
      <BarButton
        ref={button}
        label={`复读遍数 ${repeatCountLabel(count)}，点开改`}
        title="每句读几遍"
        text={<span data-no-i18n="">{repeatCountLabel(count)}</span>}
        data-joined={isOn || undefined}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={onToggle}
      />
      {isOpen && (
        <Popover opener={button} label="复读遍数" side="above" onClose={onClose}>
          <RepeatChoice
            selected={count}
            isAutoPaused={isAutoPaused}
            onPick={(picked) => {
              // Emits the count and leaves the switch for repeats alone, so a count can be chosen
              // while they are off.
              emit.repeatCount(picked);
              onClose();
            }}
          />
        </Popover>
      )}
    </span>
  );
}
