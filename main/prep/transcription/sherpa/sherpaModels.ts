/*
 * Pins which model files each sherpa engine needs, with sizes and digests, and turns that table
 * into a download list. The keys of the table also decide at run time which engine kinds count as
 * sherpa kinds. A caller narrows a kind with the guard, picks its entry, then asks for the total
 * size or for the files under a folder.
 */
import { join } from 'node:path';
import { deployment } from '../../../../src/settings/serversAndAddresses';
import type { PublishedFile } from '../../models';
import type { EngineKind } from '../modelOfLanguage';

/** The engines that these programs serve. */
export type SherpaKind = Extract<EngineKind, 'sensevoice' | 'parakeet'>;

interface SherpaModel {
  readonly folder: string;
  readonly repository: string;
  /** The state of the repository that the digests belong to. */
  readonly revision: string;
  /**
   * The size counts in the progress of a download, so it must be the exact number of bytes, like
   * the digest of the same file.
   */
  readonly files: readonly (readonly [name: string, bytes: number, sha256: string])[];
}

export const SHERPA_MODELS: Readonly<Record<SherpaKind, SherpaModel>> = {
  sensevoice: {
    folder: 'sherpa-onnx-sense-voice-zh-en-ja-ko-yue-int8-2024-07-17',
    repository: 'csukuangfj/sherpa-onnx-sense-voice-zh-en-ja-ko-yue-2024-07-17',
    revision: 'main',
    files: [
      [
        'model.int8.onnx',
        239_233_841,
        'c71f0ce00bec95b07744e116345e33d8cbbe08cef896382cf907bf4b51a2cd51',
      ],
      ['tokens.txt', 315_894, 'f449eb28dc567533d7fa59be34e2abca8784f771850c78a47fb731a31429a1dc'],
    ],
  },
  parakeet: {
    folder: 'sherpa-onnx-nemo-parakeet-tdt-0.6b-ultra-int8',
    repository: 'csukuangfj/sherpa-onnx-nemo-parakeet-tdt-0.6b-ultra-int8',
    revision: '402e1190ce85b9793118ee223db21fb0d12f52db',
    files: [
      [
        'encoder.int8.onnx',
        652_282_345,
        'b43072e1b721f18a3df03fcfeb763ff7c4debdf29843598a3aba2f703e2780a3',
      ],
      [
        'decoder.int8.onnx',
        11_845_274,
        '1fab98fe6c12aded87d2da66272cc9e148d0a0044ce3850a12fe56302ec4a922',
      ],
      [
        'joiner.int8.onnx',
        6_355_277,
        '8a71aaccfdba3d451775507a889afd2257d2e754463fd81095a8c8f290f924c2',
      ],
      ['tokens.txt', 93_939, 'd58544679ea4bc6ac563d1f545eb7d474bd6cfa467f0a6e2c1dc1c7d37e3c35d'],
    ],
  },
};

export type SherpaModelTable = typeof SHERPA_MODELS;

/**
 * Own keys only, so an inherited name such as "toString" doesn't pass.
 */
export const isSherpaKind = (kind: EngineKind): kind is SherpaKind =>
  Object.hasOwn(SHERPA_MODELS, kind);

/**
 * For sensevoice 239,233,841 + 315,894 = 239,549,735.
 */
export const bytesOf = ({ files }: SherpaModel): number =>
  files.reduce((sum, [, bytes]) => sum + bytes, 0);

/** The files of a model as they lie in `dir`. */
export function filesOf(model: SherpaModel, dir: string): readonly PublishedFile[] {
  const { folder, repository, revision } = model;
  // The first two sites keep files by folder name; only the public one has the repository and
  // revision in its path, so a new revision alone changes just the third address.
  const { own, mirror, public: publicSite } = deployment.modelSites;
  return model.files.map(([name, bytes, sha256]) => ({
    path: join(dir, folder, name),
    bytes,
    sha256,
    addresses: [
      `${own}/sherpa-onnx/${folder}/${name}`,
      `${mirror}/sherpa-onnx/${folder}/${name}`,
      `${publicSite}/${repository}/resolve/${revision}/${name}`,
    ],
  }));
}
