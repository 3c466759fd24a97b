// Signs what installed applications are to take, and lays it out as the update server's folder:
//   tsx tools/release.ts key ~/tessaline.pem                       makes a key, and shows its public half
//   tsx tools/release.ts interface FEED PAGES HOST SYSTEM SEQ NAME new pages for one host build
//   tsx tools/release.ts installer FILE VERSION                    the signature beside a Windows installer
//   tsx tools/release.ts archive FEED FILE VERSION                 the archive for Linux
// The last three sign with the key that TESSALINE_RELEASE_KEY names.
import { publishArchive, publishInterface, signInstaller } from './release/publish';
import { createReleaseKey, readReleaseKey } from './release/releaseKey';

const [task, ...args] = process.argv.slice(2);

function key() {
  const { TESSALINE_RELEASE_KEY: file } = process.env;
  if (!file) throw new Error('TESSALINE_RELEASE_KEY names no key file');
  return readReleaseKey(file);
}

function take(count: number): string[] {
  if (args.length !== count)
    throw new Error(`"${task}" takes ${count} values, see tools/release.ts`);
  return args;
}

switch (task) {
  case 'key': {
    const [file = ''] = take(1);
    console.log(`updatePublicKey: ${createReleaseKey(file).publicKey}`);
    break;
  }
  case 'interface': {
    const [feed = '', pages = '', host = '', system = '', seq = '', label = ''] = take(6);
    if (!['win32', 'darwin', 'linux'].includes(system))
      throw new Error(`No such system: ${system}`);
    if (!Number.isFinite(Number(seq))) throw new Error(`No number: ${seq}`);
    const platform = system as NodeJS.Platform;
    publishInterface({ feed, pages, host, platform, seq: Number(seq), label }, key());
    break;
  }
  case 'installer': {
    const [file = '', version = ''] = take(2);
    await signInstaller({ file, version }, key());
    break;
  }
  case 'archive': {
    const [feed = '', archive = '', version = ''] = take(3);
    await publishArchive({ feed, archive, version }, key());
    break;
  }
  default:
    throw new Error('Say what to release: key, interface, installer or archive');
}
