import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

/** Those that tell where things are. */
const DOCUMENTS = ['README.md', 'docs/where.md'];

/** Files that the documents name, or link to, and that are gone. `files` are those of the project. */
export function findLostPaths(files: readonly string[], root: string): string[] {
  const folders = new Set(files.filter((file) => file.includes('/')).map(firstFolder));
  return DOCUMENTS.flatMap((document) => {
    const text = readFileSync(join(root, document), 'utf8');
    // Other paths are told from the folder that their sentence is about.
    const named = [...text.matchAll(/`([\w-]+\/[^\s`]*)`/g)]
      .map(([, path = '']) => path)
      .filter((path) => folders.has(firstFolder(path)));
    const linked = [...text.matchAll(/\]\((?!\w+:)([^)#]+)/g)].map(([, path = '']) =>
      join(dirname(document), path),
    );
    return [...named, ...linked]
      .filter((path) => !existsSync(join(root, path)))
      .map((path) => `${document}: ${path} is gone`);
  });
}

const firstFolder = (path: string) => path.split('/', 1)[0];
