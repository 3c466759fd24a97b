export { BUILTIN_RULES_INFO } from './builtin';
export type { RulesChecks } from './checks';
export { type CompiledRules, categoryColors, compileRules } from './compile';
export {
  categoryLabelOf,
  type FindOptions,
  findRuleHits,
  findSubtextHits,
  hasNoteContent,
  type RuleHit,
} from './findHits';
export { collectKanaPhrases } from './names';
export { applyNoteToHit, type RuleNote } from './notes';
export { currentRules, loadColloquialRules, revertToBuiltinRules } from './rulesChoice';
export { RULES_PUBLIC_KEYS } from './rulesFile';
export { createRulesUpdater, type RulesUpdater } from './rulesUpdater';
export { type RulesStatus, rulesStatus } from './storedRules';
export { continuesSentence, type StyleTag, styleTags } from './styleTags';
