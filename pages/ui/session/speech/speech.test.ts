/*
 * Checks reading aloud without any real sound: a fake synthesis only queues utterances, and a fake
 * audio context only records the sounds it is asked for. A test calls a speaker, waits until
 * something is queued, and then fires the browser's events by hand, because a request to the
 * system's voice stays pending until its start event. What the listener heard is collected in a
 * list and compared with word indexes and the closing -1. Splitting texts, timing words and
 * reading line by line are tested on their own further down.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { createWordSpeaker } from './cloudOrSystemSpeaker';
import { createLineSpeaker } from './lineSpeaker';
import { splitForSpeech } from './splitForSpeech';
import { wordStartTimes } from './wordTimes';

/** Says nothing by itself: tests fire the events of what is queued. */
function fakeSynthesis(
  voices = [
    { name: 'Daniel', lang: 'en_GB', localService: true },
    { name: 'Kyoko', lang: 'ja-JP', localService: true },
  ],
) {
  const queue: SpeechSynthesisUtterance[] = [];
  return {
    queue,
    getVoices: () => voices as SpeechSynthesisVoice[],
    speak: (utterance: SpeechSynthesisUtterance) => void queue.push(utterance),
    // Empties the same array in place, so a test that needs an utterance after a cancel must take
    // it out of the queue or copy the queue first.
    cancel: () => void queue.splice(0),
    addEventListener: vi.fn(),
    removeEventListener: vi.fn(),
  };
}

/** Plays silence; the test moves its clock and ends its sounds. */
function fakeAudio() {
  const sounds: { onended: (() => void) | null; start(): void; stop(): void }[] = [];
  const context = {
    state: 'running',
    resume: async () => {},
    currentTime: 0,
    destination: {},
    // Bytes of length zero stand for sound that can't be decoded. Anything else lasts one second,
    // which the player turns into 1000 ms.
    decodeAudioData: async (bytes: ArrayBuffer) => {
      if (bytes.byteLength === 0) throw new Error('no sound');
      return { duration: 1 };
    },
    // `onended` starts as null and is filled in by the player, so calling it from a test is how a
    // sound comes to its end.
    createBufferSource: () => {
      const sound = { onended: null, connect: vi.fn(), start: vi.fn(), stop: vi.fn() };
      sounds.push(sound);
      return sound;
    },
  };
  return { sounds, context: context as unknown as AudioContext };
}

/**
 * Builds a word speaker on the fakes. The cloud gets only 50 ms to answer, so a test of a missing
 * answer is over well before `waitFor` gives up.
 */
const setup = ({ reply = { audio: '' }, voiceName = '' } = {}) => {
  const synthesis = fakeSynthesis();
  const { sounds, context } = fakeAudio();
  const ask = vi.fn(async () => ({ mime: 'audio/wav', ...reply }));
  const { speaker } = createWordSpeaker({
    voiceName: () => voiceName,
    ask,
    audioContext: () => context,
    synth: () => synthesis,
    utterance: (text) => ({ text }) as SpeechSynthesisUtterance,
    timeoutMs: 50,
  });
  const heard: number[] = [];
  // Without `lang` the request counts as Japanese, which is what lets it go to the cloud at all.
  const speak = (text: string, words = [{ start: 0, end: text.length }], lang?: string) =>
    speaker.speak({ text, words, lang }, (word) => heard.push(word));
  return { synthesis, sounds, ask, speaker, heard, speak };
};

/**
 * Does nothing when the utterance or its handler is missing, so an event can be fired at a part
 * that doesn't listen for it.
 */
const fire = (utterance: SpeechSynthesisUtterance | undefined, name: string, event: object = {}) =>
  (utterance as unknown as Record<string, (event: object) => void>)?.[`on${name}`]?.(event);

// The frame callback is never run, so the player reports a word only once, right when the sound
// starts.
beforeEach(() => {
  vi.stubGlobal('requestAnimationFrame', vi.fn());
  vi.stubGlobal('cancelAnimationFrame', vi.fn());
});
afterEach(() => void vi.unstubAllGlobals());

