// What dist/ was made from. Whoever builds for another host or other servers leaves another note, so a
// start knows whether it can take what is there.
import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { deploymentDefines } from './deployment';

const root = fileURLToPath(new URL('..', import.meta.url));
/** Stands at the top of dist/, which it doesn't belong to. */
export const BUILD_NOTE = 'made-from.json';
const file = join(root, 'dist', BUILD_NOTE);

const FOLDERS = ['main', 'page-scripts', 'pages', 'src', 'dict', 'chromium-desktop'];
const FILES = [
  ...['build', 'deployment', 'viteConfig'].map((name) => `tools/${name}.ts`),
  'package.json',
  'package-lock.json',
  // What is installed, which may be something else.
  'node_modules/.package-lock.json',
];
const TEST = /\.test\.tsx?$/;

export interface BuildChoices {
  /** Run on an installed Chromium in place of the desktop framework's own binary. */
  readonly chromium: boolean;
}

interface Note extends BuildChoices {
  readonly servers: string;
  readonly sources: string;
}

const signOf = (text: string) => createHash('sha256').update(text).digest('hex');

/** Reading all of them would take longer than the rest of a start. */
function signOfSources(): string {
  const files = FOLDERS.flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile() && !TEST.test(entry.name))
      .map((entry) => join(entry.parentPath, entry.name)),
  );
  const all = [...files.sort(), ...FILES.map((name) => join(root, name))];
  const facts = all.map((path) => {
    const { size, mtimeMs } = statSync(path, { throwIfNoEntry: false }) ?? {};
    return [path.slice(root.length), size, mtimeMs];
  });
  return signOf(JSON.stringify(facts));
}

const noteFor = ({ chromium }: BuildChoices): Note => ({
  chromium,
  servers: signOf(JSON.stringify(deploymentDefines())),
  sources: signOfSources(),
});

function readNote(): string | undefined {
  try {
    return readFileSync(file, 'utf8');
  } catch {
    return undefined;
  }
}

export const isBuilt = (choices: BuildChoices): boolean =>
  readNote() === JSON.stringify(noteFor(choices));

/** Whether the sources have changed since the last build; while one is being made, nobody knows. */
export function isOutdated(): boolean {
  const note = readNote();
  return note !== undefined && (JSON.parse(note) as Note).sources !== signOfSources();
}

/** To be called before anything in dist/ changes. */
export const forgetBuild = () => rmSync(file, { force: true });

/** Returns what to call when the build is whole. What changes meanwhile is for the next one. */
export function beginBuild(choices: BuildChoices): () => void {
  const note = noteFor(choices);
  forgetBuild();
  return () => {
    mkdirSync(join(root, 'dist'), { recursive: true });
    writeFileSync(file, JSON.stringify(note));
  };
}
