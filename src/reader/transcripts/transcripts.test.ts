/*
 * Checks which transcript is chosen from a feed's list and what SubRip text it becomes. Results
 * are compared as written, or read back with parseSrt where only start times and texts matter.
 */
import { expect, test } from 'vitest';
import { parseSrt } from '../../core/subtitles';
import { pickTranscript, transcriptToSrt } from '.';

const ref = (type: string, language?: string) => ({
  url: `https://a.example/${type}`,
  type,
  language,
});

// Format outranks the order of the list: srt, then vtt, then json. Plain text has no times, so
// null comes back and the optional chaining turns it into undefined.
test.each([
  { types: ['text/plain', 'application/json', 'text/html'], picked: 'application/json' },
  {
    types: ['application/json', 'text/vtt', 'application/x-SubRip'],
    picked: 'application/x-SubRip',
  },
  { types: ['text/plain'], picked: undefined },
])('of $types takes $picked', ({ types, picked }) => {
  expect(pickTranscript(types.map((type) => ref(type)))?.type).toBe(picked);
});

test("takes the transcript in the show's own language", () => {
  const refs = [ref('application/srt', 'en'), ref('text/vtt', 'ja-JP'), ref('text/html', 'ja')];
  expect(pickTranscript(refs, 'ja')?.type).toBe('text/vtt');
  // Feeds write it as they like, and what is stored of the show is tidied.
  expect(pickTranscript([ref('application/srt', 'en'), ref('text/vtt', 'jpn')], 'ja')?.type).toBe(
    'text/vtt',
  );
  // No transcript is French, so all of them compete and the format decides.
  expect(pickTranscript(refs, 'fr')?.type).toBe('application/srt');
  expect(pickTranscript([ref('application/srt', 'en'), ref('text/vtt')], 'ja')?.type).toBe(
    'text/vtt',
  );
});

const textsOf = (srt: string | null) => parseSrt(srt ?? '').map(({ begin, text }) => [begin, text]);

test('writes a transcript in tidy lines', () => {
  const segments = [
    { startTime: 0.5, endTime: 2, body: 'こ ん に\nち は' },
    { startTime: 2, endTime: 3, body: '' },
    { startTime: 3723.004, body: 'Hello \n world' },
  ];
  const srt = transcriptToSrt(JSON.stringify({ segments }), 'application/json');
  // The empty segment is gone and the numbering closes up. The last segment has no end and gets
  // its start instead, because another segment does last.
  expect(srt).toBe(
    '1\n00:00:00,500 --> 00:00:02,000\nこんにちは\n\n2\n01:02:03,004 --> 01:02:03,004\nHello world\n',
  );
  expect(
    textsOf(transcriptToSrt(`WEBVTT\n\n00:01.000 --> 00:02.000\n<v Ann>Hi there`, 'text/vtt')),
  ).toEqual([[1000, 'Hi there']]);
  expect(transcriptToSrt('<p>Hi</p>', 'text/html')).toBeNull();
});

test('joins a transcript that comes word by word', () => {
  const words = `Mr. Lee is here. ${'so we went on and on '.repeat(4)}`.trim().split(' ');
  const segments = words.map((body, at) => ({
    startTime: at * 0.5,
    endTime: at * 0.5 + 0.4,
    body,
  }));
  const lines = textsOf(transcriptToSrt(JSON.stringify({ segments }), 'application/json'));
  expect(lines[0]).toEqual([0, 'Mr. Lee is here.']);
  // All 28 words follow closely. Four form the first sentence; the next line takes 14, lasting 6.9
  // seconds, as a fifteenth would pass the limit of 7; ten remain.
  expect(lines).toHaveLength(3);
});

test('a line of blanks holds nobody up', () => {
  // Without the lookbehind in tidyLine, the search for a line feed would start anew at every blank
  // of this run, and the time would grow with the square of its length.
  const segments = [{ startTime: 0, endTime: 1, body: `I${' '.repeat(200_000)}see` }];
  const started = process.threadCpuUsage();
  transcriptToSrt(JSON.stringify({ segments }), 'application/json');
  // CPU time comes in microseconds, so this allows 2000 milliseconds.
  expect(process.threadCpuUsage(started).user / 1000).toBeLessThan(2000);
});
