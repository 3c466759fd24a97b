import type { StudyListState } from '../../stores/study';

/** From this share of lines on, the whole episode speaks it. */
const DIALECT_SHARE = 0.1;

/** What stands beside an episode without a picture, where its people speak a dialect. */
export function dialectOf({ analyses }: StudyListState): string | null {
  const lines = analyses.filter(({ hits }) => hits.some(({ cat }) => cat === 'kansai'));
  return lines.length > 0 && lines.length >= analyses.length * DIALECT_SHARE ? '关西腔' : null;
}
