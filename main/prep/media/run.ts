import { spawn } from 'node:child_process';
import { tellsFullDisk } from './freeSpaceNeeded';

/** What a job is told when somebody stops it. */
export const STOPPED = 'stopped';

const SAID_CHARS = 2000;
const SHOWN_CHARS = 300;

/** A program that ended badly. The message holds the last of what it said. */
export class ProgramError extends Error {
  constructor(
    program: string,
    code: number | null,
    /** More of it. */
    readonly said: string,
  ) {
    // no-i18n: for the log
    super(`${program} 退出码 ${code}：${said.slice(-SHOWN_CHARS)}`);
  }
}

interface RunOptions {
  readonly args: readonly string[];
  readonly env?: NodeJS.ProcessEnv;
  /** Where relative paths among the arguments begin. */
  readonly cwd?: string;
  readonly signal?: AbortSignal;
  /** It starts other programs, which have to end with it. */
  readonly hasFamily?: boolean;
  /** By then it has to say something: hostile files keep some programs busy for days. */
  readonly answerMs?: number;
  /** Hears both streams as they arrive. */
  readonly onOutput?: (text: string) => void;
}

/** The programs that a program has started keep its files and its output open. */
function endFamily(pid: number) {
  if (process.platform === 'win32') {
    spawn('taskkill', ['/pid', `${pid}`, '/t', '/f'], { stdio: 'ignore', windowsHide: true }).on(
      'error',
      (error) => console.warn('[Tessaline] taskkill:', error),
    );
    return;
  }
  try {
    process.kill(-pid, 'SIGKILL');
  } catch {
    // It has ended by itself.
  }
}

/** Runs a program to its end and answers what it printed. Being stopped kills it. */
export function run(
  program: string,
  { args, env, cwd, signal, hasFamily = false, answerMs, onOutput }: RunOptions,
): Promise<string> {
  if (signal?.aborted) return Promise.reject(new Error(STOPPED));
  return new Promise((resolve, reject) => {
    const child = spawn(program, args, {
      env,
      cwd,
      // Windows needs no group for it, and would open a window.
      detached: hasFamily && process.platform !== 'win32',
      signal: hasFamily ? undefined : signal,
      killSignal: 'SIGKILL',
      stdio: ['ignore', 'pipe', 'pipe'],
      windowsHide: true,
    });
    const stop = () => {
      if (child.pid !== undefined) endFamily(child.pid);
    };
    if (hasFamily) signal?.addEventListener('abort', stop, { once: true });
    let output = '';
    let errors = '';
    let failure: Error | undefined;
    const giveUp = () => {
      // no-i18n: for the log
      failure = new Error(`${program} 没有反应`);
      child.kill('SIGKILL');
    };
    const timer = answerMs && setTimeout(giveUp, answerMs);
    const hear = (text: string) => {
      clearTimeout(timer);
      onOutput?.(text);
    };
    child.stdout.setEncoding('utf8').on('data', (text: string) => {
      output += text;
      hear(text);
    });
    child.stderr.setEncoding('utf8').on('data', (text: string) => {
      errors = (errors + text).slice(-SAID_CHARS);
      hear(text);
    });
    child.on('error', (error) => {
      failure = error;
    });
    // Only then has it let go of its files.
    child.on('close', (code) => {
      clearTimeout(timer);
      signal?.removeEventListener('abort', stop);
      if (signal?.aborted) reject(new Error(STOPPED));
      else if (failure) reject(failure);
      else if (code === 0 && !tellsFullDisk(errors)) resolve(output);
      else reject(new ProgramError(program, code, errors));
    });
  });
}
