import { type ReactNode, useId } from 'react';
import styles from './Segmented.module.css';

export interface Choice<Value> {
  readonly value: Value;
  readonly label: ReactNode;
  /** Its tooltip, where the label doesn't say enough. */
  readonly title?: string;
}

interface SegmentedProps<Value> {
  /** What is being chosen, for assistive technology. */
  readonly label: string;
  readonly choices: readonly Choice<Value>[];
  readonly value: Value;
  readonly onChoose: (value: Value) => void;
}

/** One of a few choices, all of them in sight. */
export function Segmented<Value>({ label, choices, value, onChoose }: SegmentedProps<Value>) {
  const name = useId();
  return (
    <div role="radiogroup" aria-label={label} className={styles.trough}>
      {choices.map((choice) => (
        <label key={String(choice.value)} title={choice.title} className={styles.choice}>
          <input
            type="radio"
            name={name}
            checked={choice.value === value}
            // A press leaves the focus where it is, and study keys go on working.
            onMouseDown={(event) => event.preventDefault()}
            onChange={() => onChoose(choice.value)}
          />
          {choice.label}
        </label>
      ))}
    </div>
  );
}
