export type { RubyBlock, Word } from './word';
