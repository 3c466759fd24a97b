/*
 * Fetches spoken audio for a text from the speech server, with a cache in front of the network. A
 * request passes the checks for kind and sign-in, then the cache, then the offline pause, and only
 * then costs a token and a call. The pause is shared by all calls of one voice: a failed token or
 * a failed call starts it, and while it lasts only cached sound is given. NO_PROVIDER leaves the
 * text to a local voice; other errors reach the caller as they are.
 */
import { isForeignPage } from '../../../src/account/secondServer';
import { sha256 } from '../../../src/bytes/sha256';
import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import { deployment } from '../../../src/settings/serversAndAddresses';
import type { SpeakRequest } from '../../../src/speech/speakRequest';
import { NO_PROVIDER, TTS_QUOTA } from '../../../src/speech/speakRequest';
import { CLOUD_VOICE_REST_MS } from '../../../src/speech/voiceTimeLimits';
import { createPause } from '../../../src/state/pause';
import { withTimeout } from '../../../src/state/withTimeout';
import { askWithToken, type TokenSource } from '../askWithToken';
import type { SpeechKind, TtsCache } from './ttsCache';

// Hiragana and katakana with their repeat and length marks.
const KANA = /^[\u3041-\u3096\u309d-\u309f\u30a1-\u30fa\u30fc-\u30ff]{1,24}$/;

/** Anything else would need the sentence to be read right. */
function isSingleKanaWord({ text, words }: SpeakRequest): boolean {
  // One word has to span the whole text: ねこ with a word from 0 to 2 passes, two words or 猫 don't.
  const [word, another] = words;
  return !another && word?.start === 0 && word.end === text.length && KANA.test(text);
}

export interface Speech {
  readonly audio: Uint8Array<ArrayBuffer>;
  readonly mime: string;
}

/** The voice of the product's own server. */
export interface CloudVoice {
  /** Fails with `NO_PROVIDER` when a voice of this machine shall read the text. */
  speak(request: SpeakRequest, signal: AbortSignal): Promise<Speech>;
}

const TOKEN_LIMIT_MS = 6000;
const REQUEST_LIMIT_MS = 8000;

const noProvider = () => new Error(NO_PROVIDER);

export function createCloudVoice(deps: {
  readonly apiUrl: string;
  readonly fetch: typeof fetch;
  readonly signedIn: () => Promise<boolean>;
  readonly token: TokenSource;
  readonly cache: TtsCache;
  /** Reads whole sentences too, whatever their kanji. */
  readonly sentences?: boolean;
  readonly now?: () => number;
}): CloudVoice {
  const { apiUrl, cache, now = Date.now } = deps;
  const voice = deployment.cloudVoice.id;
  const offline = createPause(CLOUD_VOICE_REST_MS, now);

  // A sign-in state that can't be read counts as signed out, so speak fails with NO_PROVIDER
  // instead of that error.
  const isSignedIn = () =>
    deps.signedIn().catch((error: unknown) => {
      console.warn('[Tessaline] 读登录状态失败，这一次不用云端朗读：', error);
      return false;
    });

  const readCache = (key: string) =>
    cache.get(key).catch((error: unknown) => {
      console.warn('[Tessaline] 朗读缓存读取失败，当作没存过：', error);
      return null;
    });

  async function getToken(): Promise<string> {
    // no-i18n: only the log tells it
    const token = await withTimeout(deps.token(), TOKEN_LIMIT_MS, '取登录令牌').catch(
      (error: unknown) => {
        console.warn('[Tessaline] 取登录令牌失败，云端朗读 5 分钟内不再联网：', error);
        // A token that comes too late counts as a failed one. One that is merely empty ends in
        // NO_PROVIDER too, but starts no pause.
        offline.start();
        return null;
      },
    );
    if (!token) throw noProvider();
    return token;
  }

  async function request(kind: SpeechKind, text: string, token: string, signal: AbortSignal) {
    try {
      const response = await askWithToken(token, deps.token, (token) =>
        deps.fetch(`${apiUrl}/tts/v1/${kind}`, {
          method: 'POST',
          headers: { 'Content-Type': 'text/plain;charset=UTF-8' },
          body: JSON.stringify({ voice, text, token }),
          signal: AbortSignal.any([signal, AbortSignal.timeout(REQUEST_LIMIT_MS)]),
        }),
      );
      // Thrown inside the try, so that a foreign page starts the pause like a lost connection.
      if (isForeignPage(response))
        throw new TypeError('A web page answered in place of the server');
      const isReason = /\bjson\b/i.test(response.headers.get('content-type') ?? '');
      return { status: response.status, body: await response.bytes(), isReason };
    } catch (error) {
      // When the caller gave up, that says nothing about the network. The request's own time limit
      // leaves this signal alone and so does start the pause.
      if (!signal.aborted) offline.start();
      throw error;
    }
  }

  return {
    async speak(wanted, signal) {
      const { text } = wanted;
      const kind = isSingleKanaWord(wanted) ? 'word' : 'sentence';
      const canSpeak = kind === 'word' || deps.sentences === true;
      if (!canSpeak || !(await isSignedIn())) throw noProvider();
      // The hash keeps a long sentence out of the key. The voice is part of the key, so another
      // voice never gets this one's sound.
      const key = kind === 'word' ? `w:${voice}:${text}` : `s:${voice}:${await sha256(text)}`;
      const mime = 'audio/mpeg';
      const kept = await readCache(key);
      if (kept?.length) return { audio: kept, mime };
      if (offline.isOn()) throw noProvider();

      const { status, body, isReason } = await request(kind, text, await getToken(), signal);
      if (status === 200 && body.length > 0 && !isReason) {
        // Not awaited: the sound is returned at once, and a failed write costs only the saved
        // copy.
        cache.put(key, kind, body).catch((error: unknown) => {
          console.warn('[Tessaline] 朗读缓存写入失败：', error);
        });
        return { audio: body, mime };
      }
      const reason = status === 429 ? parseJson(new TextDecoder().decode(body)) : undefined;
      const isQuota = isRecord(reason) && reason.error === 'quota';
      throw new Error(isQuota ? TTS_QUOTA : `云端朗读不可用（${status}）`);
    },
  };
}
