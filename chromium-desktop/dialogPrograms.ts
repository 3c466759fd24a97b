// The dialog programs of Linux desktops: what to call them with, and how they answer.
import type { FileFilter, MessageBoxOptions, OpenDialogOptions, SaveDialogOptions } from 'electron';

/**
 * Its methods only build argument lists; none of them starts a program. Each list element is one
 * argument of its own, so spaces or quotes in titles and paths need no escaping.
 */
export interface DialogProgram {
  readonly name: string;
  error(title: string, text: string): readonly string[];
  /** The program prints the label of the button, or ends with 0 for the first one. */
  message(options: MessageBoxOptions): readonly string[];
  /** The program prints the paths, one a line. */
  open(options: OpenDialogOptions): readonly string[];
  save(options: SaveDialogOptions): readonly string[];
}

/**
 * Extensions come without a dot: ['png', 'jpg'] becomes "*.png *.jpg", while '*' stays a bare "*"
 * because "*.*" would miss names without a dot.
 */
const patterns = ({ extensions }: FileFilter): string =>
  extensions.map((extension) => (extension === '*' ? '*' : `*.${extension}`)).join(' ');

const textOf = ({ message, detail }: MessageBoxOptions): string =>
  detail ? `${message}\n\n${detail}` : message;

/**
 * An undefined value and an empty one both give an empty list, so spreading the result adds no
 * argument at all.
 */
const flag = (name: string, value: string | undefined): readonly string[] =>
  value ? [`--${name}=${value}`] : [];

const zenity: DialogProgram = {
  name: 'zenity',
  error: (title, text) => ['--error', '--no-markup', `--title=${title}`, `--text=${text}`],
  // With --switch, zenity drops its own OK and Cancel, so the labels given here are the only
  // buttons. Without --no-markup, a "<" or "&" in the text would be read as markup.
  message: (options) => [
    '--question',
    '--switch',
    '--no-markup',
    ...flag('title', options.title),
    `--text=${textOf(options)}`,
    ...(options.buttons ?? ['OK']).map((label) => `--extra-button=${label}`),
  ],
  // Zenity joins several paths with "|" unless told otherwise; the newline gives one path a line.
  open: (options) => [
    '--file-selection',
    ...(options.properties?.includes('openDirectory') ? ['--directory'] : []),
    ...(options.properties?.includes('multiSelections') ? ['--multiple', '--separator=\n'] : []),
    ...flag('title', options.title),
    ...flag('filename', options.defaultPath),
    ...(options.filters ?? []).map(
      (filter) => `--file-filter=${filter.name} | ${patterns(filter)}`,
    ),
  ],
  save: (options) => [
    '--file-selection',
    '--save',
    '--confirm-overwrite',
    ...flag('title', options.title),
    ...flag('filename', options.defaultPath),
    ...(options.filters ?? []).map(
      (filter) => `--file-filter=${filter.name} | ${patterns(filter)}`,
    ),
  ],
};

/**
 * Kdialog takes all filters as one argument, such as "Images (*.png *.jpg)|All (*)". No filters
 * means no argument, not an empty one.
 */
const kdialogFilter = (filters: readonly FileFilter[] = []): readonly string[] =>
  filters.length > 0
    ? [filters.map((filter) => `${filter.name} (${patterns(filter)})`).join('|')]
    : [];

const kdialog: DialogProgram = {
  name: 'kdialog',
  error: (title, text) => ['--title', title, '--error', text],
  // A kdialog menu takes pairs of tag and label and prints the tag of the chosen entry. Giving
  // each label twice makes it print the label: ['Yes', 'No'] becomes Yes Yes No No.
  message: (options) => [
    ...(options.title ? ['--title', options.title] : []),
    '--menu',
    textOf(options),
    ...(options.buttons ?? ['OK']).flatMap((label) => [label, label]),
  ],
  // The start folder and the filter are told apart by position alone, so "." must fill the first
  // place when there is no default path; otherwise the filter would be taken for the folder.
  open: (options) => [
    ...(options.title ? ['--title', options.title] : []),
    ...(options.properties?.includes('multiSelections') ? ['--multiple', '--separate-output'] : []),
    options.properties?.includes('openDirectory') ? '--getexistingdirectory' : '--getopenfilename',
    options.defaultPath ?? '.',
    ...kdialogFilter(options.filters),
  ],
  save: (options) => [
    ...(options.title ? ['--title', options.title] : []),
    '--getsavefilename',
    options.defaultPath ?? '.',
    ...kdialogFilter(options.filters),
  ],
};

export const DIALOG_PROGRAMS: readonly DialogProgram[] = [zenity, kdialog];
