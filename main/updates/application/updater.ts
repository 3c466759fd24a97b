/*
 * Sends the page the steps of an update as UpdateState messages, built from the installer's events
 * and from a gate file on the same feed. A look, started by the user or through lookForVersions,
 * asks both. Their answers come in either order and meet in the shared outcome and gate, from
 * which tellMustUpdate works out whether an update is demanded. The flag asked carries a user's
 * request over to the event that answers it. Installing needs a version in outcome.ready, which
 * the downloaded event puts there.
 */
import type { UpdateState } from '../../../src/bridge/channels/app';
import type { PlainFetch } from '../../network';
import type { InstallerUpdater } from './downloadAndInstall';
import { verifyInstaller } from './installerSignature';
import { lookForVersions } from './lookForVersions';
import { type Gate, mustUpdate, type Outcome, readGate } from './mustUpdate';
import { NOT_RESTARTED, reasonOf } from './updateErrors';
import { FEEDS, feedSystemOf } from './updateServer';

/** So that the page can still say what happens. */
const INSTALL_DELAY_MS = 600;
/**
 * Counts from just before quitAndInstall is called: a process that still runs when it ends reports
 * NOT_RESTARTED.
 */
const INSTALL_STUCK_MS = 30_000;
const GATE_LIMIT_MS = 8_000;
const SIGNATURE_LIMIT_MS = 15_000;

export interface Updater {
  /** The user asks. */
  check(): void;
  install(): void;
  /** The user comes back to the application. */
  onFocus(): void;
  /** Looks for nothing more. */
  close(): void;
}

export interface UpdaterDeps {
  readonly installer: InstallerUpdater;
  readonly platform: NodeJS.Platform;
  /** The running build's. */
  readonly version: string;
  /** It was made by an installer, and so knows where updates go. */
  readonly canUpdateItself: boolean;
  readonly updateUrl: string;
  readonly publicKey: string;
  readonly fetch: PlainFetch;
}

