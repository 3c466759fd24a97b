/*
 * Loads the native sign-in add-on, if this machine can use it, and turns each run of its sheet
 * into a plain result. loadNativeAuth decides once whether there is a sheet; signInNatively then
 * takes that sheet or null for each sign-in. Failures of the sheet come back as a reason instead
 * of a rejection, so the caller can tell a cancelled sign-in from a broken one.
 */
import { existsSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { BrowserWindow } from 'electron';
import type { NativeAuthResult } from '../../src/bridge/channels/app';
import { messageOf } from '../../src/outsideData/messageOf';

const NATIVE_CALLBACK_SCHEME = 'tessaline';

/** Runs a provider's sign-in page in the system's own sheet. */
export interface NativeAuth {
  /** Answers the callback address that the provider returned. */
  start(url: string, window: BrowserWindow): Promise<string>;
}

/** What the add-on exports. */
interface SignInAddOn {
  /**
   * Both exports are optional, as nothing but the loaded file itself decides what is there. They
   * are tested before use.
   */
  isAvailable?(): boolean;
  SignInRequest?: new (
    url: string,
    callbackScheme: string,
    windowHandle: Buffer,
  ) => { start(): Promise<string> };
}

/** Only macOS has the sheet; elsewhere, and without the add-on, the system browser signs in. */
export function loadNativeAuth(deps: {
  readonly platform: NodeJS.Platform;
  readonly env: NodeJS.ProcessEnv;
  readonly addOnFile: string;
}): NativeAuth | null {
  if (deps.platform !== 'darwin' || deps.env.TESSALINE_E2E === '1') return null;
  // Checked before loading, so that a missing add-on is logged as information and not as a
  // failure.
  if (!existsSync(deps.addOnFile)) {
    console.info('[Tessaline] 没有原生登录面板，登录走系统浏览器');
    return null;
  }
  let addOn: SignInAddOn;
  try {
    // An ES module has no require of its own, and a .node file is loaded through one. Loading may
    // throw, for example on a binary built for another architecture.
    addOn = createRequire(import.meta.url)(deps.addOnFile);
  } catch (error) {
    console.warn('[Tessaline] 原生登录面板加载失败，登录走系统浏览器：', messageOf(error));
    return null;
  }
  const { SignInRequest } = addOn;
  // Only an explicit false rules the sheet out; an add-on without isAvailable counts as available.
  if (!SignInRequest || addOn.isAvailable?.() === false) return null;
  return {
    async start(url, window) {
      // The sheet is given this window's handle, so a hidden window is shown first.
      if (!window.isVisible()) window.show();
      const handle = window.getNativeWindowHandle();
      return new SignInRequest(url, NATIVE_CALLBACK_SCHEME, handle).start();
    },
  };
}

/**
 * A cancel is known by the message 'canceled' or by the code 1; either is enough. Everything else
 * is reported as 'failed'.
 */
function isNativeAuthCancel(error: unknown): boolean {
  if (typeof error !== 'object' || error === null) return false;
  return (
    ('message' in error && error.message === 'canceled') || ('code' in error && error.code === 1)
  );
}

export async function signInNatively(
  url: unknown,
  sheet: NativeAuth | null,
  window: BrowserWindow | null,
): Promise<NativeAuthResult> {
  // Covers a missing sheet, a closed window and an address that is no string, all before anything
  // is shown.
  if (typeof url !== 'string' || !sheet || !window) return { ok: false, reason: 'unavailable' };
  try {
    return { ok: true, callbackUrl: await sheet.start(url, window) };
  } catch (error) {
    if (isNativeAuthCancel(error)) return { ok: false, reason: 'canceled' };
    console.warn('[Tessaline] 原生登录面板出错：', error);
    return { ok: false, reason: 'failed', message: messageOf(error) };
  }
}
