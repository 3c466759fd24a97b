import { readFileSync } from 'node:fs';
import { DEFAULT_DEPLOYMENT, type Deployment } from '../src/settings/serversAndAddresses';

/**
 * `TESSALINE_DEPLOYMENT` names a JSON file with the addresses and keys to build in, in place of the
 * defaults of `src/settings/serversAndAddresses.ts`.
 */
export function deploymentDefines(): Record<string, string> {
  const file = process.env.TESSALINE_DEPLOYMENT;
  return file ? { 'globalThis.tessalineDeployment': readFileSync(file, 'utf8') } : {};
}

/** What the build that is being made talks to and trusts. */
export function deploymentOfBuild(): Deployment {
  const file = process.env.TESSALINE_DEPLOYMENT;
  return { ...DEFAULT_DEPLOYMENT, ...(file && JSON.parse(readFileSync(file, 'utf8'))) };
}
