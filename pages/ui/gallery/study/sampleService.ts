// no-i18n: what the AI may say
import type { BackgroundMessage } from '../../../../src/background/callBackground';

const ANSWER = {
  ok: true,
  id: '0'.repeat(64),
  meaning: '我特别高兴，不过……让我想想再说吧。',
  points: [
    { text: 'めっちゃ', note: '“超级”，关西年轻人的口头禅' },
    { text: '考えとくわ', note: '“我先考虑着”，其实多半是委婉地拒绝' },
  ],
  nuance: '前半句是真心高兴，后半句给自己留了退路：语气越轻，答应的可能越小。',
};

const FAILURES: Readonly<Record<string, object>> = {
  off: { code: 'off', error: 'AI 讲解暂时不可用' },
  refused: { code: 'refused', error: '这一句 AI 没法讲' },
  'signed-out': { code: 'signed-out', error: '请先登录' },
  offline: { code: 'offline', error: '连不上 AI 服务，请检查网络后再试' },
};

/** The background page. `?ai=off` and the like try what the AI may answer; `slow` never does. */
export const createSampleService = (mood: string | null) => ({
  id: 'gallery',
  async sendMessage({ type }: BackgroundMessage): Promise<unknown> {
    if (type === 'AI_FEEDBACK') return { ok: true };
    if (type !== 'AI_EXPLAIN') return undefined;
    if (mood === 'slow') return new Promise(() => {});
    return FAILURES[mood ?? ''] ?? ANSWER;
  },
});
