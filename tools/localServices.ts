// The servers that the application talks to, played on this machine: for `npm start`, and by hand
// with `npm run services`.
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { createServices, type Services, type ServicesOptions } from '../fixtures/services';
import { DEV_USER } from '../main/account/devLogin';
import type { Deployment } from '../src/settings/serversAndAddresses';
import { explainedRules } from '../src/text/rules/builtin/notes';

/** Another one brings changed notes to installations that keep them. */
const NOTES_VERSION = '3';

/** They know the rules' own notes, and the account of starts without a sign-in. */
export async function startLocalServices(options: ServicesOptions = {}): Promise<Services> {
  const services = await createServices(options);
  for (const [id, note] of Object.entries(explainedRules)) {
    services.explanations.set(id, { v: NOTES_VERSION, ...note });
  }
  services.users.add(DEV_USER);
  services.agreeOn(DEV_USER.token, DEV_USER.email);
  return services;
}

/** Writes a deployment where a start finds it, and answers its path. */
export function writeDeployment(cache: string, name: string, deployment: Partial<Deployment>) {
  const file = join(cache, `${name}.json`);
  mkdirSync(cache, { recursive: true });
  writeFileSync(file, JSON.stringify(deployment, null, 2));
  return file;
}
