import { type FileHandle, open } from 'node:fs/promises';

const CHUNK_BYTES = 256 * 1024;

/**
 * The bytes from `start` to `end`, both included, read as they are asked for: a film of several
 * gigabytes never sits in memory.
 */
export function streamOf(
  file: string,
  start: number,
  end: number,
): ReadableStream<Uint8Array<ArrayBuffer>> {
  let opened: Promise<FileHandle> | undefined;
  let position = start;
  const close = async () => (await opened?.catch(() => undefined))?.close();

  return new ReadableStream(
    {
      async pull(controller) {
        try {
          opened ??= open(file);
          const handle = await opened;
          const chunk = new Uint8Array(Math.min(CHUNK_BYTES, end - position + 1));
          const { bytesRead } = await handle.read(chunk, 0, chunk.length, position);
          if (bytesRead === 0) throw new Error('file-truncated');
          position += bytesRead;
          controller.enqueue(chunk.subarray(0, bytesRead));
          if (position <= end) return;
          await close();
          controller.close();
        } catch (error) {
          await close();
          throw error;
        }
      },
      cancel: close,
    },
    { highWaterMark: 0 },
  );
}
