/*
 * Pins down how single lines are sorted into links, headings and paragraphs, how neighbouring
 * links merge, and how addresses are shortened. The expected blocks come from two small builders,
 * so a row names just the line and what it becomes.
 */
import { expect, test } from 'vitest';
import { parseShowNotes, shortUrl } from './parseShowNotes';

const link = (label: string, url = 'https://a.example/x') => [
  { kind: 'links', links: [{ label, url }] },
];
const paragraph = (text: string) => [{ kind: 'paragraph', text }];

test.each([
  ['●番組：https://a.example/x).', link('番組')],
  ['https://a.example/x', link('')],
  ['Wiki: https://a.example/x_(y)', link('Wiki', 'https://a.example/x_(y)')],
  [`${'あ'.repeat(21)} https://a.example/x`, paragraph(`${'あ'.repeat(21)} https://a.example/x`)],
  ['詳しくは https://a.example/x を見て。', paragraph('詳しくは https://a.example/x を見て。')],
  ['https://a.example https://b.example', paragraph('https://a.example https://b.example')],
  ['【お便り】', [{ kind: 'heading', text: '【お便り】' }]],
  ['出演:', [{ kind: 'heading', text: '出演:' }]],
])('reads the line "%s" of a description', (line, blocks) => {
  // The added blank lines and spaces check in every row that lines are trimmed and empty ones make
  // no block.
  expect(parseShowNotes(`\n ${line} \n`)).toEqual(blocks);
});

test('reads long rows of marks and blanks in a moment', () => {
  const [marks, blanks] = [')'.repeat(50_000), ' '.repeat(50_000)];
  const started = process.threadCpuUsage();
  expect(parseShowNotes(`A${blanks}B: https://a.example/x${marks}`)).toHaveLength(1);
  // The usage is in microseconds, so this allows 500 ms of user CPU time; waiting for other
  // processes doesn't count.
  expect(process.threadCpuUsage(started).user / 1000).toBeLessThan(500);
});

test('links that follow each other are one list', () => {
  expect(parseShowNotes('X: https://x.example/\n\nhttps://y.example')).toHaveLength(1);
});

test('shortens addresses', () => {
  expect(['HTTPS://a.example/b//', 'http://a.example'].map(shortUrl)).toEqual([
    'a.example/b/',
    'a.example',
  ]);
});
