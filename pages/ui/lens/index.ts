export { LensTypeBox } from './LensTypeBox';
export { startLens } from './startLens';
