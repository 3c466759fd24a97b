// How a provider's sign-in page comes back to us.
import type { AuthReturn } from '../bridge/channels/app';
import { toHex } from '../bytes/toHex';

/** Where a provider's sign-in page returns to. The host hands the answer to the page. */
export const AUTH_CALLBACK_URL = 'tessaline://auth/callback';

function callbackParams(address: string): URLSearchParams | null {
  const url = URL.parse(address);
  if (!url || url.username || url.password) return null;
  const named = `${url.protocol}//${url.host}${url.pathname}`;
  return named === AUTH_CALLBACK_URL ? url.searchParams : null;
}

function readAuthCode(address: string): { state: string; code: string } | null {
  const params = callbackParams(address);
  const [state, code] = [params?.get('state'), params?.get('code')];
  return state && code ? { state, code } : null;
}

/** What a sign-in gave; null for an address that is no sign-in return. */
export function readAuthCallbackUrl(address: string): AuthReturn | null {
  const params = callbackParams(address);
  const failed = params?.has('error')
    ? { failed: true as const, state: params.get('state') }
    : null;
  return readAuthCode(address) ?? failed;
}

/** Has one of each kind of character that a server may ask for. */
const PASSWORD_END = 'Tl5!';

/** For an account that is made while signing in by mail: nobody ever sees this password. */
export const throwawayPassword = (): string =>
  toHex(crypto.getRandomValues(new Uint8Array(24))) + PASSWORD_END;
