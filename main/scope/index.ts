// Each person's data in a folder of its own; one of them is open in each run.
export { cleanRoot, migrateLegacy } from './legacy';
export { openScopes, type Scopes, type ScopesDeps } from './openScopes';
export { claimNewMachine } from './pointer';
export { createScopedKv } from './scopedKv';
export { writeJsonAtomic } from './scopeFolders';
