/*
 * Sends questions to the AI's server and turns whatever happens into either a checked answer or an
 * error code. The three operations differ in their path, their fields and the function that reads
 * the body; `ask` does the rest for them, from the token to the error. They share one pause, so
 * once the server says that the AI is off, none of them sends anything until the pause is over.
 */
import { truncate } from '../../../src/core/truncate';
import { isRecord, isTextList } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import { createPause } from '../../../src/state/pause';
import type { AiErrorCode } from '../../../src/text/aiErrors';
import { type AiExplanation, readAiExplanation } from '../../../src/text/aiExplanation';
import { askWithToken, type TokenSource } from '../askWithToken';
import { AI_ANSWERS_WITHIN_MS, AI_OFF_REST_MS } from './aiLimits';

export interface AiFailure {
  readonly error: AiErrorCode;
}

export interface ExplainQuestion {
  readonly text: string;
  readonly lang: string;
  /** The language to explain in. */
  readonly target: string;
  readonly before?: string;
  readonly after?: string;
}

/** The AI of the product's own server. Its operations never fail: the answer says why not. */
export interface AiClient {
  translate(
    lines: readonly string[],
    from: string,
    to: string,
    title?: string,
  ): Promise<{ readonly lines: readonly string[] } | AiFailure>;
  explain(question: ExplainQuestion): Promise<AiExplanation | AiFailure>;
  feedback(
    id: string,
    details: { readonly text?: string; readonly reason?: string; readonly answer?: string },
  ): Promise<{ readonly ok: true } | AiFailure>;
}

const LONGEST_ANSWER = 4000;

/**
 * Also gets a 200 whose body couldn't be used, which ends as `failed` like a 500.
 */
function errorOf(status: number): AiErrorCode {
  if (status === 401) return 'signed-out';
  if (status === 422) return 'refused';
  return status === 400 ? 'bad-request' : 'failed';
}

export function createAiClient(deps: {
  readonly apiUrl: string;
  readonly fetch: typeof fetch;
  readonly token: TokenSource;
  readonly timeoutMs?: number;
  readonly now?: () => number;
}): AiClient {
  const { apiUrl, timeoutMs = AI_ANSWERS_WITHIN_MS, now = Date.now } = deps;
  const off = createPause(AI_OFF_REST_MS, now);

  // `read` returns undefined for a body that is no use. It sees the body only if the status is
  // 200.
  async function ask<Answer>(
    path: string,
    fields: Readonly<Record<string, unknown>>,
    read: (body: unknown) => Answer | undefined,
  ): Promise<Answer | AiFailure> {
    if (off.isOn()) return { error: 'off' };
    let status: number;
    let body: unknown;
    try {
      // It fails for who is signed in where the session can't be renewed without a network.
      const token = await deps.token();
      // Null means signed out. A token source that throws lands in the catch below and counts as
      // `offline`.
      if (!token) return { error: 'signed-out' };
      // This may run twice, the second time with a renewed token after a 401. The token is in the
      // body, so the body is built for each try, and each has its own time limit: with 40 s, both
      // together can take 80 s.
      const response = await askWithToken(token, deps.token, (token) =>
        deps.fetch(`${apiUrl}/ai/v1/${path}`, {
          method: 'POST',
          headers: { 'Content-Type': 'text/plain;charset=UTF-8' },
          body: JSON.stringify({ ...fields, token }),
          signal: AbortSignal.timeout(timeoutMs),
        }),
      );
      status = response.status;
      // Read inside the try, since the connection can also break, or the time run out, after the
      // status has come.
      body = parseJson(await response.text());
    } catch {
      return { error: 'offline' };
    }
    const answer = status === 200 ? read(body) : undefined;
    if (answer) return answer;
    // A 503 without this body may be a passing fault, so it ends as `failed` and starts no pause.
    if (status === 503 && isRecord(body) && body.error === 'off') {
      off.start();
      return { error: 'off' };
    }
    return { error: errorOf(status) };
  }

  return {
    translate: (lines, from, to, title) =>
      ask('translate', { from, to, lines, title }, (body) => {
        const translated = isRecord(body) ? body.lines : undefined;
        // The lines must match in number: one line back for two is worth nothing, as nobody could
        // tell which one it belongs to.
        const isWhole = isTextList(translated) && translated.length === lines.length;
        return isWhole ? { lines: translated } : undefined;
      }),
    explain: ({ text, lang, target, before, after }) =>
      ask('explain', { text, lang, target, before, after }, readAiExplanation),
    // Empty texts become undefined, which leaves them out of the JSON. The body of the reply isn't
    // looked at: a 200 is enough.
    feedback: (id, { text, reason, answer }) =>
      ask(
        'feedback',
        {
          id,
          text: text || undefined,
          reason: reason || undefined,
          answer: truncate(answer ?? '', LONGEST_ANSWER) || undefined,
        },
        () => ({ ok: true }) as const,
      ),
  };
}
