// Episodes of subscriptions, studied line by line.
export { podcastOfTitle } from './podcastOfTitle';
export { createPodcastStudy } from './podcastStudy';
