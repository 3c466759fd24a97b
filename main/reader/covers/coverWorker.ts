// The thread that decodes covers: a large picture takes half a second.
import { answerJobs } from '../../threads';
import { decodeCover } from './decodeCover';

answerJobs({ decodeCover });
