import type { Bridge } from '../../../../src/bridge/channels';
import { createMenuCommands, type MenuCommandDeps } from './menuCommands';
import { type MenuReportDeps, reportMenuState } from './menuReport';

/** Keeps the application menu in step with the page, and carries out its commands. */
export function startMenu(
  bridge: Pick<Bridge, 'setMenu' | 'onMenu' | 'noAccount'>,
  deps: Omit<MenuCommandDeps, 'isEnabled'> & Pick<MenuReportDeps, 'media' | 'topBar'>,
): void {
  const { navigation, appearance, subscriptions, media, topBar, study } = deps;
  const isEnabled = reportMenuState({
    navigation,
    appearance,
    subscriptions,
    media,
    topBar,
    bridge,
    study: study.store,
  });
  bridge.onMenu(createMenuCommands({ ...deps, isEnabled }));
}
