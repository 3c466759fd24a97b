import type { RecentLine } from './records';

// The lines with casual speech that were played last.

/** How many are remembered of an episode. */
export const MOST_RECENT_LINES = 6;

/** One of them is the current line. */
export const RECENT_LINES_SHOWN = MOST_RECENT_LINES - 1;

const SAME_LINE_MS = 50;

/** A line of the episode that is studied. */
type WholeLine = Required<RecentLine>;
type Place = Pick<RecentLine, 'index' | 'begin'>;

export const isSameLine = (a: Place, b: Place | null | undefined): boolean =>
  a.index === b?.index && a.begin === b.begin;

const toRecentLine = ({ index, begin, text, hits }: WholeLine): RecentLine => ({
  index,
  begin,
  text,
  hits: hits.map(({ start, end, text, cat, catLabel, to }) => ({
    start,
    end,
    text,
    cat,
    catLabel,
    to,
  })),
});

/** The list after a line was played, the newest first. */
export const withRecentLine = (
  recent: readonly RecentLine[],
  line: WholeLine,
): readonly RecentLine[] =>
  [toRecentLine(line), ...recent.filter((known) => !isSameLine(known, line))].slice(
    0,
    MOST_RECENT_LINES,
  );

/** Lines from other devices come without their texts: these take them from the episode. */
export const fillRecentLines = (
  items: readonly RecentLine[],
  lines: readonly WholeLine[] | undefined,
): readonly RecentLine[] =>
  items.flatMap((item) => {
    if (item.text && item.hits) return [item];
    const line = lines?.find(
      ({ index, begin }) => index === item.index && Math.abs(begin - item.begin) <= SAME_LINE_MS,
    );
    return line ? [{ ...toRecentLine(line), begin: item.begin }] : [];
  });
