import type { CSSProperties } from 'react';

/** The line, from the moment when nobody speaks any more. */
const LINE_MS = 1200;

/** Its tools, once the pointer has gone. */
const TOOLS_MS = 1500;

/** For the style sheets of both. */
export const lineFades = { '--fades-after': `${LINE_MS}ms` } as CSSProperties;
export const toolsFade = { '--tools-fade-after': `${TOOLS_MS}ms` } as CSSProperties;
