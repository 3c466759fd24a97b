/*
 * Connects what the pages ask with the parts that do the work: preparation, transcripts of local
 * files and videos, models, storage and repaired audio. Arguments are checked before a handler
 * sees them, because they come from a page. Calls that name a local file by its path also have to
 * pass the check for a grant. Transcriptions are started without waiting for their end, and pages
 * ask for the status separately.
 */
import { mkdir } from 'node:fs/promises';
import { shell } from 'electron';
import { reader as channels } from '../../src/bridge/channels/reader';
import { isFlag, isText, isTextList, optional } from '../../src/outsideData/checks';
import type { PickedModel } from '../../src/reader/records';
import { isStudyLang } from '../../src/settings/languagesToStudy';
import { PREPARED_AHEAD } from '../../src/transcription/automaticDownloadsAndTranscripts';
import type { TranscribeJobStatus } from '../../src/transcription/jobStatus';
import { VIDEO_ID } from '../../src/youtube/address';
import { answerCall, createAnswer, type HostIpc } from '../bridge/hostChannels';
import { type FileGrants, grantedFile } from '../files/fileAccess';
import { pickPaths } from '../files/fileDialogs';
import type { Host } from '../host';
import { mt } from '../uiLang';
import type { Trimming } from './diskRoom';
import type { Prep } from './episodes';
import type { TranscriptJobs, VideoTranscriber } from './filmsAndVideos';
import type { AudioFixer, Media } from './media';
import { isSpeechModel, type ModelFiles } from './models';
import type { PrepSettings } from './prepSettings';
import type { Holder } from './queue';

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
   * A function, so that each call sees the settings as they are at that moment.
   */
  readonly settings: () => PrepSettings;
  /** The model that the learner has picked is used from now on. */
  readonly chooseModel: (model: string) => void;
}

const isVideoId = (id: unknown): id is string => typeof id === 'string' && VIDEO_ID.test(id);

/**
 * In characters, and itself too long already: a title of 499 passes, one of 500 doesn't.
 */
const TITLE_LIMIT = 500;

/** Answers what the pages ask about preparation, transcripts and models. */
export function answerPreparation(deps: ChannelDeps): void {
  const { ipc, prep, local, videos, holder, models, trimming, grants, media, fixer } = deps;
  const answer = createAnswer(ipc);

  answer(channels.study, [isText], (key) => prep.start(key));
  answer(channels.listen, [isText, optional(isFlag)], async (key, isAnyGood = false) => {
    const canBeHeard = isAnyGood ? prep.isPrepared : prep.hasStandard;
    // Asked before `start`, so that wanting to listen to something that isn't there answers null
    // instead of beginning to prepare it.
    if (!(await canBeHeard(key))) return null;
    const prepared = await prep.start(key);
    if (!prepared.ok) return null;
    // The order of the paths matters: audio first, then the subtitles, which may be absent and
    // become null.
    const [audio, sub = null] = prepared.paths;
    return { audio, sub };
  });
  answer(channels.canBeRemade, [isText], (key) => prep.canBeRemade(key));
  answer(channels.transcribe, [isText], (key) => prep.transcribe(key));
  answer(channels.download, [isText], (key) => prep.download(key));
  answer(channels.stopPrep, [isText], (key) => prep.stop(key));
  // However many keys a page sends, only the first ones up to the limit are passed on.
  answer(channels.prepAhead, [isTextList], (keys) => prep.ahead(keys.slice(0, PREPARED_AHEAD)));
  answer(channels.itemBytes, [isText], (key) => trimming.itemBytes(key));

  answer(channels.modelBytes, [], () => prep.missingBytes());
  // A name that isn't an offered speech model, "vad" for example, is answered with the status of
  // the chosen model.
  answer(channels.modelStatus, [optional(isText)], (name?) =>
    models.status(isSpeechModel(name) ? name : deps.settings().model),
  );
  answer(channels.pickModel, [], () => pickModel(deps));

  /** Only for files that the learner has handed to the application. */
  async function ofGranted<T>(path: string, work: () => T): Promise<Awaited<T>> {
    // The work comes as a function so that none of it begins before the grant is found. Without
    // one the call fails.
    if ((await grantedFile(grants, path)) === null) throw new Error('reader: 这个文件没有授权');
    return await work();
  }
  answer(channels.localTranscript, [isText], (path) => ofGranted(path, () => local.status(path)));
  // `void` lets the call answer at once instead of lasting as long as the transcription.
  answer(channels.transcribeLocal, [isText], (path) =>
    ofGranted(path, () => void local.start(path)),
  );
  answer(channels.stopLocal, [isText], (path) => ofGranted(path, () => local.stop(path)));

  answerCall(
    ipc,
    channels.ytTranscript,
    {
      // Null stands for arguments that don't fit. A wrong id leads to it, while an unknown
      // language only becomes null within the pair and the call goes on.
      read: ([id, lang]): [string, string | null] | null =>
        isVideoId(id) ? [id, isStudyLang(lang) ? lang : null] : null,
    },
    ([id, lang]) => videos.status(id, lang),
  );
  answer(channels.ytCues, [isVideoId], (id) => videos.cues(id));
  answer(channels.ytStop, [isVideoId], (id) => videos.stop(id));
  answerCall(
    ipc,
    channels.ytStart,
    {
      read: ([id, title, lang]): [string, string, string | null] | null => {
        // Unlike the language, a title that is missing or too long refuses the whole call.
        const isTitle = typeof title === 'string' && title.length < TITLE_LIMIT;
        return isVideoId(id) && isTitle ? [id, title, isStudyLang(lang) ? lang : null] : null;
      },
    },
    ([id, title, lang]) => void videos.start(id, title, lang),
  );

  answer(channels.prepHolder, [], () => holder.get());
  answer(channels.stopHolder, [isText], (key) => holder.stop(key));

  answer(channels.storage, [], () => trimming.usage());
  answer(channels.trimCache, [], () => trimming.trim());
  answer(channels.revealStorage, [], async () => {
    // The folder may not exist before anything was stored, and then there would be nothing to
    // open.
    await mkdir(deps.mediaDir, { recursive: true });
    await shell.openPath(deps.mediaDir);
  });

  // A file that can't be probed answers null. The catch is inside the granted work, so a missing
  // grant still fails the call.
  answer(channels.probe, [isText], (path) =>
    ofGranted(path, () => media.probe(path).catch(() => null)),
  );
  answer(channels.fixAudio, [isText, optional(isText)], async (mediaUrl, lang?) => {
    // The page knows the file by an address whose path is its token: "/abc" gives "abc". Text that
    // is no address gives undefined here rather than an exception, and ends in the refusal below.
    const token = URL.parse(mediaUrl)?.pathname.slice(1);
    const file = token ? grants.pathOf(token) : null;
    return file === null ? { ok: false, reason: '找不到这个文件' } : fixer.fix(file, lang);
  });
  answer(channels.filmCopies, [isText, isText], (path, lang) =>
    ofGranted(path, () => fixer.copiesOf(path, lang)),
  );
}

/**
 * Links the file first and changes the setting afterwards, so that a refused file leaves the
 * chosen model as it was. The refusal goes back to the page with its reason.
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
  // No path means that nothing was picked. Null keeps this apart from a file that was refused.
  if (path === undefined) return null;
  const linked = await models.linkFile(path);
  if (linked.ok) chooseModel(linked.model);
  return linked;
}
