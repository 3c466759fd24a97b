export { FlowRateChoice } from './FlowRateChoice';
export { NumberStepper } from './NumberStepper';
export { SettingsBlock } from './SettingsBlock';
export { SettingsButtonRow } from './SettingsButtonRow';
export { SettingsNote } from './SettingsNote';
export { SettingsPickerRow } from './SettingsPickerRow';
export { type RowHelp, SettingsRow } from './SettingsRow';
export { SettingsSliderRow } from './SettingsSliderRow';
export { SettingsSwitchRow } from './SettingsSwitchRow';
