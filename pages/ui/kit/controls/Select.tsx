/*
 * Wraps the native list and draws its own arrow beside it. The shown option follows `value`, so a
 * choice reported through `onChoose` stays only if the caller passes it back.
 */
import { Icon } from '../icons/Icon';
import styles from './Select.module.css';

export interface SelectOption {
  readonly value: string;
  readonly label: string;
  /** Written as the user knows it, whatever the interface speaks. */
  readonly isOwnName?: boolean;
}

interface SelectProps {
  readonly label: string;
  readonly options: readonly SelectOption[];
  readonly value: string;
  readonly disabled?: boolean;
  readonly onChoose: (value: string) => void;
}

/** One of many choices, in the system's own list. */
export function Select({ label, options, value, disabled, onChoose }: SelectProps) {
  // Option values double as React keys and must differ. For `data-no-i18n`, an empty string writes
  // the bare attribute, while undefined leaves it out.
  return (
    <span className={styles.box}>
      <select
        aria-label={label}
        value={value}
        disabled={disabled}
        onChange={(event) => onChoose(event.target.value)}
      >
        {options.map(({ value: id, label: name, isOwnName }) => (
          <option key={id} value={id} data-no-i18n={isOwnName ? '' : undefined}>
            {name}
          </option>
        ))}
      </select>
      <Icon name="choose" size={14} />
    </span>
  );
}
