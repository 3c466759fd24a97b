// Whether home and the subscriptions are lists, or waterfalls of cards.
import type { ReaderView } from './readerState';

export type ReaderLayout = 'grid' | 'list';

export interface ReaderLayouts {
  /** Home's. */
  readonly layout: ReaderLayout;
  /** A subscription's. */
  readonly sourceLayout: ReaderLayout;
}

/** What the learner chooses holds for both. */
export const chosenLayouts = (layout: ReaderLayout): ReaderLayouts => ({
  layout,
  sourceLayout: layout,
});

/** The choice in a synced record; earlier versions only knew one for cards. */
export function storedLayouts(
  stored: Readonly<Record<string, unknown>> | null,
): ReaderLayouts | null {
  const { viewLayout, layout } = stored ?? {};
  if (viewLayout === 'list' || viewLayout === 'grid') return chosenLayouts(viewLayout);
  return viewLayout === undefined && layout === 'grid' ? chosenLayouts(layout) : null;
}

export const shownLayout = ({
  view,
  layout,
  sourceLayout,
}: ReaderLayouts & { readonly view: ReaderView }): ReaderLayout =>
  view.kind === 'source' ? sourceLayout : layout;
