/*
 * Connects the pages' calls to the services that prepare episodes, make transcripts, manage models
 * and free disk room. Arguments arrive as unknown values; a reader turns them into a typed tuple,
 * or into null where they don't fit, and the handler passes the tuple on. Handlers that take a
 * file path first ask whether that file was granted, while sound addresses are resolved to a file
 * through the grants themselves. Work that takes long is started without waiting for it in the
 * local and video transcript calls.
 */
import { mkdir } from 'node:fs/promises';
import { shell } from 'electron';
import { VIDEO_ID } from '../../src/adapters/youtubeAddress';
import { reader as channels } from '../../src/bridge/channels/reader';
import { isText, isTextList } from '../../src/outsideData/checks';
import type { PickedModel } from '../../src/reader/records';
import { isStudyLang } from '../../src/settings/langPacks';
import type { TranscribeJobStatus } from '../../src/transcription/jobStatus';
import { type FileGrants, grantedFile } from '../fileAccess';
import { pickPaths } from '../fileDialogs';
import type { Host } from '../host';
import { answerCall, type HostIpc } from '../hostChannels';
import { mt } from '../uiLang';
import type { Trimming } from './cache';
import type { Prep } from './episodes';
import type { TranscriptJobs, VideoTranscriber } from './jobs';
import type { AudioFixer, Media } from './media';
import { isSpeechModel, type ModelFiles } from './models';
import type { Holder } from './queue';
import type { PrepSettings } from './settings';

interface ChannelDeps {
  readonly ipc: HostIpc;
  readonly window: Host['window'];
  readonly grants: FileGrants;
  readonly prep: Prep;
  readonly local: TranscriptJobs<TranscribeJobStatus>;
  readonly videos: VideoTranscriber;
  readonly holder: Holder;
  readonly models: ModelFiles;
  readonly media: Media;
  readonly fixer: AudioFixer;
  readonly trimming: Trimming;
  readonly mediaDir: string;
  /**
   * Called at the time of each question, so a model picked in the meantime is seen.
   */
  readonly settings: () => PrepSettings;
  /** The model that the learner has picked is used from now on. */
  readonly chooseModel: (model: string) => void;
}

/**
 * An empty string passes, since only the type is checked.
 */
const readText = ([text]: readonly unknown[]): [string] | null =>
  typeof text === 'string' ? [text] : null;
/**
 * The default steps in only for undefined; a null in second place makes the whole call unreadable.
 */
const readListen = ([key, isAnyGood = false]: readonly unknown[]): [string, boolean] | null =>
  typeof key === 'string' && typeof isAnyGood === 'boolean' ? [key, isAnyGood] : null;
const readKeys = ([keys]: readonly unknown[]): [readonly string[]] | null =>
  isTextList(keys) ? [keys] : null;
/**
 * Undefined stays in the tuple and lets `modelStatus` fall back to the model from the settings.
 */
const readOptionalText = ([text]: readonly unknown[]): [string?] | null =>
  text === undefined || typeof text === 'string' ? [text] : null;
/**
 * The language may be left out, but a null or a value of another type refuses the call.
 */
const readSound = ([mediaUrl, lang]: readonly unknown[]): [string, string?] | null =>
  isText(mediaUrl) && (lang === undefined || isText(lang)) ? [mediaUrl, lang] : null;
const readFilm = ([path, lang]: readonly unknown[]): [string, string] | null =>
  isText(path) && isText(lang) ? [path, lang] : null;
/**
 * Shared by the three video readers, so an id meets the same pattern wherever it comes in.
 */
const isVideoId = (id: unknown): id is string => typeof id === 'string' && VIDEO_ID.test(id);
const readVideoId = ([id]: readonly unknown[]): [string] | null => (isVideoId(id) ? [id] : null);

/**
 * An exclusive limit, in UTF-16 units: 499 pass, 500 don't.
 */
const TITLE_LIMIT = 500;
const AHEAD = 2;

