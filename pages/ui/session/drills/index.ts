export { type DrilledLine, type Drills, NO_DRILLS } from './drills';
