/*
 * Puts an icon, an input and either a shortcut hint or a clear button into one label, so that a
 * press on the icon also reaches the input. The caller owns the text and gets each change as a
 * plain string.
 */
import type { ComponentProps } from 'react';
import { Icon, type IconName } from '../icons/Icon';
import { IconButton } from './IconButton';
import styles from './TextField.module.css';

interface TextFieldProps extends Omit<ComponentProps<'input'>, 'onChange'> {
  readonly label: string;
  readonly icon?: IconName;
  /** As the system writes it. */
  readonly shortcut?: string;
  /** With a button that empties it. */
  readonly canClear?: boolean;
  readonly onChange: (text: string) => void;
}

/** One line of text. What is typed is the user's own and never translated. */
export function TextField({
  label,
  icon,
  shortcut,
  canClear,
  className = '',
  onChange,
  ...rest
}: TextFieldProps) {
  // Read from the `value` prop, not from the element: with `defaultValue` alone the clear button
  // would never show and the hint would never go.
  const hasText = Boolean(rest.value);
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
      {shortcut && !hasText && <kbd>{shortcut}</kbd>}
      {canClear && hasText && (
        <IconButton
          size="small"
          icon="close"
          label="清除"
          className={styles.clear}
          onClick={(event) => {
            // This button disappears once the value is empty, so the focus is handed to the input.
            onChange('');
            event.currentTarget.closest('label')?.querySelector('input')?.focus();
          }}
        />
      )}
    </label>
  );
}
