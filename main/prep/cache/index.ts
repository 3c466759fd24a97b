export { createTrimming, type Trimming } from './trimming';
