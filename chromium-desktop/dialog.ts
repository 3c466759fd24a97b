// Message boxes and file dialogs. Tests answer them beforehand; on a display a program of the
// desktop shows them; otherwise they count as cancelled.
import { spawn, spawnSync } from 'node:child_process';
import type {
  MessageBoxOptions,
  MessageBoxReturnValue,
  OpenDialogOptions,
  OpenDialogReturnValue,
  SaveDialogOptions,
  SaveDialogReturnValue,
} from 'electron';
import { DIALOG_PROGRAMS, type DialogProgram } from './dialogPrograms';
import { findOnPath, hasDisplay } from './options';
import { record } from './records';

/** What a test lets the user do: the index of a button, or the paths chosen. */
export type DialogAnswer = number | readonly string[];

const answers: DialogAnswer[] = [];

/** The next dialog gets this answer, the one after it the next. */
export const answerNextDialog = (answer: DialogAnswer): void => void answers.push(answer);

const findProgram = (): DialogProgram | undefined =>
  hasDisplay() ? DIALOG_PROGRAMS.find(({ name }) => findOnPath([name])) : undefined;

/** What the program printed; undefined when there is none or the user cancelled. */
function ask(args: (program: DialogProgram) => readonly string[]): Promise<string | undefined> {
  const program = findProgram();
  if (!program) {
    console.error('A dialog was cancelled: no window to show it, or neither zenity nor kdialog.');
    return Promise.resolve(undefined);
  }
  return new Promise((resolve) => {
    const child = spawn(program.name, args(program), { stdio: ['ignore', 'pipe', 'ignore'] });
    let printed = '';
    child.stdout.on('data', (chunk: Buffer) => {
      printed += chunk.toString();
    });
    child.once('error', () => resolve(undefined));
    child.once('close', () => resolve(printed.trim() || undefined));
  });
}

/** The parent window may be left out. */
const lastOf = <Options>(args: readonly unknown[]): Options => args.at(-1) as Options;

async function choosePaths(
  args: (program: DialogProgram) => readonly string[],
): Promise<readonly string[]> {
  const answer = answers.shift();
  if (answer !== undefined) return typeof answer === 'number' ? [] : answer;
  if (hasDisplay() && !findProgram()) throw new Error('Neither zenity nor kdialog is installed');
  return (await ask(args))?.split('\n') ?? [];
}

export const dialog = {
  showErrorBox(title: string, content: string): void {
    record('dialog.showErrorBox', title, content);
    console.error(`${title}\n${content}`);
    const program = findProgram();
    // The caller may end the process next, so the box holds it up.
    if (program) spawnSync(program.name, program.error(title, content), { stdio: 'ignore' });
    // Plain, but on nearly every desktop.
    else if (hasDisplay()) spawnSync('xmessage', ['-center', `${title}\n\n${content}`]);
  },

  async showMessageBox(...args: readonly unknown[]): Promise<MessageBoxReturnValue> {
    const options = lastOf<MessageBoxOptions>(args);
    record('dialog.showMessageBox', options);
    const { buttons = ['OK'], cancelId = 0 } = options;
    const answer = answers.shift();
    if (typeof answer === 'number') return { response: answer, checkboxChecked: false };
    const label = await ask((program) => program.message(options));
    const response = label === undefined ? -1 : buttons.indexOf(label);
    return { response: response < 0 ? cancelId : response, checkboxChecked: false };
  },

  async showOpenDialog(...args: readonly unknown[]): Promise<OpenDialogReturnValue> {
    const options = lastOf<OpenDialogOptions>(args);
    record('dialog.showOpenDialog', options);
    const filePaths = await choosePaths((program) => program.open(options));
    return { canceled: filePaths.length === 0, filePaths: [...filePaths] };
  },

  async showSaveDialog(...args: readonly unknown[]): Promise<SaveDialogReturnValue> {
    const options = lastOf<SaveDialogOptions>(args);
    record('dialog.showSaveDialog', options);
    const [filePath = ''] = await choosePaths((program) => program.save(options));
    return { canceled: filePath === '', filePath };
  },
};
