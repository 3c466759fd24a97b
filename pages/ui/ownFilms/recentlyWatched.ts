/** How many films and folders that were opened last are listed to go on with. */
export const RECENTLY_OPENED_SHOWN = 20;

/** How many of them the library's first row goes on with. */
export const CONTINUED_SHOWN = 3;

/** What is listed but was never watched stands apart. Leaves out what is empty. */
export const recentGroups = <Card extends { readonly isWatched: boolean }>(
  recent: readonly Card[],
) =>
  [
    { id: 'recent', name: '最近看过', cards: recent.filter(({ isWatched }) => isWatched) },
    { id: 'unwatched', name: '没看过', cards: recent.filter(({ isWatched }) => !isWatched) },
  ].filter(({ cards }) => cards.length > 0);
