import { Switch } from '../../kit';
import { type RowHelp, SettingsRow, type SettingsRowProps } from './SettingsRow';

interface SettingsSwitchRowProps
  extends Pick<SettingsRowProps, 'label' | 'mark' | 'icon' | 'isSub' | 'isOff' | 'needs'> {
  readonly isOn: boolean;
  /** Nobody knows yet whether it is on. */
  readonly isWaiting?: boolean;
  /** Explains the setting. A text alone answers what it is. */
  readonly help?: string | RowHelp;
  readonly onFlip: () => void;
}

export function SettingsSwitchRow(props: SettingsSwitchRowProps) {
  const { isOn, isWaiting, help, onFlip, ...row } = props;
  const { label, isOff } = row;
  const explained = typeof help === 'string' ? { question: `${label}是什么`, text: help } : help;
  return (
    <SettingsRow {...row} help={explained}>
      <Switch label={label} isOn={isOn} disabled={isOff || isWaiting} onFlip={onFlip} />
    </SettingsRow>
  );
}
