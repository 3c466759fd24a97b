// How high the rows of lists are, and the headings between them. In pixels.

export const ROW_HEIGHTS = {
  /** Home as a list. */
  home: 62,
  /** What a subscription has. */
  subscription: { podcast: 80, youtube: 70, site: 62 },
  /** What a show has that is only looked into: on its page, and beside other shows. */
  show: { podcast: 62, youtube: 70, site: 52 },
  besideShows: 46,
  queue: 56,
  /** The episodes of an opened folder; a length or a place takes a line more. */
  folder: { plain: 57, withProgress: 71 },
} as const;

export const HEADING_HEIGHTS = { home: 34, subscription: 40, show: 40 } as const;
