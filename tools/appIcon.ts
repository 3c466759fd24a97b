// Draws the application's mark in the sizes and files that each system asks for: `npm run app-icon`.
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { openBrowserPage } from '../fixtures/browser';

/** A line of subtitles over its sound. */
const MARK = `
  <rect width="32" height="32" rx="7.2" fill="#1b1a18"/>
  <g fill="none" stroke-linecap="round" stroke-width="2.8">
    <path d="M8 12h9M22 12h2.4" stroke="#f4f3f1"/>
    <path d="M7.6 20.6c2-2.8 4.8-2.8 7 0s4.6 2.8 6.6 0c1-1.4 2.2-1.9 3.4-1.5" stroke="#9db6ea"/>
  </g>`;

/** Marks on macOS leave a tenth of the picture free on each side. */
const MAC_VIEW = '-3.9 -3.9 39.8 39.8';

const { page, close } = await openBrowserPage('', '');

async function draw(size: number, view = '0 0 32 32'): Promise<Buffer> {
  await page.setViewportSize({ width: size, height: size });
  await page.setContent(
    `<body style="margin:0"><svg viewBox="${view}" width="${size}" style="display:block">${MARK}</svg>`,
  );
  return page.screenshot({ omitBackground: true });
}

/** A directory of pictures, then the pictures. */
async function drawIco(sizes: readonly number[]): Promise<Buffer> {
  const pictures: Buffer[] = [];
  for (const size of sizes) pictures.push(await draw(size));
  const head = Buffer.alloc(6 + 16 * sizes.length);
  head.writeUInt16LE(1, 2);
  head.writeUInt16LE(sizes.length, 4);
  let offset = head.length;
  for (const [index, picture] of pictures.entries()) {
    const at = 6 + 16 * index;
    // 256 is written as 0.
    head.writeUInt8((sizes[index] ?? 0) % 256, at);
    head.writeUInt8((sizes[index] ?? 0) % 256, at + 1);
    head.writeUInt16LE(1, at + 4);
    head.writeUInt16LE(32, at + 6);
    head.writeUInt32LE(picture.length, at + 8);
    head.writeUInt32LE(offset, at + 12);
    offset += picture.length;
  }
  return Buffer.concat([head, ...pictures]);
}

/** Blocks that begin with their kind and length; the kinds stand for sizes. */
async function drawIcns(kinds: Readonly<Record<string, number>>): Promise<Buffer> {
  const block = (kind: string, content: Buffer) => {
    const head = Buffer.alloc(8);
    head.write(kind, 'latin1');
    head.writeUInt32BE(content.length + 8, 4);
    return Buffer.concat([head, content]);
  };
  const blocks: Buffer[] = [];
  for (const [kind, size] of Object.entries(kinds)) {
    blocks.push(block(kind, await draw(size, MAC_VIEW)));
  }
  return block('icns', Buffer.concat(blocks));
}

function write(path: string, content: Buffer) {
  const file = fileURLToPath(new URL(`../${path}`, import.meta.url));
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
}

write('packaging/icon.ico', await drawIco([16, 24, 32, 48, 64, 256]));
write(
  'packaging/icon.icns',
  await drawIcns({
    ic11: 32,
    ic12: 64,
    ic07: 128,
    ic13: 256,
    ic08: 256,
    ic14: 512,
    ic09: 512,
    ic10: 1024,
  }),
);
write('packaging/icon.png', await draw(512));
write('pages/icon/128.png', await draw(128, MAC_VIEW));
await close();
