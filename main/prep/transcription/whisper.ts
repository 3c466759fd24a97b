/*
 * Transcribes a recording with the whisper programs and returns the subtitles in two formats.
 * Speech is detected first, the recording is then planned into chunks around it, and each chunk is
 * recognised in turn into tokens that become cues at the end. Speech and finished chunks are kept
 * in the work folder, so a later run with the same folder skips them.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { cuesToSrt, cuesToVtt } from '../../../src/core/subtitles';
import { parseJson } from '../../../src/outsideData/parseJson';
import { replaceFile } from '../../data/durableFiles';
import { move } from '../../data/move';
import { remove } from '../../data/remove';
import {
  isSpeechSegment,
  planChunks,
  readVadOutput,
  readWhisperJson,
  type SpeechSegment,
  type TimedToken,
  toCues,
} from '../lines';
import { run, type Sidecars, STOPPED } from '../media';
import { whisperThreads } from './coresUsed';
import { plainPath } from './programPaths';
import type { RecogniserJob, TranscriptTexts } from './recogniser';
import { STYLE_EXAMPLES } from './styleOfTranscripts';

interface WhisperDeps {
  readonly sidecars: Sidecars;
  /** The speech model's name and file, and the voice detector's file. */
  readonly model: string;
  readonly modelFile: string;
  readonly vadFile: string;
  readonly cores: number;
}

/** How the program calls the layers by which it times each word. */
const DTW_PRESET: Readonly<Record<string, string>> = {
  small: 'small',
  medium: 'medium',
  'large-v3': 'large.v3',
  'large-v3-turbo': 'large.v3.turbo',
};

export function createWhisperTranscriber(deps: WhisperDeps) {
  const { sidecars, model, modelFile, vadFile } = deps;

  async function hearSpeech({ wav, workDir, signal }: RecogniserJob) {
    const file = join(workDir, 'speech.json');
    const stored = parseJson(await readFile(file, 'utf8').catch(() => ''));
    // An empty list is accepted as well, so silence is detected only once.
    if (Array.isArray(stored) && stored.every(isSpeechSegment)) return stored;
    const args = ['-f', plainPath(workDir, wav), '-vm', plainPath(workDir, vadFile)];
    const output = await run(sidecars.bin('whisper-vad'), { args, cwd: workDir, signal });
    // It reports some errors without failing; even silence has a headline.
    if (output.trim() === '') throw new Error('whisper-vad wrote nothing');
    const speech = readVadOutput(output);
    await replaceFile(file, JSON.stringify(speech));
    return speech;
  }

  async function recognise(
    { wav, workDir, language, signal }: RecogniserJob,
    [from, to]: SpeechSegment,
    name: string,
    onPosition: (ms: number) => void,
  ) {
    const prompt = STYLE_EXAMPLES[language];
    const timing = ['--dtw', DTW_PRESET[model] ?? 'medium'];
    // Takes the timing arguments separately, because a chunk may have to run a second time without
    // them.
    const runWith = (wordTimes: readonly string[]) =>
      run(sidecars.bin('whisper-cli'), {
        args: [
          ...['-m', plainPath(workDir, modelFile), '-l', language],
          ...['-t', `${whisperThreads(deps.cores)}`, '-f', plainPath(workDir, wav)],
          ...['-ot', `${from}`, '-d', `${to - from}`, '-ojf', '-of', `${name}.part`, '-np', '-pp'],
          ...[...wordTimes, '-nfa'],
          ...(prompt ? ['--prompt', prompt, '--carry-initial-prompt'] : []),
        ],
        cwd: workDir,
        signal,
        onOutput(text) {
          // The last match is the newest. For a chunk from 60,000 to 90,000 ms, 50% means position
          // 75,000.
          const percent = [...text.matchAll(/progress\s*=\s*(\d+)%/g)].at(-1)?.[1];
          // It counts whole windows, also beyond the end of the chunk.
          if (percent) onPosition(from + ((to - from) * Math.min(100, Number(percent))) / 100);
        },
      });
    try {
      await runWith(timing);
    } catch (error) {
      // A stop is passed on; otherwise it would start the same chunk again.
      if ((error as Error).message === STOPPED) throw error;
      // Timing the words of a very short window breaks the program, and would do so each time.
      console.warn('[Tessaline] 这一段不带逐词时间再转一次：', name, error);
      await runWith([]);
    }
  }

  /** The tokens of a chunk, from its file if an earlier run has finished it. */
  async function tokensOf(
    job: RecogniserJob,
    chunk: SpeechSegment,
    onPosition: (ms: number) => void,
  ): Promise<readonly TimedToken[]> {
    // The bounds are in the name, so a chunk planned differently never picks up tokens of another.
    const name = `chunk-${chunk[0]}-${chunk[1]}`;
    const file = join(job.workDir, `${name}.json`);
    const draft = join(job.workDir, `${name}.part.json`);
    const read = async (path: string) => readWhisperJson(await readFile(path), ...chunk);
    try {
      return await read(file);
    } catch {
      // A draft left by a broken run must not be read as the result of this one.
      await remove(draft);
      await recognise(job, chunk, name, onPosition);
      // Read before it is moved: only a draft that could be parsed gets the final name, and so a
      // file of that name counts as finished. The program itself adds ".json" to the name it is
      // given.
      const tokens = await read(draft);
      await move(draft, file);
      return tokens;
    }
  }

  return {
    async transcribe(
      job: RecogniserJob & { readonly durationMs: number },
    ): Promise<TranscriptTexts> {
      const { durationMs, language, onProgress } = job;
      // At least 1 ms, against division by zero. 45,000 of 90,000 ms is 50, and 99 is the most
      // until the subtitles are returned.
      const report = (ms: number) =>
        onProgress(Math.min(99, Math.floor((ms / Math.max(1, durationMs)) * 100)));
      const speech = await hearSpeech(job);
      const tokens: TimedToken[] = [];
      report(0);
      // Chunks run one by one and in order, so the tokens are collected in the order of the plan.
      for (const chunk of planChunks(durationMs, speech)) {
        for (const token of await tokensOf(job, chunk, report)) tokens.push(token);
        report(chunk[1]);
      }
      const cues = toCues(tokens, speech, language);
      return { srt: cuesToSrt(cues), vtt: cuesToVtt(cues) };
    },
  };
}
