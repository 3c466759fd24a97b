// Updates of the whole application.
export { alsoCheckOnDemand, checkForUpdatesNow } from './onDemand';
export { updates } from './updatesFamily';
