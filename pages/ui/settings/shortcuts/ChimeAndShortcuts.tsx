/*
 * Draws the switch for the saving chime, the row that opens the list of in-app keys, the global
 * shortcuts and the tray switch. All of its state lives in the appearance store: a flip or a
 * recorded key is set there, and the observed store brings the new value back. Recorders are drawn
 * only while global shortcuts are on, and the lens section only on macOS.
 */
import { keysOf } from '../../../../src/keys/appKeys';
import { globalKeysFor } from '../../../../src/keys/whatGlobalKeysDo';
import { isMacos } from '../../../../src/platform/desktopPlatform';
import { showMiniPlayerLabel } from '../../../../src/platform/systemWords';
import { useObservable, useUiLang } from '../../kit';
import { LensSection } from '../lens/LensSection';
import { SettingsBlock, SettingsButtonRow, SettingsSwitchRow } from '../rows';
import { useSettingsTools } from '../settingsTools';
import { ShortcutRecorder } from './ShortcutRecorder';

/** What is heard when something is saved, and the keys of the application. */
export function ChimeAndShortcuts() {
  const { appearance, showShortcuts } = useSettingsTools();
  const { chime, global, keys, tray } = useObservable(appearance);
  const taken = useObservable(appearance.takenKeys);
  useUiLang();
  // A key the learner recorded wins over the usual one. With only play recorded, the others keep
  // their usual keys.
  const globalKeys = globalKeysFor(isMacos()).map(({ id, label, keys: usual }) => ({
    id,
    label,
    accelerator: keys[id] ?? usual,
  }));
  // Says who holds the keys of a shortcut listed as taken, and nothing for one that isn't. If
  // another row has the very same accelerator, that row is named; otherwise it is put down to
  // another application.
  function holderOf(one: (typeof globalKeys)[number]): string | undefined {
    if (!taken.includes(one.id)) return undefined;
    // Compares by identity, so the argument has to be an entry of this render's globalKeys, as it
    // is in the map below.
    const other = globalKeys.find((key) => key !== one && key.accelerator === one.accelerator);
    return other ? `和「${other.label}」重了` : '被别的 App 占了';
  }
  // A recorded key is merged into the keys the store holds at that moment, not into those of this
  // render, so recording one shortcut keeps the others.
  return (
    <>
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
          value={<span data-no-i18n="">{keysOf('keys-help')}</span>}
          onClick={showShortcuts}
        />
        <SettingsSwitchRow
          icon="web"
          label="全局快捷键"
          mark="globalKeys"
          help="在别的 App 里也能用，不用切回 Tessaline"
          isOn={global}
          onFlip={() => appearance.set({ global: !global })}
        />
        {global &&
          globalKeys.map((key) => (
            <ShortcutRecorder
              key={key.id}
              {...key}
              holder={holderOf(key)}
              freeKeys={appearance.freeKeys}
              onRecord={(accelerator) =>
                appearance.set({ keys: { ...appearance.get().keys, [key.id]: accelerator } })
              }
            />
          ))}
      </SettingsBlock>
      {isMacos() && <LensSection />}
      <SettingsBlock>
        <SettingsSwitchRow
          icon="subtitleArea"
          label={showMiniPlayerLabel()}
          mark="tray"
          isOn={tray}
          onFlip={() => appearance.set({ tray: !tray })}
        />
      </SettingsBlock>
    </>
  );
}
