/*
 * Shows a setting as a row with a button that carries the chosen value and opens a popover with
 * the choices. Whether it is open is kept here, while the choices come from the caller's `popup`.
 * The props that are not taken out here go on to `SettingsRow`.
 */
import { type ReactNode, useRef, useState } from 'react';
import { localize } from '../../../../src/i18n';
import { Icon, Popover, useUiLang } from '../../kit';
import styles from './rows.module.css';
import { SettingsRow, type SettingsRowProps } from './SettingsRow';

interface SettingsPickerRowProps
  extends Pick<SettingsRowProps, 'label' | 'mark' | 'icon' | 'isSub' | 'isOff'> {
  /** What is chosen. */
  readonly value: string;
  /** Digits that should not jump. */
  readonly isMono?: boolean;
  /**
   * Called at each render while the popover is open. Choosing does not close it by itself: the
   * content has to call `close`.
   */
  readonly popup: (close: () => void) => ReactNode;
}

/** A setting whose choices need room: they open beside the row. */
export function SettingsPickerRow({ value, isMono, popup, ...row }: SettingsPickerRowProps) {
  const opener = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  // Its result is not needed, but the spoken label below is localized during the render, so a
  // change of the interface language has to render the row again.
  useUiLang();
  return (
    <SettingsRow {...row}>
      <button
        ref={opener}
        type="button"
        aria-label={`${localize(row.label)} ${localize(value)}，点开改`}
        aria-expanded={isOpen}
        disabled={row.isOff}
        className={`${styles.picker} ${isMono ? styles.mono : ''}`}
        onClick={() => setIsOpen(!isOpen)}
      >
        {value}
        <Icon name="chev" size={16} />
      </button>
      {isOpen && (
        <Popover opener={opener} label={row.label} onClose={close}>
          {popup(close)}
        </Popover>
      )}
    </SettingsRow>
  );
}
