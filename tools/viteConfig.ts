import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import type { InlineConfig } from 'vite';
import { deploymentDefines } from './deployment.ts';

const root = fileURLToPath(new URL('..', import.meta.url));

/** The analyser's package joins file names with Node's `path`, which pages do not have. */
export const pathShim = { path: `${root}src/platform/browser/path.ts` };

/** The pages are served from `app://ui/`, one folder each. */
export const pagesConfig: InlineConfig = {
  configFile: false,
  root: `${root}pages`,
  base: '/',
  publicDir: false,
  logLevel: 'warn',
  plugins: [react()],
  define: deploymentDefines(),
  resolve: { alias: pathShim },
  worker: { format: 'es' },
  build: {
    outDir: `${root}dist/renderer`,
    emptyOutDir: true,
    target: 'chrome140',
    modulePreload: { polyfill: false },
    sourcemap: true,
    chunkSizeWarningLimit: 4000,
    rollupOptions: {
      input: {
        ui: `${root}pages/ui/index.html`,
        background: `${root}pages/background/index.html`,
      },
      checks: { bundlerTimings: false },
    },
  },
};
