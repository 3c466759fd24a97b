// The program that reads and translates for us on macOS. HELPER.md says how it is spoken to.
import { type ChildProcess, spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { join } from 'node:path';

const NAME = 'tessaline-lens';
const MOST_OUTPUT_BYTES = 8 * 1024 * 1024;

/** Where the program is, or would be. */
export function findHelper(facts: {
  readonly packaged: boolean;
  readonly resourceDir: string;
  readonly env: NodeJS.ProcessEnv;
}): string {
  const sidecars = join(facts.resourceDir, 'sidecars');
  if (facts.packaged) return join(sidecars, NAME);
  const given = facts.env.TESSALINE_SIDECARS;
  const folders = [...(given ? [given] : []), join(sidecars, 'lens-bin'), join(sidecars, 'bin')];
  const places = folders.map((folder) => join(folder, NAME));
  return places.find(existsSync) ?? places[0] ?? NAME;
}

export interface HelperProgram {
  exists(): boolean;
  /** Runs one command and answers its record, which counts even if the program fails afterwards. */
  ask(args: readonly string[], timeoutMs: number, input?: string): Promise<unknown>;
  /** Ends whatever is still running. */
  close(): void;
}

/** Lines before the last one are remarks. */
const lastLine = (output: string) => output.trim().split('\n').at(-1) ?? '';

export function createHelperProgram(file: string): HelperProgram {
  const running = new Set<ChildProcess>();

  function ask(args: readonly string[], timeoutMs: number, input = '') {
    return new Promise<unknown>((resolve, reject) => {
      const child = spawn(file, args, { stdio: ['pipe', 'pipe', 'ignore'] });
      running.add(child);
      const output: Buffer[] = [];
      let outputBytes = 0;
      let stopped: string | undefined;

      function stop(reason: string) {
        stopped = reason;
        child.kill('SIGKILL');
        // A program that it has started may hold on to the other end.
        child.stdout.destroy();
      }
      const timer = setTimeout(stop, timeoutMs, `no end after ${timeoutMs} ms`);
      const forget = () => {
        clearTimeout(timer);
        running.delete(child);
      };

      child.once('error', (error) => {
        forget();
        reject(error);
      });
      child.once('close', (code, signal) => {
        forget();
        try {
          resolve(JSON.parse(lastLine(Buffer.concat(output).toString())));
        } catch {
          const cause = stopped ?? `ended with ${signal ?? code}`;
          reject(new Error('小帮手的输出看不懂', { cause }));
        }
      });
      child.stdout.on('data', (bytes: Buffer) => {
        output.push(bytes);
        outputBytes += bytes.length;
        if (outputBytes > MOST_OUTPUT_BYTES) stop('too much output');
      });
      // A program that ends early doesn't read its input. Its output tells what became of it.
      child.stdin.on('error', () => undefined);
      child.stdin.end(input);
    });
  }

  return {
    exists: () => existsSync(file),
    ask,
    close() {
      for (const child of running) child.kill('SIGKILL');
    },
  };
}
