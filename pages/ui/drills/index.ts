export { createDrills } from './createDrills';
