/** How many films and folders that were opened last are listed to go on with. */
export const RECENTLY_OPENED_SHOWN = 20;
