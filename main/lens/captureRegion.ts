import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import type { LensRect } from '../../src/bridge/channels/lens';

/** Writes a picture of a region of the screen, given in points, to a PNG file. */
export type CaptureRegion = (region: LensRect, file: string) => Promise<void>;

const TIMEOUT_MS = 10_000;

/**
 * By the program of macOS, or one with its arguments. Without the right to record the screen it
 * captures the bare desktop and reports no error.
 */
export const captureBy =
  (program = '/usr/sbin/screencapture'): CaptureRegion =>
  async ({ x, y, width, height }, file) => {
    const args = ['-x', '-t', 'png', `-R${x},${y},${width},${height}`, file];
    await promisify(execFile)(program, args, { timeout: TIMEOUT_MS });
  };
