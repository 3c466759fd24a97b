export { createScopedKv } from './scopedKv';
