// Makes a packed application known to a Linux desktop: in its menu, for the files that it opens, and
// for addresses of its own. Its `resources/desktop-entries/` says how it wants to be shown.
import { execFile } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync } from 'node:fs';
import { writeFile } from 'node:fs/promises';
import { homedir } from 'node:os';
import { dirname, join } from 'node:path';
import { promisify } from 'node:util';
import { appFolder, isPackaged } from './appPaths';

const run = promisify(execFile);

const SCHEME_TYPE = 'x-scheme-handler/';

/** `folder` as the rules for these files want it: text first, then an argument in quotes. */
function fillIn(entry: string, folder: string): string {
  const asText = folder.replaceAll('\\', '\\\\');
  const asArgument = folder.replace(/["`$\\]/g, '\\$&').replaceAll('\\', '\\\\').replaceAll('%', '%%');
  return entry
    .replaceAll('"@installation@', () => `"${asArgument}`)
    .replaceAll('@installation@', () => asText);
}

const readText = (file: string): string => {
  try {
    return readFileSync(file, 'utf8');
  } catch {
    return '';
  }
};

const typesOf = (entry: string): readonly string[] =>
  entry.match(/^MimeType=(.*)$/m)?.[1]?.split(';').filter(Boolean) ?? [];

/** Programs that open these files by themselves go on doing so: without a word, the newest would. */
async function keepDefaults(types: readonly string[]): Promise<void> {
  for (const type of types) {
    const { stdout } = await run('xdg-mime', ['query', 'default', type]);
    const program = stdout.trim();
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

let writing: Promise<void> | undefined;

/** All at once, whichever scheme is asked for first. False where nothing can be registered. */
export function registerWithDesktop(): boolean {
  if (!isPackaged || process.platform !== 'linux') return false;
  writing ??= writeEntries().catch((error: unknown) =>
    console.warn('The desktop could not be told about this application:', error),
  );
  return true;
}
