// The texts of licences: most packages bring theirs along, the others' stand in THIRD_PARTY_NOTICES.md.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

const LICENCE = /^(?:licen[cs]e|notice|copying|copyright)/i;

export const licenceTextsIn = (folder: string): readonly string[] =>
  readdirSync(folder, { withFileTypes: true })
    .filter((entry) => entry.isFile() && LICENCE.test(entry.name))
    .map((entry) => readFileSync(join(folder, entry.name), 'utf8').trim());

export const isNamedIn = (notices: string, name: string): boolean =>
  notices.includes(`\`${name}\``);

/** As Node would find it. */
export function findPackage(name: string, from: string): string | undefined {
  const folder = join(from, 'node_modules', name);
  if (existsSync(join(folder, 'package.json'))) return folder;
  return from === dirname(from) ? undefined : findPackage(name, dirname(from));
}

/** What a package needs to run, with all that this needs in turn: folders and names. */
function packagesNeededBy(folder: string, known = new Map<string, string>()) {
  const { dependencies = {} } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  for (const name of Object.keys(dependencies)) {
    const found = findPackage(name, folder);
    if (!found || known.has(found)) continue;
    known.set(found, name);
    packagesNeededBy(found, known);
  }
  return known;
}

/** Packages that may be shipped and whose licence no text says. */
export function findUnlicensed(root: string): readonly string[] {
  const notices = readFileSync(join(root, 'THIRD_PARTY_NOTICES.md'), 'utf8');
  return [...packagesNeededBy(root)].flatMap(([folder, name]) =>
    licenceTextsIn(folder).length === 0 && !isNamedIn(notices, name) ? [name] : [],
  );
}
