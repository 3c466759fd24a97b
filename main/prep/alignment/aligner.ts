// Fits transcripts to the copy of an episode that this machine has. The transcript is timed to a
// standard recording, of which a signature is kept.
import { mkdir, readFile, stat } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import type { Cue } from '../../../src/core/cue';
import { cuesToVtt, parseVtt } from '../../../src/core/subtitles';
import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import { shareRun } from '../../../src/state/sharedRun';
import { replaceFile } from '../../data/durableFiles';
import { remove } from '../../data/remove';
import { type AudioSignature, decodeSignature, encodeSignature } from '../audio';
import type { SignatureOf } from './audioSigner';
import { isSameRecording, movedCues, remapPartial, timeMapOf } from './frames';

export interface AlignedFiles {
  readonly dir: string;
  readonly playable: string;
  /** The transcript that is shown. */
  readonly vtt: string;
  /** The signature of the standard recording. */
  readonly wqsg: string;
  /** The transcript as timed to the standard recording, once the shown one was moved. */
  readonly std: string;
}

export interface Aligner {
  /** Fits the transcript to the audio on disk. Never fails: then the transcript stays as it is. */
  subtitle(
    files: AlignedFiles,
    options?: {
      /** Waits also while the audio on disk becomes the standard. */
      readonly wait?: boolean;
      /** Hears the lines whenever they were fitted anew. */
      readonly onCues?: (cues: readonly Cue[]) => unknown;
    },
  ): Promise<void>;
  /** The same while the audio still arrives. Answers whether the transcript has changed. */
  partial(files: AlignedFiles, total: number): Promise<boolean>;
  /** Whether the audio on disk is a copy of that recording. */
  matches(playable: string, standard: AudioSignature): Promise<boolean>;
  /** Whether the transcript was made of other sound than the episode has now. */
  isOfOtherSound(files: AlignedFiles): Promise<boolean>;
  /** The transcript was made anew: what was known of its standard recording is gone. */
  reset(files: AlignedFiles): Promise<void>;
  /** Settles when nothing runs in the background any more. */
  idle(): Promise<void>;
}

const STATE_VERSION = 3;

const readBytes = (file: string) => readFile(file).catch(() => new Uint8Array());
const readText = (file: string) => readFile(file, 'utf8').catch(() => '');

const isCopyOf = (standard: AudioSignature, local: AudioSignature) =>
  isSameRecording(timeMapOf(standard, local), standard, local);

export function createAligner({ signatureOf }: { readonly signatureOf: SignatureOf }): Aligner {
  /** By folder: the audio on disk that is becoming the standard. */
  const recordings = new Map<string, Promise<void>>();

  const stateFile = ({ dir }: AlignedFiles) => join(dir, 'aligned', 'state.json');
  const identityOf = (playable: string) =>
    stat(playable).then(
      ({ size, mtimeMs }) => `${size} ${mtimeMs}`,
      () => undefined,
    );

  async function isSettled(files: AlignedFiles, identity: string) {
    const state = parseJson(await readText(stateFile(files)));
    if (!isRecord(state) || state.v !== STATE_VERSION) return false;
    return `${state.size} ${state.mtimeMs}` === identity;
  }

  async function settle(
    files: AlignedFiles,
    identity: string,
    found: { readonly moved: boolean; readonly isOther?: boolean },
  ) {
    const [size, mtimeMs] = identity.split(' ').map(Number);
    await mkdir(dirname(stateFile(files)), { recursive: true });
    const state = { size, mtimeMs, v: STATE_VERSION, ...found };
    await replaceFile(stateFile(files), JSON.stringify(state));
  }

  const standardOf = async ({ wqsg }: AlignedFiles) => decodeSignature(await readBytes(wqsg));

  function recordStandard(files: AlignedFiles, identity: string): Promise<void> {
    const record = async () => {
      try {
        const signature = await signatureOf(files.playable);
        if ((await identityOf(files.playable)) !== identity) return;
        if (signature) await replaceFile(files.wqsg, encodeSignature(signature));
        // Also without a signature: the same audio would give none again.
        await settle(files, identity, { moved: false });
      } catch (error) {
        console.warn('[Tessaline] 标准版校验值没记上：', files.playable, error);
      }
    };
    return shareRun(recordings, files.dir, record);
  }

  /** The transcript in standard time. */
  async function sourceOf({ std, vtt }: AlignedFiles) {
    const draft = await readText(std);
    return { text: draft || (await readText(vtt)), hasDraft: draft !== '' };
  }

  async function fitLines(
    files: AlignedFiles,
    identity: string,
    standard: AudioSignature,
  ): Promise<readonly Cue[] | undefined> {
    const local = await signatureOf(files.playable);
    if ((await identityOf(files.playable)) !== identity) return undefined;
    const { text, hasDraft } = await sourceOf(files);
    const cues = parseVtt(text);
    const moved = local && movedCues(cues, standard, local);
    if (moved && !hasDraft) await replaceFile(files.std, text);
    if (moved) await replaceFile(files.vtt, cuesToVtt(moved));
    // The audio is like the standard again.
    else if (hasDraft) await replaceFile(files.vtt, text);
    // Earlier versions kept a moved copy there.
    await remove(join(files.dir, 'aligned', basename(files.vtt)));
    const isOther = !moved && local !== undefined && !isCopyOf(standard, local);
    await settle(files, identity, { moved: moved !== undefined, isOther });
    return moved ?? cues;
  }

  return {
    async subtitle(files, { wait = false, onCues } = {}) {
      try {
        const identity = await identityOf(files.playable);
        if (identity === undefined || (await isSettled(files, identity))) return;
        const standard = await standardOf(files);
        if (!standard) {
          const recording = recordStandard(files, identity);
          if (wait) await recording;
          return;
        }
        const cues = await fitLines(files, identity, standard);
        if (cues) await onCues?.(cues);
      } catch (error) {
        console.warn('[Tessaline] 字幕对账没做成，先用现有的稿子：', files.playable, error);
      }
    },
    async partial(files, total) {
      try {
        const standard = await standardOf(files);
        const arrived = standard && (await signatureOf(files.playable, { total }));
        if (!standard || !arrived) return false;
        const { text, hasDraft } = await sourceOf(files);
        const cues = remapPartial(parseVtt(text), timeMapOf(standard, arrived));
        const fitted = cues && cuesToVtt(cues);
        if (!fitted || fitted === (await readText(files.vtt))) return false;
        if (!hasDraft) await replaceFile(files.std, text);
        await replaceFile(files.vtt, fitted);
        return true;
      } catch (error) {
        console.warn('[Tessaline] 边下边对齐没做成：', files.playable, error);
        return false;
      }
    },
    async matches(playable, standard) {
      const local = await signatureOf(playable).catch(() => undefined);
      return local !== undefined && isCopyOf(standard, local);
    },
    async isOfOtherSound(files) {
      const state = parseJson(await readText(stateFile(files)));
      return isRecord(state) && state.isOther === true;
    },
    async reset(files) {
      await Promise.all([files.wqsg, files.std, stateFile(files)].map(remove));
    },
    async idle() {
      await Promise.all(recordings.values());
    },
  };
}
