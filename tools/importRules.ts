// Which rooms may know which. A broken rule is a lint error.
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';

interface Room {
  /** Path prefix of the files the rule is about; the longest match counts. */
  readonly files: string;
  /** Folders of ours that these files may import from. */
  readonly may: readonly string[];
  /** Packages and platform modules that these files may not import. */
  readonly never?: RegExp;
}

const NODE = /^node:|^electron$/;

const ROOMS: readonly Room[] = [
  { files: 'src/', may: ['src/'], never: /^node:|^electron$|^react/ },
  { files: 'src/data/', may: ['src/'], never: /^electron$|^react/ },
  { files: 'src/ui/', may: ['src/'], never: NODE },
  { files: 'main/', may: ['main/', 'src/'], never: /^react/ },
  {
    files: 'page-scripts/',
    may: [
      'page-scripts/',
      'src/bridge/',
      'src/core/',
      'src/adapters/',
      'src/features/',
      'src/state/',
      'src/outsideData/',
      'src/ui/',
      'src/i18n/',
    ],
    never: /^node:|^react/,
  },
  { files: 'pages/background/', may: ['pages/background/', 'src/'], never: NODE },
  { files: 'pages/tokenizer/', may: ['pages/tokenizer/', 'src/'], never: NODE },
  { files: 'pages/ui/', may: ['pages/ui/', 'src/'], never: NODE },
  { files: 'chromium-desktop/', may: ['chromium-desktop/'], never: /^react/ },
];

/** Inside the application page: each row may use the rows above it, and its own. */
const PAGE_LAYERS: readonly (readonly string[])[] = [
  ['kit', 'stores'],
  ['session', 'drills', 'wordCard', 'subscriptions', 'listening', 'transcription', 'cards'],
  ['study', 'shows'],
  ['frame'],
  [
    'local',
    'article',
    'reader',
    'youtube',
    'books',
    'discover',
    'saved',
    'share',
    'search',
    'lens',
    'float',
    'settings',
    'account',
    'sidebar',
    'welcome',
  ],
  ['app'],
];

/** Folders inside a room that outsiders enter by an index of their own: only pages can run them. */
const SIDE_DOORS: readonly string[] = ['src/i18n/dom'];

const IMPORT =
  /^\s*(?:import|export)\s(?:[^'"]*?\sfrom\s)?\s*['"]([^'"]+)['"]|\bimport\(\s*['"]([^'"]+)['"]/gm;

const isTest = (file: string) => /\.test\.tsx?$/.test(file);

function layerOf(file: string): number {
  const folder = file.match(/^pages\/ui\/([^/]+)\//)?.[1];
  return folder ? PAGE_LAYERS.findIndex((layer) => layer.includes(folder)) : -1;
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

function brokenImportRules(file: string, text: string, root: string): string[] {
  const room = ROOMS.filter((candidate) => file.startsWith(candidate.files)).sort(
    (a, b) => b.files.length - a.files.length,
  )[0];
  if (!room) return [];
  const broken: string[] = [];
  for (const match of text.matchAll(IMPORT)) {
    const source = match[1] ?? match[2] ?? '';
    // A worker's address is no import of its code.
    if (source.endsWith('?worker&url')) continue;
    if (!source.startsWith('.')) {
      if (!isTest(file) && room.never?.test(source)) broken.push(`may not import "${source}"`);
      continue;
    }
    const target = normalize(join(dirname(file), source)).replaceAll('\\', '/');
    if (isTest(file)) continue;
    if (!room.may.some((folder) => `${target}/`.startsWith(folder))) {
      broken.push(`${room.files} may not import from ${target}`);
      continue;
    }
    const closed = closedRoomBetween(file, target, root);
    if (closed && target !== closed && target !== `${closed}/index`) {
      broken.push(`${target} is private: use ${closed}`);
    }
    const [from, to] = [layerOf(file), layerOf(`${target}/`)];
    if (from >= 0 && to > from) broken.push(`${target} stands above this room`);
  }
  return broken.map((rule) => `${file}: ${rule}`);
}

export function checkImports(files: readonly string[], root: string): string[] {
  return files
    .filter((file) => /\.tsx?$/.test(file))
    .flatMap((file) => brokenImportRules(file, readFileSync(join(root, file), 'utf8'), root));
}
