import { basename, dirname, join } from 'node:path';
import type { TranscribeJobStatus } from '../../../src/transcription/jobStatus';
import { createEstimate } from '../../../src/transcription/timeLeft';
import { FILE_GONE, TRANSCRIPTION_FAILED } from '../../../src/transcription/transcriptionErrors';
import { knownFailure } from '../failureOfJob';
import { folderNameOf, isFilled, sizeOf } from '../files';
import type { PrepSettings } from '../prepSettings';
import type { Holder, JobQueue } from '../queue';
import { type TranscriptionDeps, transcribeLanguage } from '../transcription';
import { createTranscriptJobs, type TranscriptJobs } from './transcriptJobs';
import { writeTranscript } from './writeTranscript';

interface LocalDeps {
  readonly dir: string;
  /** Where the playable copies of films lie. */
  readonly fixedDir: string;
  readonly queue: JobQueue;
  readonly holder: Holder;
  readonly transcription: TranscriptionDeps;
  readonly settings: () => PrepSettings;
  /** Lets the pages open a file. */
  readonly grant: (path: string) => Promise<void> | void;
  readonly onStatus: (path: string, status: TranscribeJobStatus) => void;
}

type Done = Extract<TranscribeJobStatus, { state: 'done' }>;

/** As the user finds it in the folder; earlier versions wrote the second. */
const NAME = '自动转写'; // no-i18n: a file name
const EARLIER_NAME = '本机转写'; // no-i18n: a file name

/** Writes down what is said in the learner's own files. */
export function createLocalTranscriber(deps: LocalDeps): TranscriptJobs<TranscribeJobStatus> {
  const { dir, fixedDir, transcription, settings, grant } = deps;

  async function find(folder: string): Promise<Done | undefined> {
    for (const name of [NAME, EARLIER_NAME]) {
      const [srt, vtt] = [join(folder, `${name}.srt`), join(folder, `${name}.vtt`)];
      // Where nothing was heard, another try may hear it.
      if (!(await isFilled(srt))) continue;
      const hasVtt = await isFilled(vtt);
      await grant(srt);
      if (hasVtt) await grant(vtt);
      return { state: 'done', srt, ...(hasVtt && { vtt }) };
    }
    return undefined;
  }

  return createTranscriptJobs<'audio' | 'model' | 'transcribe', Done>({
    ...deps,
    firstStep: 'transcribe',
    complaint: '[Tessaline] 本地文件转写失败：',
    infoOf: (path) => ({ kind: 'local', key: path, title: basename(path) }),
    async folderOf(path) {
      if ((await sizeOf(path)) === undefined) return undefined;
      const parent = dirname(path);
      // A copy is the same recording as its film, after which its folder is named.
      const isCopy = dirname(parent) === fixedDir;
      return join(dir, isCopy ? basename(parent) : await folderNameOf(path));
    },
    find,
    languageOf: () => transcribeLanguage(settings()),
    async make(path, folder, signal, report) {
      const estimate = createEstimate();
      report({ step: 'audio', percent: 0, etaSec: null });
      await writeTranscript(transcription, {
        audio: path,
        folder,
        name: NAME,
        settings: settings(),
        signal,
        onModelProgress: (percent) => report({ step: 'model', percent, etaSec: null }),
        onProgress: (percent) => report({ step: 'transcribe', percent, ...estimate(percent) }),
      });
      return (await find(folder)) ?? { state: 'done', srt: join(folder, `${NAME}.srt`) };
    },
    percentAt: ({ step, percent }) => (step === 'transcribe' ? percent : 0),
    reasonOf: (error) =>
      error.message === 'gone' ? FILE_GONE : (knownFailure(error) ?? TRANSCRIPTION_FAILED),
  });
}
