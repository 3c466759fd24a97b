// How clips are named, found and sorted into folders.
import type { Clip } from './clipRecords';

/** What a dragged clip carries: its id. */
export const CLIP_DRAG_TYPE = 'application/x-tessaline-clip';

/** All clips, those in no folder, or the id of a folder. */
export type ClipFilter = 'all' | 'none' | (string & {});

const isFromApp = ({ url }: Pick<Clip, 'url'>) => url.startsWith('mac-app:');

export function clipSourceLabel(clip: Pick<Clip, 'url' | 'title'>): string {
  const { url, title } = clip;
  if (isFromApp(clip)) return title;
  const host = URL.parse(url)?.hostname;
  if (!host) return title || url;
  return title ? `${host} · ${title}` : host;
}

export function filterClips(
  clips: readonly Clip[],
  filter: ClipFilter,
  folderIds: ReadonlySet<string>,
): readonly Clip[] {
  if (filter === 'all') return clips;
  if (filter !== 'none') return clips.filter(({ folderId }) => folderId === filter);
  return clips.filter(({ folderId }) => folderId === undefined || !folderIds.has(folderId));
}

export function searchClips(clips: readonly Clip[], query: string): readonly Clip[] {
  const wanted = query.trim().toLowerCase();
  if (!wanted) return clips;
  return clips.filter((clip) =>
    [clip.exact, clip.title, isFromApp(clip) ? '' : clip.url]
      .join('\n')
      .toLowerCase()
      .includes(wanted),
  );
}

/**
 * Where a clip goes that is dropped on a folder: null takes it out of its folder, and on what is no
 * folder nothing can be dropped.
 */
export function dropFolderOf(
  filter: ClipFilter,
  folderIds: ReadonlySet<string>,
): string | null | undefined {
  if (filter === 'none') return null;
  return folderIds.has(filter) ? filter : undefined;
}
