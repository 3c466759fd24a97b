/*
 * Keeps the store's map of failed lines in step with the translator's replies: an error sets the
 * entry of its line, another reply removes it.
 */
import { isRecord } from '../../../../src/outsideData/checks';
import { mtFailureKey } from '../../../../src/translation';
import type { StudyStore } from './studyState';

/** Notes which lines the translator failed on, from the answers that the page receives. */
export function watchMtFailures(
  store: StudyStore,
  onReply: (observer: (request: unknown, reply: unknown) => void) => void,
): void {
  onReply((request, reply) => {
    if (!isRecord(request) || request.type !== 'TRANSLATE' || !isRecord(request.req)) return;
    const { task, text } = request.req;
    if (task !== 'translate' || typeof text !== 'string') return;
    const key = mtFailureKey(text);
    const error = isRecord(reply) && 'error' in reply ? String(reply.error) : undefined;
    const failed = store.get().mtFailed;
    // Also true for a success on a line that never failed: both sides are undefined, and nobody is
    // told.
    if (failed.get(key) === error) return;
    // A copy, because `patch` tells nobody about a map that is still the same object.
    const next = new Map(failed);
    if (error === undefined) next.delete(key);
    else next.set(key, error);
    store.patch({ mtFailed: next });
  });
}
