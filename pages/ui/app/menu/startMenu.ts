import type { Bridge } from '../../../../src/bridge/channels';
import type { PlayedMedia } from '../../kit';
import { createMenuCommands, type MenuCommandDeps } from './menuCommands';
import { reportMenuState } from './menuReport';

/** Keeps the application menu in step with the page, and carries out its commands. */
export function startMenu(
  bridge: Pick<Bridge, 'setMenu' | 'onMenu'>,
  deps: Omit<MenuCommandDeps, 'isEnabled'> & {
    /** Whatever can be heard. */
    readonly media: readonly PlayedMedia[];
  },
): void {
  const { navigation, appearance, media, study } = deps;
  const isEnabled = reportMenuState({
    ...{ navigation, appearance, media, setMenu: bridge.setMenu },
    study: study.store,
  });
  bridge.onMenu(createMenuCommands({ ...deps, isEnabled }));
}
