export { startTranslation } from './startTranslation';
export { MOST_IN_CHUNK } from './translateBatch';
export type { TranslateService } from './translateService';
