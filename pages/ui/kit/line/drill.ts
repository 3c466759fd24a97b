import type { IconName } from '../icons/Icon';

/** The drill bar's pictures. */
export const DRILL_ICONS = {
  practice: 'keyboard',
  dictation: 'headphones',
  peek: 'peek',
  soundOn: 'volume',
  soundOff: 'mute',
  stop: 'stop',
  play: 'play',
  playing: 'playing',
} as const satisfies Record<string, IconName>;

/** How long the bubble of a finished unit stays. */
export const UNIT_BUBBLE_MS = 600;

/** For a mouse press: the focus stays where the learner types. */
export function preventButtonFocus(event: Pick<Event, 'target' | 'preventDefault'>): void {
  if ((event.target as Partial<Element> | null)?.closest?.('button')) event.preventDefault();
}

/** The label of the study flow's present step; empty without one. */
export const currentFlowStep = (state: {
  readonly flowNow: {
    readonly items: readonly { readonly label: string; readonly state: string }[];
  } | null;
}): string => state.flowNow?.items.find((item) => item.state === 'now')?.label ?? '';
