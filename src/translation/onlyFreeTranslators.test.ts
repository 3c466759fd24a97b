/*
 * Runs the start-up routine several times against a faked message channel and compares the
 * requests it sends. Configuration lookups go unrecorded, so the list holds only what would change
 * something.
 */
import { expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../browser/memoryStorage';
import { saveSettings } from '../settings/settingsStore';
import { keepToFreeTranslators } from './onlyFreeTranslators';

test('switches translations on once, with a translator that needs no key', async () => {
  installMemoryStorage();
  const asked: unknown[] = [];
  const applyWith = (provider?: string) => {
    const sendMessage = async (request: { readonly type: string }) => {
      if (request.type !== 'TRANSLATE_CONFIG') asked.push(request);
      return provider && { provider };
    };
    Object.assign(browser, { runtime: { id: 'tessaline', sendMessage } });
    return keepToFreeTranslators();
  };
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  // With no provider in the reply the run ends in a warning before the flag is stored, so the next
  // run still counts as the first.
  await applyWith();
  expect(warn).toHaveBeenCalledOnce();

  await applyWith('google');
  await applyWith('openai');
  expect(asked).toEqual([
    { type: 'TRANSLATE_TOGGLE', on: true },
    {
      type: 'TRANSLATE_SAVE',
      patch: { provider: 'google', apiKey: null, model: '', baseURL: '' },
    },
  ]);

  // Fresh storage forgets the flag; the hidden second line alone now prevents the toggle.
  asked.length = 0;
  installMemoryStorage();
  await saveSettings({ showSecondary: false });
  await applyWith('google');
  expect(asked).toEqual([]);
});
