/** A box drawn round some text on the screen is read when both its sides are so long, in points. */
export const SMALLEST_LENS_BOX = 8;
