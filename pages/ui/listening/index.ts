// Episodes that are heard outside the study page, and the queue of what comes next.

export {
  createPodcastPlayer,
  type PlayedItem,
  type PlayerStatus,
  type PodcastPlayer,
} from './player/podcastPlayer';
export { loadCues } from './player/preparedCopy';
export { useNowPlaying, usePlayerSecond } from './player/useNowPlaying';
export { prepareAhead } from './queue/askForNextEpisodes';
export { PlayQueueToggle } from './queue/PlayQueueToggle';
export { QueueAddButton } from './queue/QueueAddButton';
export { QueueDrawer } from './queue/QueuePanel';
export {
  type PlayingEntry,
  PlayQueueContext,
  type QueueControl,
  usePlayQueue,
} from './queue/queueControl';
export { type PlayQueueEntry, queueEntryOf } from './queue/queueRecord';
export { createQueueStore, type QueueStore } from './queue/queueStore';
