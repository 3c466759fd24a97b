/*
 * Measures the preparation of episodes in three ways: the time for an hour of audio, the time to
 * move its lines onto a different cut, and how far recognised lines and words lie from where they
 * are spoken. The first two share getHour, which builds the audio, the store and the pipeline
 * once, with shell scripts in place of the recogniser so that its computing doesn't count. The
 * third runs the programs of the listeners fixture on speech with known times. All of them work in
 * one temporary folder that is removed when the process exits.
 */
import { execFileSync } from 'node:child_process';
import {
  chmodSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { copyFile, mkdir } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { createSidecars as createListeners } from '../../fixtures/sidecars';
import { speak } from '../../fixtures/speech';
import { createAligner, createAudioSigner } from '../../main/prep/alignment';
import { createPrep } from '../../main/prep/episodes';
import { planChunks } from '../../main/prep/lines';
import { createMedia, createSidecars, type Sidecars } from '../../main/prep/media';
import type { ModelFiles } from '../../main/prep/models';
import { readPrepSettings } from '../../main/prep/prepSettings';
import { createHolder, createJobQueue } from '../../main/prep/queue';
import { type TranscriptionDeps, transcribeMedia } from '../../main/prep/transcription';
import { openReaderStore } from '../../main/readerStore';
import { cuesToVtt, parseVtt } from '../../src/core/subtitles';
import { bestOf, type Measurement } from '../measurement';

const HOUR_MS = 3_600_000;
/** Somebody speaks for eight seconds, and breathes for one. */
const SENTENCE_MS = 9000;
/**
 * An hour holds 3,600,000 / 9000 = 400 sentences, beginning at 0, 9000, 18,000 and so on.
 */
const sentences = Array.from({ length: HOUR_MS / SENTENCE_MS }, (_, at) => at * SENTENCE_MS);
const speech = sentences.map((ms) => [ms, ms + 8000] as const);
const WORDS = 'so we went down to the harbour and asked the old captain about it today.'.split(' ');

const folder = mkdtempSync(join(tmpdir(), 'tessaline-bench-'));
// The folder outlives the single measurements because they share its files, so it goes only at
// exit. An exit handler can't wait for promises, hence the synchronous removal.
process.once('exit', () => rmSync(folder, { recursive: true, force: true }));
const inFolder = (name: string) => join(folder, name);
/**
 * Running in the folder lets callers pass bare file names, and -y lets a repeated call overwrite
 * its output.
 */
const ffmpeg = (...args: readonly string[]) =>
  execFileSync('ffmpeg', ['-v', 'error', '-y', ...args], { cwd: folder });

async function timeOf(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

/** What a recogniser writes about a chunk, with every field on a line of its own as it does. */
function transcriptOf(from: number, to: number): string {
  // The start is included and the end is not, so a sentence that begins exactly where two chunks
  // meet is told in just one of them.
  const transcription = sentences
    .filter((begin) => begin >= from && begin < to)
    .map((begin) => ({
      offsets: { from: begin, to: begin + 8000 },
      tokens: WORDS.map((word, at) => {
        // Words follow each other every half second: the third word of the sentence at 9000 lies
        // from 10,000 to 10,500, with 1000 as t_dtw, which counts in hundredths of a second. The
        // fifteen words take 7500 ms and so stay within the eight seconds of their sentence.
        const ms = begin + at * 500;
        return { text: ` ${word}`, offsets: { from: ms, to: ms + 500 }, p: 0.98, t_dtw: ms / 10 };
      }),
    }));
  return JSON.stringify({ transcription }, null, '\t');
}

/** Programs that know everything beforehand, so that only our own work takes time. */
function makeInstantRecogniser(): Sidecars {
  const dir = inFolder('programs');
  mkdirSync(dir);
  for (const name of ['ffmpeg', 'ffprobe']) {
    // ffmpeg and ffprobe stay the real programs, linked from the path, because the conversions
    // belong to what is measured.
    symlinkSync(`${execFileSync('which', [name])}`.trim(), join(dir, name));
  }
  // The times are written in hundredths of a second: the second sentence, 9000 to 17,000 ms,
  // becomes start = 900, end = 1700.
  const spoken = speech.map(([start, end]) => `start = ${start / 10}, end = ${end / 10}`);
  writeFileSync(join(dir, 'spoken'), spoken.join('\n'));
  // Transcripts are filed under the start of their chunk. The plan must therefore come from the
  // same length and the same spoken stretches that the pipeline sees, or the script below would
  // find no file for a chunk.
  for (const [from, to] of planChunks(HOUR_MS, speech)) {
    writeFileSync(join(dir, `${from}.json`), transcriptOf(from, to));
  }
  // The tenth argument is where the chunk begins, the fifteenth where its transcript shall lie.
  const copy = `from=\${10}\nshift 10\ncp '${dir}/'"$from.json" "$5.json"`;
  for (const [name, code] of [
    ['whisper-vad', `cat '${dir}/spoken'`],
    ['whisper-cli', copy],
  ] as const) {
    writeFileSync(join(dir, name), `#!/bin/sh\n${code}\n`);
    // The scripts are started as programs, which needs the executable bit.
    chmodSync(join(dir, name), 0o755);
  }
  return createSidecars(dir, 'linux');
}

function recognitionBy(sidecars: Sidecars): TranscriptionDeps {
  // The stub for the models only names a path beside the programs and fetches nothing. The scripts
  // of makeInstantRecogniser don't read that path.
  const fileOf = (name: string) => (name === 'vad' ? 'ggml-silero-v6.2.0' : 'ggml-large-v3-q5_0');
  const models: Pick<ModelFiles, 'ensure'> = {
    ensure: async (name) => join(sidecars.dir, `${fileOf(name)}.bin`),
  };
  return {
    media: createMedia(sidecars),
    models: models as ModelFiles,
    sidecars,
    recogniser: undefined,
    platform: 'windows',
    cores: 8,
  };
}

const KEY = 'rss:https://a.example/feed#';

/** An hour of sound, and what it takes to prepare it. */
async function openHour() {
  // Noise will do, since the spoken stretches and the words come from the prepared files and not
  // from the sound.
  const noise = `anoisesrc=duration=${HOUR_MS / 1000}:sample_rate=44100:amplitude=0.5`;
  ffmpeg('-f', 'lavfi', '-i', noise, '-ac', '1', '-b:a', '128k', 'hour.mp3');
  const transcription = recognitionBy(makeInstantRecogniser());
  const { media } = transcription;
  const aligner = createAligner({ signatureOf: createAudioSigner(media) });
  const store = openReaderStore(inFolder('reader.sqlite'));
  const items = [1, 2, 3].map((at) => ({
    guid: `${at}`,
    title: `${at}`,
    summary: '',
    transcripts: [],
    audioUrl: `https://a.example/${at}.mp3`,
  }));
  const feed = { kind: 'podcast', title: 'Show', description: '', items } as const;
  // The feed is stored under KEY without its closing #. An episode's key is KEY and its guid, so
  // KEY + 1 finds the item with guid 1.
  await store.saveFeed(KEY.slice(0, -1), 'https://a.example/feed', feed, {});
  const prep = createPrep({
    store,
    media,
    aligner,
    transcription,
    downloader: {
      // Copying the local file takes the place of the download, which keeps the network out of the
      // figure.
      async fetch({ file }) {
        await mkdir(dirname(file), { recursive: true });
        await copyFile(inFolder('hour.mp3'), file);
      },
      canLoad: async () => true,
      keepAll() {},
      cancelWhere() {},
      async abandon() {},
    },
    mediaDir: inFolder('media'),
    events: { changed() {}, progress() {}, audio() {}, subtitle() {} },
    grant() {},
    settings: () => readPrepSettings({ transcribeLanguage: 'en' }, {}, 'en'),
    queue: createJobQueue(),
    holder: createHolder(() => {}),
    onBattery: () => false,
    trim: async () => {},
    fetchTranscript: async () => null,
  });
  return { media, aligner, prep };
}
let opened: ReturnType<typeof openHour> | undefined;
function getHour() {
  // The promise itself is kept, so callers that come while the hour is still being made wait for
  // the same one. A second run would fail at the programs folder, which exists by then.
  opened ??= openHour();
  return opened;
}

/** From a file to lines, against the two conversions that nobody can do without. */
async function preparing(): Promise<number> {
  const { media, prep } = await getHour();
  let episode = 0;
  const ours = await bestOf(3, () =>
    timeOf(async () => {
      // Each round takes the next of the three items, because an episode that is already prepared
      // would leave nothing to measure. More rounds need more items in openHour.
      episode += 1;
      const prepared = await prep.start(KEY + episode);
      // A failed preparation may end quickly, and without this check it would pass for a good
      // time.
      if (!prepared.ok) throw new Error(prepared.reason);
    }),
  );
  const bare = await bestOf(3, () =>
    timeOf(async () => {
      // The second conversion reads what the first one wrote, so their order matters.
      await media.remux(inFolder('hour.mp3'), inFolder('bare.mp4'));
      await media.toWav(inFolder('bare.mp4'), inFolder('bare.wav'));
    }),
  );
  return ours / bare;
}

/** An hour's lines, moved into a copy without its first half minute. */
async function aligning(): Promise<number> {
  const { media, aligner } = await getHour();
  const dir = inFolder('aligned');
  const [playable, vtt] = [join(dir, 'x.mp4'), join(dir, 'x.vtt')];
  const files = { dir, playable, vtt, wqsg: join(dir, 'x.wqsg'), std: join(dir, 'x.std.vtt') };
  const lines = speech.map(([begin, end], index) => {
    const text = WORDS.join(' ');
    // Every character gets a time, 100 ms after the one before. The text has 72 of them, so the
    // last stands at 7100 ms, within the sentence.
    const times = Array.from(text, (_, at) => begin + at * 100);
    return { index, begin, end, text, ruby: [], times };
  });
  await mkdir(dir);
  // Copying the stream from second 30 on gives the same sound, shifted by about half a minute.
  ffmpeg('-ss', '30', '-i', 'hour.mp3', '-c', 'copy', 'other.mp3');
  return bestOf(3, async () => {
    writeFileSync(vtt, cuesToVtt(lines));
    // Each round starts over: fresh lines, no earlier state, and the original sound in place. The
    // first subtitle call, which is waited for, ties the lines to that sound; only then is the
    // other copy put under the same name, and only the call after that is timed.
    await aligner.reset(files);
    await media.remux(inFolder('hour.mp3'), playable);
    await aligner.subtitle(files, { wait: true });
    await media.remux(inFolder('other.mp3'), playable);
    const ms = await timeOf(() => aligner.subtitle(files));
    const [first] = parseVtt(readFileSync(vtt, 'utf8'));
    // The ref on a cue is taken as the sign that lines were moved. Without it the time would be
    // that of a call that did nothing.
    if (!first?.ref) throw new Error('The lines were not moved');
    return ms;
  });
}

const TALK = [
  'I missed the ferry yesterday.',
  'That is a long way to go at night.',
  'Nobody knew where they came from.',
  'He said he was waiting for the baker.',
  'It left eleven minutes late.',
];

/** How far lines begin from where they are said, in the middle of all. */
async function hearing(of: 'line' | 'word'): Promise<number> {
  const { mp3, lines } = await speak({ language: 'en', lines: TALK });
  const listeners = createListeners(inFolder('listeners'));
  const workDir = inFolder(`talk ${of}`);
  writeFileSync(inFolder('talk.mp3'), mp3);
  const { vtt } = await transcribeMedia(recognitionBy(createSidecars(listeners.folder, 'linux')), {
    audio: inFolder('talk.mp3'),
    workDir,
    wav: join(workDir, 'audio.wav'),
    language: 'en',
    hant: false,
    settings: { model: 'large-v3' },
    signal: new AbortController().signal,
    onProgress() {},
    onModelProgress() {},
  });
  // For words, the time of a cue's first word counts; a cue without times, or with 0 as the first,
  // falls back to its begin.
  const begins = parseVtt(vtt).map(({ begin, times }) => (of === 'word' ? times?.[0] : 0) || begin);
  // Each spoken line is compared with the nearest begin, so a recogniser that splits or joins
  // lines doesn't shift the pairing of the rest.
  const errors = lines.map(({ startMs }) =>
    Math.min(...begins.map((ms) => Math.abs(ms - startMs))),
  );
  // With five lines the median is the sorted error at index 2, so one misheard line can't decide
  // the result. Without lines the result is NaN. If no cue was recognised, the errors are
  // Infinity.
  return errors.sort((a, b) => a - b)[errors.length >> 1] ?? Number.NaN;
}

export const measurements: readonly Measurement[] = [
  {
    name: 'an hour of sound, against its two conversions',
    unit: '×',
    atMost: 2,
    measure: preparing,
  },
  {
    name: "an hour's lines moved into another copy",
    unit: 'ms',
    atMost: 500,
    measure: aligning,
  },
  {
    name: 'from the begin of a line to its sound',
    unit: 'ms',
    atMost: 100,
    measure: () => hearing('line'),
  },
  {
    name: "from a word's time to its sound",
    unit: 'ms',
    // Recognisers tell words late. Lines are moved for it, words are not.
    atMost: 400,
    measure: () => hearing('word'),
  },
];
