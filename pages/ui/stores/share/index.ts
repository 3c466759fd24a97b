// Pictures of lines, to show to others.
export type { OwnSource, ShareCard } from './shareCard';
export { createShareScreens, type ShareScreens } from './shareScreens';
