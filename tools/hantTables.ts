// Writes src/i18n/zh-hant/tables.json from OpenCC's dictionaries and our own wording.
import { writeFileSync } from 'node:fs';
import { Converter } from 'opencc-js';
import type { HantTables } from '../src/i18n/traditionalInterface';
import { HANT_FILE, hantTexts, readWording } from './texts/hantRows';
import { readTables } from './texts/rows';

/**
 * A dictionary is one string of rows parted by `|`, each a key, a space and what it becomes: `a
 * b|c d` gives `a` and `c`.
 */
async function dictionaryKeys(name: string): Promise<string[]> {
  const { default: rows } = (await import(`opencc-js/dict/${name}`)) as { default: string };
  return rows.split('|').map((row) => row.split(' ')[0] ?? '');
}

export async function writeHantTables(): Promise<HantTables> {
  const wording = readWording();
  // Longest first, so that the search in `convertWhole` meets a long term before a shorter one
  // inside it.
  const terms = Object.keys(wording.terms).sort((a, b) => b.length - a.length);
  const toTaiwan = Converter({ from: 'cn', to: 'twp' });
  const toSimplified = Converter({ from: 'tw', to: 'cn' });

  const chars: Record<string, string> = {};
  for (let code = 0x4e00; code <= 0x9fff; code++) {
    const char = String.fromCharCode(code);
    const converted = toTaiwan(char);
    // Only one character for one character is kept, because `convertWithTables` looks up single
    // characters here.
    if (converted !== char && /^[\u4e00-\u9fff]$/.test(converted)) chars[char] = converted;
  }

  const phrases = new Map<string, string>();

  /** What the tables written so far make of a text. */
  function convertWithTables(text: string): string {
    // At each position the longest known phrase wins. With four characters left and only the first
    // two a phrase, it tries 4, 3 and 2, then goes on after them. A single character always ends
    // the search, so the loop moves forward.
    let result = '';
    for (let at = 0; at < text.length; ) {
      let length = text.length - at;
      while (length > 1 && !phrases.has(text.slice(at, at + length))) length--;
      const piece = text.slice(at, at + length);
      result += phrases.get(piece) ?? chars[piece] ?? piece;
      at += length;
    }
    return result;
  }

  // Short phrases first: a longer one is only needed where they get it wrong.
  const candidates = [
    ...(await dictionaryKeys('STPhrases')),
    ...(await dictionaryKeys('STPhrases_GeneratedFromRegionalPhrases')),
    ...(await dictionaryKeys('TWPhrases')).map(toSimplified),
  ]
    .filter((key) => /^[\u3400-\u9fff]{2,}$/.test(key) && !terms.some((term) => key.includes(term)))
    .sort((a, b) => a.length - b.length || (a < b ? -1 : 1));
  // The set drops duplicates and keeps the sorted order. That order matters: each check sees the
  // phrases that earlier rounds have added, so a key which the tables already convert correctly
  // takes no room.
  for (const key of new Set(candidates)) {
    const converted = toTaiwan(key);
    if (convertWithTables(key) !== converted) phrases.set(key, converted);
  }

  /** A whole text: our words as they are worded, the rest by the dictionary, which sees all of it. */
  function convertWhole(text: string): string {
    const term = terms.find((candidate) => text.includes(candidate));
    if (!term) return toTaiwan(text);
    // The pieces no longer contain this term, so the recursion ends. They may hold other terms,
    // and each piece is converted without sight of its neighbours.
    return text.split(term).map(convertWhole).join(wording.terms[term]);
  }

  // In `full`, the wording's own entries come after the computed ones and win where both have the
  // same text.
  const tables: HantTables = {
    _note:
      'Written by `npm run texts`: change wording.json or the interface texts and run it again. Applied in this order: full, terms, phrases, chars.',
    chars,
    terms: wording.terms,
    phrases: Object.fromEntries(phrases),
    full: {
      ...Object.fromEntries(hantTexts(readTables()).map((text) => [text, convertWhole(text)])),
      ...wording.full,
    },
    japanese: wording.japanese,
  };
  writeFileSync(HANT_FILE, `${JSON.stringify(tables, null, 1)}\n`);
  return tables;
}

// Importing this module only provides the function. The tables are written at once only when it is
// started directly.
if (process.argv[1] === import.meta.filename) {
  const { chars, terms, phrases, full } = await writeHantTables();
  const sizes = [chars, terms, phrases, full].map((part) => Object.keys(part).length);
  console.log(`${sizes.join(', ')} characters, terms, phrases and whole texts`);
}
