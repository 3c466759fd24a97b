export { type AppearanceStore, createAppearanceStore } from './appearanceStore';
export type { DesktopRecord, SettingAccess } from './desktopRecord';
export {
  createFloatSettingsStore,
  type FloatBackground,
  type FloatSettings,
  parseFloatSettings,
  type StagePoint,
  withinStage,
} from './floatingSubtitles';
export { appearancePopovers } from './popoverCount';
export { readingVariables } from './readingVariables';
export { createThrottledWriter } from './throttledWriter';
export {
  type SecondaryLineMode,
  secondaryLineModes,
  secondaryModeOf,
  secondaryModePatch,
} from './translationModes';
