import { isRecord } from '../../../src/outsideData/checks';
import { isSignedBy } from '../updateSignature';

/** One published interface: every file of the pages folder, by its content. */
export interface HotUiManifest {
  /** Of two interfaces the higher one is the newer. */
  readonly seq: number;
  /** The host build that it was made for. */
  readonly shell: string;
  /** Shown after the version. */
  readonly label: string;
  /** Relative path to SHA-256. */
  readonly files: Readonly<Record<string, string>>;
}

const HASH = /^[0-9a-f]{64}$/;
const ENTRIES = ['ui/index.html', 'background/index.html'];
const LONGEST_PATH = 400;

/** Whether a path stays below the folder it is relative to, on every system. */
const isSafeRel = (path: string): boolean =>
  path.length <= LONGEST_PATH &&
  !/[\\\0]/.test(path) &&
  path.split('/').every((part) => part !== '' && part !== '.' && part !== '..');

const areFiles = (files: unknown): files is Readonly<Record<string, string>> =>
  isRecord(files) &&
  ENTRIES.every((entry) => Object.hasOwn(files, entry)) &&
  Object.entries(files).every(
    ([path, hash]) => isSafeRel(path) && typeof hash === 'string' && HASH.test(hash),
  );

/** Null for what is no interface of this host build. */
export function readManifest(value: unknown, shell: string): HotUiManifest | null {
  if (!isRecord(value)) return null;
  const { seq, label, files } = value;
  if (typeof seq !== 'number' || !Number.isFinite(seq)) return null;
  if (value.shell !== shell || typeof label !== 'string' || !areFiles(files)) return null;
  return { seq, shell, label, files };
}

/** Null unless our key signed it for this host build. */
export function openManifest(
  signed: unknown,
  publicKey: string,
  shell: string,
): HotUiManifest | null {
  if (!isRecord(signed)) return null;
  const { payload, sig } = signed;
  if (typeof payload !== 'string' || typeof sig !== 'string') return null;
  try {
    return isSignedBy(publicKey, payload, sig) ? readManifest(JSON.parse(payload), shell) : null;
  } catch {
    return null;
  }
}
