// How much is shown of what a show or an episode says about itself, until it is unfolded.

/** Lines: on the page of a show, beside other shows, and on a card without a picture. */
export const DESCRIPTION_LINES = { page: 3, besideShows: 5, card: 6 } as const;

/** Beside other shows, a text can be unfolded from so many characters on. */
export const UNFOLDED_FROM = 120;

/** Rows of lists, and cards, show the first of its own lines. */
export const firstLineOf = (description: string): string =>
  description.trim().split('\n', 1)[0] ?? '';
