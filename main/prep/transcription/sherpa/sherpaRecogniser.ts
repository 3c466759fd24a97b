// The sherpa-onnx programs: one finds where somebody speaks, the other writes down what is said.

import { mkdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord, isTextList } from '../../../../src/outsideData/checks';
import { parseJson } from '../../../../src/outsideData/parseJson';
import { replaceFile } from '../../../data/durableFiles';
import { remove } from '../../../data/remove';
import { baseLang, isSpeechSegment, type SpeechSegment } from '../../lines';
import { DISK_FULL, isDiskFull, run, type Sidecars, STOPPED } from '../../media';
import { dropDamaged, type FetchVerified, isVerified, MODEL_CHECKSUM } from '../../models';
import { SHERPA_THREADS } from '../coresUsed';
import { cuesFromFluid } from '../cuesFromFluid';
import { plainPath } from '../programPaths';
import type { PlatformRecogniser } from '../recogniser';
import { piecesToWords, type SegmentResult, segmentPieces } from './pieces';
import {
  bytesOf,
  filesOf,
  isSherpaKind,
  SHERPA_MODELS,
  type SherpaKind,
  type SherpaModelTable,
} from './sherpaModels';
import { openWav, type WavSound } from './wavSound';

interface SherpaDeps {
  readonly sidecars: Sidecars;
  /** Where the models lie. */
  readonly dir: string;
  readonly fetchVerified: FetchVerified;
  /** The longest that a character sounds where the model only tells its start. */
  readonly characterMs?: number;
  readonly models?: SherpaModelTable;
}

/**
 * Results are stored per batch: file N holds segments N * 50 up to N * 50 + 49, so a stopped run
 * repeats at most the batch it was in.
 */
const BATCH = 50;
/** Fewer segments need less memory; below this, that was not the reason. */
const SMALLEST_SPLIT = 6;
const THREADS = `--num-threads=${SHERPA_THREADS}`;
/** How much of the progress finding the speech takes. */
const FIRST_PASS_PERCENT = 40;

type Job = Parameters<PlatformRecogniser['transcribe']>[0];

/**
 * A missing file reads as empty text, and whatever isn't a list gives undefined, so callers do the
 * work again instead of failing.
 */
const readList = async (file: string): Promise<unknown[] | undefined> => {
  const stored = parseJson(await readFile(file, 'utf8').catch(() => ''));
  return Array.isArray(stored) ? stored : undefined;
};

/**
 * Checks lines of the program and stored batches alike. Without durations the key is left out, and
 * segmentPieces then works from the starts.
 */
function readResult(value: unknown): SegmentResult {
  const { tokens, timestamps, durations } = isRecord(value) ? value : {};
  if (!isTextList(tokens) || !Array.isArray(timestamps)) throw new Error('unreadable result');
  return { tokens, timestamps, ...(Array.isArray(durations) && { durations }) };
}

/** Speech that was found so far, a line for each segment with its seconds. */
const segmentsIn = (output: string): SpeechSegment[] =>
  Array.from(output.matchAll(/^\s*(\d+(?:\.\d+)?) -- (\d+(?:\.\d+)?):/gm), ([, start, end]) => [
    Math.round(Number(start) * 1000),
    Math.round(Number(end) * 1000),
  ]);

