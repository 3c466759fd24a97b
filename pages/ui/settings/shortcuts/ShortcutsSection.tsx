/*
 * Draws two rows in one block: the switch for the saving chime and the button that opens the list
 * of in-app keys. The switch reads and writes the appearance store, while the button hands over to
 * showShortcuts from the settings tools.
 */
import { desktopPlatform } from '../../../../src/platform/desktopPlatform';
import { formatShortcut } from '../../../../src/platform/shortcuts';
import { useObservable, useUiLang } from '../../kit';
import { SettingsBlock, SettingsButtonRow, SettingsSwitchRow } from '../rows';
import { useSettingsTools } from '../settingsTools';

/** What is heard when something is saved, and the keys of the application. */
export function ShortcutsSection() {
  const { appearance, showShortcuts } = useSettingsTools();
  // Picks the chime alone, so that other changes to the look don't have to redraw these rows.
  const chime = useObservable(appearance, (look) => look.chime);
  useUiLang();
  return (
    <SettingsBlock>
      <SettingsSwitchRow
        icon="speak"
        label="收藏提示音"
        mark="chime"
        isOn={chime}
        onFlip={() => appearance.set({ chime: !chime })}
      />
      <SettingsButtonRow
        hasDialog
        icon="keyboard"
        label="应用内快捷键一览"
        mark="keysSheet"
        end="chev"
        value={<span data-no-i18n="">{formatShortcut('Mod+/', desktopPlatform())}</span>}
        onClick={showShortcuts}
      />
    </SettingsBlock>
  );
}
