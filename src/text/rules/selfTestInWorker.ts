import type { RulesChecks } from './rulesDocument';
import { RulesRejected } from './rulesRejected';
import { tooSlow } from './selfTest';

/** What the worker answers: first that it is loaded, then why the rules are refused, if they are. */
export type SelfTestReply = { readonly ready: true } | { readonly rejected: string | null };

/** The part of a worker that the self-test uses. */
export interface SelfTestWorker {
  postMessage(checks: RulesChecks): void;
  terminate(): unknown;
  onmessage: ((event: { readonly data: SelfTestReply }) => void) | null;
  onerror: ((event: { readonly message?: string }) => void) | null;
}

const startWorker = () =>
  new Worker(new URL('./selfTestWorker.ts', import.meta.url), {
    type: 'module',
  }) as SelfTestWorker;

/** The worker measures its own second; this is for patterns that never come back. */
const LIMIT_MS = 3000;
const LOAD_LIMIT_MS = 30_000;

/**
 * Runs `selfTestRules` in a thread of its own, which is ended when a pattern runs away. Fails with
 * `RulesRejected`.
 */
export function selfTestInWorker(
  checks: RulesChecks,
  {
    start = startWorker,
    limitMs = LIMIT_MS,
  }: { start?: () => SelfTestWorker; limitMs?: number } = {},
): Promise<void> {
  return new Promise((resolve, reject) => {
    const worker = start();
    let timer = setTimeout(() => settle(new Error('规则自检没能启动')), LOAD_LIMIT_MS);

    function settle(error: Error | null) {
      clearTimeout(timer);
      worker.terminate();
      if (error) reject(error);
      else resolve();
    }

    worker.onerror = (event) => settle(new Error(event.message || '规则自检没能启动'));
    worker.onmessage = ({ data }) => {
      if ('ready' in data) {
        clearTimeout(timer);
        const startMs = performance.now();
        timer = setTimeout(() => settle(tooSlow(performance.now() - startMs)), limitMs);
        worker.postMessage(checks);
      } else {
        settle(data.rejected === null ? null : new RulesRejected(data.rejected));
      }
    };
  });
}
