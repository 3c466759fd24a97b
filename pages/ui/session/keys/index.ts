export { bindPlayerKeys, keyedPlayerOf, TYPING_MARK } from './hearPlayerKeys';
export { bindStudyKeys } from './hearStudyKeys';
export { bindSessionKeys } from './sessionKeys';
