// What the sign-in service means where it refuses a session or another code.
import { GoTrueError } from '../../../src/account/accountErrors';

/** How long to wait for the next code, where the service says it. */
export function waitSecondsOf(error: unknown): number | undefined {
  if (!(error instanceof GoTrueError) || error.code !== 'over_email_send_rate_limit') {
    return undefined;
  }
  const seconds = error.message.match(/after (\d+) seconds?/)?.[1];
  return seconds === undefined ? undefined : Math.max(1, Number(seconds));
}

/** Somebody ended the session, rather than that it grew old. */
export const isSessionRevoked = (error: unknown): boolean =>
  error instanceof GoTrueError &&
  (error.code === 'refresh_token_not_found' || error.code === 'session_not_found');

/**
 * The service knows the session no more. Any other failure may pass: what stands before the service
 * refuses in its own way, without a reason in one word, and a wrong client key must sign nobody out.
 */
export const isSessionRejected = (error: unknown): boolean =>
  error instanceof GoTrueError &&
  /^[a-z]\w+$/.test(error.code ?? '') &&
  error.status >= 400 &&
  error.status < 500 &&
  error.status !== 408 &&
  error.status !== 429;
