import { mkdir, readFile, unlink } from 'node:fs/promises';
import type { Cue } from '../../../src/core/cue';
import { parseSrt } from '../../../src/core/subtitles';
import { parseJson } from '../../../src/outsideData/parseJson';
import { flushFile, replaceFile } from '../../data/durableFiles';
import { remove } from '../../data/remove';
import type { PrepTaskPatch } from '../../readerStore';
import { EPISODE_STALLS_MS, readResumeState } from '../downloads';
import { isFilled, touch } from '../files';
import { STOPPED } from '../media';
import {
  type Transcript,
  transcribeHant,
  transcribeLanguage,
  transcribeMedia,
} from '../transcription';
import type { EpisodeDeps, EpisodeRun } from './episodeRun';
import { LARGEST_EPISODE_BYTES } from './largestEpisode';
import { BEGINNING, createReporter } from './prepProgress';
import { hasSound } from './soundCheck';
import { type StepName, stepAfter, stepToRun } from './stepsInOrder';
import { createTranscriptSources, type EpisodeTranscript } from './transcriptSources';

/** How tasks name the recognition on this machine. */
export const LOCAL_ENGINE = 'whisper.cpp';

/** What an earlier transcript had, and this one hasn't, goes. */
const keep = (file: string, content: string | undefined) =>
  content === undefined ? remove(file) : replaceFile(file, content);

