import { mkdir, readdir, readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { toHex } from '../../src/bytes/toHex';
import { truncate } from '../../src/core/truncate';
import { guessChineseVariant } from '../../src/local/subtitles';
import { isRecord } from '../../src/outsideData/checks';
import { isTraditionalChinese } from '../../src/outsideData/isTraditionalChinese';
import { parseJson } from '../../src/outsideData/parseJson';
import { shownName } from '../../src/reader/longestShownTexts';
import type {
  BookChapter,
  BookImportResult,
  LocalBook,
  ParsedBook,
} from '../../src/reader/records';
import { createSerialQueue } from '../../src/state/serialQueue';
import { replaceFile } from '../data/durableFiles';
import { remove } from '../data/remove';
import { readStoredJson } from '../data/storedJson';
import { readChapters } from './bookTextLoader';
import {
  BookFileFailure,
  charsOf,
  isLocalBookId,
  isShelfLanguage,
  type ShelfLanguage,
} from './content';

const SAMPLE_LENGTH = 2000;
const FIRST_WORDS = 40;

export interface BookFile {
  readonly name: string;
  readonly read: () => Promise<Uint8Array<ArrayBuffer> | 'large'>;
}

export interface LocalBooks {
  /** The latest import first. */
  list(): Promise<readonly LocalBook[]>;
  chapters(bookId: string): Promise<readonly BookChapter[] | null>;
  remove(bookId: string): Promise<void>;
  importFiles(files: readonly BookFile[]): Promise<BookImportResult>;
}

export interface LocalBooksDeps {
  readonly dir: string;
  /** Fails with a `BookFileFailure` where a file is no book. */
  readonly parse: (name: string, bytes: Uint8Array) => Promise<ParsedBook>;
  /** The language of a text; null when it cannot be told. */
  readonly detect: (text: string) => Promise<string | null>;
  readonly now?: () => number;
}

/** The shelf for a language that a file names: "en-GB", "zh_TW". */
export function shelfLanguageOf(code: string | null): ShelfLanguage | null {
  const name = code?.trim().toLowerCase().replace('_', '-') ?? '';
  if (name.startsWith('zh')) return isTraditionalChinese(name) ? 'zh-Hant' : 'zh-Hans';
  const [language] = name.split('-', 1);
  return isShelfLanguage(language) ? language : null;
}

function sampleOf(chapters: readonly BookChapter[]): string {
  let sample = '';
  for (const paragraph of chapters.flatMap(({ paras }) => paras)) {
    if (sample.length >= SAMPLE_LENGTH) break;
    sample += `${paragraph} `;
  }
  return sample.slice(0, SAMPLE_LENGTH).trimEnd();
}

const lengthOf = (chapters: readonly BookChapter[]) =>
  chapters.reduce((sum, { paras }) => sum + charsOf(paras), 0);

const isLocalBook = (value: unknown): value is LocalBook =>
  isRecord(value) && isLocalBookId(value.id);

/** The books that people brought, shared by all accounts of this machine. */
export function createLocalBooks({
  dir,
  parse,
  detect,
  now = Date.now,
}: LocalBooksDeps): LocalBooks {
  const indexFile = join(dir, 'index.json');
  const fileOf = (bookId: string) => join(dir, `${bookId}.json`);
  const inTurn = createSerialQueue();
  let held: readonly LocalBook[] | undefined;

  async function chaptersOf(bookId: string) {
    return readChapters(parseJson(await readFile(fileOf(bookId), 'utf8').catch(() => '')));
  }

  /** For a text that doesn't name its language. */
  async function guessShelf(chapters: readonly BookChapter[]) {
    const sample = sampleOf(chapters);
    const found = await detect(sample).catch(() => null);
    return found === 'zh' ? guessChineseVariant('', sample) : shelfLanguageOf(found);
  }

  /** Only the index knew what a book is called: its first title or its first words have to do. */
  async function bookOfText(id: string): Promise<LocalBook[]> {
    const chapters = await chaptersOf(id);
    if (!chapters) return [];
    const lang = await guessShelf(chapters);
    const titled = chapters.find((chapter) => chapter.title !== '');
    const title = titled?.title ?? truncate(sampleOf(chapters), FIRST_WORDS);
    const { mtimeMs: addedAt } = await stat(fileOf(id));
    return [{ id, title, author: '', lang, format: 'txt', addedAt, chars: lengthOf(chapters) }];
  }

  /** The books whose texts are there although the index is damaged or gone. */
  async function findBooks(): Promise<readonly LocalBook[]> {
    const names = await readdir(dir).catch(() => []);
    const ids = names.map((name) => name.replace(/\.json$/, '')).filter(isLocalBookId);
    const books = (await Promise.all(ids.map(bookOfText))).flat();
    return books.sort((a, b) => b.addedAt - a.addedAt);
  }

  async function load(): Promise<readonly LocalBook[]> {
    const listed = held ?? (await readStoredJson(indexFile, Array.isArray))?.filter(isLocalBook);
    held = listed ?? (await findBooks());
    return held;
  }

  /** Puts the index in order: without that book, or with its new entry in front. */
  async function save(bookId: string, entry?: LocalBook) {
    const others = (await load()).filter(({ id }) => id !== bookId);
    const books = entry ? [entry, ...others] : others;
    await mkdir(dir, { recursive: true });
    await replaceFile(indexFile, JSON.stringify(books));
    held = books;
  }

  /** What a killed application left half written. */
  async function removeDrafts() {
    const names = await readdir(dir).catch(() => []);
    for (const name of names.filter((name) => /\.tmp-[\d-]+$/.test(name))) {
      await remove(join(dir, name));
    }
  }
  void inTurn(removeDrafts).catch(() => undefined);

  async function add(name: string, bytes: Uint8Array<ArrayBuffer>): Promise<LocalBook> {
    const book = await parse(name, bytes);
    const digest = await crypto.subtle.digest('SHA-1', bytes);
    const declared = shelfLanguageOf(book.language);
    // Many programs write that a book is English where nobody told them.
    const isSure = declared !== null && declared !== 'en';
    const lang = (isSure ? null : await guessShelf(book.chapters)) ?? declared;
    const entry: LocalBook = {
      id: toHex(new Uint8Array(digest)).slice(0, 16),
      title: shownName(book.title),
      author: shownName(book.author),
      lang,
      format: book.format,
      addedAt: now(),
      chars: lengthOf(book.chapters),
    };
    // The index names only books whose text is there.
    await inTurn(async () => {
      await mkdir(dir, { recursive: true });
      await replaceFile(fileOf(entry.id), JSON.stringify(book.chapters));
      await save(entry.id, entry);
    });
    return entry;
  }

  return {
    list: () =>
      inTurn(load).catch((error: unknown) => {
        console.warn('[Tessaline] 电子书列表读不出来：', error);
        return [];
      }),
    chapters: async (bookId) => (isLocalBookId(bookId) ? chaptersOf(bookId) : null),
    async remove(bookId) {
      if (!isLocalBookId(bookId)) return;
      await inTurn(async () => {
        // First, since it makes room for the new index on a full disk.
        await remove(fileOf(bookId));
        await save(bookId);
      });
    },
    async importFiles(files) {
      const added: LocalBook[] = [];
      const failed: BookImportResult['failed'][number][] = [];
      for (const { name, read } of files) {
        try {
          const bytes = await read();
          if (bytes === 'large') failed.push({ name, reason: 'large' });
          else added.push(await add(name, bytes));
        } catch (error) {
          if (error instanceof BookFileFailure) {
            failed.push({ name, reason: error.reason });
            continue;
          }
          console.warn('[Tessaline] 导入电子书失败：', name, error);
          const isFull = (error as NodeJS.ErrnoException).code === 'ENOSPC';
          failed.push({ name, reason: isFull ? 'full' : 'read' });
        }
      }
      return { added, failed };
    },
  };
}
