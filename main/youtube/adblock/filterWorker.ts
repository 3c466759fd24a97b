// The thread that reads new filter lists: it takes about a second.
import { answerJobs } from '../../threads';
import { buildRules } from './buildRules';

answerJobs({ buildRules });
