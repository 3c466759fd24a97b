export { BUILTIN_RULES_INFO, builtinChecks, type RuleId } from './builtinRules';
