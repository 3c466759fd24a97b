// The video site: looked around in, and its videos studied.
export { YoutubePage } from './page/YoutubePage';
export { videoStudy } from './study/videoStudy';
export { createViewControl } from './view/viewControl';
export { youtubeRoom } from './youtubeRoom';
