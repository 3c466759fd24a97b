import { LONGEST_TRANSLATED } from '../../../src/translation';
import type { TranslateCache } from './translateCache';

/** Texts in one request to a translator. */
export const MOST_IN_CHUNK = 40;
const MOST_CHARACTERS = 2500;

/** One translator's turn at the texts that have no translation yet. */
export interface BatchPass {
  keyOf(text: string): Promise<string>;
  /** Null leaves the texts to the next pass; a failure ends this one. */
  translate(texts: readonly string[]): Promise<readonly string[] | null>;
  /** How many texts the cache knew. */
  onCached?(count: number): void;
}

export interface TranslateBatch {
  /** In the order of the texts; null where there is no translation. */
  readonly results: readonly (string | null)[];
  isComplete(): boolean;
  run(pass: BatchPass): Promise<{ readonly hasFilled: boolean; readonly failure?: unknown }>;
}

interface Entry {
  readonly text: string;
  readonly key: string;
  /** Where this text stands in the batch. */
  readonly indexes: readonly number[];
}

function chunksOf(entries: readonly Entry[]): readonly (readonly Entry[])[] {
  const chunks: Entry[][] = [];
  let length = 0;
  for (const entry of entries) {
    const chunk = chunks.at(-1);
    const fits =
      chunk && chunk.length < MOST_IN_CHUNK && length + entry.text.length <= MOST_CHARACTERS;
    if (fits) {
      chunk.push(entry);
      length += entry.text.length + 1;
    } else {
      chunks.push([entry]);
      length = entry.text.length + 1;
    }
  }
  return chunks;
}

/** `cache` never fails. */
export function createTranslateBatch(
  texts: readonly string[],
  cache: Pick<TranslateCache, 'getMany' | 'putMany'>,
): TranslateBatch {
  const results: (string | null)[] = texts.map(() => null);

  function missingTexts(): ReadonlyMap<string, readonly number[]> {
    const missing = new Map<string, number[]>();
    texts.forEach((text, index) => {
      if (results[index] !== null || !text || text.length > LONGEST_TRANSLATED) return;
      const indexes = missing.get(text);
      if (indexes) indexes.push(index);
      else missing.set(text, [index]);
    });
    return missing;
  }

  function fill({ indexes }: Entry, translation: string) {
    // A translator that took too long must not replace what another one brought meanwhile.
    for (const index of indexes) results[index] ??= translation;
  }

  return {
    results,
    isComplete: () => missingTexts().size === 0,
    async run({ keyOf, translate, onCached }) {
      const entries = await Promise.all(
        [...missingTexts()].map(async ([text, indexes]) => ({
          text,
          indexes,
          key: await keyOf(text),
        })),
      );
      const kept = await cache.getMany(entries.map(({ key }) => key));
      const left: Entry[] = [];
      let cachedCount = 0;
      entries.forEach((entry, at) => {
        const translation = kept[at];
        if (translation === undefined) left.push(entry);
        else {
          fill(entry, translation);
          cachedCount += entry.indexes.length;
        }
      });
      if (cachedCount > 0) onCached?.(cachedCount);

      let hasFilled = cachedCount > 0;
      for (const chunk of chunksOf(left)) {
        try {
          const answer = await translate(chunk.map(({ text }) => text));
          if (!answer) continue;
          const translated = chunk.flatMap((entry, at) => {
            const translation = answer[at]?.trim();
            return translation ? [[entry, translation] as const] : [];
          });
          for (const [entry, translation] of translated) fill(entry, translation);
          hasFilled ||= translated.length > 0;
          await cache.putMany(translated.map(([{ key }, translation]) => [key, translation]));
        } catch (failure) {
          return { hasFilled, failure };
        }
      }
      return { hasFilled };
    },
  };
}
