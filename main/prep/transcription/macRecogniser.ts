// The client of `tessaline-asr`, which has its own models and engines on macOS.
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import { baseLang } from '../lines';
import { run, type Sidecars, STOPPED } from '../media';
import { cuesFromFluid, type RecognisedWords } from './cuesFromFluid';
import type { EngineKind } from './modelOfLanguage';
import type { PlatformRecogniser } from './recogniser';

/** SenseVoice numbers its languages; 0 lets it find out. */
const SENSE_VOICE_IDS: Readonly<Record<string, number>> = { zh: 3, en: 4, yue: 7, ja: 11, ko: 12 };

/**
 * Throws unless both lists are there; transcribe then treats a damaged result like a missing one
 * and runs the program.
 */
function readWords(text: string): RecognisedWords {
  const output = parseJson(text);
  const { words, speech } = isRecord(output) ? output : {};
  if (!Array.isArray(words) || !Array.isArray(speech)) throw new Error('no words');
  return { words, speech };
}

/**
 * One piece of output can hold several reports, and only the newest counts. The pattern needs the
 * g flag, or matchAll throws.
 */
const lastOf = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].at(-1)?.[1];

/** Hears the program's progress. It tells 50 to 100 % again for every part of a model that it loads. */
function progressOf(onProgress: (percent: number) => void, onModel: (percent: number) => void) {
  // Starts below 0 so that a first 0 % is told. Reports of 50, 100, 50, 100 pass on just one 50
  // and one 100.
  let highest = -1;
  return (text: string) => {
    const model = lastOf(text, /model = (\d+%|loading)/g);
    const modelPercent = model === 'loading' ? 100 : Number.parseInt(model ?? '', 10);
    // Without a report the percent is NaN, which is never greater than the highest, so nothing is
    // told.
    if (modelPercent > highest) {
      highest = modelPercent;
      onModel(modelPercent);
    }
    const percent = lastOf(text, /progress = (\d+)%/g);
    if (percent !== undefined) onProgress(Math.min(99, Number(percent)));
  };
}

function codeOf(error: unknown): string {
  const { message } = error as Error;
  if (/no-model|download/.test(message)) return 'fluid-download';
  return message.includes('bad-audio') ? 'unsupported-audio' : 'transcribe-failed';
}

export function createMacRecogniser(sidecars: Sidecars): PlatformRecogniser {
  const program = sidecars.bin('tessaline-asr');
  const ask = (command: string, kind: EngineKind, signal?: AbortSignal) =>
    run(program, { args: [command, '--engine', kind], signal });

  return {
    installed: (kind) =>
      ask('status', kind).then(
        (answer) => answer.trim() === 'installed',
        () => false,
      ),
    async remove(kind) {
      await ask('remove', kind);
    },
    async prepare(kind, signal) {
      await ask('prepare', kind, signal);
    },
    async transcribe(job) {
      const { engine, language, hant, wav, workDir, signal, onProgress, onModelProgress } = job;
      // Named by engine, so that the result of one engine isn't taken for another's.
      const output = join(workDir, `fluid-${engine}.json`);
      const read = async () => readWords(await readFile(output, 'utf8'));
      // A readable result from an earlier run in this folder is used as it is; otherwise the
      // program has to write it.
      const words = await read().catch(async () => {
        const id = SENSE_VOICE_IDS[baseLang(language)] ?? 0;
        const args = [
          ...['transcribe', '--engine', engine, '--lang', language, '--lang-id', `${id}`],
          ...['--in', wav, '--out', output],
        ];
        try {
          await run(program, {
            args,
            signal,
            onOutput: progressOf(onProgress, onModelProgress),
          });
          return await read();
        } catch (error) {
          // An error after a stop is passed on as STOPPED, whatever its message, and not under a
          // failure's code.
          throw new Error(signal.aborted ? STOPPED : codeOf(error), { cause: error });
        }
      });
      // Told here too, because a result found on disk brings no progress of its own.
      onProgress(99);
      return cuesFromFluid(words, language, hant, engine);
    },
  };
}
