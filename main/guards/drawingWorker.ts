// The thread that looks at drawings: a hostile one takes a second, and a page may hold many.
import { answerJobs } from '../threads';
import { isPlainDrawing } from './drawings';

answerJobs({ isPlainDrawing });
