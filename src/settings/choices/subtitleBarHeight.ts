// The subtitle bar's height: stored as a text size in hundredths of the window's width, shown as a
// share of the window's height.

const REFERENCE_VW = 2.7;
const REFERENCE_FRACTION = 0.18;
/** Of the window's height. */
export const BAR_PERCENTS = { min: 12, max: 70 } as const;

const clamp = (fraction: number) =>
  Math.min(BAR_PERCENTS.max / 100, Math.max(BAR_PERCENTS.min / 100, fraction));

export const barFractionOf = (fontVw: unknown): number =>
  typeof fontVw === 'number' && Number.isFinite(fontVw) && fontVw > 0
    ? clamp((fontVw / REFERENCE_VW) * REFERENCE_FRACTION)
    : REFERENCE_FRACTION;

export const fontVwOfFraction = (fraction: number): number =>
  Math.round((clamp(fraction) / REFERENCE_FRACTION) * REFERENCE_VW * 100) / 100;

export const barPercentOf = (fontVw: unknown): number => Math.round(barFractionOf(fontVw) * 100);

/** `movement` in pixels downwards since the drag began at `startVw`; upwards makes the bar taller. */
export const dragBarHeight = (startVw: unknown, movement: number, windowHeight: number): number =>
  fontVwOfFraction(barFractionOf(startVw) - (windowHeight > 0 ? movement / windowHeight : 0));

/** For the arrow keys: `step` in percent of the window's height. */
export const stepBarHeight = (fontVw: unknown, step: number): number =>
  fontVwOfFraction((barPercentOf(fontVw) + step) / 100);
