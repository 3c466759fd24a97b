/*
 * Downloads the rules file, has it opened and self-tested, and stores it when it is newer than
 * what is in use. `check` first decides whether a look is due; if not, it answers from storage.
 * Otherwise `update` reads the stored state, marks it as `checking`, runs `download` and writes
 * the outcome as the new status. Failures become a status with a reason, and the rules in use stay
 * as they were. Storage holds the pack and the status between runs; just the time of the last
 * forced check lives in memory.
 */
import { isRecord } from '../../outsideData/checks';
import { messageOf } from '../../outsideData/messageOf';
import { sharedRun } from '../../state/sharedRun';
import { withTimeout } from '../../state/withTimeout';
import type { RulesChecks } from './rulesDocument';
import { isRulesRevUsable, openRulesEnvelope } from './rulesFile';
import { selfTestInWorker } from './selfTestInWorker';
import {
  type ActiveRules,
  RULES_ENGINE,
  type RulesInfo,
  type RulesStatus,
  readActiveRules,
  readBadRev,
  rulesActive,
  rulesBadRev,
  rulesStatus,
} from './storedRules';
import { AFTER_FAILURE_MS, LOOK_EVERY_MS, WHEN_ASKED_MS } from './whenToLookForRules';

export interface RulesUpdater {
  /** Looks for newer rules unless it did so a short while ago, and tells how things stand. */
  check(options: { readonly force: boolean }): Promise<RulesStatus>;
}

/**
 * Covers the whole download, body included, not just the first response.
 */
const FETCH_LIMIT_MS = 15_000;
/**
 * Counted in string units, not bytes.
 */
const MAX_LENGTH = 2_000_000;

/** What became of a download: nothing newer, a stored new pack, or a failure with its reason. */
type Outcome =
  | { readonly state: 'ok'; readonly stored?: ActiveRules }
  | { readonly state: 'offline' | 'rejected'; readonly reason: string };

