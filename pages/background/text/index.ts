export { textAnswers } from './textAnswers';
export { warmUpText } from './warmUp';
