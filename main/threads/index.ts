// Threads of the host: work that would hold up everything else.
export { answerJobs } from './answerJobs';
export { createJobRunner, type JobRunner, type JobRunnerDeps, type Jobs } from './jobRunner';
