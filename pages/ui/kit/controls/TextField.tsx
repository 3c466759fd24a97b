import type { ComponentProps } from 'react';
import { Icon, type IconName } from '../icons/Icon';
import styles from './TextField.module.css';

interface TextFieldProps extends Omit<ComponentProps<'input'>, 'onChange'> {
  readonly label: string;
  readonly icon?: IconName;
  /** As the system writes it. */
  readonly shortcut?: string;
  readonly onChange: (text: string) => void;
}

/** One line of text. What is typed is the user's own and never translated. */
export function TextField({
  label,
  icon,
  shortcut,
  className = '',
  onChange,
  ...rest
}: TextFieldProps) {
  return (
    <label className={`${styles.field} ${className}`}>
      {icon && <Icon name={icon} />}
      <input
        type="text"
        aria-label={label}
        autoComplete="off"
        spellCheck={false}
        {...rest}
        onChange={(event) => onChange(event.target.value)}
      />
      {shortcut && <kbd>{shortcut}</kbd>}
    </label>
  );
}
