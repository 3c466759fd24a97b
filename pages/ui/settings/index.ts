export { createSettingsTools } from './createSettingsTools';
export { SettingsPage } from './SettingsPage';
export { createSettingsPanel, type SettingsPanel } from './settingsPanel';
export { type SettingsTools, SettingsToolsContext } from './settingsTools';
export { ShortcutSheet } from './shortcuts/ShortcutSheet';
