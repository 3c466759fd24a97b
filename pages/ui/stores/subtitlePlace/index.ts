export {
  type CinemaDefault,
  type CinemaSetting,
  cinemaDefault,
  createCinemaSetting,
  layoutOverride,
  loadCinemaSetting,
  type SubtitlePlace,
  setCinema,
} from './cinema';
export {
  EXPAND_HINT,
  INSIDE_HINT,
  MOST_EXPAND_HINTS,
  markInsideHintSeen,
  readExpandHintCount,
  readInsideHintSeen,
  writeExpandHintCount,
} from './hints';
export {
  readVideoLayouts,
  type VideoLayouts,
  watchVideoLayouts,
  writeVideoLayout,
} from './videoLayouts';
