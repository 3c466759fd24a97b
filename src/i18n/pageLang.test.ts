/*
 * Checks that a change of language reaches the listeners and that texts follow the current
 * language. That language is module state shared by the tests, so it is put back to `zh-Hans`
 * after each of them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { registerConverter } from './converters';
import { htmlLang, isUiLang } from './interfaceLanguages';
import { localizeForeign, localizeWith, onUiLangChange, setUiLang, uiLang } from './pageLang';

afterEach(() => setUiLang('zh-Hans'));

test('a change reaches every listener once, whatever one of them does', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const heard: string[] = [];
  // Notes `uiLang()` as well, to show that the new language is already set when listeners run.
  const hear = (lang: string) => heard.push(`${lang}=${uiLang()}`);
  // The broken listener comes first, so `hear` is reached only if the loop survives the error.
  // `hear` is added twice but held once, in a set.
  const undo = [
    onUiLangChange(() => {
      throw new Error('broken');
    }),
    onUiLangChange(hear),
    onUiLangChange(hear),
  ];
  setUiLang('pt');
  setUiLang('pt');
  for (const stop of undo) stop();
  setUiLang('en');
  expect(heard).toEqual(['pt=pt']);
  expect(warn).toHaveBeenCalledOnce();
});

test('texts and values in the current language', () => {
  registerConverter('en', (text) => text.replace('订阅共', 'Subscriptions:'));
  registerConverter('zh-Hant', () => '繁');
  const shown = () => [
    localizeWith('订阅共 {used} / {limit}', { used: 3 }),
    localizeForeign('订阅共'),
  ];
  // `limit` gets no value, so its place stays as written.
  expect(shown()).toEqual(['订阅共 3 / {limit}', '订阅共']);
  setUiLang('en');
  expect(shown()).toEqual(['Subscriptions: 3 / {limit}', 'Subscriptions:']);
  setUiLang('zh-Hant');
  expect(shown()).toEqual(['繁', '订阅共']);
  expect([htmlLang('zh-Hant'), htmlLang('pt'), isUiLang('auto')]).toEqual([
    'zh-Hant',
    'pt-BR',
    false,
  ]);
});
