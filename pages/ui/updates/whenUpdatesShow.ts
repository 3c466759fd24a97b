import type { UpdateState } from '../../../src/bridge/channels/app';

/** What the window's bar shows of an update. */
export type UpdateStep =
  | { readonly kind: 'checking' }
  | { readonly kind: 'latest' | 'ready' | 'installing'; readonly version: string }
  /** `percent` is a whole number. */
  | { readonly kind: 'downloading'; readonly version: string; readonly percent: number }
  | { readonly kind: 'failed'; readonly reason: string };

/**
 * The step after `previous`. What the application does by itself is shown when an update is ready;
 * every step is, when the user asked.
 */
export function updateStep(previous: UpdateStep | null, event: UpdateState): UpdateStep | null {
  const is = (...kinds: readonly UpdateStep['kind'][]) =>
    previous !== null && kinds.includes(previous.kind);
  switch (event.kind) {
    case 'checking':
      if (is('downloading', 'ready', 'installing')) return previous;
      return event.asked ? { kind: 'checking' } : previous;
    case 'latest':
      if (event.asked) return { kind: 'latest', version: event.version };
      return is('checking') ? null : previous;
    case 'downloading': {
      const { version, percent } = event;
      const isFollowed = event.asked || is('downloading', 'checking');
      return isFollowed ? { kind: 'downloading', version, percent } : previous;
    }
    case 'ready':
    case 'installing':
      return { kind: event.kind, version: event.version };
    case 'failed':
      if (event.asked) return { kind: 'failed', reason: event.reason };
      return is('checking', 'downloading') ? null : previous;
    case 'mustUpdate':
      // The newest that the feed has is too old as well.
      return is('latest') ? null : previous;
    default:
      return previous;
  }
}

/** How long it shows in the window's bar. What isn't named here stays until something else has happened. */
export const HIDE_MS: Partial<Record<UpdateStep['kind'], number>> = {
  latest: 4_000,
  failed: 12_000,
};

/** On pages without that bar, after the learner has asked. */
export const ANSWER_MS = 12_000;

/** That a new version runs for the first time. */
export const UPDATED_MS = 6_000;
