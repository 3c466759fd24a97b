import type { ComponentProps } from 'react';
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

/** A button's attributes, from what the learner is to know of it. */
export const toolAttributes = ({
  label,
  title = label,
  shortcut,
  isOn,
  isOff,
  onClick,
  ...rest
}: ToolProps): ComponentProps<'button'> => ({
  type: 'button',
  'aria-label': label,
  title: titleWithKey(title, shortcut),
  'aria-pressed': isOn,
  'aria-disabled': isOff || undefined,
  ...rest,
  onClick: isOff ? undefined : onClick,
});
