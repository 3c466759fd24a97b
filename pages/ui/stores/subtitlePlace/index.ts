export {
  cinemaDefault,
  createCinemaSetting,
  layoutOverride,
  loadCinemaSetting,
  type SubtitlePlace,
  setCinema,
} from './belowOrOverPicture';
export { readVideoLayouts, writeVideoLayout } from './placesRemembered';
