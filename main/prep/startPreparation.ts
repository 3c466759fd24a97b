import { powerMonitor } from 'electron';
import { reader as channels } from '../../src/bridge/channels/reader';
import type { TranscriptRef } from '../../src/reader/records';
import type { SourceSwitches } from '../../src/reader/subscriptionSwitches';
import { deployment } from '../../src/settings/serversAndAddresses';
import type { HostIpc } from '../bridge/hostChannels';
import { grantReal } from '../files/fileAccess';
import type { Host } from '../host';
import { fetchKnown, type GuardedSession } from '../network';
import type { ReaderStore } from '../readerStore';
import { createAligner, createAudioSigner } from './alignment';
import { createTrimming } from './diskRoom';
import { createDownloader, growingFiles } from './downloads';
import { createPrep, episodeFolder, filesOf } from './episodes';
import { createLocalTranscriber, createVideoTranscriber, findYtdlp } from './filmsAndVideos';
import { createAudioFixer } from './media';
import { answerPreparation } from './prepChannels';
import { readPrepSettings } from './prepSettings';
import { createMachine } from './programsAndModels';
import { createHolder, createJobQueue } from './queue';
import { createTranscriptShare } from './sharing';
import { startWarmUp } from './warmUpModel';
import { prepFolders } from './whereDownloadsLie';

export interface PreparationDeps {
  readonly host: Pick<
    Host,
    'mode' | 'platform' | 'env' | 'userData' | 'resourceDir' | 'grants' | 'window' | 'tellApp'
  >;
  readonly store: ReaderStore;
  /** Whatever feeds lead to is loaded through it. */
  readonly network: Pick<GuardedSession, 'ses' | 'check' | 'fetch'>;
  /** The transcript that a feed offers, as SubRip text. */
  readonly fetchTranscript: (reference: TranscriptRef) => Promise<string | null>;
  /** By source keys. */
  readonly switches: () => Readonly<Record<string, SourceSwitches>>;
  readonly studyLang: () => string;
  /** The signed-in user's access token to the product's server. */
  readonly token: () => Promise<string | null>;
  readonly syncSoon: () => void;
  readonly ipc: HostIpc;
}

/** What the rest of the reader asks of preparation. */
export interface Preparation {
  /**
   * Before a source goes: ends the jobs of its episodes and deletes their files; with `exceptOpen`, not
   * yet those of an episode that the learner has open.
   */
  removeFiles(
    itemKeys: readonly string[],
    options?: { readonly exceptOpen: boolean },
  ): Promise<void>;
  /** After a refresh: deletes what is left of episodes whose ids stand for others now. */
  removeLeft(): Promise<void>;
  /** After a refresh: prepares new episodes by itself. */
  autoTick(): Promise<void>;
  /** The learner hears this episode now: its sound stays. */
  heard(itemKey: string): void;
  /** Deletes sound that isn't needed any more. */
  trim(): Promise<void>;
  /** Ends the downloads that came by an address that turned out to be refused. */
  cancelWhere(address: string): void;
  /** Ends all work so that the next run can go on with it. */
  onQuit(): void;
}

/**
 * Where a task stands is worth no failure: on a full disk nothing can be noted, and the files tell the
 * next run as much.
 */
const withLenientTasks = (store: ReaderStore, mediaDir: string): ReaderStore => ({
  ...store,
  saveTask(key, patch) {
    try {
      store.saveTask(key, patch);
    } catch (error) {
      console.warn('[Tessaline] 准备进度没记上：', episodeFolder(mediaDir, key), error);
    }
  },
});

