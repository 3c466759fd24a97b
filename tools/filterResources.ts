// Notes the newest revision of the filter lists' scripts and its digest. They run where the learner is
// signed in, so read what has changed before you commit.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { digestOf } from '../main/youtube/adblock/resources';

const FILE = 'packages/adblocker/assets/ublock-origin/resources.json';
const COMMITS = `https://api.github.com/repos/ghostery/adblocker/commits?per_page=1&path=${FILE}`;

async function load(address: string): Promise<string> {
  const answer = await fetch(address);
  if (answer.status !== 200) throw new Error(`${address}: HTTP ${answer.status}`);
  return answer.text();
}

const [{ sha }] = JSON.parse(await load(COMMITS)) as [{ sha: string }];
const address = `https://raw.githubusercontent.com/ghostery/adblocker/${sha}/${FILE}`;
const noted = { address, sha256: digestOf(await load(address)) };
const target = fileURLToPath(new URL('../main/youtube/adblock/resources.json', import.meta.url));
writeFileSync(target, `${JSON.stringify(noted, null, 2)}\n`);
console.log(noted);
