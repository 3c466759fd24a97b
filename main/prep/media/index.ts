// The programs that ship with the application, and what they do with media files.
export { type AudioFixer, createAudioFixer, noteFixedUse } from './audioFixer';
export { DISK_FULL, hasRoomFor, isDiskFull, isNearlyFull } from './freeSpaceNeeded';
export { createMedia, type Media, soundTrackIn } from './media';
export { ProgramError, run, STOPPED } from './run';
export { createSidecars, type Sidecars, sidecarsDir } from './sidecars';
export { isWholeMp4 } from './wholeMp4';
