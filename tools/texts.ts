// Puts the rows of all languages in order, lists the interface texts that have none, and brings the
// other languages up to date as far as a program can.
import { fileURLToPath } from 'node:url';
import { writeHantTables } from './hantTables';
import { projectFiles } from './projectFiles';
import { findHantGaps } from './texts/hantRows';
import { describeLocaleGaps, findLocaleGaps, tidyLocales } from './texts/locales';
import { describeMissing, findMissingTexts } from './texts/missing';
import { readTables, tidyTables } from './texts/rows';

const root = fileURLToPath(new URL('..', import.meta.url));
tidyTables();
const tables = readTables();
const missing = findMissingTexts(projectFiles(root), root, tables);
console.log(missing.length ? describeMissing(missing) : 'Every interface text has its English.');
const gaps = findHantGaps(tables);
if (gaps.length > 0) {
  await writeHantTables();
  console.log(`${gaps.length} texts got their Traditional Chinese.`);
}
tidyLocales(tables);
const locales = findLocaleGaps(tables);
if (locales.length > 0) console.log(describeLocaleGaps(locales));
