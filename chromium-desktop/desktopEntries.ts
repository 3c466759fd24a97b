// Makes a packed application known to a Linux desktop: in its menu, for the files that it opens, and
// for addresses of its own. Its `resources/desktop-entries/` says how it wants to be shown.
import { execFile } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync } from 'node:fs';
import { writeFile } from 'node:fs/promises';
import { homedir } from 'node:os';
import { dirname, join } from 'node:path';
import { promisify } from 'node:util';
import { appFolder, isPackaged } from './appPaths';

const execute = promisify(execFile);

/** What the program prints. Where it is missing, the desktop finds out by itself. */
const run = (program: string, args: readonly string[]): Promise<string> =>
  execute(program, args).then(
    ({ stdout }) => stdout.trim(),
    () => '',
  );

const SCHEME_TYPE = 'x-scheme-handler/';

/** Some desktops can't read quotes, so only a path that needs them gets any. */
function asArgument(path: string): string {
  const text = path.replaceAll('%', '%%');
  if (!/[^\p{L}\p{N}/._%+-]/u.test(path)) return text;
  return `"${text.replace(/["`$\\]/g, '\\$&').replaceAll('\\', '\\\\')}"`;
}

const fillIn = (entry: string, installation: string): string =>
  entry
    .replace(/^Exec=@installation@(\S*)/m, (_, rest) => `Exec=${asArgument(installation + rest)}`)
    .replace('@installation@', () => installation.replaceAll('\\', '\\\\'));

const readText = (file: string): string => {
  try {
    return readFileSync(file, 'utf8');
  } catch {
    return '';
  }
};

const typesOf = (entry: string): readonly string[] =>
  entry
    .match(/^MimeType=(.*)$/m)?.[1]
    ?.split(';')
    .filter(Boolean) ?? [];

/** Programs that open these files by themselves go on doing so: without a word, the newest would. */
async function keepDefaults(types: readonly string[]): Promise<void> {
  for (const type of types) {
    const program = await run('xdg-mime', ['query', 'default', type]);
    if (program) await run('xdg-mime', ['default', program, type]);
  }
}

async function writeEntries(): Promise<void> {
  const source = join(dirname(appFolder), 'desktop-entries');
  const target = join(process.env.XDG_DATA_HOME || join(homedir(), '.local/share'), 'applications');
  // The folder may be a link that updates change, so it isn't followed.
  const installation = dirname(dirname(appFolder));
  const changed = readdirSync(source)
    .map((name) => ({ name, text: fillIn(readText(join(source, name)), installation) }))
    .filter(({ name, text }) => readText(join(target, name)) !== text);
  // What somebody has changed since then in the system's settings stays.
  if (changed.length === 0) return;
  mkdirSync(target, { recursive: true });
  for (const { name, text } of changed) {
    const types = typesOf(text);
    const schemes = types.filter((type) => type.startsWith(SCHEME_TYPE));
    await keepDefaults(types.filter((type) => !type.startsWith(SCHEME_TYPE)));
    if (schemes.length > 0) await run('xdg-mime', ['default', name, ...schemes]);
    // Last, so that the next start finishes what was cut off.
    await writeFile(join(target, name), text);
  }
  await run('update-desktop-database', [target]);
}

let hasBegun = false;

/** All at once, whichever scheme is asked for first. False where nothing can be registered. */
export function registerWithDesktop(): boolean {
  if (!isPackaged || process.platform !== 'linux') return false;
  if (!hasBegun) {
    hasBegun = true;
    writeEntries().catch((error: unknown) =>
      console.warn('The desktop could not be told about this application:', error),
    );
  }
  return true;
}
