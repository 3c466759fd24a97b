/*
 * Runs whole transcriptions of Japanese speech, made once for all tests, with programs from the
 * fixtures. Each recogniser is a row that pairs a platform with the program and model it should
 * lead to. transcribeWith hands the row to transcribeMedia, and the tests compare texts, times,
 * progress and program calls. One temporary folder holds everything, with a work folder for each
 * case.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createSidecars, type Program } from '../../../fixtures/sidecars';
import { type Speech, speak } from '../../../fixtures/speech';
import { parseVtt } from '../../../src/core/subtitles';
import { createMedia, createSidecars as findSidecars } from '../media';
import {
  type AsrPlatform,
  createMacRecogniser,
  createSherpaRecogniser,
  type TranscriptionDeps,
  transcribeMedia,
} from '.';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-recognisers-'));
const programs = createSidecars(join(folder, 'programs'));
const sidecars = findSidecars(programs.folder, 'linux');
const audio = join(folder, 'talk.mp3');
let speech: Speech;

beforeAll(async () => {
  speech = await speak({
    language: 'ja',
    lines: ['おはようございます。', '今朝は寒かったですね。', 'B: はい、港まで歩きました。'],
  });
  writeFileSync(audio, speech.mp3);
});
afterAll(() => rmSync(folder, { recursive: true, force: true }));

/**
 * VAD_MODEL and SPEECH_MODEL are declared further down; that works because ensure runs only once
 * the tests do.
 */
const models = {
  ensure: async (name: string) => sidecars.dir + (name === 'vad' ? VAD_MODEL : SPEECH_MODEL),
} as TranscriptionDeps['models'];
const [VAD_MODEL, SPEECH_MODEL] = ['/ggml-silero-v6.2.0.bin', '/ggml-large-v3-q5_0.bin'];

interface Recogniser {
  readonly name: string;
  readonly platform: AsrPlatform;
  readonly program: Program;
  readonly model: string;
  readonly create: () => TranscriptionDeps['recogniser'];
}
const WHISPER: Recogniser = {
  name: 'whisper.cpp',
  platform: 'windows',
  program: 'whisper-cli',
  model: 'large-v3',
  // Without a platform recogniser the work goes to whisper-cli, with the model of the settings.
  create: () => undefined,
};
/**
 * The settings name large-v3 for each row, but a platform recogniser goes by the language: "ja"
 * leads to sensevoice on Windows and granite on macOS, and the transcript notes that model.
 */
const RECOGNISERS: readonly Recogniser[] = [
  WHISPER,
  {
    name: 'sherpa-onnx',
    platform: 'windows',
    program: 'sherpa-onnx-offline',
    model: 'sensevoice-small',
    create: () =>
      createSherpaRecogniser({
        sidecars,
        dir: join(folder, 'sherpa'),
        async fetchVerified({ path }) {
          mkdirSync(dirname(path), { recursive: true });
          writeFileSync(path, 'A model would be here.');
        },
      }),
  },
  {
    name: 'the recogniser of macOS',
    platform: 'mac',
    program: 'tessaline-asr',
    model: 'granite-speech-5.0-470m-turboctc',
    create: () => createMacRecogniser(sidecars),
  },
];

function transcribeWith(
  { platform, create }: Recogniser,
  workDir: string,
  percents: number[] = [],
) {
  return transcribeMedia(
    { media: createMedia(sidecars), models, sidecars, recogniser: create(), platform, cores: 8 },
    {
      audio,
      workDir,
      wav: join(workDir, 'audio.wav'),
      language: 'ja',
      hant: false,
      settings: { model: 'large-v3' },
      signal: new AbortController().signal,
      onProgress: (percent) => percents.push(percent),
      onModelProgress: () => {},
    },
  );
}

test.each(RECOGNISERS)('$name writes down what is said, and when', async (recogniser) => {
  const { program, model } = recogniser;
  const percents: number[] = [];
  const transcribe = () => transcribeWith(recogniser, join(folder, program), percents);
  const transcript = await transcribe();
  const cues = parseVtt(transcript.vtt);
  expect(cues.map(({ text }) => text)).toEqual(speech.lines.map(({ text }) => text));
  // The texts matched above, so there is a line for each cue; its start may be off by less than
  // 200 ms.
  for (const [at, { begin }] of cues.entries()) {
    expect(Math.abs(begin - (speech.lines[at]?.startMs ?? 0))).toBeLessThan(200);
  }
  expect(transcript).toMatchObject({ model, engine: 'local' });
  expect(Math.max(...percents)).toBe(99);

  // Nothing that is done is done again.
  const calls = programs.calls().length;
  // The second run gets the same work folder, so it has to answer from saved results without
  // starting a program.
  expect(await transcribe()).toEqual(transcript);
  expect(programs.calls()).toHaveLength(calls);
});

test('a chunk whose words cannot be timed is heard without their times', async () => {
  // Makes whisper-cli die with SIGABRT when --dtw is among its arguments, so the text has to come
  // from a run without it.
  programs.plan('whisper-cli', { on: '--dtw', signal: 'SIGABRT' });
  // Needs a folder of its own: in that of the test above, finished results would be used again.
  const { srt } = await transcribeWith(WHISPER, join(folder, 'untimed'));
  for (const { text } of speech.lines) expect(srt).toContain(text);
});
