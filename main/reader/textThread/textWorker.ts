// The thread that reads texts from outside: any of them may be huge, broken or hostile.
import { answerJobs } from '../../threads';
import { textJobs } from './textJobs';

answerJobs(textJobs);
