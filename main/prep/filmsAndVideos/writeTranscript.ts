import { join } from 'node:path';
import { replaceFile } from '../../data/durableFiles';
import { remove } from '../../data/remove';
import type { PrepSettings } from '../prepSettings';
import {
  type Transcript,
  type TranscriptionDeps,
  transcribeHant,
  transcribeLanguage,
  transcribeMedia,
} from '../transcription';

interface WriteJob {
  readonly audio: string;
  readonly folder: string;
  /** The transcript's name, without an extension. */
  readonly name: string;
  readonly settings: PrepSettings;
  /** What is spoken, where it is known. */
  readonly spokenLang?: string | null;
  readonly signal: AbortSignal;
  readonly onProgress: (percent: number) => void;
  readonly onModelProgress: (percent: number) => void;
}

/** Transcribes a recording into two files of its folder. Both are there, or the SRT is not. */
export async function writeTranscript(
  deps: TranscriptionDeps,
  { folder, name, spokenLang, ...job }: WriteJob,
): Promise<Transcript> {
  const workDir = join(folder, 'work');
  const transcript = await transcribeMedia(deps, {
    ...job,
    workDir,
    wav: join(workDir, 'audio.wav'),
    language: transcribeLanguage(job.settings, spokenLang),
    hant: transcribeHant(job.settings, spokenLang),
  });
  // An empty one would leave the learner without lines or a reason, and take the place of an older one.
  if (!transcript.srt) {
    await remove(workDir);
    throw new Error('nothing-heard');
  }
  await replaceFile(join(folder, `${name}.vtt`), transcript.vtt);
  await replaceFile(join(folder, `${name}.srt`), transcript.srt);
  await remove(workDir);
  return transcript;
}
