import { fetchByProxy } from '../chromium-desktop/proxy';

/** Somebody answers, though Node doesn't know who vouches for them: often a company's own proxy. */
const isAboutCertificate = (code = '') => /CERT|LEAF/.test(code);

/** Why nobody answers at this address. Nothing when somebody does. */
export async function whyUnreachable(url: string, limitMs: number): Promise<string | undefined> {
  try {
    const signal = AbortSignal.timeout(limitMs);
    await fetchByProxy(url, { method: 'HEAD', redirect: 'manual', signal });
    return undefined;
  } catch (error) {
    const { cause, message } = error as Error & { cause?: Error & { code?: string } };
    return isAboutCertificate(cause?.code) ? undefined : cause?.message || message;
  }
}

const ANSWER_LIMIT_MS = 4_000;

export const isOnline = async () =>
  (await whyUnreachable('https://itunes.apple.com/', ANSWER_LIMIT_MS)) === undefined;
