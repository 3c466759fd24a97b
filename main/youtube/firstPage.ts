import { HOME } from '../../src/youtube/siteNames';

/** The page of the video site that is there at first, and where no other is left to go back to. */
export const FIRST_PAGE = HOME;
