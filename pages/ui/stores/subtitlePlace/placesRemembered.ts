/** For so many videos it is remembered where their subtitles stand. */
export const MOST_VIDEOS = 200;
