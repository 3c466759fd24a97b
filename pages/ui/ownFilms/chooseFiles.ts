import type { Bridge } from '../../../src/bridge/channels';
import {
  type DesktopDirectoryHandle,
  type DesktopFile,
  type DesktopFileHandle,
  desktopDirectoryHandle,
  desktopFileHandle,
  type HostFiles,
} from './filesAndFolders';

/** The system's dialogs. Without a choice, the first two fail with an "AbortError". */
export interface DesktopPickers {
  pickFolder(): Promise<DesktopDirectoryHandle>;
  /** Subtitles that lie beside the chosen films come along. */
  pickFiles(): Promise<readonly DesktopFileHandle[]>;
  pickSubtitles(): Promise<readonly DesktopFile[]>;
}

export function createDesktopPickers(
  files: HostFiles & Pick<Bridge['fs'], 'pick'>,
): DesktopPickers {
  async function pick(kind: 'folder' | 'files'): Promise<readonly [string, ...string[]]> {
    const [first, ...others] = (await files.pick(kind)) ?? [];
    // no-i18n: a cancel is never shown
    if (first === undefined) throw new DOMException('取消了', 'AbortError');
    return [first, ...others];
  }
  return {
    pickFolder: async () => desktopDirectoryHandle((await pick('folder'))[0], files),
    pickFiles: async () => (await pick('files')).map((path) => desktopFileHandle(path, files)),
    pickSubtitles: async () =>
      Promise.all(
        ((await files.pick('subs')) ?? []).map((path) => desktopFileHandle(path, files).getFile()),
      ),
  };
}
