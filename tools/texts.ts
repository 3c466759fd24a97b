// Puts the English rows in order and lists the interface texts that have none.
import { fileURLToPath } from 'node:url';
import { projectFiles } from './projectFiles';
import { describeMissing, findMissingTexts } from './texts/missing';
import { readTables, tidyTables } from './texts/rows';

const root = fileURLToPath(new URL('..', import.meta.url));
tidyTables();
const missing = findMissingTexts(projectFiles(root), root, readTables());
console.log(missing.length ? describeMissing(missing) : 'Every interface text has its English.');
