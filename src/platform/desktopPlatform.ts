export type DesktopPlatform = 'mac' | 'win';

/** Which system's habits the interface follows. */
export function desktopPlatform(): DesktopPlatform {
  const { tessaline } = globalThis as { tessaline?: { readonly platform: string } };
  return tessaline?.platform === 'win32' ? 'win' : 'mac';
}
