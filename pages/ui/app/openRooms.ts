import { articleRoom } from '../article';
import { booksRoom } from '../books';
import { discoverRoom } from '../discover';
import type { AppFrame, Room } from '../frame';
import { localRoom } from '../ownFilms';
import { readerRoom } from '../reader';
import { savedRoom } from '../saved';
import { searchRoom } from '../search';
import { youtubeRoom } from '../youtube';

/** All rooms of the application. Each one brings its pages, and opens what belongs to it. */
export const openRooms = (frame: AppFrame): readonly Room[] => [
  readerRoom(frame),
  localRoom(frame),
  articleRoom(frame),
  savedRoom(frame),
  discoverRoom(),
  booksRoom(frame),
  searchRoom(frame),
  youtubeRoom(frame),
];
