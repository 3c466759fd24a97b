import { spawn } from 'node:child_process';
import { tellsFullDisk } from './diskSpace';

/** What a job is told when somebody stops it. */
export const STOPPED = 'stopped';

interface RunOptions {
  readonly args: readonly string[];
  /** Where relative paths among the arguments begin. */
  readonly cwd?: string;
  readonly signal?: AbortSignal;
  /** Hears both streams as they arrive. */
  readonly onOutput?: (text: string) => void;
}

const ERROR_CHARS = 2000;
const SHOWN_ERROR_CHARS = 300;

/** Runs a program to its end and answers what it printed. Being stopped kills it. */
export function run(program: string, { args, cwd, signal, onOutput }: RunOptions): Promise<string> {
  if (signal?.aborted) return Promise.reject(new Error(STOPPED));
  return new Promise((resolve, reject) => {
    const child = spawn(program, args, {
      cwd,
      signal,
      killSignal: 'SIGKILL',
      stdio: ['ignore', 'pipe', 'pipe'],
      windowsHide: true,
    });
    let output = '';
    let errors = '';
    let failure: Error | undefined;
    child.stdout.setEncoding('utf8').on('data', (text: string) => {
      output += text;
      onOutput?.(text);
    });
    child.stderr.setEncoding('utf8').on('data', (text: string) => {
      errors = (errors + text).slice(-ERROR_CHARS);
      onOutput?.(text);
    });
    child.on('error', (error) => {
      failure = error;
    });
    // Only then has it let go of its files.
    child.on('close', (code) => {
      if (signal?.aborted) reject(new Error(STOPPED));
      else if (failure) reject(failure);
      else if (code === 0 && !tellsFullDisk(errors)) resolve(output);
      else {
        const tail = errors.slice(-SHOWN_ERROR_CHARS);
        reject(new Error(`${program} 退出码 ${code}：${tail}`)); // no-i18n: for the log
      }
    });
  });
}
