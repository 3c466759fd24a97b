import { spawn } from 'node:child_process';

/** Runs a program that shows what it does, and answers its exit code. It ends with this process. */
export function runToEnd(
  program: string,
  args: readonly string[],
  env: NodeJS.ProcessEnv = {},
): Promise<number> {
  return new Promise((end) => {
    const child = spawn(program, args, { stdio: 'inherit', env: { ...process.env, ...env } });
    const stop = () => child.kill();
    process.once('exit', stop);
    child.once('error', (error) => {
      console.error(error.message);
      end(1);
    });
    child.once('exit', (code) => {
      process.off('exit', stop);
      end(code ?? 1);
    });
  });
}
