import { isRecord } from '../outsideData/checks';
import { TRANSLATOR_AT_FIRST } from '../settings/allDefaults';
import {
  isAllowedBaseUrl,
  isProviderId,
  type ProviderId,
  RETIRED_MODELS,
  TRANSLATE_PROVIDERS,
} from './translators';

/** Who translates, as the vault keeps it. */
export interface TranslateConfig {
  readonly enabled: boolean;
  readonly provider: ProviderId;
  readonly apiKey: string;
  readonly model: string;
  /** Where the provider `custom` answers. */
  readonly baseURL: string;
}

/** What pages get to see: never the key. */
export interface TranslateConfigView extends Omit<TranslateConfig, 'apiKey'> {
  readonly hasKey: boolean;
}

/** What a page may change. A key of null clears the stored one; a blank one keeps it. */
export type TranslatePatch = Partial<
  Omit<TranslateConfig, 'apiKey'> & { readonly apiKey: string | null }
>;

export const DEFAULT_TRANSLATE_CONFIG: TranslateConfig = {
  enabled: false, // `onlyFreeTranslators.ts` switches it on
  provider: TRANSLATOR_AT_FIRST.provider,
  apiKey: '',
  model: '',
  baseURL: '',
};

const trimmed = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

/** A usable configuration, whatever is stored: one that lacks something is switched off. */
export function normalizeTranslateConfig(stored: unknown): TranslateConfig {
  const raw = isRecord(stored) ? stored : {};
  const provider = isProviderId(raw.provider) ? raw.provider : DEFAULT_TRANSLATE_CONFIG.provider;
  const apiKey = trimmed(raw.apiKey);
  const chosen = trimmed(raw.model);
  const isGone = provider !== 'custom' && RETIRED_MODELS.includes(chosen);
  const model = (!isGone && chosen) || TRANSLATE_PROVIDERS[provider].model;
  const address = trimmed(raw.baseURL);
  const baseURL = provider === 'custom' && isAllowedBaseUrl(address) ? address : '';
  const isReady =
    (!TRANSLATE_PROVIDERS[provider].needsKey || apiKey !== '') &&
    (provider !== 'custom' || (baseURL !== '' && model !== ''));
  const enabled = raw.enabled === true && isReady && raw.provider === provider;
  return { enabled, provider, apiKey, model, baseURL };
}

export const viewOfTranslateConfig = ({
  apiKey,
  ...shown
}: TranslateConfig): TranslateConfigView => ({ ...shown, hasKey: apiKey !== '' });
