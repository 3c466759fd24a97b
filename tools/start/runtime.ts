// What the application runs on, and why: Electron where it runs, else an installed Chromium.
import { resolve } from 'node:path';
import { findChromium, HOW_TO_INSTALL, hasDisplay } from '../../chromium-desktop/options';
import { findElectron } from './electron';
import { root } from './folders';
import { runToEnd } from './runToEnd';

export interface Runtime {
  /** For the user to read: what it is, and why. */
  readonly name: string;
  readonly program: string;
  readonly args: readonly string[];
  readonly isChromium: boolean;
}

function whyNoElectron(): string | undefined {
  const { TESSALINE_CHROMIUM } = process.env;
  if (TESSALINE_CHROMIUM) return `TESSALINE_CHROMIUM names ${TESSALINE_CHROMIUM}.`;
  return hasDisplay() ? undefined : 'there is no display for Electron.';
}

/** Installs it where that is allowed. */
async function getChromium(): Promise<string | undefined> {
  const found = findChromium();
  if (found || process.env.TESSALINE_CHROMIUM) return found;
  await runToEnd(process.execPath, [resolve(root, 'tools/setup.mjs'), '--chromium']);
  return findChromium();
}

/** Nothing where neither can be had, which it has then told. */
export async function findRuntime(): Promise<Runtime | undefined> {
  let reason = whyNoElectron();
  if (!reason) {
    const electron = await findElectron(Boolean(findChromium()));
    if ('program' in electron) return { ...electron, isChromium: false };
    reason = electron.reason;
  }
  const chromium = await getChromium();
  if (!chromium) {
    console.error(`Nothing to start on: ${reason}\n${HOW_TO_INSTALL}`);
    return undefined;
  }
  return {
    name: `${chromium}: ${reason}`,
    program: process.execPath,
    args: [resolve(root, 'dist/main/index.js')],
    isChromium: true,
  };
}
