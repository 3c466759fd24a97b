export { createSettingsTools } from './createSettingsTools';
export { createSettingsPanel, type SettingsPanel } from './openAndCloseSettings';
export { SettingsPage } from './SettingsPage';
export { type SettingsTools, SettingsToolsContext } from './settingsTools';
export { ShortcutSheet } from './shortcuts/ShortcutSheet';
