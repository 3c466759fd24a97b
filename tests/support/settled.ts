import { setTimeout as delay } from 'node:timers/promises';
import { isDeepStrictEqual } from 'node:util';

/** What is read once it stays the same: after a scroll, a move, a change of size. */
export async function settled<Value>(read: () => Promise<Value>): Promise<Value> {
  for (let last = await read(); ; ) {
    await delay(200);
    const now = await read();
    if (isDeepStrictEqual(now, last)) return now;
    last = now;
  }
}
