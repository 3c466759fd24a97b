export { dictationInstallId } from './insightStorage';
export { startInsights } from './startInsights';
