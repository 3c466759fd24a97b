export { blindTypingView } from './blindView';
export { buildKanaTargets } from './japanese/kanaTargets';
export { blocksOfGroups, charStateOf } from './typedCharacters';
export { doneLabelOf, type KeyLabel, keyLabelOf, TYPED_KEYS_STAY_MS } from './typedKeysShown';
export {
  startTypedLine,
  type TypedLine,
  takeKeyBack,
  typedProgress,
  typeIntoLine,
} from './typedLine';
export { typedPrefixLength } from './typedSoFar';
export {
  aheadLength,
  createTypingSession,
  hasTypingError,
  isInvalid,
  isTypingPassed,
  type TypingSession,
  typeBackspace,
  typeKey,
} from './typingSession';
export { type TypingTarget, typingHintOf } from './typingTarget';
export { typingTargetFor } from './whatIsTyped';
