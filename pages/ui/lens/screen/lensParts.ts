/*
 * Builds the contents of the lens window in two shadow roots: one for the overlay and the box that
 * is dragged, one for the reading card with the list of points below it. The callbacks in `on` go
 * straight to the parts, and the parts are returned together for the caller to steer.
 */
import { createReadingCard, type ReadingCardOptions } from '../card/readingCard';
import { POINTS_CSS } from '../expressionsOnCard';
import { followSystemTheme, ISLAND_CSS } from '../islandCss';
import { createDrawnBox, SNIP_CSS } from './drawnBox';
import type { LensWindow } from './lensWindow';
import { createOverlay, OVERLAY_CSS } from './overlay';

/** Everything that the lens window can show. */
export function createLensParts(
  { document, addRoot }: LensWindow,
  on: {
    readonly card: ReadingCardOptions;
    readonly overlay: Parameters<typeof createOverlay>[1];
    readonly box: Parameters<typeof createDrawnBox>[1];
  },
) {
  const addStyle = (root: ShadowRoot, text = '') => {
    const style = root.appendChild(document.createElement('style'));
    style.textContent = text;
    return style;
  };
  const layerRoot = addRoot('wq-lens-layer');
  addStyle(layerRoot, ISLAND_CSS + SNIP_CSS + OVERLAY_CSS);
  // Handed out empty for the caller to fill. It stands after the fixed styles, so its rules win
  // where both are equally specific.
  const overlayStyle = addStyle(layerRoot);
  const layer = layerRoot.appendChild(document.createElement('div'));
  layer.className = 'island';
  followSystemTheme(layer);
  const overlay = createOverlay(layer, on.overlay);
  const snip = createDrawnBox(layer, on.box);

  // Both hosts have the same z-index. This one is added later, so the card lies above the overlay.
  const floatRoot = addRoot('wq-float');
  addStyle(floatRoot, POINTS_CSS);
  const card = createReadingCard(floatRoot, on.card);
  const points = document.createElement('div');
  points.className = 'points';
  points.role = 'list';
  points.ariaLabel = '口语点';
  // Hidden from the start, as the list has no entries yet.
  points.hidden = true;
  card.addBelow(points);
  return { document, card, points, overlay, overlayStyle, snip, floatHost: floatRoot.host };
}

export type LensParts = ReturnType<typeof createLensParts>;
