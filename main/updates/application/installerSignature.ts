import { createHash } from 'node:crypto';
import { createReadStream } from 'node:fs';
import { pipeline } from 'node:stream/promises';
import { messageOf } from '../../../src/outsideData/messageOf';
import { isSignedBy } from '../updateSignature';

/** Sets installers apart from everything else that the same key signs. */
const PURPOSE = 'tessaline-win-installer';

/** The signature's name, beside the installer. */
export const sigNameFor = (version: string): string => `Tessaline-Setup-${version}.exe.sig`;

/** What is signed. `sha512` is the installer's, in lowercase hexadecimal digits. */
export const installerSigMessage = (version: string, sha512: string): string =>
  `${PURPOSE}\n${version}\n${sha512}`;

export async function sha512Of(file: string): Promise<string> {
  const hash = createHash('sha512');
  await pipeline(createReadStream(file), hash);
  return hash.digest('hex');
}

/** Null when the installer may run, else the reason for the user. */
export async function verifyInstaller(installer: {
  readonly file: string;
  /** Unknown while nothing is being downloaded. */
  readonly version: string | undefined;
  readonly publicKeySpkiB64: string;
  /** The text beside the installers; nothing when there is none. */
  readonly fetchSig: (name: string) => Promise<string | null | undefined>;
}): Promise<string | null> {
  const { file, version, publicKeySpkiB64, fetchSig } = installer;
  if (!version) return '不知道下的是哪个版本';
  const name = sigNameFor(version);
  try {
    const signature = (await fetchSig(name).catch(() => undefined))?.trim();
    if (!signature) return `取不到 ${name}`;
    const message = installerSigMessage(version, await sha512Of(file));
    return isSignedBy(publicKeySpkiB64, message, signature) ? null : '安装包和签名对不上';
  } catch (error) {
    return `验签出错：${messageOf(error)}`;
  }
}
