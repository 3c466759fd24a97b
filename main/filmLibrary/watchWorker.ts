// A thread of its own: `watch` waits for the disk, and one in the network can take very long.
import { workerData } from 'node:worker_threads';
import { answerJobs, tellHost } from '../threads';
import { watchFolders } from './watchFolders';

export type WatchNews = 'changed' | 'settled';

const tell = (news: WatchNews) => () => tellHost(news);

const { follow } = watchFolders({
  change: tell('changed'),
  settled: tell('settled'),
  ownFolder: workerData,
});
const jobs = { follow };
export type WatchJobs = typeof jobs;

answerJobs(jobs);
