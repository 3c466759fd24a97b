import { type CSSProperties, useEffect, useEffectEvent, useRef } from 'react';
import { localize } from '../../../../src/i18n';
import { useUiLang } from '../languages/useUiLang';
import styles from './RangeSlider.module.css';

interface RangeSliderProps {
  readonly value: number;
  readonly min: number;
  readonly max: number;
  readonly step: number;
  /** How many tick marks, the two ends included. */
  readonly ticks?: number;
  readonly label: string;
  /** The value as assistive technology speaks it. */
  readonly text: string;
  readonly isVertical?: boolean;
  readonly onChange: (value: number) => void;
  /** When the knob is let go. */
  readonly onCommit?: (value: number) => void;
}

const AFTER_SLIDING_MS = 300;
let sliding: ReturnType<typeof setTimeout> | undefined;

/** What a slider changes follows it at once: its own way of changing would lag behind. */
function markSliding({ dataset }: HTMLElement) {
  dataset.sliding = '';
  clearTimeout(sliding);
  sliding = setTimeout(() => delete dataset.sliding, AFTER_SLIDING_MS);
}

export function RangeSlider({
  value,
  min,
  max,
  step,
  ticks = 0,
  label,
  text,
  isVertical,
  onChange,
  onCommit,
}: RangeSliderProps) {
  useUiLang();
  const input = useRef<HTMLInputElement>(null);
  const commit = useEffectEvent(() => onCommit?.(Number(input.current?.value)));
  useEffect(() => {
    // React's own `onChange` hears every step of a drag; the element's event comes at its end.
    const element = input.current;
    element?.addEventListener('change', commit);
    return () => element?.removeEventListener('change', commit);
  }, []);
  const share = max > min ? Math.min(1, Math.max(0, (value - min) / (max - min))) : 0;
  return (
    <span
      className={`${styles.slider} ${isVertical ? styles.vertical : ''}`}
      style={{ '--share': share } as CSSProperties}
    >
      {Array.from({ length: ticks }, (_, index) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: ticks are nothing but their places
          key={index}
          className={styles.tick}
          style={{ '--at': index / Math.max(1, ticks - 1) } as CSSProperties}
        />
      ))}
      <input
        ref={input}
        type="range"
        aria-label={label}
        aria-valuetext={localize(text)}
        aria-orientation={isVertical ? 'vertical' : undefined}
        min={min}
        max={max}
        step={step}
        value={value}
        onChange={({ target }) => {
          markSliding(target.ownerDocument.documentElement);
          onChange(Number(target.value));
        }}
        // Whoever used the mouse goes on with the keys of the page.
        onPointerUp={({ currentTarget }) => currentTarget.blur()}
      />
    </span>
  );
}
