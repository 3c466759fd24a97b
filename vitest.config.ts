import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';
import { pathShim } from './tools/viteConfig.ts';

export default defineConfig({
  resolve: {
    alias: {
      // Importing npm's `electron` would try to download its binary.
      electron: fileURLToPath(new URL('./chromium-desktop/index.ts', import.meta.url)),
      ...pathShim,
    },
  },
  test: {
    include: [
      '{main,src,pages,page-scripts,chromium-desktop,tools,fixtures,tests}/**/*.test.{ts,tsx}',
    ],
    setupFiles: ['tests/support/patience.ts'],
    // Tests open no windows on the screen of whoever runs them.
    env: { TESSALINE_CHROMIUM_HEADLESS: '1' },
    // Some start the application several times, which takes minutes on a busy machine.
    testTimeout: 600_000,
    hookTimeout: 300_000,
    // What shows in the end may come late there, too (`launchApp` is as patient with its pages).
    expect: { poll: { timeout: 90_000 } },
  },
});
