// The one line in which all heavy work waits, and the job that is at its head.

export { createHolder, type Holder } from './runningJob';
export { createJobQueue, type JobQueue } from './whichJobIsNext';
