// Updates of the whole application.
export { alsoCheckOnDemand, checkForUpdatesNow } from './checkNow';
export { updates } from './updatesFamily';