describe('reading aloud', () => {
  test('speaks a word of another language with a voice of its own', async () => {
    const { speak, synthesis, ask } = setup({ reply: { audio: 'AAAA' } });
    // Not awaited yet: the promise settles only after the start event that is fired below.
    const speaking = speak('sleep', undefined, 'en-US');
    await vi.waitFor(() => expect(synthesis.queue).toHaveLength(1));
    fire(synthesis.queue[0], 'start');
    await speaking;
    expect([synthesis.queue[0]?.voice?.name, ask.mock.calls]).toEqual(['Daniel', []]);
    // Neither fake voice speaks French, so the request fails instead of being read by a wrong
    // voice.
    await expect(speak('mot', undefined, 'fr-FR')).rejects.toThrow('没有这种语言的朗读声音');
  });

  test('plays the sound from the cloud', async () => {
    const { speak, sounds, heard, speaker, synthesis, ask } = setup({ reply: { audio: 'AAAA' } });
    await speak('ねこ');
    // The cloud is sent the whole text as one word, whatever words the caller passed: ねこ has two
    // units, hence 0 to 2.
    expect(ask).toHaveBeenCalledWith({
      lang: 'ja',
      text: 'ねこ',
      words: [{ start: 0, end: 2, reading: 'ねこ' }],
    });
    expect([heard, speaker.playing(), synthesis.queue]).toEqual([[0], true, []]);
    // The end passes from the player's run to the speaker's run, which tells -1 and is no longer
    // playing.
    sounds[0]?.onended?.();
    expect([heard, speaker.playing()]).toEqual([[0, -1], false]);
  });

  // The second answer never settles, so only the time limit can move the speaker on to the
  // system's voice.
  test.each([
    { from: 'a sound that cannot be played', answer: async () => ({ audio: '', mime: '' }) },
    { from: 'no answer in time', answer: () => new Promise<never>(() => {}) },
  ])('goes on with a voice of the system after $from', async ({ answer }) => {
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    const { speak, synthesis, heard, ask } = setup();
    ask.mockImplementationOnce(answer);
    const begun = speak('ねこ');
    await vi.waitFor(() => expect(synthesis.queue).toHaveLength(1));
    fire(synthesis.queue[0], 'start');
    await begun;
    // A player that fails to play the cloud's sound tells -1 too. The speaker must hold that back,
    // or the learner's word would look finished before the system's voice has begun.
    expect(heard).toEqual([]);
    fire(synthesis.queue[0], 'end');
    expect(heard).toEqual([-1]);
  });

  test.each([
    { failure: 'tts-quota', told: '云端声音的额度用完了，请稍后再试' },
    { failure: '云端朗读不可用（500）', told: '连不上云端声音，请检查网络后再试' },
    { failure: 'no-provider', told: '这台电脑上没有这种语言的朗读声音，可以在系统设置里下载' },
  ])('tells what $failure means on a machine without a voice', async ({ failure, told }) => {
    const { speak, synthesis, ask } = setup();
    // Leaves only Daniel, so no voice for Japanese is found once the cloud has failed.
    synthesis.getVoices = () => fakeSynthesis().getVoices().slice(0, 1);
    ask.mockRejectedValueOnce(new Error(failure));
    await expect(speak('ねこ')).rejects.toThrow(told);
    // The reason `no-provider` doesn't replace the failure remembered from the first request, so
    // the same text is told again. In the last case nothing was remembered, and the missing voice
    // itself is told.
    ask.mockRejectedValueOnce(new Error('no-provider'));
    await expect(speak('ねこ')).rejects.toThrow(told);
  });

  test('follows the words of a system voice that was chosen', async () => {
    const { speak, synthesis, heard, ask } = setup({ voiceName: 'Kyoko' });
    // The first sentence is 200 units long with its 。 and just fits one chunk. The second is
    // trimmed of its space and begins at 201.
    const begun = speak(`${'あ'.repeat(199)}。 いぬ`, [
      { start: 0, end: 199 },
      { start: 201, end: 203 },
    ]);
    await vi.waitFor(() => expect(synthesis.queue).toHaveLength(2));
    const [first, last] = synthesis.queue;
    fire(first, 'start');
    await begun;
    fire(first, 'boundary', { name: 'word', charIndex: 5 });
    // Still inside word 0, so it isn't told a second time.
    fire(first, 'boundary', { name: 'word', charIndex: 9 });
    // Boundaries of sentences are ignored; only those named `word` count.
    fire(last, 'boundary', { name: 'sentence', charIndex: 0 });
    // Index 0 in the second chunk plus its offset of 201 gives word 1.
    fire(last, 'boundary', { name: 'word', charIndex: 0 });
    fire(last, 'end');
    expect(heard).toEqual([0, 1, -1]);
    expect(ask).not.toHaveBeenCalled();
  });

  test('lets only the latest request speak', async () => {
    const { speak, synthesis, heard, speaker } = setup({ voiceName: 'Kyoko' });
    const first = speak('いち');
    // Begins while the first request still waits for the list of voices, so the first finds its
    // run over and never queues いち.
    const second = speak('に');
    await first;
    await vi.waitFor(() => expect(synthesis.queue.map(({ text }) => text)).toEqual(['に']));
    // Stopped before any start event: the promise must resolve all the same, or the next line
    // would hang.
    speaker.stop();
    await second;
    // One -1 for each request, the one pushed aside and the one stopped.
    expect([heard, synthesis.queue]).toEqual([[-1, -1], []]);
  });

  test('says why it failed', async () => {
    const { speak, synthesis, heard } = setup({ voiceName: 'Kyoko' });
    const begun = speak('ねこ');
    await vi.waitFor(() => expect(synthesis.queue).toHaveLength(1));
    fire(synthesis.queue[0], 'error', { error: 'interrupted' });
    await expect(begun).rejects.toThrow('朗读被打断了，请再点一次');
    expect(heard).toEqual([-1]);
  });
});

