/*
 * Opens a WAV file, finds its sound and writes parts of it as small WAV files. The header of the
 * source is searched only for the place of the sound; positions are reckoned at the fixed format
 * below, which the recording must already have. One file handle serves all cuts until the owner
 * calls close.
 */
import { type FileHandle, open, writeFile } from 'node:fs/promises';
import type { SpeechSegment } from '../../lines';

/** 16 kHz, one channel, 16 bits. */
const BYTES_PER_MS = 32;
const SAMPLE_BYTES = 2;
const HEADER_BYTES = 44;

/** The sound inside a WAV file. */
export interface WavSound {
  readonly durationMs: number;
  /** Writes a part of it as a file of its own. */
  cut(segment: SpeechSegment, to: string): Promise<void>;
  close(): Promise<void>;
}

/** Nothing where the file holds no sound. */
export async function openWav(path: string): Promise<WavSound | undefined> {
  const file = await open(path);
  try {
    const data = await findData(file);
    if (!data) {
      await file.close();
      return undefined;
    }
    // Rounds down to whole samples, so that a cut never begins in the middle of one, and stops at
    // the end of the sound: 2,500 ms is byte 80,000.
    const byteAt = (ms: number) =>
      Math.min(data.length, Math.floor((ms / 1000) * 16_000) * SAMPLE_BYTES);
    return {
      durationMs: Math.round(data.length / BYTES_PER_MS),
      async cut([from, to], target) {
        // A segment beyond the end gives a header without sound.
        const length = Math.max(0, byteAt(to) - byteAt(from));
        const wav = Buffer.alloc(HEADER_BYTES + length);
        writeHeader(wav, length);
        await file.read(wav, HEADER_BYTES, length, data.offset + byteAt(from));
        await writeFile(target, wav);
      },
      close: () => file.close(),
    };
  } catch (error) {
    await file.close();
    throw error;
  }
}

/** Other chunks, of any length, may stand before the sound. */
async function findData(file: FileHandle) {
  const { size } = await file.stat();
  const header = Buffer.alloc(8);
  for (let at = 12; at + 8 <= size; ) {
    await file.read(header, 0, 8, at);
    const length = header.readUInt32LE(4);
    const offset = at + 8;
    if (header.toString('latin1', 0, 4) === 'data') {
      // The length told may exceed what the file holds.
      return { offset, length: Math.min(length, size - offset) };
    }
    // Chunks of odd length are padded by a byte: one of 27 at 12 puts the next at 48.
    at = offset + length + (length % 2);
  }
  return undefined;
}

function writeHeader(wav: Buffer, length: number) {
  wav.write('RIFF', 0, 'latin1');
  wav.writeUInt32LE(36 + length, 4);
  wav.write('WAVEfmt ', 8, 'latin1');
  wav.writeUInt32LE(16, 16);
  wav.writeUInt16LE(1, 20);
  wav.writeUInt16LE(1, 22);
  wav.writeUInt32LE(16_000, 24);
  wav.writeUInt32LE(BYTES_PER_MS * 1000, 28);
  wav.writeUInt16LE(SAMPLE_BYTES, 32);
  wav.writeUInt16LE(16, 34);
  wav.write('data', 36, 'latin1');
  wav.writeUInt32LE(length, 40);
}
