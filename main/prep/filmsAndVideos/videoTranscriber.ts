/*
 * Gets a video's sound through yt-dlp, has it transcribed and serves the result as timed lines.
 * createTranscriptJobs receives the callbacks that find an earlier result, make a new one and word
 * a failure. Those callbacks know a video only by its id, so titles and spoken languages wait in
 * two maps, which start and status fill before handing over. Lines are read back from the files,
 * so they need no job in memory.
 */
import { createHash } from 'node:crypto';
import { readdir, readFile } from 'node:fs/promises';
import path from 'node:path';
import type { Cue } from '../../../src/core/cue';
import { parseSrt, parseVtt } from '../../../src/core/subtitles';
import type { VideoTranscribeStatus } from '../../../src/reader/records';
import { TRANSCRIPTION_FAILED, VIDEO_GONE } from '../../../src/transcription/transcriptionErrors';
import { remove } from '../../data/remove';
import { transcribePercent } from '../episodes';
import { knownFailure } from '../failureOfJob';
import { isFilled } from '../files';
import type { Sidecars } from '../media';
import type { PrepSettings } from '../prepSettings';
import type { Holder, JobQueue } from '../queue';
import { findMissing, type TranscriptionDeps, transcribeLanguage } from '../transcription';
import { createTranscriptJobs, type TranscriptJobs } from './transcriptJobs';
import { writeTranscript } from './writeTranscript';
import { DownloadError, downloadFailure, runYtdlp } from './ytdlp';

interface VideoDeps {
  readonly dir: string;
  readonly queue: JobQueue;
  readonly holder: Holder;
  readonly sidecars: Sidecars;
  readonly transcription: TranscriptionDeps;
  readonly settings: () => PrepSettings;
  /** The video downloader that the user has installed. */
  readonly ytdlp: () => string | undefined;
  readonly platform: NodeJS.Platform;
  readonly onStatus: (videoId: string, status: VideoTranscribeStatus) => void;
}

export interface VideoTranscriber extends TranscriptJobs<VideoTranscribeStatus> {
  /** The language that is spoken, where it is known. */
  start(videoId: string, title?: string, lang?: string | null): Promise<VideoTranscribeStatus>;
  status(videoId: string, lang?: string | null): Promise<VideoTranscribeStatus>;
  cues(videoId: string): Promise<readonly Cue[] | null>;
}

const NAME = '转写'; // no-i18n: a file name
/** Other files beside it come from the user's own settings, or are not finished. */
const AUDIO = /^audio\.(?:m4a|mp4|webm|mp3|aac|ogg|opus)$/i;

