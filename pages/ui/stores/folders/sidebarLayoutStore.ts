import type { Bridge } from '../../../../src/bridge/channels';
import type { Observable } from '../../../../src/state/observable';
import { createEditedValue } from '../editedValue';
import { DEFAULT_SIDEBAR_LAYOUT, readSidebarLayout, type SidebarLayout } from './sidebarRecord';

export type EditLayout = (layout: SidebarLayout) => SidebarLayout;

export interface SidebarLayoutStore extends Observable<SidebarLayout> {
  /** Shows a change at once, and makes it in what is stored then: other devices arrange it too. */
  change(edit: EditLayout): void;
}

const SETTING = 'sidebar';

/** The subscriptions' arrangement, as this device and the others leave it. */
export function createSidebarLayoutStore(
  reader: Pick<Bridge['reader'], 'setting' | 'saveSetting' | 'onChanged'>,
): SidebarLayoutStore {
  const layout = createEditedValue<SidebarLayout>({
    initial: DEFAULT_SIDEBAR_LAYOUT,
    load: async () =>
      readSidebarLayout((await reader.setting(SETTING))?.subs) ?? DEFAULT_SIDEBAR_LAYOUT,
    save: (subs) => reader.saveSetting(SETTING, { subs }),
    // no-i18n: written to the log
    problem: '订阅的文件夹没读到或没存上：',
  });
  reader.onChanged(layout.follow);
  return layout;
}
