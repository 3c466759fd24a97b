export { applyReadingFixes } from './fixes';
