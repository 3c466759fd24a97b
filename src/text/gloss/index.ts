export { type GlossTable, glossesFor } from './glossTable';
