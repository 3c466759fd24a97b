export { bindPlayerKeys, type KeyedPlayer, keyedPlayerOf, TYPING_MARK } from './playerKeys';
export { bindStudyKeys } from './studyKeys';
