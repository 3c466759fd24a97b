/*
 * Ties a two-way choice to the color of an appearance store. It subscribes to the color alone, so
 * other changes of appearance need not redraw it, and a pick hands `set` just that one field.
 */
import { Segmented, useObservable } from '../../kit';
import type { AppearanceSettings, AppearanceStore } from '../../stores/appearance';

/**
 * `satisfies` checks the values against the setting's type, while `as const` keeps them literal
 * for `onChoose`.
 */
const COLORS = [
  { value: 'system', label: '跟随系统' },
  { value: 'dark', label: '一直深色' },
] as const satisfies readonly { value: AppearanceSettings['color']; label: string }[];

interface PageColorsProps {
  readonly label: string;
  readonly appearance: Pick<AppearanceStore, 'get' | 'subscribe' | 'set'>;
}

/** Whether pages of study are dark by day, too. */
export const PageColors = ({ label, appearance }: PageColorsProps) => (
  <Segmented
    label={label}
    choices={COLORS}
    value={useObservable(appearance, ({ color }) => color)}
    onChoose={(color) => appearance.set({ color })}
  />
);
