import { backgroundRequest, done } from '../background/backgroundRequest';
import { isRecord } from '../outsideData/checks';
import {
  normalizeTranslateConfig,
  type TranslateConfigView,
  type TranslatePatch,
} from './translateConfig';

interface ForEpisode {
  readonly sourceLang: string;
  readonly lang: string;
  /** Whose usage it counts for. */
  readonly episode: string;
}

interface TextToTranslate extends ForEpisode {
  /** `gloss` asks for one word of the text. */
  readonly task: 'translate' | 'gloss';
  readonly text: string;
  readonly word?: string;
  /** What the word is in the text, in English: `verb`. */
  readonly partOfSpeech?: string;
  readonly reading?: string;
  /** The learner asked for it just now, whatever is set for subtitles. */
  readonly googleWhenOff?: boolean;
  /** The learner has yet to come to this text: others go first. */
  readonly ahead?: boolean;
}

interface TextsToTranslate extends ForEpisode {
  readonly texts: readonly string[];
}

function readConfig(reply: unknown): TranslateConfigView | null {
  if (!isRecord(reply)) return null;
  const { provider, model, baseURL } = normalizeTranslateConfig(reply);
  return {
    provider,
    model,
    baseURL,
    enabled: reply.enabled === true,
    hasKey: reply.hasKey === true,
  };
}

/** What pages ask the translation service. */
export const translationRequests = {
  /** An empty text where it found nothing to say. */
  translate: backgroundRequest<{ req: TextToTranslate }, string>('TRANSLATE', (reply) =>
    isRecord(reply) ? (typeof reply.text === 'string' ? reply.text : '') : null,
  ),
  /** One answer for each text; those that are no text have none. */
  translateAll: backgroundRequest<{ req: TextsToTranslate }, readonly unknown[]>(
    'TRANSLATE_BATCH',
    (reply) => (isRecord(reply) && Array.isArray(reply.texts) ? reply.texts : null),
  ),
  /** The page to set it up may open instead. */
  toggle: backgroundRequest<{ on: boolean }, { readonly isSetupOpen: boolean }>(
    'TRANSLATE_TOGGLE',
    (reply) => ({ isSetupOpen: isRecord(reply) && reply.opened === true }),
  ),
  configuration: backgroundRequest('TRANSLATE_CONFIG', readConfig),
  configure: backgroundRequest<{ patch: TranslatePatch }, TranslateConfigView>(
    'TRANSLATE_SAVE',
    readConfig,
  ),
  /** Translates a word, and says how that went. */
  test: backgroundRequest('TRANSLATE_TEST', (reply) =>
    isRecord(reply) && typeof reply.message === 'string' ? reply.message : null,
  ),
  clearCache: backgroundRequest('TRANSLATE_CLEAR_CACHE', done),
};
