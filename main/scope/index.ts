// Each person's data in a folder of its own; one of them is open in each run.
export { openScopes, type Scopes } from './openScopes';
export { claimNewMachine } from './pointer';
