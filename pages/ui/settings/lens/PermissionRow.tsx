/*
 * Shows one permission as a check mark once granted, else as a button that calls `onAllow`. It
 * keeps no state, so a press changes nothing here until the caller passes a new `isGranted`.
 */
import { localize } from '../../../../src/i18n';
import { Button, Icon, useUiLang } from '../../kit';
import { SettingsRow } from '../rows';
import styles from './LensSection.module.css';

interface PermissionRowProps {
  readonly label: string;
  readonly help: string;
  readonly isGranted: boolean;
  /** Leads to the system's settings. */
  readonly onAllow: () => void;
}

/** Something that the system allows, or not yet. */
export function PermissionRow({ label, help, isGranted, onAllow }: PermissionRowProps) {
  useUiLang();
  // Translated first, because it becomes part of longer texts.
  const name = localize(label);
  return (
    <SettingsRow isSub label={label} help={{ question: `${name}是做什么的`, text: help }}>
      {isGranted ? (
        <span className={styles.granted}>
          <Icon name="check" size={16} />
          已允许
        </span>
      ) : (
        <Button size="small" icon="external" aria-label={`去系统设置允许${name}`} onClick={onAllow}>
          去允许
        </Button>
      )}
    </SettingsRow>
  );
}
