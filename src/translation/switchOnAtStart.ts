import { callBackground } from '../background/callBackground';
import { isRecord } from '../outsideData/checks';
import { loadSettings } from '../settings/settingsStore';
import { storageItem } from '../storage/storageItem';
import { isKeyedProvider, isProviderId } from './providers';
import { DEFAULT_TRANSLATE_CONFIG, type TranslatePatch } from './translateConfig';

/** Whether translations were switched on for this machine once. */
const defaultedItem = storageItem('local:desktopMtDefaulted', { fallback: false });

/** The desktop offers translators without a key only. */
const KEYLESS: TranslatePatch = {
  provider: DEFAULT_TRANSLATE_CONFIG.provider,
  apiKey: null,
  model: '',
  baseURL: '',
};

/** At each start: a translator that works here, and at the very first one it is switched on. */
export async function applyDesktopMtDefault(ask = callBackground): Promise<void> {
  try {
    const config = await ask({ type: 'TRANSLATE_CONFIG' });
    const provider = isRecord(config) ? config.provider : null;
    if (isProviderId(provider) && isKeyedProvider(provider)) {
      await ask({ type: 'TRANSLATE_SAVE', patch: KEYLESS });
    }
    if (await defaultedItem.getValue()) return;
    const { showSecondary } = await loadSettings();
    if (showSecondary) await ask({ type: 'TRANSLATE_TOGGLE', on: true });
    await defaultedItem.setValue(true);
  } catch (error) {
    console.warn('[Tessaline] 机翻没打开：', error);
  }
}
