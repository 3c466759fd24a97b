// What explains each built-in rule. The pages fetch notes from the explanation service, so nothing
// of this is part of their code; a deployment's service can start from it.
export { explainedRules, ruleNotes } from './explainedRules';
