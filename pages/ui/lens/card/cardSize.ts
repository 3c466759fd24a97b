import { storageItem } from '../../../../src/storage/storageItem';

/** In pixels. */
export interface CardSize {
  readonly width: number;
  readonly height: number;
}

/** All tools and the handle have room in the bar, so that none moves with the content. */
export const LEAST_SIZE: CardSize = { width: 390, height: 120 };
const WIDTH = 480;
const WIDER = [640, 800, 960, 1200, 1600];
const MARGIN = 16;
const PART_OF_HEIGHT = 0.6;

/**
 * Gives the card its limits. Without a size that the learner chose it grows wider as long as its
 * text has no room.
 */
export function limitCard(
  card: HTMLElement,
  body: HTMLElement,
  chosen: CardSize | null,
  viewport: CardSize,
): void {
  const mostWide = viewport.width - MARGIN;
  const limit = ({ width, height }: CardSize) => {
    card.style.maxWidth = `${Math.min(width, mostWide)}px`;
    card.style.maxHeight = `${Math.min(height, viewport.height - MARGIN)}px`;
  };
  if (chosen) {
    limit(chosen);
    return;
  }
  const height = Math.floor(viewport.height * PART_OF_HEIGHT);
  for (const width of [WIDTH, ...WIDER]) {
    limit({ width, height });
    if (width >= mostWide || body.scrollHeight <= body.clientHeight + 1) return;
  }
}

type Sizes = Readonly<Record<string, CardSize | undefined>>;

/** Earlier versions kept more sizes here. */
const sizes = storageItem<Sizes>('local:readerSizes', { fallback: {} });

/** The size that the learner gave the card; undefined for the automatic one. */
export const readCardSize = async (): Promise<CardSize | undefined> =>
  (await sizes.getValue()).card;

export const keepCardSize = async (card: CardSize | undefined): Promise<void> =>
  sizes.setValue({ ...(await sizes.getValue()), card });
