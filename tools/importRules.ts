// Which rooms may know which. A broken rule is a lint error.
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';

interface Room {
  /** Path prefix of the files the rule is about. */
  readonly files: string;
  /** Folders of ours that these files may import from. */
  readonly may: readonly string[];
  /** Packages and platform modules that these files may not import. */
  readonly never?: RegExp;
}

const NODE = /^node:|^electron$/;

const ROOMS: readonly Room[] = [
  { files: 'src/', may: ['src/'], never: /^node:|^electron$|^react/ },
  { files: 'main/', may: ['main/', 'src/'], never: /^react/ },
  { files: 'page-scripts/', may: ['page-scripts/', 'src/'], never: /^node:|^react/ },
  { files: 'pages/background/', may: ['pages/background/', 'src/'], never: NODE },
  { files: 'pages/tokenizer/', may: ['pages/tokenizer/', 'src/'], never: NODE },
  { files: 'pages/ui/', may: ['pages/ui/', 'src/'], never: NODE },
  { files: 'chromium-desktop/', may: ['chromium-desktop/'], never: /^react/ },
];

/** The folders and loose modules of a room: each row may use the rows above it, and its own. */
const ROWS: Readonly<Record<string, readonly string[]>> = {
  'src/': [
    'state bytes outsideData textEncoding i18n',
    'core platform keys storage background settings',
    'text translation transcription speech practice insights youtube videoMask local reader saved flows studyRecords',
    'bridge',
    'browser account clips',
  ],
  'main/': [
    'uiLang threads network guards bridge data lifecycle',
    'files windows readerStore account',
    'host',
    'application books filmLibrary globalSubtitles lens menu pageFiles prep reader recordings tray updates youtube',
    'families startUp index',
  ],
  'pages/ui/': [
    'kit stores',
    'session drills wordCard items subscriptions listening transcription cards',
    'study shows',
    'frame',
    'podcastStudy ownFilms article reader youtube books discover saved share search lens miniPlayer updates settings account sidebar welcome',
    'app gallery index',
  ],
};

/** Folders inside a room that outsiders enter by an index of their own: only pages can run them. */
const SIDE_DOORS: readonly string[] = ['src/i18n/dom'];

const IMPORT =
  /^\s*(?:import|export)\s(?:[^'"]*?\sfrom\s)?\s*['"]([^'"]+)['"]|\bimport\(\s*['"]([^'"]+)['"]/gm;

const isTest = (file: string) => /\.test\.tsx?$/.test(file);

/** The folder or loose module of a room that a path lies in: `main/prep/queue` → `main/`, `prep`. */
function placeOf(path: string): { room: string; name: string; row: number } | undefined {
  const room = Object.keys(ROWS).find((prefix) => path.startsWith(prefix));
  const name = room && path.slice(room.length).match(/^[^/.]+/)?.[0];
  if (!room || !name) return undefined;
  const row = (ROWS[room] ?? []).findIndex((names) => names.split(' ').includes(name));
  return { room, name, row };
}

/** The outermost folder with an index that holds `target` but not `file`: outsiders use the index. */
function closedRoomBetween(file: string, target: string, root: string): string | undefined {
  const sideDoor = SIDE_DOORS.find((door) => `${target}/`.startsWith(`${door}/`));
  if (sideDoor) return file.startsWith('src/i18n/') ? undefined : sideDoor;
  const parts = dirname(target).split('/');
  for (let depth = 1; depth <= parts.length; depth++) {
    const folder = parts.slice(0, depth).join('/');
    if (file.startsWith(`${folder}/`)) continue;
    if (existsSync(join(root, folder, 'index.ts'))) return folder;
  }
  return undefined;
}

/** Which folders each folder imports from, with one file that does. */
type Uses = Map<string, Map<string, string>>;

function brokenImportRules(file: string, text: string, root: string, uses: Uses): string[] {
  const room = ROOMS.find((candidate) => file.startsWith(candidate.files));
  if (!room) return [];
  const broken: string[] = [];
  const from = placeOf(file);
  if (from?.row === -1) broken.push(`${from.room}${from.name} has no row in tools/importRules.ts`);
  for (const match of text.matchAll(IMPORT)) {
    const source = match[1] ?? match[2] ?? '';
    // A worker's address is no import of its code.
    if (source.endsWith('?worker&url') || isTest(file)) continue;
    if (!source.startsWith('.')) {
      if (room.never?.test(source)) broken.push(`may not import "${source}"`);
      continue;
    }
    const target = normalize(join(dirname(file), source)).replaceAll('\\', '/');
    if (!room.may.some((folder) => `${target}/`.startsWith(folder))) {
      broken.push(`${room.files} may not import from ${target}`);
      continue;
    }
    const closed = closedRoomBetween(file, target, root);
    if (closed && target !== closed && target !== `${closed}/index`) {
      broken.push(`${target} is private: use ${closed}`);
    }
    const to = placeOf(target);
    if (!from || to?.room !== from.room || to.name === from.name) continue;
    if (to.row > from.row) broken.push(`${target} stands above this room`);
    const known = uses.get(from.room + from.name) ?? new Map<string, string>();
    uses.set(from.room + from.name, known.set(to.room + to.name, file));
  }
  return broken.map((rule) => `${file}: ${rule}`);
}

/** Folders that use each other, by however long a way: a smaller one wants to be cut out of them. */
function circles(uses: Uses): string[] {
  const found: string[] = [];
  const done = new Set<string>();
  const follow = (folder: string, path: readonly string[]): void => {
    if (path.includes(folder)) {
      const circle = [...path.slice(path.indexOf(folder)), folder];
      const files = circle.slice(1).map((next, at) => uses.get(circle[at] ?? '')?.get(next));
      found.push(`a circle: ${circle.join(' → ')} (${files.join(', ')})`);
      return;
    }
    if (done.has(folder)) return;
    for (const next of uses.get(folder)?.keys() ?? []) follow(next, [...path, folder]);
    done.add(folder);
  };
  for (const folder of uses.keys()) follow(folder, []);
  return found;
}

export function checkImports(files: readonly string[], root: string): string[] {
  const uses: Uses = new Map();
  const broken = files
    .filter((file) => /\.tsx?$/.test(file))
    .flatMap((file) => brokenImportRules(file, readFileSync(join(root, file), 'utf8'), root, uses));
  return [...broken, ...circles(uses)];
}
