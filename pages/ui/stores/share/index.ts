// Pictures of lines, to show to others.
export { explainedExpression, noteOf, type OwnSource, type ShareCard } from './shareCard';
export { createShareScreens, type ShareScreens } from './shareScreens';
