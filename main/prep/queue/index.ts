// The one line in which all heavy work waits, and the job that is at its head.

export { createJobQueue, type JobQueue } from './downloadsAndTranscriptionsInTurn';
export { createHolder, type Holder } from './runningJob';
