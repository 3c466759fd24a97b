import { TRANSLATOR_AT_FIRST } from '../settings/allDefaults';
import { loadSettings } from '../settings/settingsStore';
import { storageItem } from '../storage/storageItem';
import { translationRequests } from './requests';
import { DEFAULT_TRANSLATE_CONFIG, type TranslatePatch } from './translateConfig';
import { isKeyedProvider } from './translators';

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
export async function keepToFreeTranslators(): Promise<void> {
  try {
    const { provider } = await translationRequests.configuration();
    if (isKeyedProvider(provider)) await translationRequests.configure({ patch: KEYLESS });
    if (await defaultedItem.getValue()) return;
    const { showSecondary } = await loadSettings();
    if (showSecondary) await translationRequests.toggle({ on: TRANSLATOR_AT_FIRST.isOn });
    await defaultedItem.setValue(true);
  } catch (error) {
    console.warn('[Tessaline] 机翻没打开：', error);
  }
}
