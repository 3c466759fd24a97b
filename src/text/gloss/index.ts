export { COLLOCATIONS, type Collocation } from './collocations';
export type { GlossedPhrase } from './glossPhrase';
export { type GlossTable, glossesFor } from './glossTable';
export { hasUnknownPhrase, literalGloss } from './literalGloss';
export { type GlossSupplement, literalGlossSupplement } from './supplement';
