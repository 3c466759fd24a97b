import type {
  SampleLine,
  SearchBodyPage,
  SearchResults,
  TranscriptLine,
} from '../../../reader/records';
import { call } from '../../channel';

export const search = {
  search: call<[words: string], SearchResults>('reader:search'),
  /** For one or two characters: titles at once, and the lines page by page. */
  searchTitles: call<[words: string], SearchResults>('reader:searchTitles'),
  searchBodyPage: call<[words: string, cursor: number], SearchBodyPage>('reader:searchBodyPage'),
  /** One line of each episode that has a fitting one, by item key. */
  quotes: call<[itemKeys: readonly string[]], Readonly<Record<string, string>>>('reader:quotes'),
  transcriptLines: call<[itemKey: string], readonly TranscriptLine[]>('reader:transcriptLines'),
  /** The latest lines of all episodes. */
  lineSample: call<[], readonly SampleLine[]>('reader:lineSample'),
};
