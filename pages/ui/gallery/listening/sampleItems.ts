// no-i18n: episodes to look at
import type { StoredItem } from '../../../../src/reader/records';

/**
 * Fills in a whole record, so that a sample names only what sets it apart. `more` is spread last
 * and wins over any default, the source title included. Minutes may be fractions: 40.7 comes to
 * about 2442 seconds.
 */
const item = (
  key: string,
  title: string,
  minutes: number,
  more: Partial<StoredItem> = {},
): StoredItem => ({
  key,
  title,
  sourceKey: 'port',
  kind: 'episode',
  summary: '',
  link: null,
  episode: null,
  durationSec: minutes * 60,
  publishedAt: Date.now(),
  audioUrl: null,
  imageUrl: null,
  hasTranscript: false,
  readAt: null,
  positionSec: 0,
  finishedAt: null,
  membersOnly: false,
  sourceTitle: '港町ラジオ',
  sourceImage: null,
  body: null,
  audioType: null,
  transcript: null,
  articleText: null,
  language: 'ja',
  prepStep: null,
  prepState: null,
  prepProgress: null,
  prepError: null,
  prepLines: null,
  prepEngine: null,
  ...more,
});

const quiet = { sourceTitle: '深夜の窓辺' };

/**
 * The order counts: the listening page plays the first item, queues the rest and treats the last
 * two as already played. Keys must be unique, since items are looked up and rows are told apart by
 * them.
 */
export const SAMPLE_ITEMS: readonly StoredItem[] = [
  item('night', '灯台守の、いちばん静かな夜', 40.7, { positionSec: 767 }),
  item('market', '市場の朝は、天気の話から', 28, {
    prepState: 'running',
    prepStep: 'transcribe',
    prepProgress: 46,
    prepEngine: 'local',
  }),
  item('ship', '船が出るまでの二時間', 28, { prepState: 'done', prepLines: 412 }),
  item('tram', '終点まで、ぜんぶの駅で降りてみた', 13, {
    kind: 'video',
    sourceTitle: '路面電車さんぽ',
  }),
  item('books', '眠れない夜にひらく三冊', 41, { ...quiet, hasTranscript: true }),
  item('excuse', '夜ふかしの言い訳', 52.6, { ...quiet, positionSec: 2100 }),
  item('nets', '網を直す手', 31, { finishedAt: 1 }),
  item('last bus', '終バスに乗りおくれた人たち', 31, { finishedAt: 1 }),
];
