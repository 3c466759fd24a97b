/*
 * Gets an account's reader policy from the server, checks it and hands it on, and reads the limit
 * out of a refusal. Whatever fails on the way ends as undefined, and then no policy is set.
 */
import { isRecord } from '../outsideData/checks';
import { messageOf } from '../outsideData/messageOf';
import type { ReaderPolicy } from '../reader/records';
import type { HostedBackend } from './secondServer';

/**
 * Needs a dot and small letters: 'news.example' passes, 'localhost' and 'News.example' don't. A
 * label has at most 63 characters and no hyphen at either end.
 */
const HOST_NAME = /^(?:[a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z]{2,63}$/;
const MAX_HOSTS = 500;

const isHostName = (value: unknown): value is string =>
  typeof value === 'string' && value.length <= 253 && HOST_NAME.test(value);

/**
 * A bad limit voids the whole reply, while a bad host name is just dropped from the list.
 */
export function readReaderPolicy(reply: unknown): ReaderPolicy | undefined {
  if (!isRecord(reply)) return undefined;
  const { sourcesLimit, noFullText } = reply;
  // Number.isInteger is false for the string '5', so Number() below converts nothing and merely
  // satisfies the type.
  if (!Number.isInteger(sourcesLimit) || Number(sourcesLimit) <= 0) return undefined;
  return {
    sourcesLimit: Number(sourcesLimit),
    ...(Array.isArray(noFullText) && {
      noFullText: noFullText.filter(isHostName).slice(0, MAX_HOSTS),
    }),
  };
}

/** Nothing when the policy can't be had: then the present one stays in force. */
export async function fetchReaderPolicy(
  { url, anonKey, fetch }: HostedBackend,
  accessToken: string,
): Promise<ReaderPolicy | undefined> {
  try {
    const response = await fetch(`${url.replace(/\/+$/, '')}/rest/v1/rpc/reader_policy`, {
      method: 'POST',
      headers: {
        apikey: anonKey,
        Authorization: `Bearer ${accessToken}`,
        'Content-Type': 'application/json',
      },
      body: '{}',
    });
    // The await has to stay inside the try, or a body that is no JSON would reject the caller's
    // promise.
    return response.ok ? readReaderPolicy(await response.json()) : undefined;
  } catch {
    return undefined;
  }
}

/** Hands the account's policy to the reader. */
export async function applyReaderPolicy(
  backend: HostedBackend,
  accessToken: string,
  setPolicy: (policy: ReaderPolicy) => Promise<unknown>,
): Promise<void> {
  const policy = await fetchReaderPolicy(backend, accessToken);
  if (policy) await setPolicy(policy).catch(() => undefined);
}

/** The limit in the reader's refusal "sources-full:<limit>". */
export function parseSourcesFull(error: unknown): number | undefined {
  const text = messageOf(error);
  // Finds the mark anywhere in the message: 'Error: sources-full:20' gives 20.
  const limit = text.match(/sources-full:(\d+)/)?.[1];
  return limit === undefined ? undefined : Number(limit);
}