/** Keeps a packaged build current, and reports every step. */
export function startUpdater(send: (state: UpdateState) => void, deps: UpdaterDeps): Updater {
  const { installer, platform, version: running, canUpdateItself } = deps;
  const system = feedSystemOf(platform);
  const feed = `${deps.updateUrl}/desktop/${FEEDS[system].folder}/`;
  const latestInstaller = feed + FEEDS[system].latestInstaller;

  // Both downloaded and fail lead back to idle, so a failed install can be tried again while
  // outcome.ready is still set.
  let busy: 'idle' | 'downloading' | 'installing' = 'idle';
  /** The last one that was found. `isWatched`: the user follows it. */
  let download: { readonly version: string; percent: number; isWatched: boolean } | undefined;
  /** The user asked, and nothing has answered yet. */
  let asked = false;
  let outcome: Outcome = {};
  let gate: Gate = {};
  let installTimer: NodeJS.Timeout | undefined;

  // Spreading false adds no field, so a message nobody asked for has no asked at all.
  const isAsked = () => asked && { asked: true as const };
  function takeAsked() {
    const mark = isAsked();
    asked = false;
    return mark;
  }

  function tellMustUpdate() {
    if (gate.minimum === undefined) return;
    const state = mustUpdate(gate.minimum, outcome, { url: latestInstaller, canUpdateItself });
    if (state) send(state);
  }

  // Finding a version wipes the last failure, unless an install got stuck: that failure is kept
  // through later looks.
  function found(version: string) {
    const { failure, isStuck } = outcome;
    outcome = { ...outcome, newest: version, failure: isStuck ? failure : undefined };
  }

  function tellDownload(mark: false | { readonly asked: true } = false) {
    if (!download) return;
    const { version, percent } = download;
    send({ kind: 'downloading', version, percent, ...mark });
  }

  function fail(error: unknown) {
    const reason = reasonOf(error, platform);
    // Must be worked out before asked and busy are reset below, since both decide whether the
    // failure is marked as the user's.
    const isShown =
      asked || busy === 'installing' || (busy === 'downloading' && download?.isWatched);
    asked = false;
    const isStuck = outcome.isStuck || busy === 'installing';
    outcome = { ...outcome, failure: reason, isStuck };
    busy = 'idle';
    // When quitAndInstall throws, the stuck timer is already running and would report a second
    // failure.
    clearTimeout(installTimer);
    send({ kind: 'failed', reason, ...(isShown && { asked: true }) });
    tellMustUpdate();
  }

  // An HTTP error gives undefined, while a broken connection or a timeout rejects, so callers have
  // to cope with both.
  async function fetchFromFeed(name: string, limitMs: number) {
    const signal = AbortSignal.timeout(limitMs);
    const answer = await deps.fetch(feed + name, { signal });
    return answer.ok ? await answer.text() : undefined;
  }

  async function askGate() {
    const text = await fetchFromFeed('gate.json', GATE_LIMIT_MS);
    const told = text ? readGate(text, system, running) : {};
    // After an empty body or an HTTP error told has no fields, so a minimum learned earlier stays
    // in force.
    gate = { ...gate, ...told };
    if (told.minimum !== undefined) tellMustUpdate();
  }
  // Without an answer the application goes on as it is.
  const runGate = () => void askGate().catch(() => {});

  function look() {
    if (canUpdateItself) installer.check();
    runGate();
  }

  installer.start({
    feed,
    isAutomatic: platform !== 'win32' || installer.asksBeforeInstalling,
    checkInstaller: (file) =>
      verifyInstaller({
        file,
        version: download?.version,
        publicKeySpkiB64: deps.publicKey,
        fetchSig: (name) => fetchFromFeed(name, SIGNATURE_LIMIT_MS),
      }),
    events: {
      checking: () => send({ kind: 'checking', ...isAsked() }),
      notAvailable(version) {
        found(version);
        send({ kind: 'latest', version, ...takeAsked() });
        tellMustUpdate();
      },
      available(version) {
        found(version);
        busy = 'downloading';
        // Reads asked before takeAsked clears it on the next line. The download stays watched
        // after the mark is spent.
        download = { version, percent: 0, isWatched: asked };
        tellDownload(takeAsked());
      },
      progress(exact) {
        if (download) download.percent = Math.round(exact);
        tellDownload();
      },
      downloaded(version) {
        outcome = { ...outcome, ready: version };
        busy = 'idle';
        send({ kind: 'ready', version, ...(gate.notes !== undefined && { notes: gate.notes }) });
        tellMustUpdate();
      },
      failed: fail,
    },
  });
  if (platform === 'win32' && !installer.asksBeforeInstalling) {
    console.warn('[Tessaline] 安装包验不了签名，Windows 上不自动更新整个应用');
  }
  const { onFocus, close } = lookForVersions(look);

  return {
    check() {
      // Branches that don't ask the installer must spend or drop the mark, or a later background
      // event would pass for the user's answer.
      asked = true;
      if (!canUpdateItself) {
        asked = false;
        runGate();
      } else if (busy === 'installing') {
        asked = false;
      } else if (outcome.ready !== undefined) {
        send({ kind: 'ready', version: outcome.ready, ...takeAsked() });
        runGate();
      } else if (busy === 'downloading' && download) {
        download.isWatched = true;
        tellDownload(takeAsked());
      } else {
        look();
      }
    },
    install() {
      const { ready } = outcome;
      if (ready === undefined || busy === 'installing') return;
      busy = 'installing';
      send({ kind: 'installing', version: ready });
      // The handle holds the delay first and the stuck timer after it, so fail clears whichever is
      // pending.
      installTimer = setTimeout(() => {
        installTimer = setTimeout(() => fail(NOT_RESTARTED), INSTALL_STUCK_MS);
        try {
          installer.quitAndInstall();
        } catch (error) {
          fail(error);
        }
      }, INSTALL_DELAY_MS);
    },
    onFocus,
    close,
  };
}
