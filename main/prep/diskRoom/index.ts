export { createTrimming, type Trimming } from './deleteDownloads';
