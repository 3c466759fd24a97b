/*
 * Fetches one file over HTTP to disk and can pause, cancel, or pick up again after a lost
 * connection. Both start and resume run the same load: connect through any redirects, write the
 * body to a part file, then rename that to the wanted path if the two differ. The count of
 * received bytes ties the steps together, being at once the progress told to listeners, the offset
 * asked of the server and the position of the next write. Listeners hear 'updated' along the way
 * and 'done' at the end.
 */
import { EventEmitter } from 'node:events';
import { existsSync } from 'node:fs';
import { type FileHandle, open, rename, rm } from 'node:fs/promises';
import { parse } from 'node:path';
import type { CreateInterruptedDownloadOptions } from 'electron';
import { createEvent } from './events';
import { type HostResponse, sendHostRequest } from './hostRequest';
import type { RequestHooks } from './webRequest';

/**
 * Counts redirects, not requests: the loop runs from 0 to 20, so up to 21 requests go out, and a
 * redirect in answer to the last one is refused.
 */
const MOST_REDIRECTS = 20;
const UPDATE_EVERY_MS = 100;
const USER_AGENT =
  'Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/156.0.0.0 Safari/537.36';

type State = 'progressing' | 'interrupted' | 'completed' | 'cancelled';
/**
 * A new download has no path yet; the host sets one while it is being announced.
 */
type Begun = Omit<CreateInterruptedDownloadOptions, 'path'> & { readonly path?: string };

/** The server won't give this file again; asking once more doesn't help. */
class RefusedError extends Error {}

/** A file that lies there already keeps its name until the new one is whole. */
function freePath(wanted: string): string {
  const { dir, name, ext } = parse(wanted);
  let path = wanted;
  // If /d/a.txt exists, /d/a (1).txt is tried, then /d/a (2).txt, until a name is free.
  for (let count = 1; existsSync(path); count++) path = `${dir}/${name} (${count})${ext}`;
  return path;
}

/** A file that is fetched into its place. What is there of it stays there while it is paused. */
export class DownloadItem extends EventEmitter {
  readonly #hooks: RequestHooks;
  readonly #startTime: number;
  #chain: readonly string[];
  #path: string;
  /** Where the file lies until it is whole. */
  #part: string;
  #received: number;
  #total: number;
  #mimeType: string;
  #eTag: string;
  #lastModified: string;
  /**
   * An item that is never started, such as one made from an interrupted download, can therefore be
   * resumed right away.
   */
  #state: State = 'interrupted';
  #canResume = true;
  #isPaused = false;
  /**
   * Once set it stays set, and from then on redirects may not leave the origin.
   */
  #isResumed = false;
  #goOn: () => void = () => {};
  #connection = new AbortController();
  #transfer: Promise<void> = Promise.resolve();

  constructor(hooks: RequestHooks, begun: Begun) {
    super();
    this.#hooks = hooks;
    this.#chain = begun.urlChain;
    this.#path = begun.path ?? '';
    // With a given path, the bytes received earlier lie in that very file. Without one this is
    // empty, and a name is picked before the first write.
    this.#part = this.#path;
    this.#received = begun.offset;
    this.#total = begun.length;
    this.#mimeType = begun.mimeType ?? '';
    this.#eTag = begun.eTag ?? '';
    this.#lastModified = begun.lastModified ?? '';
    this.#startTime = begun.startTime ?? Date.now() / 1000;
  }

  /** Calls `announce` once the server has answered: then the host says where the file shall lie. */
  start(announce: () => void): void {
    this.#transfer = this.#load(announce);
  }

