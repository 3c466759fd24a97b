import { isRecord } from '../../../src/outsideData/checks';
import type { ItemMove } from '../../../src/reader/records';
import type { SourceSwitches } from '../../../src/reader/subscriptionSwitches';
import { replaceFileSync } from '../../data/durableFiles';
import { readStoredJsonSync } from '../../data/storedJson';

/**
 * What the learner switched for single sources. It stays on this machine: the keys hold feed
 * addresses, and those may be private.
 */
export interface SubscriptionSwitchStore {
  all(): Readonly<Record<string, SourceSwitches>>;
  of(sourceKey: string): SourceSwitches;
  /** Switches that are not given stay as they are. */
  save(sourceKey: string, switches: SourceSwitches): void;
  remove(sourceKey: string): void;
  /** Subscriptions go by other keys now. What is switched there stays. */
  follow(moves: readonly ItemMove[]): void;
  /** The sources for which one of them is on. */
  keysWith(name: keyof SourceSwitches): string[];
}

const NAMES = ['prep', 'keep1', 'note'] as const;

function readSwitches(value: unknown): SourceSwitches {
  if (!isRecord(value)) return {};
  const given = NAMES.filter((name) => typeof value[name] === 'boolean');
  return Object.fromEntries(given.map((name) => [name, value[name]]));
}

function readAll(file: string): Record<string, SourceSwitches> {
  const entries = Object.entries(readStoredJsonSync(file, isRecord) ?? {});
  return Object.fromEntries(entries.map(([key, value]) => [key, readSwitches(value)]));
}

export function openSubscriptionSwitches(file: string): SubscriptionSwitchStore {
  let held: Record<string, SourceSwitches> | undefined;

  function load() {
    held ??= readAll(file);
    return held;
  }

  /** While the file can't be read, nothing is switched. */
  function all() {
    try {
      return load();
    } catch {
      return {};
    }
  }

  function write(next: Record<string, SourceSwitches>) {
    replaceFileSync(file, JSON.stringify(next));
    held = next;
  }

  return {
    all,
    of: (key) => all()[key] ?? {},
    save(key, switches) {
      const before = load();
      write({ ...before, [key]: { ...before[key], ...readSwitches(switches) } });
    },
    remove(key) {
      const { [key]: removed, ...others } = load();
      if (removed) write(others);
    },
    follow(moves) {
      for (const { from, to } of moves) {
        const { [from]: moved, ...others } = load();
        if (moved) write({ ...others, [to]: { ...moved, ...others[to] } });
      }
    },
    keysWith: (name) =>
      Object.entries(all())
        .filter(([, switches]) => switches[name])
        .map(([key]) => key),
  };
}
