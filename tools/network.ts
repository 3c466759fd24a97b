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
/** One of them may be slow or forbidden here, and made-up sites would pass for real ones. */
const KNOWN_SITES = ['itunes.apple.com', 'www.bing.com', 'www.baidu.com'];

export async function isOnline(): Promise<boolean> {
  const answers = KNOWN_SITES.map(async (host) => {
    const reason = await whyUnreachable(`https://${host}/`, ANSWER_LIMIT_MS);
    if (reason) throw new Error(reason);
    return true;
  });
  return Promise.any(answers).catch(() => false);
}
