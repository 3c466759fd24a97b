/*
 * Lets the learner choose a speed, from a row of bars or with a slider. SpeedControl draws the
 * button and, while `isOpen`, a popover with SpeedChoice inside; the caller owns both the open
 * state and the selected speed. SpeedChoice itself remembers only the value under the knob, for as
 * long as a slide lasts, and reports results through `onPick` or `onSlide`.
 */
import { type CSSProperties, useRef, useState } from 'react';
import {
  clampSpeed,
  formatSpeed,
  SPEED_CHOICES,
  SPEED_RANGE,
} from '../../../../src/settings/choices/speedAndRepeat';
import { Popover, RangeSlider } from '../../kit';
import { BarButton } from './BarButton';
import styles from './popovers.module.css';

interface SpeedPopoverProps {
  readonly selected: number;
  /** What the speed is of. */
  readonly name: string;
  /**
   * Called for a click on a bar, and at the end of a slide when there is no `onSlide`.
   */
  readonly onPick: (speed: number) => void;
  /** While the learner slides, and when the knob is let go. */
  readonly onSlide?: (speed: number, isFinal: boolean) => void;
}

export function SpeedChoice({ selected, name, onPick, onSlide }: SpeedPopoverProps) {
  // Null except during a slide. Until then `selected` shows; during it the heading, the slider and
  // the lit bar follow the knob, while `aria-pressed` stays with `selected`.
  const [sliding, setSliding] = useState<number | null>(null);
  const speed = sliding ?? selected;
  return (
    <div className={styles.choice}>
      <p className={styles.head}>{`${name} ${formatSpeed(speed)} 倍`}</p>
      <div className={styles.bars}>
        {SPEED_CHOICES.map((value) => (
          <button
            key={value}
            type="button"
            aria-label={`语速 ${value} 倍`}
            aria-pressed={value === selected}
            data-lit={value === speed || undefined}
            style={{ '--height': `${Math.round(6 + 12 * value)}px` } as CSSProperties}
            onClick={() => onPick(value)}
          >
            <span data-no-i18n="">{value}</span>
          </button>
        ))}
      </div>
      <RangeSlider
        label={name}
        text={`${speed}×`}
        {...SPEED_RANGE}
        value={speed}
        onChange={(value) => {
          const next = clampSpeed(value);
          setSliding(next);
          onSlide?.(next, false);
        }}
        onCommit={(value) => {
          const next = clampSpeed(value);
          // From here the knob shows `selected` again, so it falls back to the old speed unless
          // the caller takes over the final value.
          setSliding(null);
          // One of the two is called, not both: a caller that passes `onSlide` must also keep the
          // value that comes with `isFinal` true.
          if (onSlide) onSlide(next, true);
          else onPick(next);
        }}
      />
    </div>
  );
}

interface SpeedControlProps extends Omit<SpeedPopoverProps, 'name'> {
  readonly name?: string;
  readonly hasIcon?: boolean;
  readonly isOpen: boolean;
  readonly onToggle: () => void;
  readonly onClose: () => void;
}

/**
 * The button's text comes from `selected`, not from the knob, so it changes during a slide only if
 * the caller updates `selected` in `onSlide`.
 */
export function SpeedControl({
  selected,
  name = '语速',
  hasIcon = true,
  isOpen,
  onToggle,
  onClose,
  onPick,
  onSlide,
}: SpeedControlProps) {
  const button = useRef<HTMLButtonElement>(null);
  return (
    <>
      <BarButton
        ref={button}
        label={`${name} ${selected} 倍，点开调`}
        title={name}
        icon={hasIcon ? 'speed' : undefined}
        text={<span data-no-i18n="">{`${formatSpeed(selected)}×`}</span>}
        isLit={selected !== 1}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={onToggle}
      />
      {isOpen && (
        <Popover opener={button} label={name} side="above" onClose={onClose}>
          <SpeedChoice selected={selected} name={name} onPick={onPick} onSlide={onSlide} />
        </Popover>
      )}
    </>
  );
}
