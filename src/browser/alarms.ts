/*
 * Keeps named timers on top of setTimeout. A map holds the pending alarm and its timer for each
 * name; creating an alarm and the repeat of a periodic one both go through the same function,
 * which cancels what was pending under that name.
 */
import { createEventHub, type EventHub } from './eventHub';

export interface Alarm {
  readonly name: string;
  /** Milliseconds since the epoch. */
  readonly scheduledTime: number;
  readonly periodInMinutes?: number;
}

export interface AlarmTimes {
  readonly delayInMinutes?: number;
  readonly periodInMinutes?: number;
}

/** Timers with names. They live as long as the page. */
export interface Alarms {
  /** Replaces a pending alarm of the same name. */
  create(name: string, times: AlarmTimes): Promise<void>;
  get(name: string): Promise<Alarm | undefined>;
  readonly onAlarm: EventHub<[alarm: Alarm]>;
}

const MINUTE_MS = 60_000;

export function createAlarms(): Alarms {
  const pending = new Map<string, { alarm: Alarm; timer: ReturnType<typeof setTimeout> }>();
  const onAlarm = createEventHub<[alarm: Alarm]>();

  function schedule(name: string, delayMs: number, periodInMinutes: number | undefined) {
    clearTimeout(pending.get(name)?.timer);
    const alarm: Alarm = {
      name,
      scheduledTime: Date.now() + delayMs,
      ...(periodInMinutes !== undefined && { periodInMinutes }),
    };
    const timer = setTimeout(() => {
      // The map is settled before listeners run: a listener that creates an alarm of this name
      // then replaces the repeat, and its own alarm is not deleted.
      if (periodInMinutes === undefined) pending.delete(name);
      else schedule(name, periodInMinutes * MINUTE_MS, periodInMinutes);
      onAlarm.emit(alarm);
    }, delayMs);
    pending.set(name, { alarm, timer });
  }

  return {
    // A period alone also sets the first delay: 10 gives 600,000 ms.
    create: async (name, { delayInMinutes, periodInMinutes }) =>
      schedule(name, (delayInMinutes ?? periodInMinutes ?? 0) * MINUTE_MS, periodInMinutes),
    get: async (name) => pending.get(name)?.alarm,
    onAlarm,
  };
}
