import { EventEmitter } from 'node:events';
import { record } from './records';

const blockers = new Map<number, string>();
let lastId = 0;

/** Chromium keeps the display awake while a film plays; other wishes are only recorded. */
export const powerSaveBlocker = {
  start(type: string): number {
    lastId += 1;
    blockers.set(lastId, type);
    record('powerSaveBlocker.start', type);
    return lastId;
  },
  stop(id: number): boolean {
    record('powerSaveBlocker.stop', id);
    return blockers.delete(id);
  },
  isStarted: (id: number): boolean => blockers.has(id),
};

/** Its events come from tests. */
export const powerMonitor = Object.assign(new EventEmitter(), {
  getSystemIdleTime: () => 0,
  isOnBatteryPower: () => false,
});
