export type DesktopPlatform = 'mac' | 'win';

const systemName = () =>
  (globalThis as { tessaline?: { readonly platform: string } }).tessaline?.platform;

/** Which system's habits the interface follows. */
export function desktopPlatform(): DesktopPlatform {
  return systemName() === 'win32' ? 'win' : 'mac';
}

export const isLinux = (): boolean => systemName() === 'linux';

/** Whose keys and words the user knows: Linux has those of Windows. */
export const namingPlatform = (): DesktopPlatform => (isLinux() ? 'win' : desktopPlatform());

/** For what only macOS itself can do: other systems follow its habits, too. */
export const isMacos = (): boolean => systemName() === 'darwin';
