import { dayInUtc8 } from '../../../src/practice/practiceDay';
import { type PracticeReport, validPracticeReport } from '../../../src/practice/practiceReport';
import { type TrickyWord, trickyWordsOf } from '../../../src/practice/trickyWords';
import { createPause, isPauseOn } from '../../../src/state/pause';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { sendReport } from '../sendReport';
import { type DictationBatch, type DictationStore, openDictationStore } from './dictationStore';

/** What practice reports are kept and used for. The data belongs to the account that is open. */
export interface DictationStats {
  /** Fails when the report is not sound. */
  ingest(report: unknown): Promise<PracticeReport>;
  /** The words that go wrong most. */
  trickyWords(most: number): Promise<readonly TrickyWord[]>;
  handOver(from: string, to: string): Promise<void>;
  /** Sends new rows to the server, when that is due or `isForced`. Never fails. */
  flush(isForced?: boolean): Promise<void>;
}

export interface DictationDeps {
  readonly store?: DictationStore;
  readonly installId: () => Promise<string>;
  /** Null unless the open data is the signed-in user's own. */
  readonly token: () => Promise<string | null>;
  /** Whose data is open; null while that changes. */
  readonly scope: () => Promise<string | null>;
  readonly appVersion: string;
  readonly lang: () => string;
  readonly apiUrl: string;
  readonly fetch: typeof fetch;
  readonly now?: () => number;
}

const PAUSE_MS = 300_000;
/** So many new points are worth a report at once. */
const ENOUGH_POINTS = 20;
const MOST_BATCHES = 3;

/** A row as it travels. */
function withoutMarks(row: object) {
  const { key, dirty, seenAt, ...rest } = row as Readonly<Record<string, unknown>>;
  return rest;
}

// no-i18n: only the log tells it
const sizesOf = ({ points, sentences, sessions }: DictationBatch) =>
  `点位 ${points.length} / 句子 ${sentences.length} / 会话 ${sessions.length}`;

const isEmpty = ({ points, sentences, sessions }: DictationBatch) =>
  points.length + sentences.length + sessions.length === 0;

const nameOf = (error: unknown) => (error instanceof Error ? error.name : String(error));

export function createDictationStats(deps: DictationDeps): DictationStats {
  const { store = openDictationStore(), now = Date.now } = deps;
  const inTurn = createSerialQueue();
  /** After a try that failed. */
  const rest = createPause(PAUSE_MS, now);

  async function claimOwner(): Promise<string | null> {
    const owner = await deps.scope();
    return owner !== null && (await store.claim(owner)) ? owner : null;
  }

  async function isDue(): Promise<boolean> {
    if (rest.isOn()) return false;
    if ((await store.countUnsent()) >= ENOUGH_POINTS) return true;
    const lastUploadAt = Number((await store.readMeta('lastUploadAt')) ?? 0);
    return !isPauseOn(lastUploadAt + PAUSE_MS, PAUSE_MS, now());
  }

  /** Answers whether the server took it. */
  async function send(batch: DictationBatch, who: object): Promise<boolean> {
    const startedAt = now();
    let status: string;
    let isTaken = false;
    try {
      const answer = await sendReport(deps.fetch, `${deps.apiUrl}/insights/v1/dictation`, {
        v: 1,
        ...who,
        app: deps.appVersion,
        lang: deps.lang(),
        points: batch.points.map(withoutMarks),
        sentences: batch.sentences.map(withoutMarks),
        sessions: batch.sessions.map(withoutMarks),
      });
      status = String(answer.status);
      isTaken = answer.isTaken;
    } catch (error) {
      status = nameOf(error);
    }
    if (!isTaken) {
      rest.start();
      await store.writeMeta({ lastError: status });
      console.warn(`[Tessaline] 听写统计上传失败：${status}，${sizesOf(batch)}`);
      return false;
    }
    await store.markSent(batch);
    await store.writeMeta({ lastUploadAt: now(), lastError: null });
    // no-i18n: only the log tells it
    const took = `${now() - startedAt} 毫秒`;
    console.info(`[Tessaline] 听写统计已上传：${status}，${sizesOf(batch)}，${took}`);
    return true;
  }

  async function flush(isForced: boolean) {
    const owner = await claimOwner();
    if (owner === null || !(isForced || (await isDue()))) return;
    rest.end();
    const [install, token] = await Promise.all([
      deps.installId().catch(() => null),
      deps.token().catch(() => null),
    ]);
    for (let sent = 0; sent < MOST_BATCHES; sent++) {
      if ((await deps.scope()) !== owner) return;
      const batch = await store.takeBatch();
      if (isEmpty(batch) || !(await send(batch, { install, token }))) return;
    }
  }

  return {
    async ingest(value) {
      const report = validPracticeReport(value);
      if (!report) throw new Error('请求格式不对');
      const at = now();
      if ((await claimOwner()) !== null) await store.add(report, dayInUtc8(at), at);
      return report;
    },

    async trickyWords(most) {
      if ((await claimOwner()) === null) return [];
      return trickyWordsOf(await store.points(), most);
    },

    handOver: store.handOver,

    flush: (isForced = false) =>
      inTurn(() => flush(isForced)).catch((error) =>
        console.warn(`[Tessaline] 听写统计这次没传成：${nameOf(error)}`),
      ),
  };
}
