import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { type LaunchOptions, launchApp, type RunningApp } from './launchApp';

/** Environment that lists the short film to begin with. */
export const SAMPLE_FILM = {
  TESSALINE_SAMPLE: fileURLToPath(new URL('../../fixtures/films/夕方の港', import.meta.url)),
};

/** The application in Chinese, and without a sign-in, until the test has finished. */
export async function openApp({ env, ...options }: LaunchOptions = {}): Promise<{
  readonly app: RunningApp;
  readonly page: Page;
}> {
  const app = await launchApp({
    ...options,
    env: {
      TESSALINE_DEV_SKIP_LOGIN: '1',
      TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=zh-CN',
      ...env,
    },
  });
  onTestFinished(async () => void (await app.close()));
  return { app, page: await app.page('app') };
}
