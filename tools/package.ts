// Makes what people install, for the system that it runs on: `npm run package`. Another version and
// folder may be given: `npm run package -- --version 1.2.0 --output ../made`.
import { resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { parseArgs } from 'node:util';
import facts from '../package.json' with { type: 'json' };
import { DEFAULT_DEPLOYMENT } from '../src/settings/serversAndAddresses';
import { deploymentOfBuild } from './deployment';
import { packApplication } from './packaging/packApplication';

const { values } = parseArgs({
  options: { version: { type: 'string' }, output: { type: 'string' } },
});
const made = await packApplication({
  version: values.version ?? facts.version,
  output: values.output
    ? resolve(process.env.INIT_CWD ?? '.', values.output)
    : fileURLToPath(new URL('../packages', import.meta.url)),
});
const { backendUrl, updateUrl } = deploymentOfBuild();
const hasUpdates = updateUrl !== DEFAULT_DEPLOYMENT.updateUrl;
console.log(`${made.join('\n')}
Accounts: ${backendUrl || 'none, everybody uses it alone'}
New versions: ${hasUpdates ? updateUrl : 'none, since no TESSALINE_DEPLOYMENT names a server for them'}`);
