// Types, lint, import rules, unused code and tests, exactly as the build server runs them.
import { spawn, spawnSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import { build } from './build';
import { findLostPaths } from './documentPaths';
import { checkImports } from './importRules';
import { findUnlicensed } from './packaging/licences';
import { projectFiles } from './projectFiles';
import { findHantGaps } from './texts/hantRows';
import { describeLocaleGaps, findLocaleGaps } from './texts/locales';
import { describeMissing, findMissingTexts } from './texts/missing';
import { readTables } from './texts/rows';

const root = fileURLToPath(new URL('..', import.meta.url));

interface Outcome {
  readonly name: string;
  readonly ok: boolean;
  readonly output: string;
}

/**
 * Never rejects: a command that fails or can't start becomes an outcome that isn't ok. Both output
 * streams go into one string, in the order in which their pieces arrive.
 */
function run(name: string, command: string, args: readonly string[]): Promise<Outcome> {
  return new Promise((resolve) => {
    // On Windows, commands installed by npm are scripts that need a shell to start.
    const child = spawn(command, args, { cwd: root, shell: process.platform === 'win32' });
    let output = '';
    const keep = (chunk: Buffer) => {
      output += chunk.toString();
    };
    child.stdout.on('data', keep);
    child.stderr.on('data', keep);
    // A command that isn't found ends up here. The promise settles once, so a later `close`
    // changes nothing.
    child.on('error', (error) => resolve({ name, ok: false, output: String(error) }));
    // `close` comes after both streams have ended, so the output is complete; `exit` could come
    // sooner. A process ended by a signal has the code null and counts as failed.
    child.on('close', (code) => resolve({ name, ok: code === 0, output }));
  });
}

function importRules(): Outcome {
  const broken = checkImports(projectFiles(root), root);
  return { name: 'import rules', ok: broken.length === 0, output: broken.join('\n') };
}

function documentPaths(): Outcome {
  const lost = findLostPaths(projectFiles(root), root);
  return { name: 'paths in the documents', ok: lost.length === 0, output: lost.join('\n') };
}

function licences(): Outcome {
  const missing = findUnlicensed(root);
  // The output starts with its heading even when nothing is missing, which doesn't show: `timed`
  // prints the output of failed checks alone.
  return {
    name: 'licences of packages',
    ok: missing.length === 0,
    output: `These bring no text of their licence along: add it to THIRD_PARTY_NOTICES.md.\n${missing.join('\n')}`,
  };
}

function interfaceTexts(): Outcome {
  const missing = findMissingTexts(projectFiles(root), root, readTables());
  return { name: 'interface texts', ok: missing.length === 0, output: describeMissing(missing) };
}

function traditionalChinese(): Outcome {
  const gaps = findHantGaps(readTables());
  return {
    name: 'Traditional Chinese',
    ok: gaps.length === 0,
    output: [`${gaps.length} texts have none yet. Run \`npm run texts\`.`, ...gaps].join('\n'),
  };
}

function otherLanguages(): Outcome {
  const gaps = findLocaleGaps(readTables());
  return { name: 'other languages', ok: gaps.length === 0, output: describeLocaleGaps(gaps) };
}

/**
 * Prints a check as soon as it is done, so the rows stand in the order of finishing. Returns just
 * whether it passed.
 */
async function timed(step: () => Promise<Outcome> | Outcome): Promise<boolean> {
  const start = performance.now();
  const outcome = await step();
  const seconds = ((performance.now() - start) / 1000).toFixed(1);
  console.log(`${outcome.ok ? '✓' : '✗'} ${outcome.name} (${seconds} s)`);
  if (!outcome.ok) console.log(outcome.output);
  return outcome.ok;
}

/**
 * Each name leads to a configuration: `host` is checked with `tsconfig.host.json`.
 */
const projects = ['shared', 'host', 'pages', 'scripts', 'tests'];
/**
 * The commands run side by side in processes of their own. The checks that are plain functions run
 * here, one after another, while this array is put together, and the seconds shown for the
 * commands include that time.
 */
const checks = await Promise.all([
  ...projects.map((project) =>
    timed(() => run(`types: ${project}`, 'tsc', ['-p', `tsconfig.${project}.json`])),
  ),
  timed(() => run('lint and format', 'biome', ['check', '--error-on-warnings', '.'])),
  timed(() => run('unused code', 'knip', ['--no-progress'])),
  timed(() => run('code that only tests use', 'knip', ['--no-progress', '--production'])),
  timed(importRules),
  timed(documentPaths),
  timed(licences),
  timed(interfaceTexts),
  // Who checks only a change of theirs needn't bring up to date what others have added.
  ...(process.argv.includes('--changed') ? [] : [timed(traditionalChinese), timed(otherLanguages)]),
  timed(async () => {
    // A rejection would end `Promise.all` at once, before the other checks have reported, so a
    // failed build is turned into an outcome.
    try {
      await build({ chromium: true });
      return { name: 'build', ok: true, output: '' };
    } catch (error) {
      return { name: 'build', ok: false, output: String(error) };
    }
  }),
]);
// By now every check has printed its result, so one run shows all failures. The tests start only
// if there are none.
if (checks.includes(false)) process.exit(1);

/**
 * Arguments of this script go on to vitest, so `--changed` both skips the two language checks
 * above and reaches the tests.
 */
const tests = spawnSync('vitest', ['run', ...process.argv.slice(2)], {
  cwd: root,
  stdio: 'inherit',
  shell: process.platform === 'win32',
});
// The status is null when vitest couldn't start or was ended by a signal, which counts as failure.
process.exit(tests.status ?? 1);
