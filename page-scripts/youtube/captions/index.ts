export { createYoutubeAdapter, type YoutubeAdapter } from './youtubeAdapter';
