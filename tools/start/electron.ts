// Electron's own program: fetched once, and asked whether it runs on this machine.
import { execFile } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { placingFlags } from '../../chromium-desktop/options';
import { findProxy } from '../../chromium-desktop/proxy';
import { shellQuote } from '../../fixtures/shellQuote';
import { whyUnreachable } from '../network';
import { cache, root } from './folders';
import { runToEnd } from './runToEnd';

const { env, platform } = process;
const require = createRequire(import.meta.url);
const { version } = require('electron/package.json') as { version: string };
const installer = require.resolve('electron/install.js');

const ELECTRON = `Electron ${version}`;

const DOWNLOADS = env.ELECTRON_MIRROR ?? env.npm_config_electron_mirror ?? 'https://github.com/';
const ANSWER_LIMIT_MS = 5_000;
const TRIAL_LIMIT_MS = 30_000;
const DAY_MS = 24 * 3600 * 1000;
/** A crash is followed by long lists of addresses. */
const MOST_LINES = 5;

function findProgram(): string | undefined {
  const { ELECTRON_OVERRIDE_DIST_PATH: own } = env;
  // Written when the program is whole.
  const note = resolve(installer, '../path.txt');
  if (!own && !existsSync(note)) return undefined;
  const name = existsSync(note) ? readFileSync(note, 'utf8') : 'electron';
  const program = join(own ?? resolve(installer, '../dist'), name);
  return existsSync(program) ? program : undefined;
}

/** Nobody answers there, so the installer ends at once unless it needs nobody. */
const NO_NETWORK = {
  ELECTRON_GET_USE_PROXY: '1',
  https_proxy: 'http://127.0.0.1:9',
  no_proxy: '',
};

/** What was fetched once stays on this machine, also when all packages are installed anew. */
async function unpackFetched(): Promise<boolean> {
  const quietly = { env: { ...env, ...NO_NETWORK } };
  await promisify(execFile)(process.execPath, [installer], quietly).catch(() => undefined);
  return findProgram() !== undefined;
}

/** Answers why it has not come. The download is large, so it only begins where somebody answers. */
async function fetchProgram(): Promise<string | undefined> {
  const reason = await whyUnreachable(DOWNLOADS, ANSWER_LIMIT_MS);
  if (reason) return (await unpackFetched()) ? undefined : reason;
  console.log(`Fetching ${ELECTRON}, once …`);
  const proxy = findProxy(DOWNLOADS);
  const way = proxy && { ELECTRON_GET_USE_PROXY: '1', https_proxy: proxy.href };
  const code = await runToEnd(process.execPath, [installer], way);
  return code === 0 ? undefined : 'the download failed';
}

/** Where something can take its place, what couldn't be fetched is left for another day. */
async function fetchUnlessTried(hasStandIn: boolean): Promise<string | undefined> {
  // By another proxy it may come.
  const way = encodeURIComponent(findProxy(DOWNLOADS)?.host ?? 'directly');
  const mark = join(cache, `electron-${version}-not-fetched-${way}`);
  const triedAt = statSync(mark, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  if (hasStandIn && Date.now() - triedAt < DAY_MS) return readFileSync(mark, 'utf8');
  const reason = await fetchProgram();
  mkdirSync(cache, { recursive: true });
  if (reason) writeFileSync(mark, reason);
  else rmSync(mark, { force: true });
  return reason;
}

/** Some systems forbid unknown programs what its sandbox needs, unless a helper belongs to root. */
function howToAllowSandbox(program: string): string {
  const helper = shellQuote(join(dirname(program), 'chrome-sandbox'));
  return `This system forbids its sandbox. These two commands allow it:
  sudo chown root:root ${helper}
  sudo chmod 4755 ${helper}`;
}

/** It may be there and lack libraries, or rights. Answers what it says to that. */
async function whyNotRunning(program: string, flags: readonly string[]) {
  try {
    await promisify(execFile)(program, [...flags, '--version'], { timeout: TRIAL_LIMIT_MS });
    return undefined;
  } catch (error) {
    const { stderr, message } = error as Error & { stderr?: string };
    const said = stderr?.trim() || message;
    const words = said.split('\n').slice(0, MOST_LINES).join('\n');
    const isForbidden = platform === 'linux' && /sandbox/i.test(said) && flags.length === 0;
    return isForbidden ? `${words}\n${howToAllowSandbox(program)}` : words;
  }
}

export type ElectronSearch =
  | { readonly name: string; readonly program: string; readonly args: readonly string[] }
  | { readonly reason: string };

export async function findElectron(hasStandIn: boolean): Promise<ElectronSearch> {
  const problem = findProgram() ? undefined : await fetchUnlessTried(hasStandIn);
  const program = findProgram();
  if (!program) {
    const hint = findProxy(DOWNLOADS) ? '' : ' If a proxy leads there, name it in HTTPS_PROXY.';
    return { reason: `${ELECTRON} couldn't be fetched (${problem}).${hint}` };
  }
  const isRoot = process.getuid?.() === 0;
  const flags = isRoot ? ['--no-sandbox'] : [];
  const refusal = await whyNotRunning(program, flags);
  if (refusal) return { reason: `${ELECTRON} doesn't run here. It says:\n${refusal}` };
  const name = isRoot
    ? `${ELECTRON}, without its sandbox, which refuses to work for root`
    : ELECTRON;
  return { name, program, args: [...flags, ...placingFlags(), root] };
}
