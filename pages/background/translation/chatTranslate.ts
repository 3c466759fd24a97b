import { isRecord } from '../../../src/outsideData/checks';
import {
  badAnswer,
  type ProviderId,
  providerBaseUrl,
  type TranslateConfig,
} from '../../../src/translation';
import { cleanMtText } from './cleanMtText';
import { fetchJson } from './fetchJson';
import type { MtPrompt } from './prompts';

/** One translation, and what a service charges for it. */
export interface Translated {
  readonly text: string;
  readonly inTokens: number;
  readonly outTokens: number;
}

const countOf = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) ? value : 0;

/**
 * Some services send a model's thoughts before its answer, or nothing else where those took all room.
 * The first mark is missing where it already stood in the prompt.
 */
const THOUGHTS = /^(?:.*<\/think>|\s*<think>.*)/s;

function readContent(body: unknown): string {
  const choices = isRecord(body) && Array.isArray(body.choices) ? body.choices : [];
  const content: unknown = choices[0]?.message?.content;
  const text = typeof content === 'string' ? cleanMtText(content.replace(THOUGHTS, '')) : '';
  if (!text) throw badAnswer();
  return text;
}

const SHORT_ANSWER = { temperature: 0, max_tokens: 400 };

/** Thinking takes its share of what a model may write, and a subtitle needs none. */
const LIMITS: Partial<Record<ProviderId, object>> = {
  deepseek: { ...SHORT_ANSWER, thinking: { type: 'disabled' } },
  // Thinking can't be switched off here, and the limits above are refused.
  openai: { max_completion_tokens: 2000 },
};

/** Asks the language model that the user brought a key for. Fails with an `MtHttpError`. */
export async function askChatService(
  send: typeof fetch,
  config: TranslateConfig,
  { system, user }: MtPrompt,
): Promise<Translated> {
  const body = await fetchJson(send, `${providerBaseUrl(config)}/chat/completions`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${config.apiKey}` },
    body: JSON.stringify({
      model: config.model,
      ...(LIMITS[config.provider] ?? SHORT_ANSWER),
      messages: [
        { role: 'system', content: system },
        { role: 'user', content: user },
      ],
    }),
  });
  const usage = isRecord(body) && isRecord(body.usage) ? body.usage : {};
  return {
    text: readContent(body),
    inTokens: countOf(usage.prompt_tokens),
    outTokens: countOf(usage.completion_tokens),
  };
}
