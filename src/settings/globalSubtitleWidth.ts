// The subtitles over other applications, as a share of the screen's width.

export const [NARROWEST_GLOBAL, WIDEST_GLOBAL] = [0.4, 1];
export const USUAL_GLOBAL_WIDTH = 0.6;