export function createSherpaRecogniser(deps: SherpaDeps): PlatformRecogniser {
  const { sidecars, dir, fetchVerified, characterMs, models = SHERPA_MODELS } = deps;

  // Loads the files one after the other and weighs each by its bytes. For parakeet the finished
  // encoder alone brings the progress to about 97 percent.
  async function ensure(
    kind: SherpaKind,
    signal: AbortSignal,
    onProgress: (percent: number) => void = () => {},
  ) {
    const total = bytesOf(models[kind]);
    let done = 0;
    for (const file of filesOf(models[kind], dir)) {
      await fetchVerified(file, signal, (percent) =>
        onProgress(((done + (file.bytes * percent) / 100) / total) * 100),
      );
      done += file.bytes;
    }
    onProgress(100);
  }

  // Both programs take these same arguments. The file names must match those in the model table,
  // since they are joined to the folder that the table names.
  function modelArgs(kind: SherpaKind, language: string, workDir: string) {
    const file = (name: string) => plainPath(workDir, join(dir, models[kind].folder, name));
    const tokens = `--tokens=${file('tokens.txt')}`;
    return kind === 'sensevoice'
      ? [
          `--sense-voice-model=${file('model.int8.onnx')}`,
          tokens,
          `--sense-voice-language=${baseLang(language)}`,
          '--sense-voice-use-itn=1',
        ]
      : [
          `--encoder=${file('encoder.int8.onnx')}`,
          `--decoder=${file('decoder.int8.onnx')}`,
          `--joiner=${file('joiner.int8.onnx')}`,
          tokens,
          '--model-type=nemo_transducer',
        ];
  }

  // First pass: runs the detector over the whole recording and keeps just the times of what it
  // prints. They are stored once the program has ended, so a stop before that means starting this
  // pass again.
  async function findSpeech(kind: SherpaKind, job: Job, durationMs: number) {
    const { workDir, language, signal, onProgress } = job;
    const file = join(workDir, 'sherpa-segments.json');
    const known = await readList(file);
    // An empty list passes too: a recording in which no speech was found isn't searched again.
    if (known?.every(isSpeechSegment)) return known;
    const isEastAsian = ['ja', 'zh', 'ko'].includes(baseLang(language));
    let output = '';
    const printed = await run(sidecars.bin('sherpa-onnx-vad-with-offline-asr'), {
      args: [
        `--silero-vad-model=${plainPath(workDir, join(sidecars.dir, 'silero_vad.onnx'))}`,
        `--silero-vad-threshold=${kind === 'sensevoice' && isEastAsian ? 0.2 : 0.5}`,
        '--silero-vad-max-speech-duration=30',
        THREADS,
        ...modelArgs(kind, language, workDir),
        plainPath(workDir, job.wav),
      ],
      cwd: workDir,
      signal,
      onOutput(text) {
        output += text;
        // Only the tail is searched, as the output grows with the recording and this runs for each
        // piece of it. With speech found up to 30,000 of 60,000 ms the share is 0.5, which reports
        // 20 percent.
        const end = segmentsIn(output.slice(-5000)).at(-1)?.[1] ?? 0;
        const share = durationMs > 0 ? end / durationMs : 0;
        onProgress(Math.min(FIRST_PASS_PERCENT, Math.floor(share * FIRST_PASS_PERCENT)));
      },
    });
    // Both streams together may hold a message in the middle of a line.
    const speech = segmentsIn(printed || output);
    await replaceFile(file, JSON.stringify(speech));
    return speech;
  }

  // Runs the second program over many files at once and expects one line of JSON for each, in the
  // order of `wavs`.
  async function recognise(kind: SherpaKind, job: Job, wavs: readonly string[]) {
    const { workDir, language, signal } = job;
    const output = await run(sidecars.bin('sherpa-onnx-offline'), {
      args: [THREADS, ...modelArgs(kind, language, workDir), ...wavs],
      cwd: workDir,
      signal,
    });
    const results = output
      .split('\n')
      .filter((line) => line.startsWith('{'))
      // The program writes control characters as they are, which JSON forbids.
      .map((line) => readResult(parseJson(line.replace(/[\x00-\x1f]/g, ' '))));
    // Results are matched to segments by position alone, so one too few or too many would shift
    // text to the wrong times.
    if (results.length !== wavs.length) {
      // no-i18n: for the log
      throw new Error(`sherpa 回了 ${results.length} 段，给了 ${wavs.length} 段`);
    }
    return results;
  }

  /** All files are read at once. Without enough memory the program fails, or hears nothing at all. */
  async function recogniseAll(
    kind: SherpaKind,
    job: Job,
    wavs: readonly string[],
  ): Promise<SegmentResult[]> {
    // Halving ends here: 50 files become 25 and 25, then 12 and 13; 13 becomes 6 and 7, and 7 is
    // still split into 3 and 4.
    const isSmall = wavs.length <= SMALLEST_SPLIT;
    try {
      const results = await recognise(kind, job, wavs);
      // One token anywhere proves that the program worked. A large group without any is tried
      // again in halves, while a small one is believed to be silent.
      if (isSmall || results.some(({ tokens }) => tokens.length > 0)) return results;
    } catch (error) {
      // After a stop the halves must not be started.
      if (isSmall || job.signal.aborted) throw error;
    }
    // One half waits for the other, so that two programs don't share the memory, and the results
    // stay in the order of the files.
    const middle = wavs.length >> 1;
    return [
      ...(await recogniseAll(kind, job, wavs.slice(0, middle))),
      ...(await recogniseAll(kind, job, wavs.slice(middle))),
    ];
  }

  async function batchResults(
    kind: SherpaKind,
    job: Job,
    sound: WavSound,
    speech: readonly SpeechSegment[],
    batch: number,
  ): Promise<SegmentResult[]> {
    const file = join(job.workDir, `sherpa-batch-${batch}.json`);
    const known = await readList(file);
    const segments = speech.slice(batch * BATCH, (batch + 1) * BATCH);
    // The last batch may be shorter, so the count is compared with its own segments and not with
    // BATCH.
    if (known?.length === segments.length) return known.map(readResult);
    const folder = join(job.workDir, 'sherpa-segs');
    await mkdir(folder, { recursive: true });
    // Numbered through the whole recording: the fourth segment of batch 1 is "00053".
    const names = segments.map((_, index) => `${batch * BATCH + index}`.padStart(5, '0'));
    const wavs = names.map((name) => join(folder, `${name}.wav`));
    // The cuts may overlap in time because each reads at its own position of the open file.
    await Promise.all(segments.map((segment, index) => sound.cut(segment, wavs[index] ?? folder)));
    const results = await recogniseAll(
      kind,
      job,
      wavs.map((wav) => plainPath(job.workDir, wav)),
    );
    // Stored before the cut files go. A cut file that can't be removed is no reason to lose the
    // results.
    await replaceFile(file, JSON.stringify(results));
    await Promise.all(wavs.map((wav) => remove(wav).catch(() => undefined)));
    return results;
  }

  // Finds the speech, recognises it batch by batch, then joins the pieces of all segments into
  // words. `results` stays parallel to `speech` throughout.
  async function hear(kind: SherpaKind, job: Job, sound: WavSound) {
    const { language, workDir, onProgress } = job;
    const speech = await findSpeech(kind, job, sound.durationMs);
    const results: SegmentResult[] = [];
    for (let batch = 0; batch * BATCH < speech.length; batch++) {
      results.push(...(await batchResults(kind, job, sound, speech, batch)));
      // Counts a full batch even for a short last one, hence the limit below. With 120 segments
      // the progress goes 64, 89, 99.
      const done = ((batch + 1) * BATCH) / speech.length;
      const share = Math.floor(done * (99 - FIRST_PASS_PERCENT));
      onProgress(Math.min(99, FIRST_PASS_PERCENT + share));
    }
    await remove(join(workDir, 'sherpa-segs')).catch(() => undefined);
    // Times in a result count from the start of its segment, so each needs the segment of the same
    // index to become a time in the recording.
    const pieces = results.flatMap((result, index) =>
      segmentPieces(result, speech[index] ?? [0, 0], characterMs),
    );
    onProgress(99);
    return { words: piecesToWords(pieces, baseLang(language)), speech };
  }

  return {
    installed: async (kind) =>
      isSherpaKind(kind) &&
      (await Promise.all(filesOf(models[kind], dir).map(isVerified))).every(Boolean),
    // Zero for other kinds, which a caller can replace with a size of its own.
    bytes: (kind) => (isSherpaKind(kind) ? bytesOf(models[kind]) : 0),
    async remove(kind) {
      if (isSherpaKind(kind)) await remove(join(dir, models[kind].folder));
    },
    async prepare(kind, signal) {
      if (isSherpaKind(kind)) await ensure(kind, signal);
    },
    async transcribe(job) {
      const { engine, language, hant, wav, signal, onModelProgress } = job;
      if (!isSherpaKind(engine)) throw new Error('local-unsupported');
      /** Codes that stay; everything else becomes `code`. */
      const failWith = (code: string) => (error: unknown) => {
        const { message } = error as Error;
        // A stop comes first, since a stopped program or download may fail with any message.
        if (signal.aborted) throw new Error(STOPPED);
        if (isDiskFull(error)) throw new Error(DISK_FULL, { cause: error });
        if (message === MODEL_CHECKSUM || message === 'unsupported-audio') throw error;
        throw new Error(code, { cause: error });
      };
      await ensure(engine, signal, onModelProgress).catch(failWith('fluid-download'));
      const sound = await openWav(wav).catch(failWith('transcribe-failed'));
      // Thrown outside the try below: a recording without sound says nothing about the model
      // files, so they aren't checked.
      if (!sound) throw new Error('unsupported-audio');
      try {
        const words = await hear(engine, job, sound);
        // Awaited here so that a failure still reaches the catch, and the sound is closed only
        // afterwards.
        return await cuesFromFluid(words, language, hant, engine);
      } catch (error) {
        if (signal.aborted) return failWith('transcribe-failed')(error);
        console.warn('[Tessaline] sherpa 转写失败：', error);
        // A damaged model can show itself as a failed run. If files were dropped, the code says
        // so, and the next run loads them again through `ensure`.
        const isDamaged = await dropDamaged(filesOf(models[engine], dir));
        return failWith(isDamaged ? MODEL_CHECKSUM : 'transcribe-failed')(error);
      } finally {
        await sound.close();
      }
    },
  };
}
