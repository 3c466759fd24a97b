// Sounds are measured where they are really made.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../../fixtures/browser';
import type { PracticeSfx } from '.';

let browser: BrowserPage;
beforeAll(async () => {
  // The second text is the module the page runs. It puts its imports on globalThis, because
  // functions passed to evaluate cannot see what this test file imports.
  browser = await openBrowserPage(
    '<!doctype html>',
    `import { PRACTICE_SAMPLES } from './src/practice/practiceSamples';
     import { createPracticeSfx } from './pages/ui/session/sounds';
     import { createWordSpeaker } from './pages/ui/session/speech';
     Object.assign(globalThis, { PRACTICE_SAMPLES, createPracticeSfx, createWordSpeaker });`,
  );
});
afterAll(() => browser?.close());

/** What the page of this test offers. */
declare const PRACTICE_SAMPLES: { readonly key: string; readonly hard: string };
/**
 * Takes an offline context, which renders into a buffer that can be measured.
 */
declare const createPracticeSfx: (
  load: () => unknown,
  output: () => OfflineAudioContext,
) => PracticeSfx;
declare const createWordSpeaker: (options: object) => {
  readonly speaker: {
    speak(request: object, onWord: (word: number) => void): Promise<void>;
  };
};

test('keys, mistakes and passed lines are heard, with recordings and without', async () => {
  // Runs inside the page, so its helpers have to be defined within it.
  const loudness = await browser.page.evaluate(async () => {
    async function measure(samples: unknown, play: (sfx: PracticeSfx) => void) {
      // One channel of 16,000 frames at 32,000 per second, which is half a second of sound.
      const output = new OfflineAudioContext(1, 16_000, 32_000);
      let loads = 0;
      const load = () => {
        loads += 1;
        return samples;
      };
      const sfx = createPracticeSfx(load, () => output);
      sfx.warm();
      // Leaves time to load and decode, so that good recordings are used and broken ones have
      // failed before the sound is played.
      await new Promise((resolve) => setTimeout(resolve, 100));
      play(sfx);
      const heard = (await output.startRendering()).getChannelData(0);
      // A single sample beyond 0.03 in either direction counts as heard.
      return { loads, isHeard: heard.some((value) => Math.abs(value) > 0.03) };
    }
    // Not decodable as audio, so the tones have to step in.
    const broken = { key: 'AAAA', hard: '' };
    return [
      await measure(PRACTICE_SAMPLES, (sfx) => sfx.key()),
      await measure(PRACTICE_SAMPLES, (sfx) => sfx.error()),
      await measure(broken, (sfx) => sfx.key()),
      await measure(broken, (sfx) => sfx.error()),
      await measure(broken, (sfx) => sfx.pass()),
      await measure(PRACTICE_SAMPLES, (sfx) => {
        // Mutes the sounds after warm, which is why the samples were loaded once here, too.
        sfx.setEnabled(false);
        sfx.key();
        sfx.pass();
      }),
    ];
  });
  expect(loudness.map(({ isHeard }) => isHeard)).toEqual([true, true, true, true, true, false]);
  // Broken recordings are not asked for again, although key tries to start loading.
  expect(loudness.map(({ loads }) => loads)).toEqual([1, 1, 1, 1, 1, 1]);
});

test('a word from the cloud is played to its end', async () => {
  const words = await browser.page.evaluate(
    () =>
      new Promise<number[]>((resolve, reject) => {
        const heard: number[] = [];
        const { speaker } = createWordSpeaker({
          voiceName: () => '',
          ask: async () => ({ audio: PRACTICE_SAMPLES.key, mime: 'audio/wav' }),
        });
        const onWord = (word: number) => {
          heard.push(word);
          // A negative word marks the end; if it never came, the promise would stay open and the
          // test would time out.
          if (word < 0) resolve(heard);
        };
        speaker.speak({ text: 'ねこ', words: [] }, onWord).catch(reject);
      }),
  );
  // The first word is told at 0, then the end.
  expect(words).toEqual([0, -1]);
});
