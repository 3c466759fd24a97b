// Fills the folder that the update server gives out.
import { execFileSync } from 'node:child_process';
import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import {
  installerSigMessage,
  sha512Of,
  sigNameFor,
} from '../../main/updates/application/installerSig';
import { shellIdOf, treeHashes } from '../../main/updates/interface/treeHashes';
import type { ReleaseKey } from './releaseKey';

function write(file: string, content: string) {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
}

export interface PublishedInterface {
  readonly feed: string;
  /** The built pages. */
  readonly pages: string;
  /** The host code of the installations that they are for, exactly as installed. */
  readonly host: string;
  readonly platform: NodeJS.Platform;
  /** Higher than any before. */
  readonly seq: number;
  readonly label: string;
}

/** Gives the installations of one host build new pages. */
export function publishInterface(published: PublishedInterface, key: ReleaseKey): void {
  const { pages, seq, label } = published;
  const folder = join(published.feed, 'desktop/ui');
  const shell = shellIdOf(published.host, published.platform);
  const hashes = treeHashes(pages);
  mkdirSync(join(folder, 'blobs'), { recursive: true });
  for (const [path, hash] of hashes) copyFileSync(join(pages, path), join(folder, 'blobs', hash));
  const payload = JSON.stringify({ seq, shell, label, files: Object.fromEntries(hashes) });
  // Last, when everything that it lists is there.
  write(join(folder, shell, 'manifest.json'), JSON.stringify({ payload, sig: key.sign(payload) }));
}

/** Signs an installer for Windows; the signature goes beside it on the server. */
export async function signInstaller(
  { file, version, folder = dirname(file) }: { file: string; version: string; folder?: string },
  key: ReleaseKey,
): Promise<void> {
  const message = installerSigMessage(version, await sha512Of(file));
  write(join(folder, sigNameFor(version)), `${key.sign(message)}\n`);
}

/** Packs the folder of an application that runs on an installed Chromium, and makes it the newest. */
export async function publishFolder(
  published: { readonly feed: string; readonly folder: string; readonly version: string },
  key: ReleaseKey,
): Promise<void> {
  const { version } = published;
  const folder = join(published.feed, 'desktop/mac');
  const name = `Tessaline-${version}.tar.gz`;
  const file = join(folder, name);
  mkdirSync(folder, { recursive: true });
  execFileSync('tar', ['-czf', file, '-C', published.folder, '.']);
  await signInstaller({ file, version }, key);
  const sha512 = Buffer.from(await sha512Of(file), 'hex').toString('base64');
  const size = readFileSync(file).length;
  write(
    join(folder, 'latest-mac.yml'),
    `version: ${version}
files:
  - url: ${name}
    sha512: ${sha512}
    size: ${size}
path: ${name}
sha512: ${sha512}
`,
  );
}
