import type { RawEntry } from './jmdict';
export function corrections(entries: RawEntry[]): RawEntry[] {
  return entries;
}
