// Builds the host, the page scripts and the pages into dist/.
import { cpSync, existsSync, mkdirSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { type BuildOptions, build as bundle, type Plugin } from 'esbuild';
import { build as buildPages } from 'vite';
import { type BuildChoices, beginBuild } from './buildNote';
import { deploymentDefines } from './deployment';
import { pagesConfig } from './viteConfig';

const root = fileURLToPath(new URL('..', import.meta.url));

const shared: BuildOptions = {
  absWorkingDir: root,
  bundle: true,
  define: deploymentDefines(),
  sourcemap: true,
  logLevel: 'warning',
};

/** A table of texts as one text. A variable for each row, as usual, takes many times longer to start. */
const textTables: Plugin = {
  name: 'text-tables',
  setup({ onLoad }) {
    onLoad({ filter: /[\\/]i18n[\\/].*\.json$/ }, async ({ path }) => {
      const table = JSON.stringify(JSON.parse(await readFile(path, 'utf8')));
      return { contents: `export default JSON.parse(${JSON.stringify(table)})` };
    });
  },
};

/** Node's own `http`, taken without `import`: that reads all its names, one of which loads a whole client. */
const plainHttp: Plugin = {
  name: 'plain-http',
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /^(node:)?http$/ }, () => ({ path: 'http', namespace: 'plain-http' }));
    onLoad({ filter: /^/, namespace: 'plain-http' }, () => ({
      contents: `module.exports = process.getBuiltinModule('node:http')`,
    }));
  },
};

const node: BuildOptions = {
  ...shared,
  plugins: [textTables, plainHttp],
  charset: 'utf8',
  platform: 'node',
  format: 'esm',
  // Keeps what is imported on demand, such as the interface texts, out of every start.
  splitting: true,
  chunkNames: 'chunks/[name]-[hash]',
  target: 'node24',
  banner: {
    // Bundled CommonJS packages still call `require` for Node's own modules.
    js: "import { createRequire as __createRequire } from 'node:module'; const require = __createRequire(import.meta.url);",
  },
};

const HOST = { index: 'main/index.ts', startUp: 'main/startUp.ts' };

async function buildHost({ chromium }: BuildChoices) {
  await bundle({
    ...node,
    entryPoints: HOST,
    outdir: 'dist/main',
    external: chromium ? [] : ['electron'],
    alias: chromium
      ? {
          electron: `${root}chromium-desktop/index.ts`,
          'electron-updater': `${root}chromium-desktop/updater.ts`,
        }
      : {},
  });
}

/** The host's worker threads, by the names it starts them with. */
const THREADS = {
  readerStore: 'main/readerStore/thread/storeWorker.ts',
  texts: 'main/reader/textThread/textWorker.ts',
  covers: 'main/reader/covers/coverWorker.ts',
  drawings: 'main/guards/drawingWorker.ts',
  books: 'main/books/bookWorker.ts',
  mediaLibrary: 'main/filmLibrary/scanWorker.ts',
  libraryWatch: 'main/filmLibrary/watchWorker.ts',
  filters: 'main/youtube/adblock/filterWorker.ts',
};

async function buildThreads() {
  await bundle({ ...node, entryPoints: THREADS, outdir: 'dist/main/threads' });
}

/**
 * `./x?in-page` is all of x in one function without imports: as text it may be sent into the page of
 * a site, among its own scripts.
 */
const inPage: Plugin = {
  name: 'in-page',
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /\?in-page$/ }, ({ path, resolveDir }) => ({
      path: join(resolveDir, path.replace(/\?in-page$/, '')),
      namespace: 'in-page',
    }));
    onLoad({ filter: /^/, namespace: 'in-page' }, async ({ path }) => {
      const { outputFiles } = await bundle({
        ...shared,
        entryPoints: [path],
        write: false,
        sourcemap: false,
        format: 'iife',
        target: 'chrome140',
      });
      return { contents: `export default function () { ${outputFiles[0]?.text} }` };
    });
  },
};

const PAGE_SCRIPTS = {
  app: 'page-scripts/app.ts',
  videoSite: 'page-scripts/youtube/viewScript.ts',
};

async function buildPageScripts() {
  await bundle({
    ...shared,
    entryPoints: PAGE_SCRIPTS,
    outdir: 'dist/main/page-scripts',
    platform: 'browser',
    format: 'cjs',
    target: 'chrome140',
    external: ['electron'],
    plugins: [inPage],
  });
}

/** The analyser's dictionary comes with its package; the other data files stand in dict/. */
function copyDictionaries() {
  const target = `${root}dist/renderer/dict`;
  mkdirSync(target, { recursive: true });
  cpSync(`${root}node_modules/kuromoji/dict`, `${target}/ipadic`, { recursive: true });
  if (existsSync(`${root}dict`)) {
    cpSync(`${root}dict`, target, {
      recursive: true,
      filter: (file) => !file.endsWith('.md'),
    });
  }
}

/** Where the code of the application begins, apart from its pages. */
export const ENTRY_POINTS = Object.values({ ...HOST, ...THREADS, ...PAGE_SCRIPTS });

export async function build(choices: BuildChoices) {
  const finish = beginBuild(choices);
  await Promise.all([
    buildHost(choices),
    buildThreads(),
    buildPageScripts(),
    // Tables as one text here, too.
    buildPages({ ...pagesConfig, json: { namedExports: false, stringify: true } }),
  ]);
  copyDictionaries();
  cpSync(`${root}pages/icon`, `${root}dist/renderer/icon`, { recursive: true });
  finish();
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  await build({ chromium: !process.argv.includes('--electron') });
}
