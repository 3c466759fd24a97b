export { createStuckLines, type StuckLines } from './stuckLines';
