import { deployment } from '../settings/serversAndAddresses';
import type { TranslateStatus } from './translateStatus';

export interface TranslateProvider {
  readonly label: string;
  /** Where it answers; empty for the machine's own translators, and where the user says it. */
  readonly baseURL: string;
  readonly model: string;
  /** Whether it wants a key of the user's. */
  readonly needsKey: boolean;
  /** Whether it can translate word by word too. */
  readonly literal: boolean;
}

const keyed = (label: string, baseURL = '', model = ''): TranslateProvider => ({
  label,
  baseURL,
  model,
  needsKey: true,
  literal: true,
});
const free = (label: string, baseURL = ''): TranslateProvider => ({
  label,
  baseURL,
  model: '',
  needsKey: false,
  literal: false,
});

export const TRANSLATE_PROVIDERS = {
  deepseek: keyed('DeepSeek', deployment.chatServices.deepseek, 'deepseek-v4-flash'),
  openai: keyed('OpenAI', deployment.chatServices.openai, 'gpt-6-luna'),
  custom: keyed('自定义（OpenAI 兼容）'),
  google: free('Google 免费翻译', deployment.translationHosts[0]),
  apple: free('Apple 翻译'),
  chrome: free('Chrome 内置翻译'),
};

export type ProviderId = keyof typeof TRANSLATE_PROVIDERS;

/** Models that their makers have switched off. The provider's present one takes their place. */
export const RETIRED_MODELS: readonly string[] = ['deepseek-chat', 'gpt-4o-mini'];

export const isProviderId = (value: unknown): value is ProviderId =>
  typeof value === 'string' && Object.hasOwn(TRANSLATE_PROVIDERS, value);

export const isKeyedProvider = (id: ProviderId): boolean => TRANSLATE_PROVIDERS[id].needsKey;

/** The name in the texts that say who translated. */
export const providerName = (id: ProviderId): string =>
  id === 'google' ? 'Google 翻译' : TRANSLATE_PROVIDERS[id].label;

/** Who translates now. */
export function translatorName(status: TranslateStatus | null): string {
  const id = status?.via ?? status?.provider;
  return providerName(isProviderId(id) ? id : 'google');
}

/** Whether a key may be sent there: encrypted, or not beyond this machine. */
export function isAllowedBaseUrl(url: string): boolean {
  const address = URL.parse(url.trim());
  if (!address || address.username || address.password) return false;
  const isHere = address.hostname === 'localhost' || address.hostname === '127.0.0.1';
  return address.protocol === 'https:' || (address.protocol === 'http:' && isHere);
}

interface Endpoint {
  readonly provider: ProviderId;
  /** Counts for the provider `custom` only. */
  readonly baseURL: string;
}

export const providerBaseUrl = ({ provider, baseURL }: Endpoint): string =>
  provider === 'custom'
    ? baseURL.trim().replace(/\/+$/, '')
    : TRANSLATE_PROVIDERS[provider].baseURL;

/** The pattern of all addresses on the provider's host; null when there is none to ask. */
export function providerHostPattern(endpoint: Endpoint): string | null {
  const base = providerBaseUrl(endpoint);
  if (endpoint.provider === 'custom' && !isAllowedBaseUrl(base)) return null;
  const address = URL.parse(base);
  return address && `${address.protocol}//${address.hostname}/*`;
}

/** US dollars for a million tokens, in and out. */
const PRICES: Readonly<Record<string, readonly [input: number, output: number]>> = {
  'deepseek-chat': [0.27, 1.1],
  'gpt-4o-mini': [0.15, 0.6],
};

/** Null for a model without a known price. */
export function translateCostUsd(
  model: string,
  inTokens: number,
  outTokens: number,
): number | null {
  const price = Object.hasOwn(PRICES, model) ? PRICES[model] : undefined;
  return price ? (inTokens * price[0] + outTokens * price[1]) / 1_000_000 : null;
}
