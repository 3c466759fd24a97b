import { setGlobalProxyFromEnv } from 'node:http';

const { env } = process;

/** From now on requests take the user's proxy (`HTTPS_PROXY`), except those to this machine itself. */
export function takeUsersProxy() {
  const direct = [env.NO_PROXY ?? env.no_proxy, 'localhost', '127.0.0.1'].filter(Boolean).join(',');
  setGlobalProxyFromEnv({ ...env, NO_PROXY: direct, no_proxy: direct });
}

/** Somebody answers, though Node doesn't know who vouches for them: often a company's own proxy. */
const isAboutCertificate = (code = '') => /CERT|LEAF/.test(code);

/** Why nobody answers at this address. Nothing when somebody does. */
export async function whyUnreachable(url: string, limitMs: number): Promise<string | undefined> {
  try {
    await fetch(url, { method: 'HEAD', redirect: 'manual', signal: AbortSignal.timeout(limitMs) });
    return undefined;
  } catch (error) {
    const { cause, message } = error as Error & { cause?: Error & { code?: string } };
    return isAboutCertificate(cause?.code) ? undefined : cause?.message || message;
  }
}

const ANSWER_LIMIT_MS = 4_000;

export const isOnline = async () =>
  (await whyUnreachable('https://itunes.apple.com/', ANSWER_LIMIT_MS)) === undefined;
