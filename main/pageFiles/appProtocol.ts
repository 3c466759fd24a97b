import { stat } from 'node:fs/promises';
import { isAbsolute, relative, resolve, sep } from 'node:path';
import { contentTypeOf } from './contentTypes';
import { streamOf } from './fileStream';

type Bytes = ReadableStream<Uint8Array<ArrayBuffer>>;

/** Files that a download is still writing. */
export interface GrowingFiles {
  /** Nothing while the file isn't being downloaded or its final size isn't known. */
  get(path: string): { readonly total: number } | null | undefined;
  /** Gives what is on disk at once and waits for the download for the rest. */
  stream(path: string, start: number, end: number): Bytes;
}

export interface AppRequestDeps {
  readonly uiDir: string;
  /** The stored file that replaces a page file; null when the page file is to be missing. */
  readonly uiFile?: (name: string) => string | null | undefined;
  readonly mediaPath: (token: string) => string | null | undefined;
  readonly growing?: GrowingFiles;
  readonly onMediaMissing: (token: string) => void;
}

const notFound = () => new Response('not found', { status: 404 });
const forbidden = () => new Response('forbidden', { status: 403 });

/** Answers one request for `app://ui/…` (page files) or `app://media/<token>` (granted files). */
export async function handleAppRequest(
  request: Pick<Request, 'url' | 'headers'>,
  deps: AppRequestDeps,
): Promise<Response> {
  const address = new URL(request.url);
  if (address.host === 'ui') return serveUi(address.pathname, deps);
  if (address.host !== 'media') return notFound();

  const token = address.pathname.slice(1);
  const file = deps.mediaPath(token);
  if (!file) return notFound();
  // A running download serves its file before the first byte is on disk.
  const size = deps.growing?.get(file)?.total ?? (await fileSize(file));
  if (size !== undefined) return serveMedia(request, file, size, deps.growing);
  deps.onMediaMissing(token);
  return notFound();
}

/** Nothing for a missing path and for a folder. A network disk may take long to answer. */
async function fileSize(path: string): Promise<number | undefined> {
  const found = await stat(path).catch(() => undefined);
  return found?.isFile() ? found.size : undefined;
}

function decodePath(path: string): string | undefined {
  try {
    return decodeURIComponent(path);
  } catch {
    return undefined;
  }
}

async function serveUi(pathname: string, { uiDir, uiFile }: AppRequestDeps): Promise<Response> {
  const decoded = decodePath(pathname);
  if (decoded === undefined) return forbidden();
  const folder = resolve(uiDir);
  const file = resolve(folder, `.${decoded.endsWith('/') ? `${decoded}index.html` : decoded}`);
  const name = relative(folder, file);
  if (!name || name.startsWith('..') || isAbsolute(name)) return forbidden();

  const replaced = uiFile?.(name.split(sep).join('/'));
  if (replaced === null) return notFound();
  return serveFile(replaced ?? file, name);
}

async function serveFile(file: string, name: string): Promise<Response> {
  const size = await fileSize(file);
  if (size === undefined) return notFound();
  return new Response(size === 0 ? '' : streamOf(file, 0, size - 1), {
    headers: { 'Content-Type': contentTypeOf(name), 'Content-Length': String(size) },
  });
}

/** Nothing means the whole file. */
function readRange(header: string | null, size: number) {
  const [, first, last] = header?.trim().match(/^bytes=(\d*)-(\d*)$/) ?? [];
  if (!first && !last) return undefined;
  if (!first) return { start: Math.max(0, size - Number(last)), end: size - 1 };
  return { start: Number(first), end: last ? Math.min(Number(last), size - 1) : size - 1 };
}

function serveMedia(
  request: Pick<Request, 'headers'>,
  file: string,
  size: number,
  growing?: GrowingFiles,
): Response {
  const range = readRange(request.headers.get('Range'), size);
  if (range && (range.start > range.end || range.start >= size)) {
    return new Response('', { status: 416, headers: { 'Content-Range': `bytes */${size}` } });
  }
  const { start, end } = range ?? { start: 0, end: size - 1 };
  const headers = new Headers({
    'Content-Type': contentTypeOf(file),
    'Accept-Ranges': 'bytes',
    'Content-Length': String(end - start + 1),
    'Access-Control-Allow-Origin': '*',
  });
  if (range) headers.set('Content-Range', `bytes ${start}-${end}/${size}`);

  const body = growing?.get(file) ? growing.stream(file, start, end) : streamOf(file, start, end);
  return new Response(size === 0 ? '' : body, { status: range ? 206 : 200, headers });
}
