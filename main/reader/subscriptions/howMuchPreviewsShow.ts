// What is shown of a podcast, a channel or a site before one subscribes to it.

/** So many of its latest episodes, videos or articles. */
export const LATEST_SHOWN = 3;

/** So many characters of what each of them is about. */
export const ABOUT_CHARACTERS = 160;
