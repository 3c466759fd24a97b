// The notices that come with an installation: ours, and the licence of every package in the build.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { isNamedIn, licenceTextsIn } from './licences';

interface Package {
  readonly name: string;
  readonly version: string;
  readonly license?: string;
  readonly homepage?: string;
  readonly repository?: string | { readonly url?: string };
  readonly folder: string;
}

/** The package that a file belongs to. */
function packageOf(file: string): Package {
  for (let folder = dirname(file); folder !== dirname(folder); folder = dirname(folder)) {
    const manifest = join(folder, 'package.json');
    if (!existsSync(manifest)) continue;
    const facts = JSON.parse(readFileSync(manifest, 'utf8'));
    // Some packages hold further ones that only say how their files are to be read.
    if (facts.name && facts.version) return { ...facts, folder };
  }
  throw new Error(`No package has ${file}`);
}

const PACKAGES = fileURLToPath(new URL('../../node_modules', import.meta.url));

/** What the source maps of a build name as coming from packages. */
function packagesIn(built: string): Package[] {
  const found = new Map<string, Package>();
  const folders = new Set<string>();
  for (const name of readdirSync(built, { recursive: true, encoding: 'utf8' })) {
    if (!name.endsWith('.map')) continue;
    const { sources }: { sources: string[] } = JSON.parse(readFileSync(join(built, name), 'utf8'));
    for (const source of sources) {
      // The way there is wrong in the maps of the pages' workers.
      const inside = source.match(/node_modules\/(.+)/)?.[1];
      if (!inside) continue;
      const file = join(PACKAGES, inside);
      if (folders.has(dirname(file))) continue;
      folders.add(dirname(file));
      const owner = packageOf(file);
      found.set(`${owner.name} ${owner.version}`, owner);
    }
  }
  return [...found.values()].sort((a, b) => (a.name < b.name ? -1 : 1));
}

function describe(owner: Package, ours: string): string {
  const { name, version, license, homepage, repository, folder } = owner;
  const source = typeof repository === 'string' ? repository : repository?.url;
  const texts = licenceTextsIn(folder);
  if (texts.length === 0 && !isNamedIn(ours, name)) {
    throw new Error(
      `${name} brings no text of its licence along: add it to THIRD_PARTY_NOTICES.md`,
    );
  }
  return [`## ${name} ${version}`, license, source ?? homepage, ...texts]
    .filter(Boolean)
    .join('\n\n');
}

export function writeNotices(file: string, built: string): string {
  const ours = readFileSync(file, 'utf8').trim();
  const packages = packagesIn(built).map((owner) => describe(owner, ours));
  return `${[ours, ...packages].join('\n\n')}\n`;
}
