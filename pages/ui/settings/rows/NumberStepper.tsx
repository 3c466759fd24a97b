/*
 * Shows a number with its unit between a minus and a plus button. It keeps no state: a click hands
 * the next value to `onChange`, and the number moves only when the parent passes a new `value`.
 */
import { clamp } from '../../../../src/core/clamp';
import { IconButton } from '../../kit';
import styles from './rows.module.css';

interface NumberStepperProps {
  readonly label: string;
  readonly value: number;
  /**
   * Both limits belong to the range: a button is disabled once its limit is reached.
   */
  readonly min: number;
  readonly max: number;
  readonly unit: string;
  readonly onChange: (value: number) => void;
}

/** A small whole number, changed by one at a time. */
export function NumberStepper({ label, value, min, max, unit, onChange }: NumberStepperProps) {
  // A value outside the range comes back into it with one step: from 14, with limits 1 and 10,
  // minus gives 10 and not 13.
  const step = (by: number) => onChange(clamp(value + by, min, max));
  return (
    // biome-ignore lint/a11y/useSemanticElements: no fields
    <div role="group" aria-label={label} className={styles.stepper}>
      <IconButton
        size="small"
        icon="minus"
        label={`${label}减少`}
        disabled={value <= min}
        onClick={() => step(-1)}
      />
      <output className={styles.mono}>{value}</output>
      <IconButton
        size="small"
        icon="plus"
        label={`${label}增加`}
        disabled={value >= max}
        onClick={() => step(1)}
      />
      {unit}
    </div>
  );
}
