/*
 * Draws the menu of a card on home: marking as read or unread, hiding the card, and copying its
 * link if it has one. Marking goes to the subscriptions, while hiding is left to the caller.
 */
import type { ReaderItem } from '../../../../src/reader/records';
import { DotsMenu, MenuItem } from '../../kit';
import { isNewUnread } from '../../stores/reader';
import { useReaderTools } from '../readerTools';

interface CardMenuProps {
  readonly item: ReaderItem;
  readonly onHide: () => void;
}

export function CardMenu({ item, onHide }: CardMenuProps) {
  const { subscriptions, copy, attempt } = useReaderTools();
  const { key, link } = item;
  return (
    <DotsMenu
      label="更多操作"
      size="small"
      items={(close) => {
        // Closes the menu before the work runs, so it is already gone when hiding takes the card
        // away.
        const act = (work: () => void) => () => {
          close();
          work();
        };
        // Just one of the two marks is offered. The time is taken when the entries are built, so
        // what counts as new is judged then and not when the card was drawn.
        return (
          <>
            {isNewUnread(item, Date.now()) ? (
              <MenuItem icon="done" onClick={act(() => attempt(subscriptions.markRead(key)))}>
                标为已读
              </MenuItem>
            ) : (
              <MenuItem icon="undo" onClick={act(() => attempt(subscriptions.markUnread(key)))}>
                标为未读
              </MenuItem>
            )}
            <MenuItem
              icon="maskSecondary"
              title="这张不再出现，同一来源少出现"
              onClick={act(onHide)}
            >
              不感兴趣
            </MenuItem>
            {link && (
              <MenuItem icon="copy" onClick={act(() => copy(link))}>
                复制链接
              </MenuItem>
            )}
          </>
        );
      }}
    />
  );
}
