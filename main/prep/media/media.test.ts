/*
 * Runs the real ffmpeg and ffprobe of this machine on small files made on the spot, so that the
 * arguments given to them are tested along with the code around them. One temporary folder holds
 * the links to both programs, the sources and the results, and one media object serves the tests
 * that convert. The programs have to be linked before the first test and the folder goes after the
 * last. As the folder is shared, each test keeps to file names that don't disturb the others.
 */
import { execFileSync } from 'node:child_process';
import {
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  truncateSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { makeFilm } from '../../../tests/support/film';
import { createAudioFixer } from './audioFixer';
import { createMedia, soundTrackIn } from './media';
import { run } from './run';
import { createSidecars } from './sidecars';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-media-'));
const inFolder = (name: string) => join(folder, name);
const programs = join(folder, 'programs');
const media = createMedia(createSidecars(programs, 'linux'));
/**
 * Runs inside the folder, so bare names are enough here, while the media object needs whole paths.
 * An existing file is overwritten, which lets a repeated test make its source again.
 */
const ffmpeg = (...args: string[]) =>
  execFileSync('ffmpeg', ['-v', 'error', '-y', ...args], { cwd: folder });

beforeAll(() => {
  mkdirSync(programs);
  for (const name of ['ffmpeg', 'ffprobe']) {
    symlinkSync(execFileSync('which', [name], { encoding: 'utf8' }).trim(), join(programs, name));
  }
});
afterAll(() => rmSync(folder, { recursive: true, force: true }));

test('the sound for recognisers keeps time with the playable file', async () => {
  // Two finished files glued together: a picture lies in the middle of the sound.
  const noise = ['-f', 'lavfi', '-i', 'anoisesrc=duration=3:amplitude=0.3', '-b:a', '128k'];
  ffmpeg(...noise, '-metadata', `comment=${'Show notes. '.repeat(900)}`, 'one.mp3');
  ffmpeg('-f', 'lavfi', '-i', 'testsrc2=size=900x900', '-frames:v', '1', 'cover.png');
  ffmpeg('-i', 'one.mp3', '-i', 'cover.png', '-map', '0:a', '-map', '1', '-c', 'copy', 'two.mp3');
  const parts = ['one.mp3', 'two.mp3'].map((name) => readFileSync(inFolder(name)));
  writeFileSync(inFolder('whole.mp3'), Buffer.concat(parts));

  await media.remux(inFolder('whole.mp3'), inFolder('whole.mp4'));
  await media.toWav(inFolder('whole.mp4'), inFolder('audio.wav'));
  const [playable, heard] = await Promise.all(
    ['whole.mp4', 'audio.wav'].map((name) => media.probe(inFolder(name))),
  );
  // The codec is still MP3, so the stream was copied and not converted. The sample rate is missing
  // because the probe drops it after its check.
  expect(playable?.streams).toEqual([{ codec_name: 'mp3', codec_type: 'audio' }]);
  // The two sounds last about 6000 ms together, and the rest is time that the picture takes up.
  // The WAV has to count it too, or whatever is said after the picture would be placed too early.
  expect(playable?.durationMs).toBeGreaterThan(6300);
  expect(Math.abs((playable?.durationMs ?? 0) - (heard?.durationMs ?? 0))).toBeLessThan(50);
  // The tag of 10,800 letters must not come along: the samples have to start within the first 100
  // bytes.
  expect(readFileSync(inFolder('audio.wav')).indexOf('data')).toBeLessThan(100);
});

test.each([
  {
    what: 'a playlist',
    text: '#EXTM3U\n#EXT-X-TARGETDURATION:2\n#EXTINF:2,\nprivate.mp3\n#EXT-X-ENDLIST\n',
  },
  { what: 'a list of parts', text: 'ffconcat version 1.0\nfile private.mp3\n' },
])('$what in the clothes of a sound brings in no other file', async ({ text }) => {
  // The file that the list names does exist, so the failure shows that the format is refused, not
  // that a part is missing.
  ffmpeg('-f', 'lavfi', '-i', 'sine=duration=2', 'private.mp3');
  writeFileSync(inFolder('episode.mp3'), text);
  await expect(media.probe(inFolder('episode.mp3'))).rejects.toThrow('退出码');
  await expect(media.toWav(inFolder('episode.mp3'), inFolder('heard.wav'))).rejects.toThrow(
    '退出码',
  );
});

test('what is said in a film is heard when the film says it', async () => {
  const picture = ['-f', 'lavfi', '-i', 'testsrc2=size=64x64:duration=4'];
  // The offset belongs to the input after it: the sound starts at 2 s and ends with the picture at
  // 4 s. Without silence in front the WAV would last only 2000 ms.
  ffmpeg(...picture, '-itsoffset', '2', '-f', 'lavfi', '-i', 'sine=duration=2', 'late.mkv');
  await media.toWav(inFolder('late.mkv'), inFolder('late.wav'));
  const { durationMs } = await media.probe(inFolder('late.wav'));
  expect(Math.abs(durationMs - 4000)).toBeLessThan(100);
});

test('a stopped program takes those along that it has started', async () => {
  const program = join(programs, 'parent');
  // The child in the background inherits the shell's output and would hold it open for 30 s if the
  // shell alone were stopped.
  writeFileSync(program, '#!/bin/sh\nsleep 30 &\nwait\n', { mode: 0o755 });
  const stop = new AbortController();
  const running = run(program, { args: [], signal: stop.signal, hasFamily: true });
  setTimeout(() => stop.abort(), 200);
  await expect(running).rejects.toThrow('stopped');
});

test('a program that says nothing for too long is ended, a busy one is not', async () => {
  const shell = (script: string) => run('sh', { args: ['-c', script], answerMs: 300 });
  await expect(shell('exec sleep 30')).rejects.toThrow('没有反应');
  // The silence of 600 ms is twice the limit, yet the program may finish, because it has already
  // answered once.
  await expect(shell('echo 1; sleep 0.6; echo 2')).resolves.toBe('1\n2\n');
});

test('a stopped or failed program leaves no half file, and says why', async () => {
  const stop = new AbortController();
  // Long enough that the stop after 100 ms should come in the middle of the work.
  ffmpeg('-f', 'lavfi', '-i', 'anullsrc=sample_rate=8000', '-t', '5000', 'silence.wav');
  const working = media.toWav(inFolder('silence.wav'), inFolder('long.wav'), stop.signal);
  setTimeout(() => stop.abort(), 100);
  await expect(working).rejects.toThrow('stopped');
  await expect(media.toWav(inFolder('none.mp3'), inFolder('none.wav'))).rejects.toThrow(
    /ffmpeg 退出码 \d+：.*No such file/s,
  );
  // The pattern also finds drafts, such as long.tmp.wav.
  expect(readdirSync(folder).filter((name) => /long.*wav|none/.test(name))).toEqual([]);
  await expect(run(join(programs, 'missing'), { args: [] })).rejects.toThrow('ENOENT');
});

test('a film whose sound browsers cannot play gets a copy with one, once', async () => {
  const films = inFolder('films');
  mkdirSync(films);
  // As long as names may be.
  const name = `${'港'.repeat(80)} Harbour`;
  // The name has 248 bytes, 80 times 3 and 8 more. With .tmp.mp4 behind the whole of it a draft
  // would have 256, one above the limit of 255, so this fails unless drafts shorten their names.
  const film = join(films, `${name}.mkv`);
  makeFilm(film, { seconds: 2, sound: 'ac3' });
  writeFileSync(join(films, `${name}.srt`), '');
  const granted: string[] = [];
  const percents: number[] = [];
  const fixer = createAudioFixer({
    media,
    dir: inFolder('fixed'),
    grant: (path) => void granted.push(path),
    onProgress: (percent) => percents.push(percent),
    onDone: () => {},
  });
  const [fixed, again] = await Promise.all([fixer.fix(film), fixer.fix(film)]);
  expect(again).toEqual(fixed);
  expect(fixed).toEqual({
    ok: true,
    paths: [expect.stringMatching(/fixed.*Harbour\.mp4$/), join(films, `${name}.srt`)],
  });
  const [copy = ''] = fixed.ok ? fixed.paths : [];
  const { streams } = await media.probe(copy);
  expect(streams.map(({ codec_name }) => codec_name)).toEqual(['h264', 'aac']);
  // The folder of the copy and the subtitle, once each. Two separate runs would have granted four
  // paths.
  expect(granted).toHaveLength(2);
  expect(percents.length).toBeGreaterThan(0);

  // Emptied in place, since the fixer's callback goes on pushing to this very array. It stays
  // empty when the whole copy is found and used again.
  percents.length = 0;
  expect(await fixer.fix(film)).toEqual(fixed);
  expect(percents).toEqual([]);
  expect(await fixer.fix(copy)).toEqual({ ok: false, reason: '这个文件的音轨（aac）转不了' });
  expect((await fixer.copiesOf(film, 'ja')).file).toBe(copy);

  // After a power cut the film itself plays, until it is converted again.
  truncateSync(copy, 5000);
  expect((await fixer.copiesOf(film, 'ja')).file).toBeNull();
  expect(await fixer.fix(film)).toEqual(fixed);
  expect((await fixer.copiesOf(film, 'ja')).file).toBe(copy);
});

test('of a film in two languages the studied one is converted and heard', async () => {
  const film = inFolder('dubbed.mkv');
  const dub = ['-f', 'lavfi', '-i', 'anullsrc'];
  const original = ['-f', 'lavfi', '-i', 'sine'];
  const languages = ['-metadata:s:a:0', 'language=ger', '-metadata:s:a:1', 'language=jpn'];
  // The first track is silent German, the second a Japanese tone. ffmpeg counts its TrueHD encoder
  // as experimental and wants the strict option for it.
  const sounds = ['-c:a:0', 'ac3', '-c:a:1', 'truehd', '-strict', '-2'];
  const all = ['-map', '0', '-map', '1', '-map', '2', '-t', '1', ...sounds, ...languages];
  ffmpeg('-f', 'lavfi', '-i', 'testsrc2=size=64x64', ...dub, ...original, ...all, film);

  const fixer = createAudioFixer({
    media,
    dir: inFolder('dubbed'),
    grant: () => {},
    onProgress: () => {},
    onDone: () => {},
  });
  const soundOf = async (file: string) => {
    const { streams } = await media.probe(file);
    return streams.flatMap(({ language }) => language ?? []);
  };
  for (const [lang, tag] of [
    ['ja', 'jpn'],
    ['de', 'ger'],
  ] as const) {
    // In the second round the folder already holds dubbed.1.mp4 for Japanese. German is track 0
    // and looks for dubbed.mp4, so it still finds nothing.
    expect((await fixer.copiesOf(film, lang)).file).toBeNull();
    await fixer.fix(film, lang);
    const { file } = await fixer.copiesOf(film, lang);
    expect(await soundOf(file ?? '')).toEqual([tag]);
  }

  const isHeard = async (lang: string) => {
    const wav = inFolder('dubbed.wav');
    await media.toWav(film, wav, undefined, await soundTrackIn(media, film, lang));
    return readFileSync(wav).subarray(100).some(Boolean);
  };
  // Only the Japanese track has samples other than zero. French is not in the film, so the first
  // track is taken, which is the silent one.
  expect([await isHeard('ja'), await isHeard('de'), await isHeard('fr')]).toEqual([
    true,
    false,
    false,
  ]);
});
