// Fills the folder that the update server gives out.
import { copyFileSync, mkdirSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import {
  installerSigMessage,
  sha512Of,
  sigNameFor,
} from '../../main/updates/application/installerSignature';
import { FEEDS } from '../../main/updates/application/updateServer';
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

/** Makes what `npm run package` has packed on Linux the newest version. */
export async function publishArchive(
  published: { readonly feed: string; readonly archive: string; readonly version: string },
  key: ReleaseKey,
): Promise<void> {
  const { archive, version } = published;
  const { folder: system, latestInstaller } = FEEDS.linux;
  const folder = join(published.feed, 'desktop', system);
  const name = `Tessaline-${version}.tar.gz`;
  const file = join(folder, name);
  mkdirSync(folder, { recursive: true });
  copyFileSync(archive, file);
  copyFileSync(archive, join(folder, latestInstaller));
  await signInstaller({ file, version }, key);
  const sha512 = Buffer.from(await sha512Of(file), 'hex').toString('base64');
  // Last, when everything that it names is there.
  write(
    join(folder, 'latest-linux.yml'),
    `version: ${version}
files:
  - url: ${name}
    sha512: ${sha512}
    size: ${statSync(file).size}
path: ${name}
sha512: ${sha512}
`,
  );
}
