// no-i18n: lines of the log

import { mkdirSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { messageOf } from '../../../src/outsideData/messageOf';
import { sharedRun } from '../../../src/state/sharedRun';
import { replaceFile, replaceFileSync, replaceWithCopy } from '../../data/durableFiles';
import type { PlainFetch } from '../../network';
import { freshState, type HotUiState, readState } from './interfaceState';
import { type HotUiManifest, openManifest } from './manifest';
import { sha256, treeHashes } from './treeHashes';

/** Starts that a new interface gets to come up, the first included. */
const MAX_TRIES = 2;
const PARALLEL = 4;
const MANIFEST_LIMIT_MS = 15_000;
const FILE_LIMIT_MS = 120_000;
const KEPT_BAD = 20;

/** The pages as the update server has them, which take the place of the installation's own. */
export interface HotUi {
  /** Once at start, before a page is loaded. */
  boot(): void;
  /** Asks the feed; true when a newer interface waits to be swapped in. Never fails. */
  check(): Promise<boolean>;
  hasStaged(): boolean;
  /** Swaps the waiting interface in. The pages must then be loaded anew, unless it was damaged. */
  apply(): boolean;
  /** Null while the installation's own pages are shown. */
  label(): string | null;
  /** The interface came up, and is here to stay. */
  confirm(): void;
  /** It did not. True when the one before is back: the pages must be loaded anew. */
  fail(reason: string): boolean;
  /** This start was too short to tell whether it comes up: it doesn't count. */
  withdrawTry(): void;
  /** Where a page file's content lies: nothing for the installation's own, null for nowhere. */
  fileFor(path: string): string | null | undefined;
}

export interface HotUiOptions {
  readonly dir: string;
  /** The installation's own pages. */
  readonly builtinDir: string;
  /** The identity of this host build. */
  readonly shell: string;
  /** With a slash at its end. */
  readonly baseUrl: string;
  readonly publicKey: string;
  readonly fetch: PlainFetch;
  readonly log: (line: string) => void;
}

export function createHotUi(options: HotUiOptions): HotUi {
  const { dir, builtinDir, shell, baseUrl, fetch, log } = options;
  const stateFile = join(dir, 'state.json');
  const blobs = join(dir, 'blobs');
  const blobOf = (hash: string) => join(blobs, hash);
  mkdirSync(blobs, { recursive: true });

  let state = loadState();
  let ownPages: ReadonlyMap<string, string> | undefined;

  function loadState(): HotUiState {
    try {
      return readState(JSON.parse(readFileSync(stateFile, 'utf8')), shell);
    } catch {
      return freshState(shell);
    }
  }

  function change(next: Partial<HotUiState>) {
    state = { ...state, ...next };
  }

  const save = () => replaceFileSync(stateFile, JSON.stringify(state));

  /** What can't be written is decided again at the next start. */
  function trySave() {
    try {
      save();
    } catch (error) {
      log(`界面更新的记录没存上：${messageOf(error)}`);
    }
  }

  function isBuiltIn(path: string, hash: string): boolean {
    ownPages ??= treeHashes(builtinDir);
    return ownPages.get(path) === hash;
  }

  /** A power cut leaves files behind that are empty or torn. */
  function isWhole(hash: string): boolean {
    try {
      return sha256(readFileSync(blobOf(hash))) === hash;
    } catch {
      return false;
    }
  }

  function copyBuiltIn(path: string, hash: string): boolean {
    if (!isBuiltIn(path, hash)) return false;
    replaceWithCopy(join(builtinDir, path), blobOf(hash));
    return true;
  }

  const isUsable = (manifest: HotUiManifest | null): manifest is HotUiManifest =>
    manifest !== null &&
    !state.bad.includes(manifest.seq) &&
    Object.entries(manifest.files).every(
      ([path, hash]) => isWhole(hash) || copyBuiltIn(path, hash),
    );

  /** There was nothing wrong with it but its files here: it may come once more. */
  const withLost = (manifest: HotUiManifest | null) =>
    manifest && !state.bad.includes(manifest.seq) ? [...state.lost, manifest.seq] : state.lost;

  const isOnTrial = () => state.active !== null && state.trial?.seq === state.active.seq;

  function goBack() {
    change({
      active: isUsable(state.previous) ? state.previous : null,
      previous: null,
      trial: null,
    });
  }

  function takeBack({ seq }: HotUiManifest) {
    change({ bad: [...state.bad.filter((bad) => bad !== seq), seq].slice(-KEPT_BAD) });
    goBack();
  }

  function swapIn(staged: HotUiManifest) {
    // One that never came up is nothing to go back to.
    const isReplaced = state.active?.seq !== staged.seq && !isOnTrial();
    change({
      active: staged,
      previous: isReplaced ? state.active : state.previous,
      staged: null,
      trial: { seq: staged.seq, tries: 1 },
    });
    log(`换上界面 ${staged.label}`);
  }

  function cleanUp() {
    const kept = new Set(
      [state.active, state.previous, state.staged].flatMap((manifest) =>
        manifest ? Object.values(manifest.files) : [],
      ),
    );
    for (const name of readdirSync(blobs)) {
      if (kept.has(name)) continue;
      try {
        rmSync(join(blobs, name), { recursive: true, force: true });
      } catch {
        // Another program reads it (on Windows, a virus scanner): it goes next time.
      }
    }
  }

  async function fetchFile(path: string, hash: string) {
    if (isWhole(hash)) return;
    const bytes = isBuiltIn(path, hash)
      ? await readFile(join(builtinDir, path))
      : await download(path, hash);
    if (sha256(bytes) !== hash) throw new Error(`${path} 内容和清单对不上`);
    await replaceFile(blobOf(hash), bytes);
  }

  async function download(path: string, hash: string): Promise<Uint8Array> {
    const signal = AbortSignal.timeout(FILE_LIMIT_MS);
    const answer = await fetch(`${baseUrl}blobs/${hash}`, { signal });
    if (!answer.ok) throw new Error(`下载 ${path} 失败：HTTP ${answer.status}`);
    return new Uint8Array(await answer.arrayBuffer());
  }

  function isNew({ seq }: HotUiManifest): boolean {
    const newest = Math.max(state.maxSeq, state.active?.seq ?? 0, state.staged?.seq ?? 0);
    if (seq < newest) log(`界面清单 ${seq} 比见过的旧，跳过`);
    const isLost = seq === newest && state.lost.includes(seq);
    return !state.bad.includes(seq) && (seq > newest || isLost);
  }

  async function look(): Promise<boolean> {
    const answer = await fetch(`${baseUrl}${shell}/manifest.json`, {
      signal: AbortSignal.timeout(MANIFEST_LIMIT_MS),
    });
    if (answer.status === 404) return false;
    if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
    const manifest = openManifest(await answer.json(), options.publicKey, shell);
    if (!manifest) {
      log('界面清单验签或格式不对，跳过');
      return false;
    }
    if (!isNew(manifest)) return state.staged !== null;
    const { seq, label } = manifest;
    const files = Object.entries(manifest.files);
    if (!state.active && !state.staged && files.every((file) => isBuiltIn(...file))) {
      change({ maxSeq: seq });
      save();
      return false;
    }
    // Files with the same content are one.
    const wanted = [...new Map(files.map(([path, hash]) => [hash, path]))];
    for (let first = 0; first < wanted.length; first += PARALLEL) {
      const batch = wanted.slice(first, first + PARALLEL);
      const results = await Promise.allSettled(batch.map(([hash, path]) => fetchFile(path, hash)));
      const failed = results.find(({ status }) => status === 'rejected');
      if (failed?.status === 'rejected') throw failed.reason;
    }
    change({
      staged: manifest,
      maxSeq: Math.max(state.maxSeq, seq),
      lost: state.lost.filter((lost) => lost !== seq),
    });
    save();
    cleanUp();
    log(`界面 ${label} 下好了，等空闲换上`);
    return true;
  }

  return {
    boot() {
      const stored = state;
      const { active, trial } = stored;
      if (active && trial && isOnTrial()) {
        if (trial.tries >= MAX_TRIES) {
          log(`界面 ${active.label} 连着 ${trial.tries} 次没起来，退回上一版`);
          takeBack(active);
        } else {
          change({ trial: { ...trial, tries: trial.tries + 1 } });
        }
      }
      if (state.active && !isUsable(state.active)) {
        change({ lost: withLost(state.active) });
        goBack();
      }
      if (isUsable(state.staged)) swapIn(state.staged);
      else if (state.staged) change({ lost: withLost(state.staged), staged: null });
      // Unsaved, a failing interface would have its first start again and again.
      if (state !== stored) save();
      cleanUp();
    },
    check: sharedRun(() =>
      look().catch((error: unknown) => {
        log(`查界面更新失败：${messageOf(error)}`);
        return state.staged !== null;
      }),
    ),
    hasStaged: () => state.staged !== null,
    apply() {
      const { staged } = state;
      const canShow = isUsable(staged);
      if (canShow) swapIn(staged);
      else change({ lost: withLost(staged), staged: null });
      trySave();
      return canShow;
    },
    label: () => state.active?.label ?? null,
    confirm() {
      if (!isOnTrial()) return;
      change({ trial: null });
      trySave();
    },
    fail(reason) {
      const { active } = state;
      if (!active || !isOnTrial()) return false;
      log(`界面 ${active.label} 没起来（${reason}），退回上一版`);
      takeBack(active);
      trySave();
      return true;
    },
    withdrawTry() {
      const { trial } = state;
      if (!trial || !isOnTrial()) return;
      change({ trial: { ...trial, tries: trial.tries - 1 } });
      trySave();
    },
    fileFor(path) {
      if (!state.active) return undefined;
      const { files } = state.active;
      const hash = Object.hasOwn(files, path) ? files[path] : undefined;
      return hash === undefined ? null : blobOf(hash);
    },
  };
}
