// `knip` finds what nobody uses in all our files, `knip --production` what only tests use.
import { relative } from 'node:path';
import type { KnipConfig } from 'knip';
import { ENTRY_POINTS } from './tools/build';
import { pathShim } from './tools/viteConfig';

const application = [
  ...ENTRY_POINTS,
  ...Object.values(pathShim).map((file) =>
    relative(import.meta.dirname, file).replaceAll('\\', '/'),
  ),
  'pages/**/index.html',
  'chromium-desktop/{index,updater}.ts',
];

const tools = [
  'tools/*.{ts,mjs}',
  'tools/{bench,books,cards,dictionary,encodings,packaging}/*.ts',
  // Benches name these in code that they send into a page.
  '**/gallery/**/longScript.ts',
  '**/testing/simulatedPlay.ts',
];

/** Modules with something that no screen uses yet, and that stays. */
const kept = [
  '**/{formatViews,literalGloss,pageLang,shadowSafeCss,placesRemembered,stuckLines,whichHiddenMeaning}.ts',
  '**/insights/client.ts',
  '**/films/episodeNumber.ts',
  '**/rules/applyNotes.ts',
];

const config: KnipConfig = ({ production }) => ({
  entry: [
    ...[...application, ...tools, ...kept].map((pattern) => `${pattern}!`),
    'fixtures/{*/index,sidecars/*}.ts',
    '**/*.test.{ts,tsx}',
  ],
  project: [
    '{main,src,pages,page-scripts,chromium-desktop,tools}/**/*.{ts,tsx}!',
    // Only tests use these, and are meant to.
    '!**/{testing/**,testIpc.ts}!',
    '{fixtures,tests}/**/*.ts',
  ],
  ignoreExportsUsedInFile: true,
  // Tests enter a room by its index, as everybody does.
  ignoreIssues: production ? { '**/index.ts': ['exports', 'types'] } : {},
  exclude: ['binaries', 'duplicates'],
  // Such as a pattern above that fits no file any more.
  treatConfigHintsAsErrors: true,
});

export default config;
