/*
 * Finds the notes for the account that is signed in, in the local cache first and on the server
 * for the rest. A call reads owner and cache, compares versions if the last comparison is too old,
 * then sends missing and stale ids in chunks and merges the outcomes into one state. The pauses
 * and the table of running requests are shared by the calls of one instance, so a failure in one
 * keeps the next off the network for a while. The owner is read again after network waits, because
 * notes of one account must not reach another.
 */
import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import { createPause } from '../../../src/state/pause';
import { sharedRun } from '../../../src/state/sharedRun';
import { withTimeout } from '../../../src/state/withTimeout';
import { EXPLANATIONS_ASKED_AGAIN_MS } from '../../../src/text/explanationsAskedAgain';
import type { ExplainReply } from '../../../src/text/requests';
import { askWithToken, type TokenSource } from '../askWithToken';
import {
  type ExplainCache,
  type ExplainNotesById,
  type ExplainRecord,
  readNotes,
} from './explainCache';
import { NOTES_RENEWED_EVERY_MS, TRIED_AGAIN_AFTER_MS } from './notesRenewed';

/** Why notes may be missing, the worst reason first. */
const STATES: readonly ExplainState[] = [
  'blocked',
  'signed-out',
  'limited',
  'off',
  'offline',
  'rate',
  'ok',
];
type ExplainState = ExplainReply['state'];

/** Notes in Chinese. */
export interface ChineseNotes extends ExplainReply {
  /** Those of them that somebody wrote in English, too. */
  readonly english?: ExplainReply['notes'];
}

/** The notes on colloquial rules that the product's server writes. */
export interface ExplainNotes {
  /** Never fails: the state says what went wrong. */
  need(ids: readonly string[]): Promise<ChineseNotes>;
  clear(): Promise<void>;
}

/**
 * Counted apart from the request limit, whose clock starts only when a request is sent.
 */
const TOKEN_LIMIT_MS = 6000;
const REQUEST_LIMIT_MS = 8000;
const OFF_PAUSE_MS = 1_800_000;
const MOST_IDS = 150;

interface Chunk {
  readonly state: ExplainState;
  readonly until?: number;
  readonly notes?: ExplainNotesById;
}
/** Null when whoever asked is no longer signed in. */
type PendingChunk = Promise<Chunk | null>;

const SIGNED_OUT: ExplainReply = { notes: {}, state: 'signed-out' };

/**
 * The worst state of the chunks stands for the whole call, and the latest end counts. For example,
 * `ok`, `limited` until 50 and `limited` until 80 give `limited` until 80; with a `blocked` among
 * them the result is `blocked` without an end.
 */
function mergeChunks(chunks: readonly Chunk[]): Pick<ExplainReply, 'state' | 'until'> {
  const state = STATES.find((each) => chunks.some((chunk) => chunk.state === each)) ?? 'ok';
  const ends = chunks.flatMap((chunk) => chunk.until ?? []);
  return state === 'limited' && ends.length > 0 ? { state, until: Math.max(...ends) } : { state };
}

