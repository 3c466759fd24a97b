import type { UpdateState } from '../../../src/bridge/channels/app';
import { isRecord } from '../../../src/outsideData/checks';
import type { PlainFetch } from '../../network';
import { FEEDS, feedSystemOf } from './feeds';
import { verifyInstaller } from './installerSig';
import type { InstallerUpdater } from './installerUpdater';
import { outdated } from './outdated';
import { MANUAL_ONLY, reasonOf } from './updateReason';

const FIRST_CHECK_MS = 30_000;
const CHECK_EVERY_MS = 3_600_000;
const AUTO_CHECK_GAP_MS = 900_000;
/** So that the page can still say what happens. */
const INSTALL_DELAY_MS = 600;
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

  let busy: 'idle' | 'downloading' | 'installing' = 'idle';
  /** The user asked, and nothing has answered yet. */
  let asked = false;
  /** The user follows this download. */
  let isWatched = false;
  let downloading: string | undefined;
  let percent = 0;
  let ready: string | undefined;
  /** The newest that the feed has. */
  let newest: string | undefined;
  /** Why the last update didn't come. */
  let failure: string | undefined;
  /** What is ready could not be installed. */
  let isStuck = false;
  let notes: string | undefined;
  /** Older builds than this one must be updated. */
  let minimum: string | undefined;
  let polledAt = 0;
  let installTimer: NodeJS.Timeout | undefined;

  const isAsked = () => asked && { asked: true as const };
  function takeAsked() {
    const mark = isAsked();
    asked = false;
    return mark;
  }

  /** Why the learner has to get the required version by hand. */
  function hindrance(version: string): string | undefined {
    if (!canUpdateItself) return MANUAL_ONLY;
    if (failure !== undefined) return `更新没成功：${failure}`;
    const isMissing = newest !== undefined && outdated(newest, version);
    return isMissing ? `这个版本太旧了，要更新到 ${version}` : undefined;
  }

  function tellMustUpdate() {
    if (minimum === undefined) return;
    // A restart is all that is missing.
    if (ready !== undefined && !outdated(ready, minimum) && !isStuck) return;
    const error = hindrance(minimum);
    const state = { kind: 'mustUpdate', version: minimum, url: latestInstaller } as const;
    send(error === undefined ? state : { ...state, error });
  }

  function found(version: string) {
    newest = version;
    if (!isStuck) failure = undefined;
  }

  function fail(error: unknown) {
    const reason = reasonOf(error, platform);
    const isShown = asked || busy === 'installing' || (busy === 'downloading' && isWatched);
    asked = false;
    isStuck ||= busy === 'installing';
    busy = 'idle';
    failure = reason;
    clearTimeout(installTimer);
    send({ kind: 'failed', reason, ...(isShown && { asked: true }) });
    tellMustUpdate();
  }

  async function fetchFromFeed(name: string, limitMs: number) {
    const signal = AbortSignal.timeout(limitMs);
    const answer = await deps.fetch(feed + name, { signal });
    return answer.ok ? await answer.text() : undefined;
  }

  /** The server may say which builds are too old to go on. */
  async function readGate() {
    const text = await fetchFromFeed('gate.json', GATE_LIMIT_MS);
    const gate: unknown = text && JSON.parse(text);
    const section = isRecord(gate) ? gate[system] : undefined;
    if (!isRecord(section)) return;
    if (typeof section.notes === 'string') notes = section.notes;
    const { minVersion } = section;
    if (typeof minVersion !== 'string' || !outdated(running, minVersion)) return;
    minimum = minVersion;
    tellMustUpdate();
  }
  // Without an answer the application goes on as it is.
  const runGate = () => void readGate().catch(() => {});

  function look() {
    if (canUpdateItself) installer.check();
    runGate();
  }

  function poll() {
    polledAt = Date.now();
    look();
  }

  installer.start({
    feed,
    isAutomatic: platform !== 'win32' || installer.asksBeforeInstalling,
    checkInstaller: (file) =>
      verifyInstaller({
        file,
        version: downloading,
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
        downloading = version;
        busy = 'downloading';
        percent = 0;
        isWatched = asked;
        send({ kind: 'downloading', version, percent, ...takeAsked() });
      },
      progress(exact) {
        percent = Math.round(exact);
        if (downloading !== undefined) send({ kind: 'downloading', version: downloading, percent });
      },
      downloaded(version) {
        ready = version;
        busy = 'idle';
        send({ kind: 'ready', version, ...(notes !== undefined && { notes }) });
        tellMustUpdate();
      },
      failed: fail,
    },
  });
  if (platform === 'win32' && !installer.asksBeforeInstalling) {
    console.warn('[Tessaline] 安装包验不了签名，Windows 上不自动更新整个应用');
  }
  const firstPoll = setTimeout(poll, FIRST_CHECK_MS);
  const polls = setInterval(poll, CHECK_EVERY_MS);

  return {
    check() {
      asked = true;
      if (!canUpdateItself) {
        asked = false;
        runGate();
      } else if (busy === 'installing') {
        asked = false;
      } else if (ready !== undefined) {
        send({ kind: 'ready', version: ready, ...takeAsked() });
        runGate();
      } else if (busy === 'downloading' && downloading !== undefined) {
        isWatched = true;
        send({ kind: 'downloading', version: downloading, percent, ...takeAsked() });
      } else {
        look();
      }
    },
    install() {
      if (ready === undefined || busy === 'installing') return;
      busy = 'installing';
      send({ kind: 'installing', version: ready });
      installTimer = setTimeout(() => {
        installTimer = setTimeout(
          () => fail('没能重启安装，可以退出 Tessaline 再打开'),
          INSTALL_STUCK_MS,
        );
        try {
          installer.quitAndInstall();
        } catch (error) {
          fail(error);
        }
      }, INSTALL_DELAY_MS);
    },
    onFocus() {
      if (Date.now() - polledAt >= AUTO_CHECK_GAP_MS) poll();
    },
    close() {
      clearTimeout(firstPoll);
      clearInterval(polls);
    },
  };
}
