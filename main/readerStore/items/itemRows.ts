import { shownDescription, shownName } from '../../../src/reader/longestShownTexts';
import type {
  ItemKind,
  ItemPreparation,
  PrepState,
  PrepStep,
  ReaderItem,
  StoredItem,
} from '../../../src/reader/records';
import type { SqlRow } from '../../data/database';
import { flagOrNull, numberOrNull, textOrNull } from '../values';

/** Lists carry no long texts. */
export const LIST_COLUMNS = `
  i.key, i.source_key, i.kind, i.title, substr(i.summary, 1, 400) as summary, i.link,
  i.published_at, i.duration_sec, i.audio_url, i.image_url, i.episode,
  i.transcript is not null as has_transcript, length(i.article_text) as article_chars,
  i.read_at, i.position_sec, i.finished_at, i.members_only`;

const SOURCE_AND_TASK = `
  s.title as source_title, s.image_url as source_image,
  t.step as prep_step, t.state as prep_state, t.progress as prep_progress,
  t.error_code as prep_error, t.lines as prep_lines, t.engine as prep_engine`;

export const selectItems = (columns: string): string => `
  select ${columns}, ${SOURCE_AND_TASK}
  from items i join sources s on s.key = i.source_key left join prep_tasks t on t.item_key = i.key`;

const preparation = (row: SqlRow): ItemPreparation => ({
  prepStep: row.prep_step as PrepStep | null,
  prepState: row.prep_state as PrepState | null,
  prepProgress: numberOrNull(row.prep_progress),
  prepError: textOrNull(row.prep_error),
  prepLines: numberOrNull(row.prep_lines),
  prepEngine: textOrNull(row.prep_engine),
});

const itemFacts = (row: SqlRow) => ({
  key: String(row.key),
  sourceKey: String(row.source_key),
  kind: row.kind as ItemKind,
  title: shownName(String(row.title)),
  summary: shownDescription(String(row.summary)),
  link: textOrNull(row.link),
  publishedAt: numberOrNull(row.published_at),
  durationSec: numberOrNull(row.duration_sec),
  audioUrl: textOrNull(row.audio_url),
  imageUrl: textOrNull(row.image_url),
  episode: numberOrNull(row.episode),
  readAt: numberOrNull(row.read_at),
  positionSec: Number(row.position_sec),
  finishedAt: numberOrNull(row.finished_at),
  membersOnly: flagOrNull(row.members_only),
  sourceTitle: shownName(String(row.source_title)),
  sourceImage: textOrNull(row.source_image),
  ...preparation(row),
});

export const readerItem = (row: SqlRow): ReaderItem => ({
  ...itemFacts(row),
  hasTranscript: row.has_transcript === 1,
  articleChars: numberOrNull(row.article_chars),
});

export const storedItem = (row: SqlRow): StoredItem => ({
  ...itemFacts(row),
  hasTranscript: row.transcript !== null,
  body: textOrNull(row.body),
  audioType: textOrNull(row.audio_type),
  transcript: textOrNull(row.transcript),
  articleText: textOrNull(row.article_text),
  language: textOrNull(row.language),
});
