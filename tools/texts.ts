// Puts the English rows in order, lists the interface texts that have none, and brings the
// Traditional Chinese up to date.
import { fileURLToPath } from 'node:url';
import { writeHantTables } from './hantTables';
import { projectFiles } from './projectFiles';
import { findHantGaps } from './texts/hantRows';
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
