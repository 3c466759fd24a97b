// The lines whose cards are written: what the repository's own shows, books and films say, and the
// examples in tests and notes.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { ruleNotes } from '../../src/text/rules/builtin/notes';
import { projectFiles } from '../projectFiles';

/** Texts that people read and hear: our own ones, and the beginnings of books in the public domain. */
const TEXTS = /^fixtures\/(?:world\/(?:shows\/texts|library\/books)\/.*\.md|films\/.*\.ja\.srt)$/;
/** Tests of words in their lines: the first text of each row is one. */
const TESTS = /^(?:src\/text|pages\/ui\/session\/wordCard)\/.*\.test\.ts$/;
const ROW = /\[\s*'([^'\\\n]+)'/g;

/** `触んじゃねえ＝不许碰；…` in a note. */
const EXAMPLE = /([^；＝"]+)＝/g;

const JAPANESE = /^[ぁ-ゖァ-ヺー一-\u9fff々〇0-9０-９、。！？!?…・「」『』〜～，\s]+$/;
const SENTENCE = /[^。！？\n]+[。！？]*[」』]*/g;
const RUBY = /《[^》]*》|｜/g;

const isLine = (text: string) =>
  JAPANESE.test(text) && /[ぁ-ん]/.test(text) && text.length > 3 && !/\S\s\S/.test(text);

/** Each line once, in the order of the files. */
export function readLines(root: string): readonly string[] {
  const files = projectFiles(root).sort();
  const read = (file: string) => readFileSync(join(root, file), 'utf8');
  const spoken = files
    .filter((file) => TEXTS.test(file))
    .flatMap((file) => read(file).replace(RUBY, '').match(SENTENCE) ?? []);
  const tested = files
    .filter((file) => TESTS.test(file))
    .flatMap((file) => Array.from(read(file).matchAll(ROW), ([, text = '']) => text));
  const explained = Array.from(
    JSON.stringify(ruleNotes).matchAll(EXAMPLE),
    ([, text = '']) => text,
  );
  return [
    ...new Set([...spoken, ...tested, ...explained].map((line) => line.trim()).filter(isLine)),
  ];
}