export function createRulesUpdater({
  url,
  keys,
  bundled,
  now = Date.now,
  fetch = globalThis.fetch,
  selfTest = selfTestInWorker,
}: {
  /** Base address of the product's API server. */
  readonly url: string;
  readonly keys: Readonly<Record<string, string>>;
  readonly bundled: RulesInfo;
  readonly now?: () => number;
  readonly fetch?: typeof globalThis.fetch;
  readonly selfTest?: (checks: RulesChecks) => Promise<void>;
}): RulesUpdater {
  // Kept per updater and not stored, so a new updater lets its first forced check through.
  let forcedAt: number | undefined;

  /** What the pages work with now. Unreadable items count as missing. */
  async function readState() {
    // Each read has its own `catch`, so one unreadable item does not take the other two with it.
    const [active, status, badRev] = await Promise.all(
      [rulesActive, rulesStatus, rulesBadRev].map((item) => item.getValue().catch(() => null)),
    );
    const bad = readBadRev(badRev);
    const pack = readActiveRules(active, bad, bundled);
    // `readActiveRules` leaves the inside of `checks` open, so the two parts needed here are
    // looked at again. A pack with `rules: {}` counts as missing, and the bundled rules are
    // reported.
    const isWhole = pack && Array.isArray(pack.checks.rules) && isRecord(pack.checks.categories);
    const { rev, publishedAt, summary } = isWhole ? pack : bundled;
    const source = isWhole ? 'online' : 'bundled';
    return {
      serving: { rev, publishedAt, summary, source } as const,
      status: readStatus(status),
      badRev: bad,
    };
  }

  // Returns the status even when it could not be stored, so the caller still learns the outcome of
  // this check.
  async function writeStatus(status: RulesStatus): Promise<RulesStatus> {
    try {
      await rulesStatus.setValue(status);
    } catch (error) {
      console.warn('[Tessaline] 口语规则状态没有写上：', error);
    }
    return status;
  }

  const update = sharedRun(async (): Promise<RulesStatus> => {
    const { serving, status, badRev } = await readState();
    const updatedAt = status?.updatedAt ?? null;
    // `checkedAt` is set before the download, so an unforced check in the meantime finds a recent
    // look and does not start from the stale time.
    await writeStatus({ state: 'checking', ...serving, checkedAt: now(), updatedAt });

    // `status` was read before the line above replaced it, so its revision can be higher than the
    // one being served. If pack 5 was marked bad and the bundled revision is 1, `minRev` is still
    // 5.
    const minRev = Math.max(status?.rev ?? 0, serving.rev, bundled.rev);
    const outcome = await download(minRev, badRev);
    // Taken again, because the download and the self-test take time; the pause until the next look
    // counts from their end.
    const checkedAt = now();
    if (outcome.state === 'ok') {
      // Nothing newer: `updatedAt` keeps the time of the last stored pack, and just `checkedAt`
      // moves.
      if (!outcome.stored) return writeStatus({ state: 'ok', ...serving, checkedAt, updatedAt });
      const { rev, publishedAt, summary } = outcome.stored;
      return writeStatus({
        state: 'ok',
        rev,
        publishedAt,
        summary,
        source: 'online',
        checkedAt,
        updatedAt: checkedAt,
      });
    }
    const { state, reason } = outcome;
    if (state === 'rejected') console.warn('[Tessaline] 新版口语规则没通过检查：', reason);
    return writeStatus({ state, ...serving, checkedAt, updatedAt, reason });
  });

  // Does not throw: trouble while fetching becomes `offline`, trouble with the content becomes
  // `rejected`. The two `try` blocks are separate to keep these apart.
  async function download(minRev: number, badRev: number | null): Promise<Outcome> {
    let body: string;
    try {
      body = await fetchRules();
    } catch (error) {
      return { state: 'offline', reason: messageOf(error) || '连不上服务器' };
    }
    try {
      const stored = await openNewer(body, minRev, badRev);
      if (!stored) return { state: 'ok' };
      try {
        // Reached after all checks have passed, so a refused file never overwrites the stored
        // pack. A failed write gets its own reason here instead of the storage's message.
        await rulesActive.setValue(stored);
      } catch {
        return { state: 'rejected', reason: '没能存到本机' };
      }
      return { state: 'ok', stored };
    } catch (error) {
      return { state: 'rejected', reason: messageOf(error) };
    }
  }

  async function fetchRules(): Promise<string> {
    const limit = new AbortController();
    const load = async () => {
      const response = await fetch(`${url}/rules/v3/checks`, {
        cache: 'no-store',
        signal: limit.signal,
      });
      if (!response.ok) throw new Error(`服务器回 ${response.status}`);
      const body = await response.text();
      // A login or error page can arrive with status 200. JSON cannot begin with `<`, so this
      // catches such a page even when its content type is wrong.
      const isPage = response.headers.get('content-type')?.includes('text/html');
      if (isPage || body.trimStart().startsWith('<')) {
        throw new Error('服务器回的是网页，不是规则文件');
      }
      return body;
    };
    try {
      return await withTimeout(load(), FETCH_LIMIT_MS, '检查口语规则更新');
    } finally {
      // After a timeout the request would otherwise go on in the background. Once the body is
      // read, this has no effect.
      limit.abort();
    }
  }

  /** The rules in the file when they are newer than what we have. */
  async function openNewer(
    body: string,
    minRev: number,
    badRev: number | null,
  ): Promise<ActiveRules | undefined> {
    // Comes before parsing, so an oversized text costs no further work.
    if (body.length > MAX_LENGTH) throw new Error('规则文件太大');
    const header = await openRulesEnvelope(parseJson(body), keys);
    // `undefined` means nothing to store and ends as `ok`, not as a failure.
    if (!isRulesRevUsable(header, { engine: RULES_ENGINE, minRev, badRev })) return undefined;
    // Comes after the revision test, so a file that will not be used is not run. A refusal throws
    // and ends up as `rejected` in `download`.
    await selfTest(header.checks);
    const { rev, engine, publishedAt, summary, checks } = header;
    return { rev, engine, publishedAt, summary, checks };
  }

  /** How long ago the last check is decides; a clock that was set back does not block checks. */
  const isRecent = (time: number | null | undefined, pauseMs: number) =>
    typeof time === 'number' && time <= now() && now() - time < pauseMs;

  return {
    async check({ force }) {
      if (force) {
        // A forced check looks at the last forced one alone and ignores the stored `checkedAt`, so
        // it works right after an automatic look.
        if (isRecent(forcedAt, WHEN_ASKED_MS)) return view();
        // Set before the request starts, so a second press during the download gets the stored
        // status.
        forcedAt = now();
      } else {
        const { status } = await readState();
        const failed = status?.state === 'offline' || status?.state === 'rejected';
        const pauseMs = failed ? AFTER_FAILURE_MS : LOOK_EVERY_MS;
        if (isRecent(status?.checkedAt, pauseMs)) return view();
      }
      return update();
    },
  };

  async function view(): Promise<RulesStatus> {
    const { serving, status } = await readState();
    return status ?? { state: 'ok', ...serving, checkedAt: null, updatedAt: null };
  }
}

function readStatus(value: unknown): RulesStatus | null {
  // Just these two fields are tested; the rest is taken as stored. A status whose `checkedAt` is
  // null reads as no status at all.
  const isStatus =
    isRecord(value) && typeof value.state === 'string' && typeof value.checkedAt === 'number';
  return isStatus ? (value as unknown as RulesStatus) : null;
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // The text ends up as the `reason` in the status, so it replaces the parser's own message.
    throw new Error('规则文件解析不了');
  }
}
