export { type CreateDrills, capsWith, type DrilledLine, type Drills, NO_DRILLS } from './drills';
