/*
 * Writes cues as SubRip and WebVTT, compares the exact text, and parses it again to see what
 * survives. SubRip carries no times of characters and no ref, so those are taken off before
 * comparing.
 */
import { expect, test } from 'vitest';
import type { Cue } from '../cue';
import { cuesToSrt, cuesToVtt, parseSrt, parseVtt } from '.';

/**
 * 𠮷 takes two UTF-16 units, so three characters need four times. The last cue begins at 100 hours,
 * for an hour of three digits.
 */
const cues: readonly Cue[] = [
  { index: 0, begin: 0, end: 900, text: 'うん', ruby: [] },
  {
    index: 1,
    begin: 1000,
    end: 2500,
    text: '𠮷はこ',
    ruby: [],
    times: [1000, 1000, 1200, 1200],
    ref: 61_000,
  },
  { index: 2, begin: 360_000_000, end: 360_000_500, text: 'End', ruby: [] },
];

test('a transcript is written as SubRip and as WebVTT, and read back the same', () => {
  const [srt, vtt] = [cuesToSrt(cues), cuesToVtt(cues.slice(0, 2))];
  expect(srt).toBe(
    `1\n00:00:00,000 --> 00:00:00,900\nうん\n
2\n00:00:01,000 --> 00:00:02,500\n𠮷はこ\n
3\n100:00:00,000 --> 100:00:00,500\nEnd\n`,
  );
  // The ref is written only where it differs from the begin, as 61000 does from 1000.
  expect(vtt).toBe(
    `WEBVTT\n
1\n00:00:00.000 --> 00:00:00.900\nうん\n
2 ref:61000\n00:00:01.000 --> 00:00:02.500\n<00:00:01.000>𠮷<00:00:01.200>はこ\n`,
  );
  expect(parseVtt(vtt)).toEqual(cues.slice(0, 2));
  expect(parseSrt(srt)).toEqual(cues.map(({ times: _, ref: __, ...cue }) => cue));
  expect([cuesToSrt([]), cuesToVtt([])]).toEqual(['', 'WEBVTT\n\n']);
});

test('signs that look like markup are read back as they were, and others stay as they are', () => {
  const text = 'R&D: a<b, <i> is &lt;i&gt; & x>y';
  // A new time every nine characters puts a stamp at 18, between the & and the lt; of the text, so
  // signs must survive being split.
  const [plain, sung] = [
    { ...cues[0], text },
    { ...cues[1], text, times: [...text].map((_, at) => 1000 + Math.floor(at / 9)) },
  ] as Cue[];
  const written = cuesToVtt([plain as Cue]);
  expect(written).toContain('R&D: a&lt;b, &lt;i> is &amp;lt;i&amp;gt; & x>y');
  for (const cue of [plain, sung] as Cue[])
    expect(parseVtt(cuesToVtt([cue]))[0]).toEqual({ ...cue, index: 0 });
  expect(parseSrt(cuesToSrt([{ ...plain, text: 'R&D is &lt;' } as Cue]))[0]?.text).toBe(
    'R&D is &lt;',
  );
});
