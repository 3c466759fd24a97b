import { isRecord } from '../../../src/outsideData/checks';
import type { PlainFetch } from '../../network';

/** A transcript as it travels: the lines as WebVTT, and the recording that they are timed to. */
export interface SharedTranscript {
  readonly lang: string;
  readonly vtt: string;
  /** The content of a signature file. */
  readonly sig: Uint8Array;
}

/** The transcripts that users share on the product's server. Nothing is asked while signed out. */
export interface TranscriptShare {
  get(itemKey: string): Promise<SharedTranscript | undefined>;
  put(itemKey: string, transcript: SharedTranscript): Promise<void>;
}

interface ShareDeps {
  readonly fetch: PlainFetch;
  readonly apiUrl: string;
  /** The signed-in user's access token. */
  readonly token: () => Promise<string | null>;
}

const TIMEOUT_MS = 30_000;

export function createTranscriptShare({ fetch, apiUrl, token }: ShareDeps): TranscriptShare {
  async function ask(action: 'get' | 'put', fields: Readonly<Record<string, string>>) {
    const access = await token().catch(() => null);
    if (!access) return undefined;
    const response = await fetch(`${apiUrl}/transcript/v1/${action}`, {
      method: 'POST',
      headers: { 'Content-Type': 'text/plain;charset=UTF-8' },
      body: JSON.stringify({ token: access, client: 'desktop', ...fields }),
      signal: AbortSignal.timeout(TIMEOUT_MS),
    });
    return response.ok ? ((await response.json()) as unknown) : undefined;
  }

  return {
    async get(key) {
      const answer = await ask('get', { key });
      const { found, lang, vtt, sig } = isRecord(answer) ? answer : {};
      if (found !== true) return undefined;
      if (typeof lang !== 'string' || typeof vtt !== 'string' || typeof sig !== 'string') {
        return undefined;
      }
      return { lang, vtt, sig: Buffer.from(sig, 'base64') };
    },
    async put(key, { lang, vtt, sig }) {
      await ask('put', { key, lang, vtt, sig: Buffer.from(sig).toString('base64') });
    },
  };
}
