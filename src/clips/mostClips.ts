/**
 * Ceilings for kept clips: altogether, and from one `url`.
 */
export const MOST_CLIPS = 500;
export const MOST_FROM_ONE_PLACE = 100;
