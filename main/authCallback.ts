/*
 * Recognises the addresses that reach the application from outside: returns from a sign-in, and
 * podcast feeds. A return must match the callback address before its query is read, and is then
 * sorted into success, failure or neither.
 */
import { AUTH_CALLBACK_URL } from '../src/account/signInRules';
import type { AuthReturn } from '../src/bridge/channels/app';

export const FEED_URL = /^(?:feed|podcast|pcast):/i;

function callbackQuery(url: string): URLSearchParams | null {
  const address = URL.parse(url);
  if (!address || address.username || address.password) return null;
  // Query and fragment are left out of the comparison, since the query differs with each sign-in.
  const named = `${address.protocol}//${address.host}${address.pathname}`;
  return named === AUTH_CALLBACK_URL ? address.searchParams : null;
}

export function parseAuthCallback(url: string): { state: string; code: string } | null {
  const query = callbackQuery(url);
  const state = query?.get('state');
  const code = query?.get('code');
  // An empty state or code counts as missing, so a success always carries both.
  return state && code ? { state, code } : null;
}

/** What a sign-in gave; null for an address that is no sign-in return. */
export function authReturnOf(url: string): AuthReturn | null {
  const success = parseAuthCallback(url);
  if (success) return success;
  const query = callbackQuery(url);
  // The state of a failure may be null, when the return named none.
  return query?.has('error') ? { failed: true, state: query.get('state') } : null;
}

export const authUrlsIn = (argv: readonly string[]) =>
  argv.filter((item) => item.startsWith('tessaline:'));

/**
 * FEED_URL has no g flag, so test keeps no position between the items.
 */
export const feedUrlsIn = (argv: readonly string[]) => argv.filter((item) => FEED_URL.test(item));

/** A drive such as "C:" has one letter and is a path. */
export const isUrlArg = (item: string) => /^[a-z][a-z\d+.-]+:/i.test(item);
