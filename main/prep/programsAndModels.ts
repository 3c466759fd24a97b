import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import type { Host } from '../host';
import type { Downloader } from './downloads';
import { createMedia, createSidecars, type Media, type Sidecars, sidecarsDir } from './media';
import { createFetchVerified, createModelFiles, type ModelFiles } from './models';
import {
  asrPlatformOf,
  createMacRecogniser,
  createSherpaRecogniser,
  dropUnusedFluid,
  type PlatformRecogniser,
  type TranscriptionDeps,
} from './transcription';
import { prepFolders } from './whereDownloadsLie';

/** The programs and models of this machine. */
export interface Machine {
  readonly sidecars: Sidecars;
  readonly media: Media;
  readonly models: ModelFiles;
  readonly transcription: TranscriptionDeps;
}

type MachineHost = Pick<Host, 'mode' | 'platform' | 'env' | 'userData' | 'resourceDir'>;

export function createMachine(host: MachineHost, downloader: Downloader): Machine {
  const { mode, platform, env, userData, resourceDir } = host;
  const devEnv = mode.dev ? env : {};
  const sidecars = createSidecars(
    sidecarsDir({ packaged: !mode.dev, resourceDir, env }),
    process.platform,
    !mode.dev,
  );
  const media = createMedia(sidecars);
  const ownModels = prepFolders(userData).models;
  const triedModels = devEnv.TESSALINE_MODELS_DIR;
  const fetchVerified = createFetchVerified(downloader, join(ownModels, 'resume.json'));
  const models = createModelFiles({
    dir: triedModels || ownModels,
    shippedDir: triedModels ? undefined : sidecars.dir,
    fetchVerified,
  });

  function findRecogniser(): PlatformRecogniser | undefined {
    if (platform === 'darwin' && sidecars.has('tessaline-asr'))
      return createMacRecogniser(sidecars);
    if (platform !== 'win32' || !sidecars.has('sherpa-onnx-offline')) return undefined;
    return createSherpaRecogniser({
      sidecars,
      dir: devEnv.TESSALINE_SHERPA_MODELS || join(ownModels, 'sherpa'),
      fetchVerified,
      characterMs: Number(env.TESSALINE_SV_CHAR_MS) || undefined,
    });
  }
  const recogniser = findRecogniser();
  const asrPlatform = asrPlatformOf(platform);
  if (!triedModels) void models.dropRetired(recogniser ? ['large-v3'] : []);
  if (recogniser && !mode.dev) void dropUnusedFluid(recogniser, asrPlatform);
  return {
    sidecars,
    media,
    models,
    transcription: {
      media,
      models,
      sidecars,
      recogniser,
      platform: asrPlatform,
      cores: availableParallelism(),
    },
  };
}
