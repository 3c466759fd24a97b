import { HOSTED_BACKEND, type HostedBackend } from '../../../../src/account/secondServer';
import type { OAuthProvider } from '../../../../src/account/signInProviders';
import { isRecord } from '../../../../src/outsideData/checks';
import { useLoaded } from '../../kit';

/** The providers that the hosted service has switched on; null when it does not say. */
export async function fetchAuthProviders({
  url,
  anonKey,
  fetch,
}: HostedBackend): Promise<ReadonlySet<string> | null> {
  try {
    const response = await fetch(`${url.replace(/\/+$/, '')}/auth/v1/settings`, {
      headers: { apikey: anonKey },
    });
    const body: unknown = response.ok ? await response.json() : null;
    if (!isRecord(body) || !isRecord(body.external)) return null;
    const { external } = body;
    return new Set(Object.keys(external).filter((name) => external[name] === true));
  } catch {
    return null;
  }
}

export interface AuthProviders {
  /** As long as nothing is known, all of them. */
  offered(provider: OAuthProvider): boolean;
  /** The hosted service itself is out of reach: some providers will be too. */
  readonly viaMirror: boolean;
}

export function useAuthProviders(): AuthProviders {
  const known = useLoaded(async () => {
    const names = await fetchAuthProviders(HOSTED_BACKEND);
    return { names, viaMirror: HOSTED_BACKEND.fetch.usingMirror() };
  }, []);
  return {
    offered: (provider) => known?.names?.has(provider) ?? true,
    viaMirror: known?.viaMirror ?? false,
  };
}
