import { loadTraditional } from '../traditionalContent';
import { contentToHant } from '../traditionalInterface';

let convert: ((text: string) => string) | undefined;

/** Makes `hantContent` convert. Its dictionary is large, so only who reads Traditional Chinese gets it. */
export async function loadHantContent(): Promise<void> {
  convert ??= await loadTraditional();
}

/** Meanings, explanations and translations, for readers of Traditional Chinese. */
export const hantContent = (text: string): string =>
  convert ? contentToHant(text, convert) : text;
