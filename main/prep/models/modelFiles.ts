/*
 * Finds a usable file for each speech model and loads one where there is none. A lookup tries the
 * file that the user has linked, then one that was shipped, then a loaded one that has its mark;
 * what is answered about status, missing bytes and paths rests on that order. Links are kept as
 * JSON beside the loaded models and read afresh at each lookup, so nothing here has to be kept in
 * step in memory.
 */
import { existsSync } from 'node:fs';
import { mkdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import type { ModelStatus, PickedModel } from '../../../src/reader/records';
import { replaceFile } from '../../data/durableFiles';
import { remove } from '../../data/remove';
import { sizeOf } from '../files';
import { dropDamaged, type FetchVerified, isVerified, markOf, sha256Of } from './verifiedFile';
import {
  addressesOf,
  DEFAULT_MODEL,
  MODELS,
  type ModelName,
  type ModelTable,
  RETIRED_MODELS,
  SPEECH_MODELS,
} from './whisperModels';

export interface ModelFiles {
  /** The path of a usable file, which is loaded first if need be. */
  ensure(
    name: string,
    signal?: AbortSignal,
    onProgress?: (percent: number) => void,
  ): Promise<string>;
  /** Of these models, whose use has failed. Answers whether any is to be loaded again. */
  dropDamaged(names: readonly string[]): Promise<boolean>;
  /** Bytes that are still to be loaded before this model can be used. */
  missingBytes(name?: ModelName): Promise<number>;
  /** Takes a file that the user has already. It stays where it is. */
  linkFile(path: string): Promise<PickedModel>;
  status(name?: ModelName): Promise<ModelStatus>;
  /** Deletes loaded models that nothing uses any more. */
  dropRetired(also: readonly ModelName[]): Promise<void>;
  diskBytes(): Promise<number>;
}

interface ModelFilesDeps {
  readonly dir: string;
  /** Models that came with the application. */
  readonly shippedDir: string | undefined;
  readonly fetchVerified: FetchVerified;
  /**
   * Left out, the published table is used. Tests hand in one with a tiny model.
   */
  readonly models?: ModelTable;
}

export function createModelFiles({
  dir,
  shippedDir,
  fetchVerified,
  models = MODELS,
}: ModelFilesDeps): ModelFiles {
  const linksFile = join(dir, 'linked.json');
  // The path lies in `dir` even when a linked or shipped file is in use, so whatever deletes by it
  // leaves those two alone.
  const published = (name: ModelName) => {
    const facts = models[name];
    return { ...facts, path: join(dir, facts.file), addresses: addressesOf(facts) };
  };

  // A list that can't be read, or that holds something other than a record, counts as no links.
  async function links(): Promise<Record<string, unknown>> {
    const stored = parseJson(await readFile(linksFile, 'utf8').catch(() => ''));
    return isRecord(stored) ? stored : {};
  }

  async function find(name: ModelName): Promise<ModelStatus> {
    const file = published(name);
    const linked = (await links())[name];
    // The digest was compared in linkFile, so the size is enough here and keeps lookups quick. A
    // linked file that is gone or has another length falls through to the next place.
    if (typeof linked === 'string' && (await sizeOf(linked)) === file.bytes) {
      return { state: 'linked', path: linked };
    }
    const shipped = shippedDir && join(shippedDir, file.file);
    if (shipped && existsSync(shipped)) return { state: 'ready', path: shipped };
    if (await isVerified(file)) return { state: 'ready', path: file.path };
    return { state: 'missing', path: null };
  }

  return {
    status: (name = DEFAULT_MODEL) => find(name),
    async ensure(name, signal, onProgress) {
      // no-i18n: for the log
      if (!Object.hasOwn(models, name)) throw new Error(`没有这个模型：${name}`);
      // The check above makes this cast hold. It asks for own keys, so that a name like "toString"
      // is refused too.
      const known = name as ModelName;
      const { path } = await find(known);
      if (path !== null) return path;
      const file = published(known);
      // This either leaves a compared file at `file.path` or throws, so no second lookup is
      // needed.
      await fetchVerified(file, signal, onProgress);
      return file.path;
    },
    dropDamaged: (names) =>
      dropDamaged(
        names
          .filter((name) => Object.hasOwn(models, name))
          .map((name) => published(name as ModelName)),
      ),
    async missingBytes(name = DEFAULT_MODEL) {
      // Speech models are counted together with "vad". With neither there, "large-v3" needs
      // 1_081_140_203 + 885_098 = 1_082_025_301 bytes.
      const missing = await Promise.all(
        (['vad', name] as const).map(async (part) =>
          (await find(part)).path === null ? models[part].bytes : 0,
        ),
      );
      return missing.reduce((sum, bytes) => sum + bytes, 0);
    },
    async linkFile(path) {
      const size = await sizeOf(path);
      // The size picks the candidate first, so that a large file is only read through for its
      // digest when it could fit.
      const model = SPEECH_MODELS.find((name) => models[name].bytes === size);
      if (!model || (await sha256Of(path)) !== models[model].sha256) {
        const names = SPEECH_MODELS.map((name) => models[name].file).join('、');
        return { ok: false, reason: `不是 ${names} 里的一个：大小或校验和对不上` };
      }
      await mkdir(dir, { recursive: true });
      await replaceFile(linksFile, JSON.stringify({ ...(await links()), [model]: path }));
      return { ok: true, model };
    },
    async dropRetired(also = []) {
      for (const name of new Set([...RETIRED_MODELS, ...also])) {
        const { path, file } = published(name);
        // Either of the two is enough, so that a mark left without its file goes as well.
        if (!existsSync(path) && !existsSync(markOf(path))) continue;
        try {
          // The mark goes first: if the file then can't be deleted, it no longer passes for a
          // compared one.
          await remove(markOf(path));
          await remove(path);
          console.info('[Tessaline] 删掉不再提供的语音模型：', file);
        } catch (error) {
          console.warn('[Tessaline] 删旧语音模型失败：', error);
        }
      }
    },
    async diskBytes() {
      // Counts what lies in `dir`, retired models included. Linked and shipped files take no part,
      // and an absent one adds 0.
      const files = Object.values(models).map(({ file }) => sizeOf(join(dir, file)));
      return (await Promise.all(files)).reduce<number>((sum, size = 0) => sum + size, 0);
    },
  };
}