/** Builds everything that prepares and transcribes, answers its channels, and goes on with it. */
export function startPreparation(deps: PreparationDeps): Preparation {
  const { host, network, switches, studyLang, token, syncSoon, ipc } = deps;
  const { mode, platform, env, userData, grants, tellApp } = host;
  const devEnv = mode.dev ? env : {};
  const folders = prepFolders(userData);
  const mediaDir = folders.episodes;
  const store = withLenientTasks(deps.store, mediaDir);
  const fixedDir = folders.filmCopies;
  const grant = (path: string) => grantReal(grants, path);
  const settings = () => readPrepSettings(store.setting('desktop'), switches(), studyLang());
  const onBattery = () => powerMonitor.isOnBatteryPower();

  const downloader = createDownloader(network);
  const { sidecars, media, models, transcription } = createMachine(host, downloader);
  const aligner =
    devEnv.TESSALINE_DAI_ALIGN === '0'
      ? undefined
      : createAligner({ signatureOf: createAudioSigner(media) });
  const share =
    devEnv.TESSALINE_TRANSCRIPT_SHARE === '0'
      ? undefined
      : createTranscriptShare({
          fetch: fetchKnown,
          apiUrl: devEnv.TESSALINE_SHARE_API_URL || deployment.apiUrl,
          token,
        });
  const queue = createJobQueue();
  const holder = createHolder((info) => tellApp(channels.onPrepHolder, info));

  const trimming = createTrimming({
    store,
    downloader,
    mediaDir,
    fixedDir,
    settings,
    busyFolders: () => prep.busyFolders().union(fixer.busyFolders()),
    modelBytes: models.diskBytes,
    changed: () => tellApp(channels.onChanged),
    ...(devEnv.TESSALINE_DAI_DROP_AUDIO === '1' && {
      dropAfterUse: {
        aligner,
        async filesOf(key) {
          const item = store.item(key);
          return item?.audioUrl ? filesOf({ mediaDir, store }, item) : undefined;
        },
      },
    }),
  });
  const prep = createPrep({
    store,
    downloader,
    media,
    transcription,
    aligner,
    share,
    fetchTranscript: deps.fetchTranscript,
    growing: devEnv.TESSALINE_EARLY_PLAY === '0' ? undefined : growingFiles,
    slowBytesPerSec: Number(devEnv.TESSALINE_SLOW_DOWNLOAD) || undefined,
    mediaDir,
    events: {
      changed: () => tellApp(channels.onChanged),
      progress: (progress) => tellApp(channels.onProgress, progress),
      audio: (progress) => tellApp(channels.onAudio, progress),
      subtitle: (file) => tellApp(channels.onSubtitle, file),
    },
    grant,
    settings,
    queue,
    holder,
    onBattery,
    trim: trimming.trim,
  });
  const fixer = createAudioFixer({
    media,
    dir: fixedDir,
    grant,
    onProgress: (percent, path) => tellApp(channels.onFixProgress, percent, path),
    onDone: () => void trimming.trim(),
  });
  const local = createLocalTranscriber({
    dir: folders.filmTranscripts,
    fixedDir,
    queue,
    holder,
    transcription,
    settings,
    grant,
    onStatus: (path, status) => tellApp(channels.onLocalTranscript, { path, status }),
  });
  const videos = createVideoTranscriber({
    dir: folders.videoTranscripts,
    queue,
    holder,
    sidecars,
    transcription,
    settings,
    ytdlp: () => env.TESSALINE_YTDLP || findYtdlp(process.platform, env),
    platform,
    onStatus: (id, status) => tellApp(channels.onYtTranscript, { id, status }),
  });
  answerPreparation({
    ipc,
    window: host.window,
    grants,
    prep,
    local,
    videos,
    holder,
    models,
    trimming,
    mediaDir,
    settings,
    media,
    fixer,
    chooseModel(model) {
      const desktop = store.setting('desktop');
      store.saveSetting('desktop', { ...desktop, transcribeModel: model, jaPrecise: true });
      syncSoon();
    },
  });

  const endWarmUp = startWarmUp({ transcription, queue, holder, settings, onBattery });
  const onMains = () => void prep.autoTick();
  powerMonitor.on('on-ac', onMains).on('on-battery', prep.pauseAuto);
  prep.resumeAll();

  return {
    removeFiles: prep.removeFiles,
    removeLeft: prep.removeLeft,
    autoTick: prep.autoTick,
    heard: prep.heard,
    trim: trimming.trim,
    cancelWhere: downloader.cancelWhere,
    onQuit() {
      endWarmUp();
      powerMonitor.off('on-ac', onMains).off('on-battery', prep.pauseAuto);
      prep.quitting();
      local.stopAll();
      videos.stopAll();
      fixer.stopAll();
      downloader.keepAll();
    },
  };
}
