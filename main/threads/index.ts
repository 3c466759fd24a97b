// Threads of the host: work that would hold up everything else.
export { answerJobs, tellHost } from './answerJobs';
export { createJobRunner, type JobRunner } from './jobRunner';
