// What is read of a source or its files beside the films. Without it the films still play.
import { kindOf } from '../../../../../src/local/films';
import type { DesktopFile, DesktopHandle } from '../../filesAndFolders';
import type { FilmRecords, LocalEpisode } from '../../filmRecords';
import type { FolderHandle } from '../../folderHandles';
import type { OpenedFolder } from '../../openedFolders';

export async function readRecords(
  filmRecords: Pick<FilmRecords<FolderHandle>, 'episodesOf'>,
  { record }: OpenedFolder,
): Promise<readonly LocalEpisode[]> {
  try {
    return await filmRecords.episodesOf(record.id);
  } catch (error) {
    console.warn('[Tessaline] 读各集的记录失败：', error);
    return [];
  }
}

/** The address of its picture. */
export async function readCover({ cover }: OpenedFolder): Promise<string | null> {
  try {
    return cover && (await cover.handle.getFile()).mediaUrl;
  } catch (error) {
    console.warn('[Tessaline] 读不到封面图：', error);
    return null;
  }
}

/** The subtitle files among what was dropped. */
export async function readSubtitleFiles(
  handles: readonly DesktopHandle[],
): Promise<readonly DesktopFile[]> {
  const files = await Promise.all(
    handles.map(async (handle) => {
      if (handle.kind !== 'file' || kindOf(handle.name) !== 'subtitle') return [];
      try {
        return [await handle.getFile()];
      } catch (error) {
        console.warn(`[Tessaline] 读不到字幕文件 ${handle.name}：`, error);
        return [];
      }
    }),
  );
  return files.flat();
}
