import { readFileSync } from 'node:fs';

/**
 * `TESSALINE_DEPLOYMENT` names a JSON file with the addresses and keys to build in, in place of the
 * defaults of `src/settings/deployment.ts`.
 */
export function deploymentDefines(): Record<string, string> {
  const file = process.env.TESSALINE_DEPLOYMENT;
  return file ? { 'globalThis.tessalineDeployment': readFileSync(file, 'utf8') } : {};
}
