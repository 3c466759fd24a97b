/*
 * Checks the loudness scale, the trimming after the voice and the gate that ends by itself.
 */
import { expect, test } from 'vitest';
import { createVoiceGate, levelOfAmplitude, sampleLevels } from './voiceLoudness';

test('hears when the learner speaks, and keeps no silence after it', () => {
  expect([0, 0.01, 0.1, 1].map(levelOfAmplitude)).toEqual([0, 0.25, 0.75, 1]);
  const gate = createVoiceGate();
  gate.feed(0.1, 100);
  expect([gate.hasVoice(), gate.trimToVoice(9000)]).toEqual([false, 9000]);
  // The voice ends at 1000.4, and 200 ms more, rounded, make 1200.
  gate.feed(0.2, 1000.4);
  gate.feed(0, 9000);
  expect([gate.trimToVoice(9000), gate.trimToVoice(1100)]).toEqual([1200, 1100]);
  // 91 ms at 45 ms a look round up to three levels.
  expect(sampleLevels([0.456, 1, 0.2, 0.3], 91)).toEqual([0.46, 1, 0.2]);
});

// Two levels are fed, at 0 and at the given time.
test.each([
  { levels: [0.1, 0.1], at: 4000, ends: 'nosound' },
  { levels: [0.5, 0.1], at: 1100, ends: null },
  { levels: [0.5, 0.1], at: 1200, ends: 'auto' },
])('a recording that ends by itself answers $ends after $at ms', ({ levels, at, ends }) => {
  const gate = createVoiceGate({ auto: true });
  expect(levels.map((level, index) => gate.feed(level, index * at)).at(-1)).toBe(ends);
});
