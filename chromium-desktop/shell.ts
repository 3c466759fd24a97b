// Opens things outside the application with the system's own programs.
import { spawn } from 'node:child_process';
import { dirname } from 'node:path';
import { pathToFileURL } from 'node:url';
import { hasDisplay } from './options';
import { record } from './records';

const { platform } = process;

/**
 * Settles when the program ends, not when it starts: code 0 resolves, any other code rejects, and
 * so does a failed start.
 */
function run(program: string, args: readonly string[]): Promise<void> {
  return new Promise((resolve, reject) => {
    const child = spawn(program, args, { stdio: 'ignore', detached: true });
    child.once('error', reject);
    child.once('exit', (code) =>
      code === 0 ? resolve() : reject(new Error(`${program} ended with code ${code}`)),
    );
    // The application may exit while the program still runs.
    child.unref();
  });
}

async function open(target: string): Promise<void> {
  // Without a display nobody would see it, and the helper would look for a text browser.
  if (!hasDisplay()) return;
  if (platform === 'darwin') return run('open', [target]);
  if (platform === 'win32') return run('explorer.exe', [target]);
  return run('xdg-open', [target]);
}

export const shell = {
  openExternal(address: string): Promise<void> {
    record('shell.openExternal', address);
    // Text that is no absolute URL throws here at once, before any promise exists.
    return open(new URL(address).href);
  },
  /** Answers what went wrong, or an empty text. */
  openPath(path: string): Promise<string> {
    record('shell.openPath', path);
    // Failures become the resolved value, such as "xdg-open ended with code 2". Without a display
    // nothing is opened, and the text is empty too.
    return open(path).then(
      () => '',
      (error: Error) => error.message,
    );
  },
  showItemInFolder(path: string): void {
    record('shell.showItemInFolder', path);
    if (!hasDisplay()) return;
    // For Linux, `--print-reply` makes dbus-send wait for the answer, so that a failed call shows
    // in its exit code.
    const selecting: Partial<Record<NodeJS.Platform, readonly [string, readonly string[]]>> = {
      darwin: ['open', ['-R', path]],
      win32: ['explorer.exe', [`/select,${path}`]],
      linux: [
        'dbus-send',
        [
          '--session',
          '--dest=org.freedesktop.FileManager1',
          '--type=method_call',
          '--print-reply',
          '/org/freedesktop/FileManager1',
          'org.freedesktop.FileManager1.ShowItems',
          `array:string:${pathToFileURL(path)}`,
          'string:',
        ],
      ],
    };
    // On other platforms spawn throws at the empty name, which rejects the promise of `run` and
    // leads to the fallback below.
    const [program, args] = selecting[platform] ?? ['', []];
    // The fallback opens the parent folder, "/a" for "/a/b.txt". Its own failure is dropped, as
    // callers get no promise.
    run(program, args).catch(() => open(dirname(path)).catch(() => {}));
  },
};
