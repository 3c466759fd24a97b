// The video downloader, which the user installs.
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import path from 'node:path';
import { watchUrl } from '../../../src/youtube/address';
import { ProgramError, run } from '../media';

/** Looks where package managers put it. */
export function findYtdlp(platform: NodeJS.Platform, env: NodeJS.ProcessEnv): string | undefined {
  const isWindows = platform === 'win32';
  const { join, delimiter } = isWindows ? path.win32 : path.posix;
  const { LOCALAPPDATA, USERPROFILE } = env;
  const folders = isWindows
    ? [
        LOCALAPPDATA && join(LOCALAPPDATA, 'Microsoft', 'WinGet', 'Links'),
        USERPROFILE && join(USERPROFILE, 'scoop', 'shims'),
      ]
    : [
        '/opt/homebrew/bin',
        '/usr/local/bin',
        '/usr/bin',
        join(homedir(), '.local', 'bin'),
        join(homedir(), 'bin'),
      ];
  return [...(env.PATH ?? '').split(delimiter), ...folders]
    .filter((folder): folder is string => Boolean(folder))
    .map((folder) => join(folder, isWindows ? 'yt-dlp.exe' : 'yt-dlp'))
    .find((file) => existsSync(file));
}

/** It could not load a video's sound. */
export class DownloadError extends Error {}

/** Loads a video's sound as `audio` with the ending that it has. */
export async function runYtdlp(
  program: string,
  video: {
    readonly id: string;
    readonly folder: string;
    readonly sidecarsDir: string;
    readonly signal: AbortSignal;
  },
): Promise<void> {
  const { id, folder, sidecarsDir, signal } = video;
  const output = path.join(folder.replaceAll('%', '%%'), 'audio.%(ext)s');
  const args = [
    ...['-f', 'bestaudio[ext=m4a]/bestaudio', '--no-playlist', '--no-warnings', '--newline'],
    ...['--ffmpeg-location', sidecarsDir, '-o', output, '--ignore-config', watchUrl(id)],
  ];
  // It needs another program, which package managers put beside it.
  const PATH = [path.dirname(program), process.env.PATH].join(path.delimiter);
  try {
    await run(program, { args, env: { ...process.env, PATH }, signal, hasFamily: true });
  } catch (error) {
    if (signal.aborted) throw error;
    // Long advice follows the reason, so the whole of it is looked at.
    const said = error instanceof ProgramError ? error.said : String(error);
    throw new DownloadError(said, { cause: error });
  }
}

/** What the learner reads, by what the program says. */
export function downloadFailure({ message }: Error): string {
  if (/not a bot|sign in to confirm(?! your age)/i.test(message)) {
    return 'YouTube 要求先验证一次：在浏览器里把这个视频打开看几秒，再回来点';
  }
  const isClosed =
    /video (?:is )?(?:un|not )available|private video|members-only|has been removed|your age/i;
  return isClosed.test(message) ? '这个视频看不了（不公开、会员专用或者删了）' : '音频没下下来';
}
