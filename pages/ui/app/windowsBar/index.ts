export { MenuButton } from './MenuButton';
export { markTitlebarOverlap } from './titlebarOverlap';
