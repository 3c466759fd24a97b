export { createStuckLines, type StuckLines } from './noticeStuckLines';