  async #load(announce: () => void = () => {}) {
    this.#state = 'progressing';
    this.#connection = new AbortController();
    const { signal } = this.#connection;
    try {
      // The announcement comes after failures too, so the host learns of the item either way. It
      // must come before saving, because the host sets the path in it.
      const response = await this.#connect(signal).finally(announce);
      this.emit('updated', createEvent({}), this.#state);
      // The host may cancel during the announcement; then no file is opened. The check after
      // saving keeps a cancelled file from being renamed as if it were whole.
      if (!signal.aborted) await this.#save(response, signal);
      signal.throwIfAborted();
      if (this.#part !== this.#path) await rename(this.#part, this.#path);
      this.#state = 'completed';
      this.emit('done', createEvent({}), this.#state);
    } catch (error) {
      // After a cancel, cancel() itself tells 'done' and deletes the part.
      if (signal.aborted) return;
      this.#state = 'interrupted';
      this.#canResume = !(error instanceof RefusedError);
      if (!this.#canResume) await this.#deletePart();
      // A refusal is final and ends with 'done', though the state reads 'interrupted'. Other
      // failures keep the part and tell 'updated', so that the item can be resumed.
      this.emit(this.#canResume ? 'updated' : 'done', createEvent({}), this.#state);
    }
  }

  /** Goes on where the file ends, if the server still has the same one. */
  async #connect(signal: AbortSignal): Promise<HostResponse> {
    const sameFile = this.#eTag || this.#lastModified;
    // Without an ETag or a date nothing shows that the server's file is still the same, so it is
    // fetched from the beginning.
    if (!sameFile) this.#received = 0;
    // With 500 bytes received this asks for "bytes=500-". If-Range makes the server send the whole
    // file instead of the rest when the file has changed. When nothing was received this is false,
    // which spreads into no headers.
    const range = this.#received > 0 && {
      range: `bytes=${this.#received}-`,
      'if-range': sameFile,
    };
    // A length only tells something about bytes that are not compressed.
    const headers = { 'user-agent': USER_AGENT, 'accept-encoding': 'identity', ...range };
    const { origin } = new URL(this.getURL());
    for (let count = 0; count <= MOST_REDIRECTS; count++) {
      const url = this.getURL();
      const request = { url, method: 'GET', headers, body: undefined, signal };
      const response = await sendHostRequest(request, this.#hooks);
      const location = response.status >= 300 && response.headers.get('location');
      if (!location) return this.#heed(response, signal);
      await response.body?.cancel();
      // Location may be relative, so it is resolved against the URL that answered.
      const next = new URL(location, url);
      if (this.#isResumed && next.origin !== origin) throw new RefusedError('Led elsewhere');
      this.#chain = [...this.#chain, next.href];
    }
    throw new RefusedError('net::ERR_TOO_MANY_REDIRECTS');
  }

  async #heed(response: HostResponse, signal: AbortSignal): Promise<HostResponse> {
    const { status, headers } = response;
    // The server has nothing from this offset on, so the file is asked for again from zero. That
    // request carries no range, so a second 416 falls through to the refusal below and this can't
    // go round forever.
    if (status === 416 && this.#received > 0) {
      await response.body?.cancel();
      this.#received = 0;
      return this.#connect(signal);
    }
    if (status !== 200 && status !== 206) {
      await response.body?.cancel();
      // Server errors from 500 up may pass and leave the item resumable; other unexpected statuses
      // count as refusals.
      throw new (status < 500 ? RefusedError : Error)(`HTTP ${status}`);
    }
    // A 200 carries the whole file even when a range was asked for, so writing starts over.
    if (status === 200) this.#received = 0;
    const length = Number(headers.get('content-length') ?? 0);
    // For a 206 the length covers only the rest: 500 received and 1500 to come make 2000. Zero
    // means the total is unknown, and then the check for a short file never fires.
    this.#total = length > 0 ? this.#received + length : 0;
    this.#mimeType = headers.get('content-type')?.split(';')[0] ?? '';
    this.#eTag = headers.get('etag') ?? '';
    this.#lastModified = headers.get('last-modified') ?? '';
    return response;
  }

  async #save(response: HostResponse, signal: AbortSignal) {
    // Chosen once, so that later attempts go on in the same part.
    this.#part ||= freePath(this.#path);
    // 'r+' keeps the bytes that are there, where 'w' would empty the file.
    const file = await open(this.#part, this.#received > 0 ? 'r+' : 'w');
    try {
      await this.#write(response, file, signal);
    } finally {
      await file.close();
    }
    if (this.#received < this.#total) throw new Error('net::ERR_CONTENT_LENGTH_MISMATCH');
  }

  async #write({ body }: HostResponse, file: FileHandle, signal: AbortSignal) {
    let told = this.#received;
    const tell = () => {
      if (told === this.#received) return;
      told = this.#received;
      this.emit('updated', createEvent({}), this.#state);
    };
    // By the clock: what came last is told too, also when nothing follows it for a while.
    const telling = setInterval(tell, UPDATE_EVERY_MS);
    try {
      for await (const chunk of body ?? []) {
        // The chunk in hand waits in memory during a pause, and no further one is read until it is
        // written.
        await this.#whilePaused();
        if (signal.aborted) return;
        // An almost full disk takes only some of it, and refuses the rest next time.
        for (let rest = chunk; rest.length > 0; ) {
          const { bytesWritten } = await file.write(rest, 0, rest.length, this.#received);
          this.#received += bytesWritten;
          rest = rest.subarray(bytesWritten);
        }
      }
    } finally {
      clearInterval(telling);
    }
  }

  async #whilePaused() {
    // A loop, because pause() may be called again before the woken writer gets to run.
    while (this.#isPaused) {
      await new Promise<void>((resolve) => {
        this.#goOn = resolve;
      });
    }
  }

  pause(): void {
    // One that lost its connection has nothing to pause.
    if (this.#state === 'progressing') this.#isPaused = true;
  }
  /**
   * An interrupted item connects anew; a paused one only has its waiting writer woken.
   */
  resume(): void {
    this.#isPaused = false;
    if (this.canResume()) {
      this.#isResumed = true;
      this.#transfer = this.#load();
    } else this.#goOn();
  }
  /**
   * The order matters: the pause is lifted and the signal aborted before the writer is woken, so
   * it neither waits again nor writes its chunk. Waiting for the transfer means that the file is
   * closed before it is deleted.
   */
  cancel(): void {
    if (this.#state === 'completed' || this.#state === 'cancelled') return;
    this.#state = 'cancelled';
    this.#isPaused = false;
    this.#connection.abort();
    this.#goOn();
    void this.#transfer.then(() => {
      this.emit('done', createEvent({}), this.#state);
      return this.#deletePart();
    });
  }
  async #deletePart() {
    if (this.#part) await rm(this.#part, { force: true });
  }

  get partPath(): string {
    return this.#part;
  }

  setSavePath(path: string): void {
    this.#path = path;
  }
  getSavePath = (): string => this.#path;
  isPaused = (): boolean => this.#isPaused;
  canResume = (): boolean => this.#state === 'interrupted' && this.#canResume;
  getState = (): State => this.#state;
  getURL = (): string => this.#chain.at(-1) ?? '';
  getURLChain = (): readonly string[] => this.#chain;
  getMimeType = (): string => this.#mimeType;
  getReceivedBytes = (): number => this.#received;
  getTotalBytes = (): number => this.#total;
  getETag = (): string => this.#eTag;
  getLastModifiedTime = (): string => this.#lastModified;
  getStartTime = (): number => this.#startTime;
}
