// Finds the feed behind whatever the learner typed, and looks into podcast directories.

export { iconInPage, usualIconOf } from './chooseSiteIcon';
export { attributeOf, baseOf, resolveWeb, tagsIn } from './htmlTags';
export { createPodcastDirectory, type PodcastDirectory } from './podcastDirectory';
export { xiaoyuzhouTarget } from './xiaoyuzhou';
export { type ChannelFeeds, createChannelFeeds, YoutubeUnavailable } from './youtube/channelFeeds';
export { videoItem } from './youtube/channelVideos';
export { createYoutubeClient, type YoutubeClient } from './youtube/youtubeClient';
