// The helper programs that go along with an installation.
import { cpSync, existsSync, mkdirSync, readdirSync, realpathSync } from 'node:fs';
import { join } from 'node:path';

/** Where one of these is, `whisper.cpp` isn't needed. */
const RECOGNISERS = ['tessaline-asr', 'sherpa-onnx-offline.exe'];

/** Copies what the folders hold, and answers which programs are missing in them. */
export function copySidecars(folders: readonly string[], target: string): readonly string[] {
  mkdirSync(target);
  for (const programs of folders) {
    for (const name of existsSync(programs) ? readdirSync(programs) : []) {
      // Links to programs of this machine would lead nowhere on another.
      cpSync(realpathSync(join(programs, name)), join(target, name), { recursive: true });
    }
  }
  const has = (file: string) => existsSync(join(target, file));
  const whisper = RECOGNISERS.some(has) ? [] : ['whisper-cli', 'whisper-vad'];
  const extension = process.platform === 'win32' ? '.exe' : '';
  return ['ffmpeg', 'ffprobe', ...whisper].filter((name) => !has(name + extension));
}
