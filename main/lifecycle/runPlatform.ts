/**
 * The system that the application behaves for. A trial may play another one than it runs on; the
 * programs that we start are always those of the real one.
 */
export function runPlatform(run: {
  readonly packaged: boolean;
  readonly env: NodeJS.ProcessEnv;
}): NodeJS.Platform {
  const played = run.packaged ? undefined : run.env.TESSALINE_PLATFORM;
  return played === 'darwin' || played === 'win32' ? played : process.platform;
}
