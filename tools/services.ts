// Plays the hosted service and the product's API on this machine, to try the application with:
//   npm run services
//   npm run services -- 5000    on another port
import { relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { startLocalServices, writeDeployment } from './localServices';
import { startLocalWorld } from './localWorld';
import { isOnline } from './network';

const root = fileURLToPath(new URL('..', import.meta.url));
const USER = {
  // The same one in every run, so that the application finds its data again.
  id: 'a0000000-0000-4000-8000-000000000001',
  email: 'anna@example.com',
  password: 'tessaline',
};

const port = Number(process.argv[2] ?? 4870);
const world = await startLocalWorld({ port: port + 10, isOnline: await isOnline() });
const services = await startLocalServices({
  port,
  fetch: world.fetch,
  onMail: ({ to, purpose, code }) => console.log(`Mail to ${to} (${purpose}): ${code}`),
});
services.users.add(USER);

const file = writeDeployment(`${root}.cache`, 'services', services.deployment);

console.log(`${services.url}

Start the application on it:  TESSALINE_DEPLOYMENT=${relative(root, file)} TESSALINE_DEV_SKIP_LOGIN=0 \\
                              TESSALINE_CHROMIUM_SITES=${world.url} npm start
Sign in as:                   ${USER.email}, ${USER.password}
A chat service of one's own:  ${services.url}, key ${services.chatKeys[0]}

To subscribe to:
${world.feeds.map(({ title, url }) => `  ${url}  ${title}`).join('\n')}
`);
