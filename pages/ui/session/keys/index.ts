export { bindPlayerKeys, keyedPlayerOf, TYPING_MARK } from './playerKeys';
export { bindSessionKeys } from './sessionKeys';
export { bindStudyKeys } from './studyKeys';
