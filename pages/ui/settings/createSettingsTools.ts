import type { Settings } from '../../../src/settings/settings';
import type { Observable } from '../../../src/state/observable';
import { createPatchedValue } from './patchedValue';
import type { SettingsTools } from './settingsTools';

interface SettingsToolsDeps extends Omit<SettingsTools, 'settings'> {
  /** Null until they were read. */
  readonly settings: Observable<Settings | null>;
  readonly saveSettings: (change: Partial<Settings>) => Promise<unknown>;
  readonly tell: (text: string) => void;
}

export function createSettingsTools({
  settings: stored,
  saveSettings,
  tell,
  ...tools
}: SettingsToolsDeps): SettingsTools {
  const settings = createPatchedValue({
    stored,
    store: saveSettings,
    onFailed(error) {
      console.error('[Tessaline] 设置没存上：', error);
      tell('设置没存上，再试一次');
    },
  });
  addEventListener('pagehide', settings.flush);
  return { ...tools, settings };
}
