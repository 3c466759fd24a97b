// Imported before everything else, so that the host too finds the servers that a development start
// names: `src/settings/serversAndAddresses.ts` looks for them when it is loaded.
import { readFileSync } from 'node:fs';
import { app } from 'electron';

const { TESSALINE_DEPLOYMENT: file } = process.env;
if (file && !app.isPackaged) {
  Object.assign(globalThis, { tessalineDeployment: JSON.parse(readFileSync(file, 'utf8')) });
}
