import { createHash } from 'node:crypto';
import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import type { InlineConfig, Plugin } from 'vite';
import { deploymentDefines } from './deployment.ts';

const root = fileURLToPath(new URL('..', import.meta.url));

/** The analyser's package joins file names with Node's `path`, which pages do not have. */
export const pathShim = { path: `${root}src/browser/path.ts` };

/** Texts of a language other than Chinese, by the file that brings them. */
const TEXTS = /\/src\/i18n\/(?:locales\/(\w+)\.json|(en)Tables\.ts)$/;

/** Sends for the texts of the last run's language along with the page's own script. */
const firstTexts: Plugin = {
  name: 'first-texts',
  transformIndexHtml: {
    order: 'post',
    handler(_html, { path, bundle = {} }) {
      if (!path.startsWith('/ui/')) return;
      const files = Object.values(bundle).flatMap((file) => {
        const [, lang, en] = (file.type === 'chunk' && file.facadeModuleId?.match(TEXTS)) || [];
        return lang || en ? [[lang ?? en, `/${file.fileName}`]] : [];
      });
      const children = `{
        const href = ${JSON.stringify(Object.fromEntries(files))}[localStorage.getItem('wq-ui-lang')];
        const link = { rel: 'modulepreload', crossOrigin: '', href };
        if (href) document.head.append(Object.assign(document.createElement('link'), link));
      }`;
      return [{ tag: 'script', children, injectTo: 'head' }];
    },
  },
};

const INLINE_SCRIPT = /<script>(.*?)<\/script>/gs;

/** Nothing runs in a page that didn't come with it. An interface update brings its own pages. */
const securityPolicy: Plugin = {
  name: 'security-policy',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      const hashes = Array.from(html.matchAll(INLINE_SCRIPT), ([, script = '']) => {
        const hash = createHash('sha256').update(script).digest('base64');
        return ` 'sha256-${hash}'`;
      });
      const content = [
        `script-src 'self'${hashes.join('')}`,
        ...['object-src', 'base-uri', 'frame-src', 'form-action'].map((kind) => `${kind} 'none'`),
      ].join('; ');
      const attrs = { 'http-equiv': 'Content-Security-Policy', content };
      return [{ tag: 'meta', attrs, injectTo: 'head-prepend' }];
    },
  },
};

/** The pages are served from `app://ui/`, one folder each. */
export const pagesConfig: InlineConfig = {
  configFile: false,
  root: `${root}pages`,
  base: '/',
  publicDir: false,
  logLevel: 'warn',
  // The policy comes last: it goes by what the others write into the pages.
  plugins: [react(), firstTexts, securityPolicy],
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
