import type { CaptionMessage, CaptionProblem, CsCommand } from '../hookMessages';
import type { CaptionCache } from './captionCache';
import { LONGEST_WAIT_MS } from './howLongToWait';

/** What the hook says besides the status of the answer. */
const PROBLEMS: ReadonlyMap<string | null, string> = new Map<CaptionProblem, string>([
  ['no-track', '找不到这条字幕轨'],
  ['foreign-address', '字幕地址不是 YouTube 地址'],
]);

/** The words are ours: the site can say whatever the hook can, and would speak to the learner. */
function reasonOf({ error, status }: CaptionMessage): string {
  const problem = PROBLEMS.get(error);
  if (problem) return problem;
  if (status === 429) return 'YouTube 暂时限流（HTTP 429）';
  if (status === 0) return '网络错误';
  if (status >= 200 && status < 300) return 'YouTube 返回了空的字幕内容';
  return `字幕下载失败（HTTP ${status}）`;
}

export class CaptionError extends Error {
  /** Of the HTTP answer; 0 when there was none. */
  readonly status: number;
  constructor(message: string, status: number) {
    super(message);
    this.status = status;
  }
}

/** One caption file of a video. */
export interface CaptionFile {
  readonly videoId: string;
  readonly lang: string;
  readonly asr: boolean;
  /** Translated by the site into this language. */
  readonly tlang: string | null;
}

export interface CaptionRequests {
  /** Fails with a `CaptionError`. */
  fetch(file: CaptionFile): Promise<string>;
  settle(message: CaptionMessage): void;
}

/** Captions come through the hook, which has the site's cookies and its player. */
export function createCaptionRequests(deps: {
  readonly post: (command: CsCommand) => void;
  readonly cache: CaptionCache;
  readonly timeoutMs: number | undefined;
}): CaptionRequests {
  const { post, cache, timeoutMs = LONGEST_WAIT_MS } = deps;
  const waiting = new Map<number, (message: CaptionMessage) => void>();
  let lastId = 0;

  const request = (file: CaptionFile): Promise<string> =>
    new Promise((resolve, reject) => {
      lastId += 1;
      const requestId = lastId;
      const timer = setTimeout(() => {
        waiting.delete(requestId);
        reject(new CaptionError('等待字幕超时', 0));
      }, timeoutMs);
      waiting.set(requestId, (message) => {
        clearTimeout(timer);
        if (message.text !== null) resolve(message.text);
        else reject(new CaptionError(reasonOf(message), message.status));
      });
      post({ type: 'FETCH_CAPTION', requestId, ...file });
    });

  return {
    async fetch(file) {
      const { videoId, lang, asr, tlang } = file;
      const key = [videoId, lang, asr ? 'asr' : '', tlang ?? ''].join('|');
      const known = cache.read(key);
      if (known !== null) return known;
      const text = await request(file);
      cache.write(key, text);
      return text;
    },
    settle(message) {
      waiting.get(message.requestId)?.(message);
      waiting.delete(message.requestId);
    },
  };
}
