/*
 * Hashes what decides a translation into a cache key. The API key is not part of it, so
 * translations made with an earlier key are still found.
 */
import { sha256 } from '../../../src/bytes/sha256';
import {
  type LanguagePair,
  providerBaseUrl,
  type TranslateConfig,
  type TranslateRequest,
} from '../../../src/translation';

/** Raise it when the same request would be translated differently. */
const GENERATION = 3;

/**
 * JSON keeps the borders between the parts: ["ab","c"] and ["a","bc"] hash differently, which
 * plain joining would not ensure.
 */
const hashOf = (parts: readonly unknown[]) => sha256(JSON.stringify(parts));

/** `request.text` is the cleaned one. */
export function translateCacheKey(
  config: TranslateConfig,
  request: Omit<TranslateRequest, 'episode'>,
): Promise<string> {
  const { task, sourceLang, lang, word = '', partOfSpeech, reading = '', text } = request;
  const { provider, model } = config;
  const whom = [provider, providerBaseUrl(config), model, GENERATION];
  // Without a part of speech nothing is appended, not even an empty entry.
  const asked = [word, reading, text, ...(partOfSpeech ? [partOfSpeech] : [])];
  return hashOf([...whom, task, sourceLang, lang, ...asked]);
}

export const officialCacheKey = ({ sourceLang, lang }: LanguagePair, text: string) =>
  hashOf(['tessaline-ai', GENERATION, sourceLang, lang, text]);
