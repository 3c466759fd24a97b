import { serviceRequest } from '../platform/browser/serviceRequest';
import { isRecord } from '../state/checks';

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
  readonly reading?: string;
}

interface TextsToTranslate extends ForEpisode {
  readonly texts: readonly string[];
}

/** What pages ask the translation service. */
export const translationRequests = {
  /** An empty text where it found nothing to say. */
  translate: serviceRequest<{ req: TextToTranslate }, string>('TRANSLATE', (reply) =>
    isRecord(reply) ? (typeof reply.text === 'string' ? reply.text : '') : null,
  ),
  /** One answer for each text; those that are no text have none. */
  translateAll: serviceRequest<{ req: TextsToTranslate }, readonly unknown[]>(
    'TRANSLATE_BATCH',
    (reply) => (isRecord(reply) && Array.isArray(reply.texts) ? reply.texts : null),
  ),
  /** The page to set it up may open instead. */
  toggle: serviceRequest<{ on: boolean }, { readonly isSetupOpen: boolean }>(
    'TRANSLATE_TOGGLE',
    (reply) => ({ isSetupOpen: isRecord(reply) && reply.opened === true }),
  ),
};
