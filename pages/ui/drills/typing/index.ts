export { blindTypingView } from './blindView';
export { buildKanaTargets } from './japanese/kanaTargets';
export {
  aheadLength,
  createTypingSession,
  hasTypingError,
  isInvalid,
  isTypingPassed,
  startTypedLine,
  type TypedLine,
  type TypingSession,
  takeKeyBack,
  typeBackspace,
  typeIntoLine,
  typeKey,
} from './rightAndWrongKeys';
export { doneLabelOf, type KeyLabel, keyLabelOf, TYPED_KEYS_STAY_MS } from './typedKeysShown';
export { blocksOfGroups, charStateOf, typedProgress } from './typedLineShown';
export { typedPrefixLength } from './typedSoFar';
export { type TypingTarget, typingHintOf } from './typingTarget';
export { typingTargetFor } from './whatIsTyped';
