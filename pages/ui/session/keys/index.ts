export { bindPlayerKeys, keyedPlayerOf, TYPING_MARK } from './playerKeys';
export { bindStudyKeys } from './studyKeys';
