import { newestFirst, type SavedLine, type SavedWord } from '../../../../../src/saved';

/** `<platform>:<episode id>`, with the whole id. */
const episodeKeyOf = ({ platform, episodeId }: Pick<SavedWord, 'platform' | 'episodeId'>): string =>
  `${platform}:${episodeId}`;

/** Whether a thing was saved from the episode with this key. */
export const isSavedFrom = (episodeKey: string | null, saved: SavedLine | SavedWord): boolean =>
  episodeKeyOf(saved) === episodeKey;

/** The saved lines of one episode, in its order. */
export interface SavedGroup<Line extends SavedLine = SavedLine> {
  /** `<platform>:<episode id>`. */
  readonly key: string;
  readonly platform: Line['platform'];
  readonly title: string;
  readonly lines: readonly Line[];
}

/** The episode that is studied first, then those that were saved from last. */
export function groupSavedLines<Line extends SavedLine>(
  lines: readonly Line[],
  current: string | null,
): readonly SavedGroup<Line>[] {
  const groups = [...Map.groupBy(newestFirst(lines), episodeKeyOf)].flatMap(
    ([key, [newest, ...rest]]) => {
      if (!newest) return [];
      const { platform, title } = newest;
      return [{ key, platform, title, lines: [newest, ...rest].sort((a, b) => a.begin - b.begin) }];
    },
  );
  return groups.sort((a, b) => Number(b.key === current) - Number(a.key === current));
}