// Each row holds a text, the limit in UTF-16 units and the chunks as offset and text. Short
// sentences are joined up to the limit (3 + 3 fits in 10, 3 + 5 doesn't fit in 5), a long one is
// cut after a comma, and only without such a place exactly at the limit. Offsets skip the white
// space that was trimmed.
test.each([
  ['はい。そう。', 10, ['0:はい。そう。']],
  ['はい。そうです。', 5, ['0:はい。', '3:そうです。']],
  ['ああ、いいいい', 5, ['0:ああ、', '3:いいいい']],
  ['ああああああ', 4, ['0:ああああ', '4:ああ']],
  [' \nはい ', 4, ['2:はい']],
  ['あああ𠮟る', 4, ['0:あああ', '3:𠮟る']], // a character of two units stays whole
  [' ', 4, []],
])('cuts %j for a voice that takes %i characters', (text, limit, chunks) => {
  const found = splitForSpeech(text, limit).map((chunk) => `${chunk.offset}:${chunk.text}`);
  expect(found).toEqual(chunks);
});

test('knows when each word begins', () => {
  const marks = [
    { word: 0, ms: 100 },
    { word: 2, ms: 300 },
    { word: 2, ms: 900 },
    { word: 7, ms: 0 },
  ];
  // Word 1 has no mark and takes the time before it, the first mark of word 2 wins over the later
  // one, and word 7 is ignored because there are only three words.
  expect(wordStartTimes({ marks }, [1, 1, 1], 1000)).toEqual([100, 100, 300]);
  // Without marks the weights share the duration: 1 of 4 parts puts word 1 at 250, and a weight
  // that is no number adds nothing.
  expect(wordStartTimes({}, [1, 3, Number.NaN], 1000)).toEqual([0, 250, 1000]);
  // Weights that add up to zero fall back to equal shares.
  expect(wordStartTimes({}, [0, 0], 1000)).toEqual([0, 500]);
});

test('lines are read one by one, and only the last one tells its end', () => {
  vi.useFakeTimers();
  const synthesis = fakeSynthesis();
  const speaker = createLineSpeaker({
    locale: () => 'en-US',
    synth: () => synthesis,
    utterance: (text) => ({ text }) as SpeechSynthesisUtterance,
  });
  const ended: string[] = [];
  const speak = (text: string) =>
    speaker.speak(text, 1.5, (isSaid) => void ended.push(`${text} ${isSaid}`));
  speak('replaced');
  // Taken now, since the next call cancels the queue.
  const [replaced] = synthesis.queue;
  // 300 units without a sentence end that the splitter knows, so it is cut after the last space
  // within 200: parts of 198 and 102.
  speak(`${'Long. '.repeat(50)}`);
  const parts = [...synthesis.queue];
  // A late event of a replaced line must not reach its `done`.
  fire(replaced, 'error');
  expect([parts.length, parts[0]?.voice?.name, parts[0]?.rate, ended]).toEqual([
    ...[2, 'Daniel', 1.5, []],
  ]);
  // Only the last part has an end handler, so two ends make one report.
  for (const part of parts) {
    fire(part, 'start');
    fire(part, 'end');
  }
  expect(ended.length).toBe(1);

  speak('never begun');
  // Longer than the wait for a voice to begin, so the line is given up as not said.
  vi.advanceTimersByTime(10_000);
  speak('stopped');
  speaker.stop();
  vi.advanceTimersByTime(10_000);
  // The stopped line reports nothing, even after its time has run out.
  expect(ended.slice(1)).toEqual(['never begun false']);
  vi.useRealTimers();
});
