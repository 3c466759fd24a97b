import { Switch } from '../../kit';
import { SettingsRow, type SettingsRowProps } from './SettingsRow';

interface SettingsSwitchRowProps
  extends Pick<SettingsRowProps, 'label' | 'mark' | 'icon' | 'isSub' | 'isOff'> {
  readonly isOn: boolean;
  /** Explains the setting, behind a "?". */
  readonly help?: string | undefined;
  readonly onFlip: () => void;
}

export function SettingsSwitchRow({ isOn, help, onFlip, ...row }: SettingsSwitchRowProps) {
  const { label } = row;
  return (
    <SettingsRow {...row} help={help ? { question: `${label}是什么`, text: help } : undefined}>
      <Switch label={label} isOn={isOn} disabled={row.isOff} onFlip={onFlip} />
    </SettingsRow>
  );
}
