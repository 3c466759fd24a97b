import type { TranslateStatus } from './translateStatus';

/** The translation services as learners know them. */
export const PROVIDER_NAMES: Readonly<Record<string, string>> = {
  google: 'Google 翻译',
  apple: 'Apple 翻译',
  chrome: 'Chrome 内置翻译',
  deepseek: 'DeepSeek',
  openai: 'OpenAI',
  custom: '自定义（OpenAI 兼容）',
};

/** Who translates now. */
export const translatorName = (status: TranslateStatus | null): string =>
  PROVIDER_NAMES[status?.via ?? status?.provider ?? ''] ?? 'Google 翻译';
