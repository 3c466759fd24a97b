/**
 * Names the sign-in providers; the keys of the labels also decide which values `isOAuthProvider`
 * accepts.
 */
export const OAUTH_LABELS = { google: 'Google', azure: 'Microsoft', apple: 'Apple' } as const;
export type OAuthProvider = keyof typeof OAUTH_LABELS;
const OAUTH_PROVIDERS = Object.keys(OAUTH_LABELS) as readonly OAuthProvider[];

export const isOAuthProvider = (value: unknown): value is OAuthProvider =>
  OAUTH_PROVIDERS.includes(value as OAuthProvider);
