import { localDay } from '../../../src/core/days';
import {
  type InsightAction,
  type InsightError,
  type InsightEvent,
  PLATFORM_PATTERN,
  validateInsightEvent,
} from '../../../src/insights';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { logged } from '../logged';
import { sendReport } from '../sendReport';
import {
  type ActionParts,
  countAction,
  eventsOf,
  type InsightCounts,
  noCounts,
} from './countsOfDay';
import type { InsightStorage } from './insightStorage';

/**
 * The anonymous usage statistics: what was done how often, and which kinds of errors there were.
 * No operation fails, and none may be waited for by what it counts.
 */
export interface Insights {
  bump(name: InsightAction, n?: number, parts?: ActionParts, ms?: number): Promise<void>;
  error(name: InsightError, code?: string): Promise<void>;
  /** The first use of this installation. */
  activate(platform?: string): Promise<void>;
  /** Once a day. */
  heartbeat(code?: string, platform?: string): Promise<void>;
  /** Stores what is only counted yet: the application may end. */
  save(): Promise<void>;
  /** Reports everything. Answers how many events the server took. */
  flush(): Promise<number>;
  peek(): Promise<readonly InsightEvent[]>;
}

export interface InsightOptions {
  readonly storage: InsightStorage;
  readonly apiUrl: string;
  readonly fetch: typeof fetch;
  /** Which build reports. */
  readonly app: string;
  /** Null when nobody is signed in. */
  readonly token: () => Promise<string | null>;
  readonly saveDelayMs?: number;
  readonly now?: () => number;
}

type NewEvent = Pick<InsightEvent, 'type' | 'name' | 'code' | 'platform'>;

export function createInsights(options: InsightOptions): Insights {
  const { storage, saveDelayMs = 5000, now = Date.now } = options;
  const inTurn = createSerialQueue();
  let record: InsightCounts | undefined;
  let saving: ReturnType<typeof setTimeout> | undefined;
  /** What the last try may have delivered keeps its ids and numbers until the server has it. */
  let isUncertain = false;

  const today = () => localDay(new Date(now()));

  async function enqueue(events: readonly InsightEvent[]) {
    if (events.length > 0) await storage.writeQueue([...(await storage.readQueue()), ...events]);
  }

  async function store(counts: InsightCounts) {
    clearTimeout(saving);
    saving = undefined;
    await storage.writeCounts(counts);
  }

  /** Turns the counters into events, and starts new ones. */
  async function closeCounts(counts: InsightCounts): Promise<InsightCounts> {
    if (counts.day === today() && Object.keys(counts.counts).length === 0) return counts;
    await enqueue(eventsOf(counts, now()));
    record = noCounts(today());
    await store(record);
    return record;
  }

  async function countsOfToday(): Promise<InsightCounts> {
    record ??= await storage.readCounts();
    return record.day === today() ? record : closeCounts(record);
  }

  const add = (event: NewEvent) =>
    inTurn(async () => {
      const at = now();
      const whole = { ...event, id: crypto.randomUUID(), count: 1, day: today(), at };
      const valid = validateInsightEvent(whole);
      if (valid) await enqueue([valid]);
    });

  /** Sends what waits. */
  async function send(): Promise<number> {
    const events = await storage.readQueue();
    if (events.length === 0) return 0;
    isUncertain = true;
    const [install, token] = await Promise.all([
      storage.installId(),
      options.token().catch(() => null),
    ]);
    const report = { v: 1, install, app: options.app, token, events };
    const { isTaken } = await sendReport(
      options.fetch,
      `${options.apiUrl}/insights/v1/event`,
      report,
    );
    if (!isTaken) return 0;
    isUncertain = false;
    const taken = new Set(events.map(({ id }) => id));
    await inTurn(async () =>
      storage.writeQueue((await storage.readQueue()).filter(({ id }) => !taken.has(id))),
    );
    return events.length;
  }

  async function flushOnce(): Promise<number> {
    let sent = 0;
    try {
      // Out of reach, the counters go on counting: as events they would push older ones out.
      if (isUncertain) sent = await send();
      if (isUncertain) return 0;
      await inTurn(async () => closeCounts(await countsOfToday()));
      return sent + (await send());
    } catch (error) {
      console.warn('[Tessaline] 使用统计没发出去（留着下轮）：', error);
      return sent;
    }
  }
  const flushInTurn = createSerialQueue();

  return {
    bump: (name, n = 1, parts = {}, ms = 0) =>
      logged('[Tessaline] 动作计数没记上：', () =>
        inTurn(async () => {
          record = countAction(await countsOfToday(), name, n, parts, ms);
          saving ??= setTimeout(() => void save(), saveDelayMs);
        }),
      ),
    error: (name, code) =>
      logged('[Tessaline] 错误事件没记上：', () => add({ type: 'error', name, code })),
    activate: (platform) =>
      logged('[Tessaline] 激活事件没记上：', async () => {
        if (await storage.activated.get()) return;
        await storage.activated.set(true);
        await add({ type: 'activate', name: 'first_use', platform });
      }),
    heartbeat: (code, platform = '') =>
      logged('[Tessaline] 心跳没记上：', async () => {
        if ((await storage.heartbeatDay.get()) === today()) return;
        await storage.heartbeatDay.set(today());
        const isPlatform = PLATFORM_PATTERN.test(platform);
        const event = { type: 'heartbeat', name: 'daily', code } as const;
        await add(isPlatform ? { ...event, platform } : event);
      }),
    save,
    flush: () => flushInTurn(flushOnce),
    peek: storage.readQueue,
  };

  function save() {
    return logged('[Tessaline] 动作计数没记上：', () =>
      inTurn(async () => {
        if (record && saving) await store(record);
      }),
    );
  }
}
