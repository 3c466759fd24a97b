export { blindTypingView } from './blindView';
export { buildKanaTargets } from './japanese/kanaTargets';
export { doneLabelOf, type KeyLabel, keyLabelOf, TYPED_KEYS_STAY_MS } from './typedKeysShown';
export {
  blocksOfGroups,
  charStateOf,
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
