// Shows and films in the folders that the learner named as library.

export { cleanSection, cleanTitle } from './filmTitles';
export {
  type LibraryProgress,
  type LibraryScan,
  type LibraryShow,
  LOOSE,
  rootLabel,
} from './libraryRecords';
export {
  isEpisodeDir,
  isSeasonDir,
  seasonOf,
  showOfFiles,
  showOfSeason,
  stripSeason,
} from './seasons';