/** Writes down what is said in videos that have no subtitles to study. */
export function createVideoTranscriber(deps: VideoDeps): VideoTranscriber {
  const { dir, sidecars, transcription, settings, ytdlp, platform } = deps;
  const titles = new Map<string, string>();
  const spokenLangs = new Map<string, string | null>();
  // The name depends on the id alone, so a transcript made before a restart is found again.
  // Changing the prefix, hash or length would cut existing folders off.
  const folderOf = (id: string) =>
    path.join(dir, createHash('sha1').update(`yt:${id}`).digest('hex').slice(0, 16));
  const inFolder = (folder: string, extension: 'srt' | 'vtt') =>
    path.join(folder, `${NAME}.${extension}`);

  const findAudio = async (folder: string) =>
    (await readdir(folder))
      .filter((name) => AUDIO.test(name))
      .map((name) => path.join(folder, name));

  // Both outcomes of the run become an Error: success that leaves no audio file means 'gone', and
  // a failed run keeps its own error. It is thrown only if there is no file to use or the job was
  // cancelled.
  async function loadAudio(id: string, folder: string, signal: AbortSignal): Promise<string> {
    const program = ytdlp();
    if (!program) throw new Error('ytdlp-missing');
    const failure = await runYtdlp(program, { id, folder, sidecarsDir: sidecars.dir, signal }).then(
      () => new Error('gone'),
      (error: Error) => error,
    );
    const [audio] = await findAudio(folder);
    // One that an earlier run has loaded does as well.
    if (signal.aborted || !audio) throw failure;
    return audio;
  }

  const jobs = createTranscriptJobs<
    'download' | 'audio' | 'model' | 'transcribe',
    { readonly state: 'done' }
  >({
    ...deps,
    firstStep: 'download',
    complaint: '[Tessaline] YouTube 转写失败：',
    infoOf: (id) => ({ kind: 'youtube', key: id, title: titles.get(id) ?? `YouTube 视频 ${id}` }),
    folderOf: async (id) => folderOf(id),
    // Where nothing was heard, another try may hear it: with another language, say.
    find: async (folder) =>
      (await isFilled(inFolder(folder, 'srt'))) ? { state: 'done' } : undefined,
    languageOf: (id) => transcribeLanguage(settings(), spokenLangs.get(id)),
    async make(id, folder, signal, report) {
      // Comes before the download, so that a missing recogniser is reported without loading any
      // sound.
      const missing = findMissing(
        transcription,
        transcribeLanguage(settings(), spokenLangs.get(id)),
      );
      if (missing) throw missing;
      report({ step: 'transcribe', percent: 1, etaSec: null });
      const audio = await loadAudio(id, folder, signal);
      // Stays unset until the recogniser first reports progress, so the time spent on the download
      // is not counted.
      let startedAt: number | undefined;
      // Writes the VTT before the SRT, which is why the find step can take a filled SRT as a sign
      // of both. It throws when nothing was heard, so the removal of the sound below is then
      // skipped.
      await writeTranscript(transcription, {
        audio,
        folder,
        name: NAME,
        settings: settings(),
        spokenLang: spokenLangs.get(id),
        signal,
        onModelProgress: (percent) => report({ step: 'model', percent, etaSec: null }),
        onProgress(percent) {
          startedAt ??= Date.now();
          const shown = transcribePercent(percent);
          report({ step: 'transcribe', percent: shown, etaSec: null, startedAt });
        },
      });
      await Promise.all((await findAudio(folder)).map(remove));
      return { state: 'done' };
    },
    percentAt: ({ percent }) => percent,
    reasonOf(error) {
      const { message } = error;
      if (message === 'ytdlp-missing') {
        return platform === 'win32'
          ? '没找到 yt-dlp：装上再点一次（winget install yt-dlp.yt-dlp）'
          : '没找到 yt-dlp：装上再点一次（brew install yt-dlp）';
      }
      if (message === 'gone') return VIDEO_GONE;
      // Errors such as 'nothing-heard' are no DownloadError; without this step they would end as
      // the general TRANSCRIPTION_FAILED.
      const known = knownFailure(error);
      if (known) return known;
      return error instanceof DownloadError ? downloadFailure(error) : TRANSCRIPTION_FAILED;
    },
  });

  return {
    ...jobs,
    // A start without a language stores null and so forgets an earlier one, whereas a missing
    // title leaves the earlier title in place.
    start(id, title, lang = null) {
      if (title) titles.set(id, title);
      spokenLangs.set(id, lang);
      return jobs.start(id);
    },
    status(id, lang) {
      // Asking for the status without a language must not erase what start stored.
      if (lang) spokenLangs.set(id, lang);
      return jobs.status(id);
    },
    async cues(id) {
      const read = (extension: 'srt' | 'vtt') =>
        readFile(inFolder(folderOf(id), extension), 'utf8').catch(() => undefined);
      // The VTT is preferred and the SRT is the fallback. A read error counts as an absent file,
      // so null means that neither could be read.
      const vtt = await read('vtt');
      if (vtt !== undefined) return parseVtt(vtt);
      const srt = await read('srt');
      return srt === undefined ? null : parseSrt(srt);
    },
  };
}
