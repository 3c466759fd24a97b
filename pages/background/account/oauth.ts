// Sign-in at a provider: the page opens its address, and the host hears the return.
import type { HostedBackend } from '../../../src/account/secondServer';
import { isOAuthProvider, type OAuthProvider } from '../../../src/account/signInProviders';
import { SERVICE_WAIT_MS } from '../../../src/account/signInTimeLimits';
import { isRecord } from '../../../src/outsideData/checks';
import { storageItem } from '../../../src/storage/storageItem';
import { authorizeUrl } from './authClient';

/** A provider's sign-in that has begun and may still return. */
export interface OAuthPending {
  readonly state: string;
  readonly provider: OAuthProvider;
  /** The secret half of the exchange; it never leaves this page before the return. */
  readonly verifier: string;
  readonly createdAt: number;
}

export interface OAuthPendingStore {
  save(entry: OAuthPending): Promise<void>;
  /** Answers an entry once, and only while it is fresh. */
  take(state: string, now: number): Promise<OAuthPending | undefined>;
  remove(state: string): Promise<void>;
}

/** The clock may have been set back a little. */
const AHEAD_MS = 60_000;
const MOST_PENDING = 4;

function isPending(value: unknown): value is OAuthPending {
  if (!isRecord(value)) return false;
  const { state, provider, verifier, createdAt } = value;
  return (
    typeof state === 'string' &&
    isOAuthProvider(provider) &&
    typeof verifier === 'string' &&
    typeof createdAt === 'number'
  );
}

/** Kept in the session storage, which ends with the run; in memory where that fails. */
export function createOAuthPendingStore(): OAuthPendingStore {
  const item = storageItem<unknown>('session:oauthPending', { fallback: null });
  let inMemory: readonly OAuthPending[] = [];

  async function read(): Promise<readonly OAuthPending[]> {
    const stored = await item.getValue().catch(() => null);
    return Array.isArray(stored) ? stored.filter(isPending) : inMemory;
  }

  async function write(entries: readonly OAuthPending[]) {
    inMemory = entries;
    await item.setValue(entries).catch(() => undefined);
  }

  const freshAt = (entries: readonly OAuthPending[], now: number) =>
    entries.filter(
      ({ createdAt }) => createdAt > now - SERVICE_WAIT_MS && createdAt <= now + AHEAD_MS,
    );
  const without = (entries: readonly OAuthPending[], state: string) =>
    entries.filter((entry) => entry.state !== state);

  return {
    async save(entry) {
      const others = without(freshAt(await read(), entry.createdAt), entry.state);
      await write([...others, entry].slice(-MOST_PENDING));
    },
    async take(state, now) {
      const entries = freshAt(await read(), now);
      await write(without(entries, state));
      return entries.find((entry) => entry.state === state);
    },
    remove: async (state) => write(without(await read(), state)),
  };
}

function base64Url(bytes: Uint8Array): string {
  const text = btoa(String.fromCharCode(...bytes));
  return text.replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');
}

const randomText = (bytes: number) => base64Url(crypto.getRandomValues(new Uint8Array(bytes)));

/** A secret and its public half: only who began the sign-in can finish it. */
async function pkcePair(): Promise<{ verifier: string; challenge: string }> {
  const verifier = randomText(32);
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(verifier));
  return { verifier, challenge: base64Url(new Uint8Array(digest)) };
}

/** The application's own pages, and those of its browser extension. */
const INITIATOR =
  /^(?:app:\/\/ui|[a-z-]+-extension:\/\/(?:[a-p]{32}|[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}))$/i;

/** What a provider must be asked for, so that it tells the e-mail address. */
const SCOPES: Partial<Record<OAuthProvider, string>> = { azure: 'email' };

export async function beginOAuth(
  backend: HostedBackend,
  pending: OAuthPendingStore,
  request: {
    readonly provider: OAuthProvider;
    readonly redirectUrl: string;
    /** Origin of the page that asks. */
    readonly initiator: string;
  },
  now: number,
): Promise<{ readonly url: string; readonly state: string }> {
  const { provider, redirectUrl } = request;
  const initiator = request.initiator.replace(/\/+$/, '');
  if (!INITIATOR.test(initiator)) {
    // no-i18n: only the log tells it
    throw new Error(`发起登录的不是插件页面：${initiator || '（空）'}`);
  }
  const { verifier, challenge } = await pkcePair();
  const state = `${randomText(24)}~${initiator}`;
  const returnTo = `${redirectUrl}?${new URLSearchParams({ state })}`;
  const url = authorizeUrl(backend, provider, returnTo, challenge, SCOPES[provider]);
  await pending.save({ state, provider, verifier, createdAt: now });
  return { url, state };
}
