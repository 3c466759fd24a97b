// Who translates a line without a key of the learner's, and who takes over where that one can't.
import type { LanguagePair, ProviderId, TranslateRequest } from '../../../src/translation';
import type { GoogleTranslate } from './googleTranslate';
import type { SystemTranslator } from './systemTranslator';
import type { TranslationQueue } from './translationQueue';

/** A translator that needs no key. */
export interface FreeProvider {
  readonly id: ProviderId;
  /** Asking it is known to be in vain, and another one can be asked. */
  isDown(): boolean;
  text(request: TranslateRequest): Promise<string>;
  /** Null when the answer does not fit the texts line by line. */
  lines(texts: readonly string[], pair: LanguagePair): Promise<readonly string[] | null>;
}

/** A gloss asks for the word, everything else for the line. */
const askedText = ({ task, word, text }: TranslateRequest) => (task === 'gloss' && word) || text;

/** The free translators of this machine for a chosen one, which comes first. */
export function createFreeProviders(deps: {
  readonly google: GoogleTranslate;
  readonly system: SystemTranslator | undefined;
  readonly inTurn: TranslationQueue;
}): (chosen: ProviderId) => readonly FreeProvider[] {
  const { google, system, inTurn } = deps;

  const googleProvider: FreeProvider = {
    id: 'google',
    isDown: () => system !== undefined && google.isDown(),
    text(request) {
      const { task, word, partOfSpeech, sourceLang, lang, ahead } = request;
      return inTurn(
        () =>
          task === 'gloss' && word && partOfSpeech
            ? google.word(word, partOfSpeech, sourceLang, lang)
            : google.text(askedText(request), sourceLang, lang),
        ahead,
      );
    },
    lines: (texts, { sourceLang, lang }) => inTurn(() => google.lines(texts, sourceLang, lang)),
  };
  if (!system) return () => [googleProvider];

  const systemProvider = (mode: 'preferred' | 'fallback'): FreeProvider => ({
    id: 'apple',
    isDown: () => false,
    async text(request) {
      const [text = ''] = await system.translate([askedText(request)], request, mode);
      return text;
    },
    lines: (texts, pair) => system.translate(texts, pair, mode),
  });
  return (chosen) =>
    chosen === 'apple'
      ? [systemProvider('preferred'), googleProvider]
      : [googleProvider, systemProvider('fallback')];
}
