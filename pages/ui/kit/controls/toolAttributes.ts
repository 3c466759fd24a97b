import type { ComponentProps, MouseEvent } from 'react';
import { titleWithKey } from '../keys/titleWithKey';

export interface ToolProps extends Omit<ComponentProps<'button'>, 'children'> {
  /** What the button does, for assistive technology. */
  readonly label: string;
  /** The tooltip, where it says more than the label. */
  readonly title?: string;
  /** Shown in the tooltip, as the system writes it. */
  readonly shortcut?: string;
  /** Only for a button that stays pressed. */
  readonly isOn?: boolean;
  /** Cannot act now. The button stays in reach, so that its tooltip can say why. */
  readonly isOff?: boolean;
}

/**
 * For a button that cannot act now, or is busy. It stays in reach: whoever pressed it keeps the focus,
 * and hears what became of it.
 */
export const OFF = {
  'aria-disabled': true,
  onClick(event: MouseEvent) {
    event.preventDefault();
    event.stopPropagation();
  },
} as const;

/** A button's attributes, from what the learner is to know of it. */
export const toolAttributes = ({
  label,
  title = label,
  shortcut,
  isOn,
  isOff,
  ...rest
}: ToolProps): ComponentProps<'button'> => ({
  type: 'button',
  'aria-label': label,
  title: titleWithKey(title, shortcut),
  'aria-pressed': isOn,
  ...rest,
  ...(isOff && OFF),
});