/** Answers what the pages ask about preparation, transcripts and models. */
export function answerPreparation(deps: ChannelDeps): void {
  const { ipc, prep, local, videos, holder, models, trimming, grants, media, fixer } = deps;
  const text = { read: readText };
  const videoId = { read: readVideoId };

  answerCall(ipc, channels.study, text, ([key]) => prep.start(key));
  answerCall(ipc, channels.listen, { read: readListen }, async ([key, isAnyGood]) => {
    // The chosen method is called without `prep` before it, so neither of the two may rely on
    // `this`.
    const canBeHeard = isAnyGood ? prep.isPrepared : prep.hasStandard;
    // Asked before `start`, so listening to an episode that doesn't qualify gives null and starts
    // nothing.
    if (!(await canBeHeard(key))) return null;
    const prepared = await prep.start(key);
    if (!prepared.ok) return null;
    // The sound comes first in `paths`; a missing second entry becomes null.
    const [audio, sub = null] = prepared.paths;
    return { audio, sub };
  });
  answerCall(ipc, channels.canBeRemade, text, ([key]) => prep.canBeRemade(key));
  answerCall(ipc, channels.transcribe, text, ([key]) => prep.transcribe(key));
  answerCall(ipc, channels.download, text, ([key]) => prep.download(key));
  answerCall(ipc, channels.stopPrep, text, ([key]) => prep.stop(key));
  // A longer list is cut, not refused: of five keys the first two are prepared, so the page's
  // order decides.
  answerCall(ipc, channels.prepAhead, { read: readKeys }, ([keys]) =>
    prep.ahead(keys.slice(0, AHEAD)),
  );
  answerCall(ipc, channels.itemBytes, text, ([key]) => trimming.itemBytes(key));

  answerCall(ipc, channels.modelBytes, {}, () => prep.missingBytes());
  // A name that isn't a known model is treated like none at all, and the status of the current
  // model is given.
  answerCall(ipc, channels.modelStatus, { read: readOptionalText }, ([name]) =>
    models.status(isSpeechModel(name) ? name : deps.settings().model),
  );
  answerCall(ipc, channels.pickModel, {}, () => pickModel(deps));

  /** Only for files that the learner has handed to the application. */
  async function ofGranted<T>(path: string, work: () => T): Promise<Awaited<T>> {
    // `work` is a callback so that nothing touches the path before the grant is found. Without a
    // grant the call fails and `work` never runs.
    if ((await grantedFile(grants, path)) === null) throw new Error('reader: 这个文件没有授权');
    return await work();
  }
  answerCall(ipc, channels.localTranscript, text, ([path]) =>
    ofGranted(path, () => local.status(path)),
  );
  // `void` drops the promise, so the answer comes once the job is started, not when it ends.
  // `localTranscript` tells its state.
  answerCall(ipc, channels.transcribeLocal, text, ([path]) =>
    ofGranted(path, () => void local.start(path)),
  );
  answerCall(ipc, channels.stopLocal, text, ([path]) => ofGranted(path, () => local.stop(path)));

  answerCall(
    ipc,
    channels.ytTranscript,
    {
      // Only a bad id refuses the call; a language that isn't studied becomes null, and the
      // question is still answered.
      read: ([id, lang]): [string, string | null] | null =>
        isVideoId(id) ? [id, isStudyLang(lang) ? lang : null] : null,
    },
    ([id, lang]) => videos.status(id, lang),
  );
  answerCall(ipc, channels.ytCues, videoId, ([id]) => videos.cues(id));
  answerCall(ipc, channels.ytStop, videoId, ([id]) => videos.stop(id));
  answerCall(
    ipc,
    channels.ytStart,
    {
      read: ([id, title, lang]): [string, string, string | null] | null => {
        // Unlike the language, a missing or overlong title refuses the whole call, so no job is
        // started.
        const isTitle = typeof title === 'string' && title.length < TITLE_LIMIT;
        return isVideoId(id) && isTitle ? [id, title, isStudyLang(lang) ? lang : null] : null;
      },
    },
    ([id, title, lang]) => void videos.start(id, title, lang),
  );

  answerCall(ipc, channels.prepHolder, {}, () => holder.get());
  answerCall(ipc, channels.stopHolder, text, ([key]) => holder.stop(key));

  answerCall(ipc, channels.storage, {}, () => trimming.usage());
  answerCall(ipc, channels.trimCache, {}, () => trimming.trim());
  answerCall(ipc, channels.revealStorage, {}, async () => {
    // The folder may not exist yet; `recursive` also keeps an existing one from causing an error.
    await mkdir(deps.mediaDir, { recursive: true });
    await shell.openPath(deps.mediaDir);
  });

  // The catch sits inside the callback: a file that can't be probed gives null, whereas a missing
  // grant still fails the call.
  answerCall(ipc, channels.probe, text, ([path]) =>
    ofGranted(path, () => media.probe(path).catch(() => null)),
  );
  answerCall(ipc, channels.fixAudio, { read: readSound }, async ([mediaUrl, lang]) => {
    // The path of the address without its slash is the token: "/abc" gives "abc". An address that
    // can't be parsed or has no path ends as null, like an unknown token.
    const token = URL.parse(mediaUrl)?.pathname.slice(1);
    const file = token ? grants.pathOf(token) : null;
    return file === null ? { ok: false, reason: '找不到这个文件' } : fixer.fix(file, lang);
  });
  answerCall(ipc, channels.filmCopies, { read: readFilm }, ([path, lang]) =>
    ofGranted(path, () => fixer.copiesOf(path, lang)),
  );
}

/**
 * Gives null when the dialog is closed without a choice; otherwise the page gets the outcome of
 * linking, also a failed one.
 */
async function pickModel({
  window,
  models,
  chooseModel,
}: ChannelDeps): Promise<PickedModel | null> {
  const [path] = await pickPaths(window(), {
    properties: ['openFile'],
    filters: [{ name: mt('Whisper 模型'), extensions: ['bin'] }],
  });
  if (path === undefined) return null;
  const linked = await models.linkFile(path);
  // Chosen only once the file is linked, so a failure leaves the earlier choice in place.
  if (linked.ok) chooseModel(linked.model);
  return linked;
}
