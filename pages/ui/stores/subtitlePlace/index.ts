export {
  cinemaDefault,
  createCinemaSetting,
  layoutOverride,
  loadCinemaSetting,
  type SubtitlePlace,
  setCinema,
} from './belowOrOverPicture';
export {
  EXPAND_HINT,
  EXPAND_HINT_MS,
  INSIDE_HINT,
  MOST_EXPAND_HINTS,
  markInsideHintSeen,
  readExpandHintCount,
  readInsideHintSeen,
  writeExpandHintCount,
} from './placeHints';
export { readVideoLayouts, writeVideoLayout } from './placesRemembered';
