/*
 * Draws a row of buttons of which the one whose id equals `value` is current. It keeps no state: a
 * click reports the id through `onSelect`, and the row changes once the caller passes a new
 * `value`. As a `tablist` it also answers arrow keys, Home and End; as a `group` its buttons are
 * plain toggles.
 */
import type { ComponentProps, KeyboardEvent, MouseEvent, ReactNode } from 'react';
import { Icon, type IconName } from '../icons/Icon';
import { moveFocus } from './moveFocus';
import styles from './PillTabs.module.css';

export interface PillTab<Id extends string> {
  readonly id: Id;
  readonly label: ReactNode;
  readonly icon?: IconName;
  readonly hidden?: boolean;
  /** More attributes of the tab's button. */
  readonly attrs?: Omit<ComponentProps<'button'>, 'id' | 'onClick'>;
}

interface PillTabsProps<Id extends string> {
  readonly label: string;
  readonly items: readonly PillTab<Id>[];
  readonly value: Id;
  readonly onSelect: (id: Id, event: MouseEvent) => void;
  /** `tablist` where the tabs change what stands below; `group` where they filter it. */
  readonly role?: 'tablist' | 'group';
  readonly isSmall?: boolean;
  /** Without ink, for what filters below other tabs. */
  readonly isPlain?: boolean;
  readonly className?: string;
}

export function PillTabs<Id extends string>({
  label,
  items,
  value,
  onSelect,
  role = 'tablist',
  isSmall,
  isPlain,
  className = '',
}: PillTabsProps<Id>) {
  const isTabList = role === 'tablist';
  const kind = {
    role,
    'aria-label': label,
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
      // The click on the newly focused tab runs its `onClick`, so moving by keys selects at once.
      // Other keys get null and click nothing.
      if (isTabList) moveFocus(event, '[role="tab"]')?.click();
    },
  };
  return (
    <div
      {...kind}
      className={`${styles.tabs} ${isSmall ? styles.small : ''} ${isPlain ? styles.plain : ''} ${className}`}
    >
      {items.map(({ id, label: name, icon, hidden, attrs }) => {
        const isCurrent = id === value;
        // Only the current tab is in the Tab order, so Tab enters the list once and arrows do the
        // rest. `value` has to match an item, or Tab would reach none.
        const state = isTabList
          ? ({ role: 'tab', 'aria-selected': isCurrent, tabIndex: isCurrent ? 0 : -1 } as const)
          : { 'aria-pressed': isCurrent };
        return (
          <button
            key={id}
            type="button"
            hidden={hidden}
            {...state}
            {...attrs}
            data-current={isCurrent || undefined}
            onClick={(event) => onSelect(id, event)}
            className={styles.tab}
          >
            {icon && <Icon name={icon} size={isSmall ? 14 : 16} />}
            {name}
          </button>
        );
      })}
    </div>
  );
}
