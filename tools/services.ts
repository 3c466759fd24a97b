// Plays the hosted service and the product's API on this machine, to try the application with:
//   npm run services
//   npm run services -- 5000    on another port
import { mkdirSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { createServices } from '../fixtures/services';

const DEPLOYMENT = '.cache/services.json';
const USER = {
  // The same one in every run, so that the application finds its data again.
  id: 'a0000000-0000-4000-8000-000000000001',
  email: 'anna@example.com',
  password: 'tessaline',
};

const services = await createServices({
  port: Number(process.argv[2] ?? 4870),
  onMail: ({ to, purpose, code }) => console.log(`Mail to ${to} (${purpose}): ${code}`),
});
services.users.add(USER);

const root = fileURLToPath(new URL('..', import.meta.url));
mkdirSync(`${root}.cache`, { recursive: true });
writeFileSync(root + DEPLOYMENT, JSON.stringify(services.deployment, null, 2));

console.log(`${services.url}

Start the application on it:  TESSALINE_DEPLOYMENT=${DEPLOYMENT} TESSALINE_DEV_SKIP_LOGIN=0 npm start
Sign in as:                   ${USER.email}, ${USER.password}
A chat service of one's own:  ${services.url}, key ${services.chatKeys[0]}
`);
