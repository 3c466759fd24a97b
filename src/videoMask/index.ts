export { videoMaskBoxAfterDrag, videoMaskZoneAt } from './maskZones';
export { createVideoMask, type VideoMask, type VideoMaskEvents } from './videoMask';
