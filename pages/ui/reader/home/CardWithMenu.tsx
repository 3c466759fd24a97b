/*
 * Wraps one item's card so that the same item can be acted on by a click, by a right click and
 * through the menu on the card. Picking selects the item by its key in the subscriptions store,
 * and hiding is handed up to the parent together with the item.
 */
import { memo } from 'react';
import type { ReaderItem } from '../../../../src/reader/records';
import type { LineAnnotations } from '../../../../src/text/annotation';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { type CardItem, ItemCard } from '../../cards';
import { useReaderTools } from '../readerTools';
import { useItemMenu } from '../rows/ItemContextMenu';
import { CardMenu } from './CardMenu';

interface CardWithMenuProps {
  readonly item: CardItem;
  readonly quote: string | undefined;
  readonly line: CueAnalysis | undefined;
  readonly colors: LineAnnotations['colors'] | undefined;
  readonly lang: string;
  readonly onHide: (item: ReaderItem) => void;
}

/** An item's card with what can be done with it. */
export const CardWithMenu = memo(function CardWithMenu(props: CardWithMenuProps) {
  // What is left in rest is quote, line and lang, which go to the card untouched. The wrapper is
  // memoized, so it renders again only when a prop changes identity, which is why onHide should be
  // a stable function.
  const { item, colors, onHide, ...rest } = props;
  const { subscriptions, attempt } = useReaderTools();
  const openMenu = useItemMenu(item);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the card's own menu has the same by key
    <div onContextMenu={openMenu}>
      <ItemCard
        {...rest}
        colors={colors}
        item={item}
        menu={() => <CardMenu item={item} onHide={() => onHide(item)} />}
        onPick={() => attempt(subscriptions.select(item.key))}
      />
    </div>
  );
});
