/*
 * Checks how a sign-in's return address is read and what a generated password looks like, the
 * latter against the rule for passwords that users choose.
 */
import { expect, test } from 'vitest';
import { readAuthCallbackUrl, throwawayPassword } from './authReturn';
import { isValidPassword } from './password';

// An error counts even without a state, but an empty code without an error gives null. A trailing
// slash, a user name or another scheme makes it a foreign address.
test.each([
  { address: 'tessaline://auth/callback?state=s&code=c', result: { state: 's', code: 'c' } },
  { address: 'tessaline://auth/callback?state=s&code=', result: null },
  {
    address: 'tessaline://auth/callback?error=denied&state=s',
    result: { failed: true, state: 's' },
  },
  { address: 'tessaline://auth/callback?error=denied', result: { failed: true, state: null } },
  { address: 'tessaline://auth/callback/?state=s&code=c', result: null },
  { address: 'tessaline://me@auth/callback?state=s&code=c', result: null },
  { address: 'https://auth/callback?state=s&code=c', result: null },
  { address: 'no address', result: null },
])('reads $address', ({ address, result }) => expect(readAuthCallbackUrl(address)).toEqual(result));

test('makes a new password each time, good enough for every server', () => {
  const [first, second] = [throwawayPassword(), throwawayPassword()];
  // 24 random bytes give 48 hex digits; the fixed ending adds a capital, a small letter, a digit
  // and a sign.
  expect(first).toMatch(/^[\da-f]{48}[A-Z][a-z]\d\W$/);
  // The ending is the same in both, so the random part alone is compared.
  expect(first.slice(0, 48)).not.toBe(second.slice(0, 48));
  expect(isValidPassword(first)).toBe(true);
});
