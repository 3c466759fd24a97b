/// <reference path="./kuromoji.d.ts" />
import DictionaryLoader from 'kuromoji/src/loader/DictionaryLoader.js';
import { createSerialQueue } from '../../state/serialQueue';
import { compactTargetMap } from './wordIdMap';

/** Reads one dictionary file and unpacks it. */
export type FetchFile = (url: string, timeoutMs: number) => Promise<Uint8Array<ArrayBuffer>>;

/** One time limit covers the request, the download and the unpacking. */
export const fetchFile: FetchFile = async (url, timeoutMs) => {
  const response = await fetch(url, { signal: AbortSignal.timeout(timeoutMs) });
  if (!response.ok || !response.body) throw new Error(`HTTP ${response.status}`);
  const unpacked = response.body.pipeThrough(new DecompressionStream('gzip'));
  return new Uint8Array(await new Response(unpacked).arrayBuffer());
};

/** These files end in megabytes of unused zeros. */
const PADDED = /\/(tid|tid_pos|unk|unk_pos|unk_invoke)\.dat\.gz$/;

function withoutPadding(bytes: Uint8Array<ArrayBuffer>): Uint8Array<ArrayBuffer> {
  const integers = new Int32Array(bytes.buffer, 0, bytes.length >> 2);
  let end = integers.length;
  while (end > 0 && integers[end - 1] === 0) end--;
  // The last text keeps the zero that ends it, and the last number its own zero bytes.
  return bytes.slice(0, (end + 2) * 4);
}

type LoadDone = Parameters<DictionaryLoader['load']>[0];
type FileDone = (error: Error | null, file?: ArrayBuffer) => void;

/**
 * Gives the analyser its dictionary, one file at a time whatever order it asks in. The first file
 * that fails ends the load: the ones behind it are not fetched.
 */
export class SequentialDictionaryLoader extends DictionaryLoader {
  readonly #inTurn = createSerialQueue();
  #failed = false;
  #giveUp: (error: Error) => void = () => undefined;
  readonly #timeoutMs: number;
  readonly #fetchFile: FetchFile;

  constructor(folder: string, timeoutMs: number, fetchFile: FetchFile) {
    super(folder);
    this.#timeoutMs = timeoutMs;
    this.#fetchFile = fetchFile;
    for (const words of [this.dic.token_info_dictionary, this.dic.unknown_dictionary]) {
      Object.assign(words, {
        loadTargetMap(bytes: Uint8Array) {
          Object.assign(words, { target_map: compactTargetMap(bytes) });
          return words;
        },
      });
    }
  }

  /** The package calls this hook once per file, and without `this`. */
  readonly loadArrayBuffer = (url: string, done: FileDone) => {
    void this.#inTurn(() => this.#load(url, done));
  };

  override load(done: LoadDone) {
    this.#giveUp = (error) => done(error, this.dic);
    super.load(done);
  }

  async #load(url: string, done: FileDone) {
    let file: ArrayBuffer;
    try {
      if (this.#failed) throw new Error('前面的词典文件已经读失败');
      const bytes = await this.#fetchFile(url, this.#timeoutMs);
      file = (PADDED.test(url) ? withoutPadding(bytes) : bytes).buffer;
    } catch (cause) {
      done(this.#fail(url, cause));
      return;
    }
    try {
      done(null, file);
    } catch (cause) {
      // The package builds its tables inside this call, and damaged data makes it throw.
      this.#giveUp(this.#fail(url, cause));
    }
  }

  #fail(url: string, cause: unknown): Error {
    this.#failed = true;
    console.warn('[Tessaline] 分词词典加载失败：', url, cause);
    return new Error(`分词词典加载失败：${url.split('/').at(-1)}`, { cause });
  }
}
