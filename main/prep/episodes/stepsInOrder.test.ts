/*
 * Checks where an interrupted episode resumes, and how its files are named and typed. Each resume
 * row writes files into a real temporary folder, lets `findEpisodeFiles` map them to paths, and
 * passes those to `stepToRun` with the remembered step. The naming and extension tests touch no
 * disk.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test } from 'vitest';
import { audioExt, episodeFolder, findEpisodeFiles, safeName } from './episodeFiles';
import { stepToRun } from './stepsInOrder';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-steps-'));
// Runs after each row too, so no row sees another's files; the recursive `mkdirSync` below makes
// the folder again.
afterEach(() => rmSync(folder, { recursive: true, force: true }));

/**
 * The second address ends in .mp3 only in its query, which must not decide the kind.
 */
const [MP3, M4A] = ['https://a.example/1.mp3', 'https://a.example/1.m4a?x=.mp3'];

// The search goes backwards from the stored step: 'done' with only Old.mp4 lacks the SRT, but
// 'transcribe' needs just the MP4. An unknown step such as 'analyze' leaves nothing to search,
// hence 'download'.
test.each([
  { stored: undefined, audioUrl: MP3, files: [], step: 'download' },
  { stored: 'download', audioUrl: MP3, files: ['Old.mp3'], step: 'download' },
  { stored: 'remux', audioUrl: MP3, files: ['Old.mp3', 'Old.tmp.mp4'], step: 'remux' },
  // Killed after the MP4 was made, before that was noted.
  { stored: 'remux', audioUrl: MP3, files: ['Old.mp4'], step: 'remux' },
  { stored: 'transcribe', audioUrl: MP3, files: ['Old.mp4', 'Old.vtt'], step: 'transcribe' },
  { stored: 'transcribe', audioUrl: MP3, files: [], step: 'download' },
  { stored: 'done', audioUrl: MP3, files: ['Old.mp4', 'Old.srt'], step: 'done' },
  { stored: 'done', audioUrl: MP3, files: ['Old.mp4'], step: 'transcribe' },
  { stored: 'done', audioUrl: MP3, files: ['Old.srt', 'Old.std.vtt'], step: 'download' },
  { stored: 'done', audioUrl: M4A, files: ['Old.m4a', 'Old.srt'], step: 'done' },
  { stored: 'analyze', audioUrl: MP3, files: ['Old.mp4', 'Old.srt'], step: 'download' },
])('a task at "$stored" with $files on disk goes on at "$step"', async (row) => {
  const { stored, audioUrl, files, step } = row;
  // The title differs from the names on disk, as after a renaming: existing files keep their old
  // name, and only an empty folder takes the new one.
  const item = { title: 'New', audioUrl, audioType: null };
  const dir = episodeFolder(folder, 'rss:a#1');
  mkdirSync(dir, { recursive: true });
  for (const name of files) writeFileSync(join(dir, name), 'x');
  const found = await findEpisodeFiles(dir, item);
  expect(found.srt).toBe(join(dir, files.length > 0 ? 'Old.srt' : 'New.srt'));
  expect(await stepToRun(found, stored)).toBe(step);
});

// Windows reserves names like Con and aux, even before an extension. 𠮷 takes two UTF-16 units, the
// 80th and 81st here, and is dropped whole rather than halved.
test.each([
  { title: ' AC/DC: "live"?\n| 第一話 ', name: 'AC DC live 第一話' },
  { title: '?', name: 'episode' },
  { title: '..', name: 'episode' },
  { title: '. /..', name: 'episode' },
  { title: '...', name: 'episode' },
  { title: '...and then', name: '...and then' },
  { title: 'Con', name: '_Con' },
  { title: 'aux.1: cables', name: '_aux.1 cables' },
  { title: 'Concert', name: 'Concert' },
  { title: 'a\0b', name: 'a b' },
  { title: `${'x'.repeat(79)}𠮷野家`, name: 'x'.repeat(79) },
])('a file of $title is called $name on every system', ({ title, name }) => {
  expect(safeName(title)).toBe(name);
});

test('tells the kind of a sound by its address, then by its type', () => {
  expect(audioExt('https://a.example/listen', 'audio/x-m4a')).toBe('.m4a');
  expect(audioExt('https://a.example/1.MP3?x=.wav', null)).toBe('.mp3');
});
