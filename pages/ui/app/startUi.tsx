import { createRoot } from 'react-dom/client';
import type { Bridge } from '../../../src/bridge/channels';
import { initUiLang } from '../../../src/i18n/dom';
import { installBrowser } from '../../../src/platform/browser/browser';
import { desktopPlatform } from '../../../src/platform/desktopPlatform';
import { loadSettings, saveSettings, watchSettings } from '../../../src/settings/settingsStore';
import { applyDesktopMtDefault } from '../../../src/translation';
import { createSettingsView } from '../stores/settingsView';
import { App } from './App';
import { startLooks } from './looks';
import { reportMenuState } from './menuReport';
import { followSystemTheme } from './systemTheme';

/** Starts the application page. Nothing here waits: the first frame comes at once. */
export function startUi(bridge: Bridge): void {
  installBrowser(bridge);
  const root = document.documentElement;
  root.dataset.os = desktopPlatform();
  followSystemTheme(root);
  startLooks(bridge.reader, root);
  initUiLang({ loadSettings, watchSettings });
  reportMenuState(bridge.setMenu);
  void applyDesktopMtDefault();

  const container = document.getElementById('root');
  if (!container) throw new Error('The page has no #root');
  const settings = createSettingsView({ loadSettings, watchSettings });
  createRoot(container).render(<App settings={settings} saveSettings={saveSettings} />);
}
