/*
 * Feeds stored values of differing quality to the normaliser and checks the fields each case is
 * about.
 */
import { expect, test } from 'vitest';
import { normalizeTranslateConfig } from './translateConfig';

/**
 * Blanks around the key show that it is trimmed to `k`.
 */
const custom = { enabled: true, provider: 'custom', apiKey: ' k ', model: 'm' };

// `toString` is inherited by every object but is no provider of its own, so it falls back to
// google and stays off. The `deepseek` case has no key, hence off, while its retired model is
// still replaced.
test.each([
  { stored: null, config: { enabled: false, provider: 'google', model: '', baseURL: '' } },
  {
    stored: { enabled: true, provider: 'toString' },
    config: { enabled: false, provider: 'google' },
  },
  { stored: { enabled: true, provider: 'google' }, config: { enabled: true } },
  {
    stored: { enabled: true, provider: 'deepseek', model: 'deepseek-chat' },
    config: { enabled: false, model: 'deepseek-v4-flash' },
  },
  {
    stored: { ...custom, provider: 'openai', model: ' ', baseURL: 'https://x.example' },
    config: { enabled: true, apiKey: 'k', model: 'gpt-6-luna', baseURL: '' },
  },
  { stored: { ...custom, baseURL: 'https://x.example/v1/ ' }, config: { enabled: true } },
  { stored: { ...custom, baseURL: 'http://localhost:8080/v1' }, config: { enabled: true } },
  {
    stored: { ...custom, baseURL: 'http://192.168.1.5/v1' },
    config: { enabled: false, baseURL: '' },
  },
  {
    stored: { ...custom, baseURL: 'https://a:b@x.example' },
    config: { enabled: false, baseURL: '' },
  },
])('reads $stored', ({ stored, config }) => {
  expect(normalizeTranslateConfig(stored)).toMatchObject(config);
});
