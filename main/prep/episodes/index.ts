// Episodes of podcasts: from an address to lines under the playing sound.
export { episodeFolder, filesOf } from './episodeFiles';
export type { PrepStore } from './episodeRun';
export { createPrep, type Prep } from './prepareEpisode';
export { transcribePercent } from './prepProgress';
