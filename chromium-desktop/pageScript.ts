// Puts the page's end together as one text.
import { readFileSync } from 'node:fs';
import { type MainWorldSetup, runMainWorldSide } from './mainWorld';
import { type PageSetup, runPageSide } from './pageSide';
import { WIRE } from './wire';

function preloadFunction(file: string | undefined): string {
  if (!file) return 'null';
  // The line break ends a last line comment of the script.
  return `(require, process, module, exports) => {${readFileSync(file, 'utf8')}\n}`;
}

export function pageScript(setup: PageSetup, preloadFile: string | undefined): string {
  const functions = Object.entries(WIRE).map(([name, run]) => `${name}: ${run}`);
  return `{
    // Some bundlers wrap functions to keep their names.
    const __name = (value) => value;
    const wire = { ${functions} };
    (${runPageSide})(${JSON.stringify(setup)}, wire, ${preloadFunction(preloadFile)});
  }`;
}

export const mainWorldScript = (setup: MainWorldSetup): string =>
  `{ const __name = (value) => value; (${runMainWorldSide})(${JSON.stringify(setup)}); }`;
