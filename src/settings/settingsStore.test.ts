/*
 * Runs the settings store against storage in memory, renewed for each test so that no record or
 * flag carries over. Separate stores play separate pages: they share nothing but the storage and
 * the name of their queue.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../browser/memoryStorage';
import { createSettingsStore } from './settingsStore';

let storage: ReturnType<typeof installMemoryStorage>;
beforeEach(() => {
  storage = installMemoryStorage();
});

test('changes that both pages make at once all stay', async () => {
  const [one, other] = [createSettingsStore(), createSettingsStore()];
  await Promise.all([
    one.saveSettings({ speed: 1.5 }),
    other.saveSettings({ repeat: true }),
    one.saveSettings({ layout: 'below' }),
  ]);
  // Choosing a layout also sets layoutChosen, without which 'below' would be dropped on reading.
  expect(await storage.local.get('settings')).toEqual({
    settings: { v: 2, speed: 1.5, repeat: true, layout: 'below', layoutChosen: true },
  });
});

test('choosing Japanese brings the readings back, keeping it changes nothing', async () => {
  const store = createSettingsStore();
  await store.replaceSettings({ studyLang: 'en', furigana: false });
  expect(await store.saveSettings({ studyLang: 'ja' })).toMatchObject({ furigana: true });
  await store.saveSettings({ furigana: false });
  // The stored language is already Japanese, so nothing is switched on over the learner's false.
  expect(await store.saveSettings({ studyLang: 'ja' })).toMatchObject({ furigana: false });
});

test('a listener hears changes of the record and of the old-build flag until it stops', async () => {
  const store = createSettingsStore();
  const heard: unknown[] = [];
  const stop = store.watchSettings(({ speed, uiLang }) => heard.push([speed, uiLang]));
  await store.saveSettings({ speed: 2 });
  await storage.local.set({ uiLangLegacy: true });
  // The flag's listener reads the record again before it reports, so its call comes later than the
  // write.
  await vi.waitFor(() => expect(heard).toHaveLength(2));
  // Reports twice: the record is saved while the flag still forces Chinese, then clearing the flag
  // gives 'auto'.
  await store.resetUiLang();
  await vi.waitFor(() => expect(heard).toHaveLength(4));
  stop();
  await store.saveSettings({ speed: 1 });
  expect(heard).toEqual([
    [2, 'auto'],
    [2, 'zh-Hans'],
    [2, 'zh-Hans'],
    [2, 'auto'],
  ]);
  // resetUiLang stored the native language before clearing the flag that had supplied it.
  expect(await store.readStoredSettings()).toMatchObject({ uiLang: 'auto', nativeLang: 'zh-Hans' });
});
