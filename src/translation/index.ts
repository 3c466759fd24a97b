export { PROVIDER_NAMES, translatorName } from './providerNames';
export {
  type TranslateStatus,
  type TranslateUsage,
  translateStatusItem,
  translateUsageItem,
} from './translateStatus';
