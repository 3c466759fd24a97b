import type { UpdatedNotice } from '../src/bridge/channels/app';
import type { KvStore } from '../src/data/kv';

/** Remembers the running version, and tells when it is another one than last time. */
export function noteRunVersion(
  kv: KvStore,
  run: { readonly version: string; readonly packaged: boolean },
): UpdatedNotice | null {
  const { runVersion, updatedNotes } = kv.get('local', ['runVersion', 'updatedNotes']);
  kv.set('local', { runVersion: run.version, updatedNotes: null });
  if (!run.packaged || typeof runVersion !== 'string' || runVersion === run.version) return null;
  const notes = typeof updatedNotes === 'string' && updatedNotes ? updatedNotes : null;
  return { kind: 'updated', version: run.version, notes };
}