/** Does what is left to do for an episode, and answers the paths of its sound and its subtitles. */
export function createEpisodeSteps(deps: EpisodeDeps) {
  const { store, downloader, media, aligner, growing, events, settings } = deps;
  const transcripts = createTranscriptSources(deps);

  const reporterOf = ({ item, isOneBar }: EpisodeRun, step: 'download' | 'transcribe' | 'model') =>
    createReporter(step, isOneBar, (progress) => {
      events.progress({ key: item.key, ...progress });
      if (step !== 'model') store.saveTask(item.key, { progress: progress.percent });
    });

  async function download(run: EpisodeRun) {
    const { item, signal } = run;
    const { raw, playable } = run.files;
    const save = (patch: PrepTaskPatch) => store.saveTask(item.key, patch);
    // What is left of an earlier copy would be taken for this one's.
    if (playable !== raw) await remove(playable);
    let percent = 0;
    try {
      await downloader.fetch({
        url: item.audioUrl,
        file: raw,
        resume: readResumeState(parseJson(store.task(item.key)?.resume ?? '')),
        maxBytes: LARGEST_EPISODE_BYTES,
        stallMs: EPISODE_STALLS_MS,
        signal,
        slowBytesPerSec: deps.slowBytesPerSec,
        onProgress: reporterOf(run, 'download'),
        onState: (state) => save({ resume: JSON.stringify(state) }),
        onBytes(received, total) {
          growing?.update(raw, received, total);
          const arrived = total > 0 ? Math.min(99, Math.floor((received / total) * 100)) : 0;
          if (growing && arrived !== percent) events.audio({ key: item.key, percent: arrived });
          percent = arrived;
          run.onBytes?.(received, total);
        },
      });
    } catch (error) {
      growing?.fail(raw);
      throw error;
    }
    growing?.finish(raw);
    run.onBytes = undefined;
    await run.afterDownload?.();
    if (growing) events.audio({ key: item.key, percent: 100 });
    // From then on it counts as whole, also after a power cut.
    await flushFile(raw);
    save({ resume: null });
    // Servers also answer with a page that says why there is nothing to hear.
    // Where nothing can tell, the next step will: what took long to load must not go because Windows
    // was still looking at the prober.
    const isSound = await hasSound(media, raw, signal).catch(() => true);
    if (signal.aborted) throw new Error(STOPPED);
    if (isSound) return;
    await remove(raw);
    throw new Error('unsupported-audio');
  }

  /** It was only kept for a player. One that still has it open may lock it. */
  async function dropRaw({ files: { raw, playable }, keepRaw }: EpisodeRun) {
    if (playable === raw || keepRaw || !(await isFilled(playable))) return;
    await unlink(raw).catch(() => undefined);
  }

  async function remux(run: EpisodeRun) {
    const { raw, playable } = run.files;
    if (playable === raw) return;
    if (!(await isFilled(playable))) await media.remux(raw, playable, run.signal);
    await dropRaw(run);
  }

  async function transcribeHere(run: EpisodeRun): Promise<Transcript> {
    const { item, files, signal } = run;
    const transcript = await transcribeMedia(deps.transcription, {
      audio: files.playable,
      wav: files.wav,
      workDir: files.workDir,
      language: transcribeLanguage(settings(), item.language),
      hant: transcribeHant(settings(), item.language),
      settings: settings(),
      signal,
      onProgress: reporterOf(run, 'transcribe'),
      onModelProgress: reporterOf(run, 'model'),
    });
    const { model, durationMs } = transcript;
    store.saveTask(item.key, { engine: LOCAL_ENGINE, model, durationSec: durationMs / 1000 });
    return transcript;
  }

  async function index({ item }: EpisodeRun, cues: readonly Cue[]) {
    await store.indexLines(item.key, item.sourceKey, cues);
    store.saveTask(item.key, { lines: cues.length });
  }

  /** Answers the transcript, unless there was one. */
  async function transcribe(run: EpisodeRun): Promise<EpisodeTranscript | undefined> {
    const { item, files } = run;
    let transcript: EpisodeTranscript | undefined;
    if (run.isAnew || !(await isFilled(files.srt))) {
      transcript = await transcripts.transcriptFor(item, files, () => transcribeHere(run));
      // What is known of an earlier transcript's recording would move the lines of this one.
      if (transcript.from !== 'others') await aligner?.reset(files);
      await keep(files.vtt, transcript.vtt);
      await keep(files.language, transcript.lang);
      await replaceFile(files.srt, transcript.srt);
    }
    await index(run, parseSrt(await readFile(files.srt, 'utf8')));
    await remove(files.workDir);
    return transcript;
  }

  /** Fits the lines to the sound on disk and hands both over. */
  async function handOver(
    run: EpisodeRun,
    made: EpisodeTranscript | undefined,
  ): Promise<readonly string[]> {
    const { item, files } = run;
    await dropRaw(run);
    await deps.grant(files.dir);
    if (!(await isFilled(files.vtt))) return [files.playable, files.srt];
    await aligner?.subtitle(files, {
      // Others may only get it together with the recording that it is timed to.
      wait: made?.from === 'here',
      onCues: (cues) => index(run, cues),
    });
    if (made?.from === 'here' && made.lang) void transcripts.shareOut(item, files, made.lang);
    return [files.playable, files.vtt];
  }

  return async (run: EpisodeRun): Promise<readonly string[]> => {
    const { item, files, isOneBar, signal } = run;
    const save = (patch: PrepTaskPatch) => store.saveTask(item.key, patch);
    await mkdir(files.dir, { recursive: true });
    await touch(files.dir);

    let made: EpisodeTranscript | undefined;
    const known = run.isAnew ? 'transcribe' : store.task(item.key)?.step;
    let step: StepName = await stepToRun(files, known);
    if (step === 'download' || step === 'remux') save({ engine: isOneBar ? LOCAL_ENGINE : null });
    while (step !== 'done') {
      if (signal.aborted) throw new Error(STOPPED);
      save({ step, state: 'running', progress: 0, errorCode: null });
      events.changed();
      if (isOneBar) events.progress({ key: item.key, ...BEGINNING });
      if (step === 'download') await download(run);
      else if (step === 'remux') await remux(run);
      else made = await transcribe(run);
      step = await stepAfter(step, files);
    }
    if (store.task(item.key)?.state !== 'done') {
      save({ step, state: 'done', progress: 0, errorCode: null });
      events.changed();
    }
    return handOver(run, made);
  };
}
