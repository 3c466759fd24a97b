// The video site: looked around in, and its videos studied.
export { YoutubePage } from './page/YoutubePage';
export { videoStudy } from './study/videoStudy';
export { createSiteView } from './view/siteView';
export { youtubeRoom } from './youtubeRoom';