export function createExplainNotes(deps: {
  readonly apiUrl: string;
  readonly fetch: typeof fetch;
  /** Names who is signed in, without saying who it is; null when nobody is. */
  readonly owner: () => Promise<string | null>;
  readonly token: TokenSource;
  readonly cache: ExplainCache;
  readonly now?: () => number;
}): ExplainNotes {
  const { apiUrl, cache, now = Date.now } = deps;
  const offline = createPause(EXPLANATIONS_ASKED_AGAIN_MS, now);
  const off = createPause(OFF_PAUSE_MS, now);
  // Holds back only the comparison of versions, so missing notes can still be fetched. The other
  // two pauses stop both.
  const versionsFailed = createPause(TRIED_AGAIN_AFTER_MS, now);
  const running = new Map<string, PendingChunk>();

  // Null also differs from any owner read earlier, so a failure here in mid-call drops the answer
  // instead of showing it to the wrong account.
  const readOwner = () =>
    deps.owner().catch((error: unknown) => {
      console.warn('[Tessaline] 读账号编号出错，这一次讲解当作没登录：', error);
      return null;
    });

  const readCache = (owner: string): Promise<ExplainRecord | null> =>
    cache.read(owner).catch((error: unknown) => {
      console.warn('[Tessaline] 读本机的讲解缓存出错，这一次当作本机没有：', error);
      return null;
    });

  async function send(path: string, init: RequestInit) {
    // The signal also covers reading the body, so an answer that stalls halfway is cut off too.
    const signal = AbortSignal.timeout(REQUEST_LIMIT_MS);
    const response = await deps.fetch(`${apiUrl}/explain/v1${path}`, { ...init, signal });
    return { status: response.status, body: parseJson(await response.text()) };
  }

  const isOff = (status: number, body: unknown) =>
    status === 503 && isRecord(body) && body.error === 'off';

  // Calls that come together share one run. Null means that there is no table to compare with; the
  // time of the last check then stays as it was, and the comparison is due again once the pause is
  // over.
  const loadVersions = sharedRun(async () => {
    try {
      // With `no-cache` the browser asks the server before it uses a stored copy, which could
      // otherwise hide new versions.
      const { status, body } = await send('/versions', { cache: 'no-cache' });
      if (status === 200 && isRecord(body)) return body;
      versionsFailed.start();
      if (isOff(status, body)) off.start();
    } catch (error) {
      console.warn('[Tessaline] 对讲解版本表连不上，5 分钟内不再联网：', error);
      offline.start();
    }
    return null;
  });

  // A check time in the future means that the clock was set back. Without that case no comparison
  // would come until the clock had caught up.
  const isCheckDue = ({ checkedAt }: ExplainRecord) =>
    !offline.isOn() &&
    !off.isOn() &&
    !versionsFailed.isOn() &&
    (checkedAt > now() || now() - checkedAt > NOTES_RENEWED_EVERY_MS);

  const tokenInTime: TokenSource = (refused) =>
    // no-i18n: only the log tells it
    withTimeout(deps.token(refused), TOKEN_LIMIT_MS, '取登录令牌');

  /** The token for all requests of one call; `offline` when it cannot be had. */
  const getToken = () =>
    tokenInTime().catch((error: unknown) => {
      console.warn('[Tessaline] 取登录令牌失败，讲解 5 分钟内不再联网：', error);
      offline.start();
      // Shaped like a chunk, so that `request` can pass it on as the outcome of each chunk that
      // waited for the token.
      return { state: 'offline' } as const;
    });

  async function fetchChunk(owner: string, ids: readonly string[], token: string): PendingChunk {
    let answer: Awaited<ReturnType<typeof send>>;
    try {
      // The body is built inside the callback because it carries the token: a second try has to
      // send the renewed one.
      answer = await askWithToken(token, tokenInTime, (token) =>
        send('', {
          method: 'POST',
          headers: { 'Content-Type': 'text/plain;charset=UTF-8' },
          body: JSON.stringify({ ids, token }),
        }),
      );
    } catch (error) {
      console.warn('[Tessaline] 取讲解连不上，5 分钟内不再联网：', error);
      offline.start();
      return { state: 'offline' };
    }
    const { status, body } = answer;
    const reason = isRecord(body) ? body.error : undefined;
    if (status === 200) return takeNotes(owner, ids, body);
    // A refusal because the account changed is no outage, so no pause starts and the next account
    // can ask at once. With the same owner a 401 falls through to `offline` below.
    if (status === 401 && (await readOwner()) !== owner) return { state: 'signed-out' };
    if (status === 403 && reason === 'blocked') return { state: 'blocked' };
    // Like `blocked`, this starts no pause: the next call asks the server again.
    if (status === 429) return { state: 'rate' };
    if (isOff(status, body)) {
      off.start();
      return { state: 'off' };
    }
    console.warn(`[Tessaline] 取讲解回了 ${status}，5 分钟内不再联网`);
    offline.start();
    return { state: 'offline' };
  }

  async function takeNotes(owner: string, ids: readonly string[], body: unknown): PendingChunk {
    if (!isRecord(body) || !isRecord(body.notes)) {
      console.warn('[Tessaline] 取讲解回了认不得的内容，5 分钟内不再联网');
      offline.start();
      return { state: 'offline' };
    }
    // Has to come before the cache is written, or the notes would be stored for an account that
    // was left.
    if ((await readOwner()) !== owner) return null;
    const asked = new Set(ids);
    // Keeps only ids that were asked for. The stale mark is local: one taken over from the server
    // would make the note count as missing again on the next call.
    const notes: ExplainNotesById = Object.fromEntries(
      Object.entries(readNotes(body.notes))
        .filter(([id]) => asked.has(id))
        .map(([id, { stale: _, ...note }]) => [id, note]),
    );
    // Awaited before the chunk settles, so that an id leaves the running table only after its note
    // could be stored. A call in between would otherwise find it in neither place and ask again.
    await cache.put(owner, notes).catch((error: unknown) => {
      console.warn('[Tessaline] 讲解存不进本机缓存，这一次只显示、不存：', error);
    });
    const { limited } = body;
    if (!isRecord(limited)) return { state: 'ok', notes };
    const { until } = limited;
    const hasEnd = typeof until === 'number' && Number.isFinite(until);
    return { state: 'limited', notes, ...(hasEnd && { until }) };
  }

  /** Every id is in one of these requests; those that are on their way are joined. */
  function request(owner: string, ids: readonly string[]): readonly PendingChunk[] {
    // The owner is part of the key, so that a call after a change of account never joins a request
    // of the one before.
    const keyOf = (id: string) => `${owner} ${id}`;
    const joined = ids.flatMap((id) => running.get(keyOf(id)) ?? []);
    const left = ids.filter((id) => !running.has(keyOf(id)));
    // One token serves all chunks of the call. If every id is already on its way, none is fetched.
    const token = left.length > 0 ? getToken() : undefined;
    const started: PendingChunk[] = [];
    for (let at = 0; at < left.length; at += MOST_IDS) {
      const chunk = left.slice(at, at + MOST_IDS);
      // Without a token the `offline` outcome goes through unchanged, while a null token becomes a
      // null chunk, which means signed out.
      const pending = Promise.resolve(token).then((got) =>
        typeof got === 'string' ? fetchChunk(owner, chunk, got) : (got ?? null),
      );
      // Nothing is awaited before this, so a call that follows at once finds these ids and joins
      // them.
      for (const id of chunk) running.set(keyOf(id), pending);
      started.push(
        pending.finally(() => {
          for (const id of chunk) running.delete(keyOf(id));
        }),
      );
    }
    // Many joined ids can share one request, and the set keeps each promise once.
    return [...new Set(joined), ...started];
  }

  return {
    async need(asked) {
      const owner = await readOwner();
      if (!owner) return SIGNED_OUT;
      const ids = [...new Set(asked)];
      let record = await readCache(owner);
      if (record && isCheckDue(record)) {
        const versions = await loadVersions();
        if (versions) {
          // The account may have changed while the table was loading.
          if ((await readOwner()) !== owner) return SIGNED_OUT;
          await cache.markStale(owner, versions, now()).catch((error: unknown) => {
            console.warn('[Tessaline] 讲解版本表没能记进本机缓存：', error);
          });
          // Read again to see the stale marks just written.
          record = await readCache(owner);
        }
      }

      const kept = record?.notes ?? {};
      // The own-key check keeps an id such as `constructor` from finding something inherited.
      const keptNote = (id: string) => (Object.hasOwn(kept, id) ? kept[id] : undefined);
      function reply(
        outcome: Pick<ExplainReply, 'state' | 'until'>,
        fetched: ExplainNotesById = {},
      ): ExplainReply {
        const found = ids.flatMap((id) => {
          // A stale note counts as missing but is still found here, so an old text is shown when
          // no new one could be fetched.
          const note = Object.hasOwn(fetched, id) ? fetched[id] : keptNote(id);
          return note ? [[id, note] as const] : [];
        });
        const notes = Object.fromEntries(found.map(([id, { hans }]) => [id, hans]));
        const english = found.flatMap(([id, { en }]) => (en ? [[id, en] as const] : []));
        return {
          notes,
          ...(english.length > 0 && { english: Object.fromEntries(english) }),
          ...outcome,
        };
      }

      const missing = ids.filter((id) => keptNote(id)?.stale !== undefined || !keptNote(id));
      if (missing.length === 0) return reply({ state: 'ok' });
      if (off.isOn()) return reply({ state: 'off' });
      if (offline.isOn()) return reply({ state: 'offline' });

      const chunks = await Promise.all(request(owner, missing));
      const answered = chunks.filter((chunk) => chunk !== null);
      // One null chunk is enough to drop the whole reply, cached notes included, since they belong
      // to the owner who left.
      if (answered.length < chunks.length) return SIGNED_OUT;
      const fetched = Object.assign({}, ...answered.map(({ notes }) => notes));
      return reply(mergeChunks(answered), fetched);
    },
    clear: cache.clear,
  };
}
