/*
 * Lists the panel's tabs in their saved order, each with two move buttons and a switch. A move
 * saves the whole order as a new array, while a switch saves one flag under the tab's own key. The
 * rows are drawn from the settings, so a saved change comes back as the new list.
 */
import { type PanelTab, TAB_SETTING_KEYS } from '../../../../src/settings/choices/panelTabs';
import { IconButton, type IconName, Switch } from '../../kit';
import { SettingsBlock, SettingsRow } from '../rows';
import { useSettings, useSettingsTools } from '../settingsTools';

/**
 * The `Record` type demands a name and an icon for each `PanelTab`.
 */
const TABS: Readonly<Record<PanelTab, { readonly name: string; readonly icon: IconName }>> = {
  explain: { name: '讲解', icon: 'explain' },
  book: { name: '口语点', icon: 'book' },
  saved: { name: '收藏', icon: 'saved' },
};

/**
 * Works on a copy, so the array in the settings stays as it was. Both places must exist, which the
 * buttons see to by being off at the ends. Moving place 0 down turns explain, book, saved into
 * book, explain, saved.
 */
function swap(order: readonly PanelTab[], from: number, to: number): readonly PanelTab[] {
  const next = [...order];
  [next[from], next[to]] = [order[to], order[from]] as [PanelTab, PanelTab];
  return next;
}

/** Which tabs the learning panel has beside its lines, and in which order. */
export function PanelTabsSection() {
  const { save } = useSettingsTools().settings;
  const settings = useSettings();
  const { tabOrder } = settings;
  // Counted so that the last visible tab can't be switched off.
  const shown = tabOrder.filter((tab) => settings[TAB_SETTING_KEYS[tab]]);
  const label = '学习面板标签';
  return (
    <SettingsBlock label={label}>
      <SettingsRow icon="sidebar" label={label} mark="panelTabs" />
      {tabOrder.map((tab, place) => {
        const { name, icon } = TABS[tab];
        const key = TAB_SETTING_KEYS[tab];
        const move = (by: 1 | -1) => save({ tabOrder: swap(tabOrder, place, place + by) });
        return (
          <SettingsRow key={tab} icon={icon} label={name} isSub>
            <IconButton
              size="small"
              icon="up"
              label={`${name}上移`}
              isOff={place === 0}
              onClick={() => move(-1)}
            />
            <IconButton
              size="small"
              icon="down"
              label={`${name}下移`}
              isOff={place === tabOrder.length - 1}
              onClick={() => move(1)}
            />
            <Switch
              label={`显示${name}标签`}
              isOn={settings[key]}
              disabled={settings[key] && shown.length === 1}
              onFlip={() => save({ [key]: !settings[key] })}
            />
          </SettingsRow>
        );
      })}
    </SettingsBlock>
  );
}
