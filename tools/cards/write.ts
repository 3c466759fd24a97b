// Writes the card and the reading of every word of a few thousand lines to cards.generated.txt. Run it
// after a change of language rules (`npm run cards`): what git shows of the file is what the change
// did, also where nobody looked. It judges nothing: a reader does.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { collocations } from '../../src/text/gloss/collocations';
import { cardsOf, dictionary, type WordCard } from './cards';
import { commonKanaNouns } from './kanaNouns';
import { readLines } from './lines';

const ROOT = fileURLToPath(new URL('../..', import.meta.url));
const FILE = fileURLToPath(new URL('cards.generated.txt', import.meta.url));

const HEAD = `\
Written by \`npm run cards\`: after a change of language rules, what differs here is what it did.
Where two changes meet in this file, don't merge them by hand: run it again.

word, its reading, the card's word where they differ: Chinese; English`;

const textOf = (cards: readonly WordCard[]) => cards.map(({ text }) => text).join(' + ');

/** Each line with its style and the expressions that are explained, and under it its words. */
async function writeLines(): Promise<readonly string[]> {
  const written: string[] = [];
  for (const line of readLines(ROOT)) {
    const { cards, notes } = await cardsOf(line);
    written.push(`\n# ${line}`, ...(notes ? [notes] : []), ...cards.map(({ text }) => text));
  }
  return written;
}

/** What verbs mean with the first noun that has a row for them. */
async function writeCollocations(): Promise<readonly string[]> {
  const written: string[] = [];
  for (const { nouns, verbs, particles } of collocations()) {
    const [noun = '', verb = ''] = [nouns[0]?.replace('~', 'ある'), verbs[0]];
    const particle = particles?.[0] ?? (/[いな]$/.test(verb) ? 'が' : 'を');
    const start = noun.length + particle.length;
    const { cards } = await cardsOf(
      `${noun}${particle}${verb}。`,
      ({ start: from, end }) => from <= start && end > start,
    );
    written.push(`${noun}${particle}${verb}: ${textOf(cards)}`);
  }
  return written;
}

/** Common nouns as children's books write them. */
async function writeKanaNouns(): Promise<readonly string[]> {
  const written: string[] = [];
  for (const [kanji, [kana = '']] of commonKanaNouns(dictionary)) {
    const { cards } = await cardsOf(
      `この${kana}はいいね。`,
      ({ start, end }) => start < 2 + kana.length && end > 2,
    );
    written.push(`${kanji[0]}: ${textOf(cards)}`);
  }
  return written;
}

const parts = [
  HEAD,
  ...(await writeLines()),
  '\n# Verbs with their nouns\n',
  ...(await writeCollocations()),
  '\n# Common nouns in kana\n',
  ...(await writeKanaNouns()),
];
writeFileSync(FILE, `${parts.join('\n')}\n`);
console.log(`${FILE}: ${parts.length} rows`);
