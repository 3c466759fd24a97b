import type { PrepSettings } from './prepSettings';

/** How a job ended that goes on with mains power. */
export const ON_BATTERY = 'on-battery';

/** What nobody asked for waits until then, unless the learner has it otherwise. */
export const waitsForPower = (
  { powerOnly }: Pick<PrepSettings, 'powerOnly'>,
  onBattery: () => boolean,
): boolean => powerOnly && onBattery();
