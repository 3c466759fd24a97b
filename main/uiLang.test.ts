/*
 * Checks what the host's labels say before and after the words of a new language have loaded.
 */
import { expect, test } from 'vitest';
import { mainUiLang, mt, mtPlay, onMainTextsReady, setMainUiLang } from './uiLang';

test('host texts follow the language as soon as its words have arrived', async () => {
  const shown = () => [mainUiLang(), mtPlay(false), mtPlay(true)];
  const ready = new Promise<void>((resolve) => onMainTextsReady(resolve));
  expect(setMainUiLang('en')).toBe(true);
  expect(setMainUiLang('en')).toBe(false);
  // The play label is looked up directly by language, while the pause label needs the loaded
  // words.
  expect(shown()).toEqual(['en', 'Play', '暂停']);
  await ready;
  expect(shown()).toEqual(['en', 'Play', 'Pause']);
  setMainUiLang('zh-Hans');
  expect(mt('暂停')).toBe('暂停');
  setMainUiLang('en');
  expect(mt('暂停')).toBe('Pause');
});
