/*
 * Hands lines to a worker that is started on first need, and keeps each request in `pending` until
 * a reply with its id arrives. One silence timer watches over all waiting requests. An error reply
 * moves its own request to the fallback, while a silent, broken or unstartable worker moves all
 * that wait; both open the window in which new requests skip the worker. Failures come back as an
 * error answer instead of a rejected promise.
 */
import { createPause } from '../../state/pause';
import type { Token } from '../token';

export interface TokenizerRequest {
  readonly id: number;
  readonly lines: readonly string[];
}

type TokenLists = readonly (readonly Token[])[];

/** One list of tokens per line, or why there is none. */
export type TokenizerAnswer =
  | { readonly id: number; readonly tokens: TokenLists; readonly ms: number }
  | { readonly id: number; readonly error: string };

/** The worker also says that it is alive while it works, with the id 0 and nothing else. */
export type TokenizerReply = TokenizerAnswer | { readonly id: 0 };

export interface TokenizerWorker {
  postMessage(request: TokenizerRequest): void;
  terminate(): void;
}

export type StartWorker = (
  onMessage: (reply: TokenizerReply) => void,
  onError: (text: string) => void,
) => TokenizerWorker;

export type TokenizeLines = (
  lines: readonly string[],
) => Promise<{ readonly tokens: TokenLists; readonly ms: number }>;

export interface TokenizerClient {
  /** Never fails: what goes wrong is in the answer. */
  tokenize(lines: readonly string[]): Promise<TokenizerAnswer>;
}

const FALLBACK_WINDOW_MS = 60_000;

interface Pending {
  readonly lines: readonly string[];
  readonly answer: (answer: TokenizerAnswer) => void;
}

/**
 * Lets a worker tokenize. When the worker fails or falls silent, the fallback answers whoever
 * waits, and everyone who asks within the next minute.
 */
export function createTokenizerClient(
  startWorker: StartWorker,
  silenceLimitMs: number,
  fallback: TokenizeLines,
): TokenizerClient {
  const pending = new Map<number, Pending>();
  let worker: TokenizerWorker | undefined;
  // Raised before use, so requests count from 1 and the id 0 of a sign of life matches nothing in
  // `pending`.
  let lastId = 0;
  const fallbackTime = createPause(FALLBACK_WINDOW_MS, () => Date.now());
  let silence: ReturnType<typeof setTimeout> | undefined;

  function stopSilenceTimer() {
    clearTimeout(silence);
    // `tokenize` starts a timer only when this is undefined, so clearing the timer alone would
    // leave later requests unwatched.
    silence = undefined;
  }

  function startSilenceTimer() {
    silence = setTimeout(
      () => failWorker(`分词超时（${Math.round(silenceLimitMs / 1000)} 秒没有响应）`),
      silenceLimitMs,
    );
  }

  async function runFallback(id: number, lines: readonly string[]): Promise<TokenizerAnswer> {
    try {
      const { tokens, ms } = await fallback(lines);
      return { id, tokens, ms };
    } catch (cause) {
      console.warn('[Tessaline] 备用分词失败：', cause);
      const message = cause instanceof Error ? cause.message : '';
      // Texts without Chinese come from the platform and would tell the user nothing.
      const isForUsers = /[\u3400-\u9fff]/.test(message);
      return { id, error: isForUsers ? message : '分词失败：Worker 和备用分词都没能完成' };
    }
  }

  function sendToFallback(id: number, { lines, answer }: Pending) {
    pending.delete(id);
    void runFallback(id, lines).then(answer);
  }

  function failWorker(reason: string) {
    worker?.terminate();
    // From here on late messages of the old worker are dropped, and the next request that needs a
    // worker starts a new one.
    worker = undefined;
    stopSilenceTimer();
    if (pending.size > 0) {
      fallbackTime.start();
      console.warn('[Tessaline] 分词 Worker 不可用，改用备用分词：', reason);
    }
    for (const [id, request] of [...pending]) sendToFallback(id, request);
  }

  function receive(reply: TokenizerReply) {
    const request = pending.get(reply.id);
    if (request && 'error' in reply) {
      fallbackTime.start();
      sendToFallback(reply.id, request);
    } else if (request && 'tokens' in reply) {
      pending.delete(reply.id);
      request.answer(reply);
    }
    // Any reply, even one that answers no request, shows that the worker is alive, so those who
    // still wait get the full limit again.
    stopSilenceTimer();
    if (pending.size > 0) startSilenceTimer();
  }

  function start(): TokenizerWorker {
    const started = startWorker(
      (reply) => {
        if (worker === started) receive(reply);
      },
      (text) => {
        if (worker !== started) return;
        console.warn('[Tessaline] 分词 Worker 出错：', text);
        failWorker('分词 Worker 出错');
      },
    );
    return started;
  }

  return {
    tokenize(lines) {
      lastId++;
      const id = lastId;
      if (fallbackTime.isOn()) return runFallback(id, lines);
      return new Promise((answer) => {
        // Registered before the worker is touched, so that when starting or posting throws,
        // `failWorker` finds this request too and answers it through the fallback.
        pending.set(id, { lines, answer });
        try {
          worker ??= start();
          worker.postMessage({ id, lines });
        } catch (cause) {
          console.warn('[Tessaline] 分词 Worker 无法启动：', cause);
          failWorker('分词 Worker 无法启动');
          return;
        }
        // A running timer is left alone, or steady new requests would keep postponing the failure
        // of a silent worker. With a limit of 10000, a request at 0 and one at 8000 both go to the
        // fallback at 10000.
        if (silence === undefined) startSilenceTimer();
      });
    },
  };
}
