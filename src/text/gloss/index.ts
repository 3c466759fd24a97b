export { amountAround } from './amounts';
export { type GlossTable, glossesFor } from './glossTable';
