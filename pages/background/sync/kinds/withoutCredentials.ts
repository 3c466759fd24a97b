import { SECRET_NAME } from '../../../../src/reader/privateFeeds';

function withoutSecrets(parameters: string): string {
  const kept = new URLSearchParams(parameters);
  const secret = [...kept.keys()].filter((name) => SECRET_NAME.test(name));
  if (secret.length === 0) return parameters;
  for (const name of secret) kept.delete(name);
  return kept.toString();
}

/**
 * An address without user name, password and every parameter that may open something. Sign-in
 * pages also put them behind the "#". Undefined for what is no address.
 */
export function stripCredentialParams(address: string): string | undefined {
  const url = URL.parse(address);
  if (!url) return undefined;
  url.username = '';
  url.password = '';
  url.search = withoutSecrets(url.search.slice(1));
  if (url.hash.includes('=')) url.hash = withoutSecrets(url.hash.slice(1));
  return url.href;
}
