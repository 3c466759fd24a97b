import { readFileSync } from 'node:fs';
import { replaceFileSync } from '../../src/data/durableFiles';
import { isRecord } from '../../src/outsideData/checks';
import { parseJson } from '../../src/outsideData/parseJson';
import type { SourceSwitches } from '../../src/reader/records';

/**
 * What the learner switched for single sources. It stays on this machine: the keys hold feed
 * addresses, and those may be private.
 */
export interface SourceSwitchStore {
  all(): Readonly<Record<string, SourceSwitches>>;
  of(sourceKey: string): SourceSwitches;
  /** Switches that are not given stay as they are. */
  save(sourceKey: string, switches: SourceSwitches): void;
  remove(sourceKey: string): void;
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
  try {
    const stored = parseJson(readFileSync(file, 'utf8'));
    const entries = Object.entries(isRecord(stored) ? stored : {});
    return Object.fromEntries(entries.map(([key, value]) => [key, readSwitches(value)]));
  } catch {
    return {};
  }
}

export function openSourceSwitches(file: string): SourceSwitchStore {
  let all = readAll(file);

  function write(next: Record<string, SourceSwitches>) {
    replaceFileSync(file, JSON.stringify(next));
    all = next;
  }

  return {
    all: () => all,
    of: (key) => all[key] ?? {},
    save: (key, switches) => write({ ...all, [key]: { ...all[key], ...readSwitches(switches) } }),
    remove(key) {
      if (!Object.hasOwn(all, key)) return;
      const { [key]: _, ...rest } = all;
      write(rest);
    },
    keysWith: (name) => Object.keys(all).filter((key) => all[key]?.[name]),
  };
}
