export { createEpisodeTokenizer, type EpisodeTokenizer } from './episodeTokenizer';
export {
  createTokenizerClient,
  type StartWorker,
  type TokenizerClient,
  type TokenizerReply,
  type TokenizerRequest,
} from './tokenizerClient';
