/** What a choice of subtitles holds for. */
export interface LangScope {
  /** The one video, feed item or file. */
  readonly item: string;
  /** Its channel, feed or folder. */
  readonly group: string | null;
  /**
   * Empty where no name is known.
   */
  readonly groupName: string;
}

export function videoLangScope(
  videoId: string,
  channelId: string | null | undefined,
  channelName: string | null | undefined,
): LangScope {
  const name = channelName?.trim() ?? '';
  // Stands in for a missing channel id; its own prefix keeps names and ids apart as keys.
  const byName = name ? `yt-name:${name}` : null;
  return {
    item: `item:yt:${videoId}`,
    group: channelId ? `yt:${channelId}` : byName,
    groupName: name,
  };
}

export const feedLangScope = (
  itemKey: string,
  sourceKey?: string | null,
  sourceName?: string | null,
): LangScope => ({
  item: `item:feed:${itemKey}`,
  group: sourceKey ? `feed:${sourceKey}` : null,
  groupName: sourceName ?? '',
});

export function fileLangScope(path: string): LangScope {
  // Either separator may occur, so the later one ends the folder.
  const end = Math.max(path.lastIndexOf('/'), path.lastIndexOf('\\'));
  // At 0 the file is right under the root, at -1 the path has no folder; both give no group.
  // "C:\v\a.mp4" gives "C:\v", named "v".
  const folder = end > 0 ? path.slice(0, end) : '';
  return {
    item: `item:file:${path}`,
    group: folder ? `dir:${folder}` : null,
    groupName: folder.split(/[/\\]/).at(-1) ?? '',
  };
}
