import type { SettingsStore } from '../../../src/settings/settingsStore';
import type { AppFrame, Room } from '../frame';
import { localRoom } from '../local';
import { LanguageChoice } from './LanguageChoice';

/** All rooms of the application. Each one brings its pages, and opens what belongs to it. */
export const openRooms = (
  frame: AppFrame,
  parts: {
    readonly accountButton: React.ReactNode;
    readonly saveSettings: SettingsStore['saveSettings'];
  },
): readonly Room[] => [
  localRoom(frame, {
    barEnd: parts.accountButton,
    foot: <LanguageChoice settings={frame.settings} saveSettings={parts.saveSettings} />,
  }),
];
