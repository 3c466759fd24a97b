// The cards of the waterfall, and what they are made of.
export { analyseInSteps } from './analyseInSteps';
export { CardLayout } from './CardLayout';
export { CardPicture } from './CardPicture';
export { CardSource } from './CardSource';
export { CoverImage } from './CoverImage';
export { CardFactsContext, createCardFacts, useCardTint } from './cardFacts';
export { CARD_FRAME, CARD_PADDING } from './cardHeightUntilDrawn';
export { DemoCard } from './DemoCard';
export type { DemoLang } from './demoSentences';
export { type CardItem, ItemCard } from './ItemCard';
export { useQuotes } from './useQuotes';
export { WaterfallCard } from './WaterfallCard';
