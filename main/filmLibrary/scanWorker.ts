// A thread of its own: sorting the names of a large disk would hold up the host.
import { answerJobs, tellHost } from '../threads';
import { scanLibrary } from './findFilmsAndShows';

const jobs = {
  scan: (paths: readonly string[]) =>
    scanLibrary(paths, (root, found) => tellHost({ root, found })),
};
export type ScanJobs = typeof jobs;

answerJobs(jobs);
