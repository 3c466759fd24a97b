import { expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../browser/memoryStorage';
import { saveSettings } from '../settings/settingsStore';
import { applyDesktopMtDefault } from './switchOnAtStart';

test('switches translations on once, with a translator that needs no key', async () => {
  installMemoryStorage();
  const asked: unknown[] = [];
  const askWith = (provider: string) => async (request: { readonly type: string }) => {
    if (request.type === 'TRANSLATE_CONFIG') return { provider };
    asked.push(request);
  };
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  await applyDesktopMtDefault(() => Promise.reject(new Error('not started')));
  expect(warn).toHaveBeenCalledOnce();

  // The rejected run never stored the flag, so this one toggles. The next finds it set and only
  // replaces the keyed provider.
  await applyDesktopMtDefault(askWith('google'));
  await applyDesktopMtDefault(askWith('openai'));
  expect(asked).toEqual([
    { type: 'TRANSLATE_TOGGLE', on: true },
    {
      type: 'TRANSLATE_SAVE',
      patch: { provider: 'google', apiKey: null, model: '', baseURL: '' },
    },
  ]);

  // Emptied in place, because the senders push to this same array.
  asked.length = 0;
  installMemoryStorage();
  await saveSettings({ showSecondary: false });
  await applyDesktopMtDefault(askWith('google'));
  expect(asked).toEqual([]);
});
