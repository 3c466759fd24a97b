import { CARD_SIZE } from './ShareCardView';

/** The card as a PNG file in a data address. It is drawn with the fonts of the system. */
export async function cardImage(card: HTMLElement): Promise<string> {
  const { toPng } = await import('html-to-image');
  return toPng(card, { ...CARD_SIZE, pixelRatio: 1, skipFonts: true });
}
