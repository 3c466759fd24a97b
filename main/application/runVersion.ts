import type { UpdatedNotice } from '../../src/bridge/channels/app';
import type { KvStore } from '../data/kv';

/** Remembers the running version, and tells when it is another one than last time. */
export function noteRunVersion(
  kv: KvStore,
  run: { readonly version: string; readonly packaged: boolean },
): UpdatedNotice | null {
  const { runVersion, updatedNotes } = kv.get('local', ['runVersion', 'updatedNotes']);
  try {
    kv.set('local', { runVersion: run.version, updatedNotes: null });
  } catch (error) {
    // The next start tells it again, which is better than no start.
    console.warn('[Tessaline] 这次运行的版本没记上：', error);
  }
  if (!run.packaged || typeof runVersion !== 'string' || runVersion === run.version) return null;
  const notes = typeof updatedNotes === 'string' && updatedNotes ? updatedNotes : null;
  return { kind: 'updated', version: run.version, notes };
}
