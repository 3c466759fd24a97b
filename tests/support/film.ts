// A small film for tests, made where it is needed.
import { spawnSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { setTimeout as delay } from 'node:timers/promises';
import type { Page } from 'playwright-core';

interface FilmOptions {
  readonly seconds?: number;
  readonly framesPerSecond?: number;
  /** `ac3` is one that browsers don't play. */
  readonly sound?: 'aac' | 'ac3';
  /** A sound track for each, as films name them. */
  readonly languages?: readonly string[];
  /** What its clock says at its beginning, in seconds. */
  readonly beginsAt?: number;
}

function make(path: string, args: readonly string[]): void {
  const { status, stderr } = spawnSync('ffmpeg', ['-v', 'error', '-y', ...args, path]);
  if (status !== 0) throw new Error(`ffmpeg could not make ${path}:\n${stderr}`);
}

/** A moving test picture with a tone. The name's extension chooses the container. */
export function makeFilm(
  path: string,
  {
    seconds = 40,
    framesPerSecond = 10,
    sound = 'aac',
    languages = ['und'],
    beginsAt = 0,
  }: FilmOptions = {},
): void {
  const source = ['-f', 'lavfi', '-i'];
  make(path, [
    ...['-t', `${seconds}`],
    ...[
      ...source,
      `testsrc2=size=320x180:rate=${framesPerSecond}`,
      ...source,
      'sine=frequency=330',
    ],
    ...['-c:v', 'libx264', '-preset', 'ultrafast', '-pix_fmt', 'yuv420p', '-g', '10'],
    ...['-c:a', sound, '-t', `${seconds}`, '-map', '0', '-output_ts_offset', `${beginsAt}`],
    ...languages.flatMap((language, at) => [
      ...['-map', '1', `-metadata:s:a:${at}`, `language=${language}`],
    ]),
  ]);
}

/** A tone. */
export function makeSound(path: string, seconds: number): void {
  make(path, ['-f', 'lavfi', '-i', `sine=frequency=330:duration=${seconds}`]);
}

const timeText = (seconds: number) =>
  `${new Date(seconds * 1000).toISOString().slice(11, 23).replace('.', ',')}`;

/** Seconds. The pauses between the lines give a busy machine time to stop in. */
export const LINE_EVERY = 4;
export const LINE_LENGTH = 1.5;

export function writeSubtitles(path: string, lines: readonly string[]): void {
  const blocks = lines.map(
    (line, index) =>
      `${index + 1}\n${timeText(index * LINE_EVERY)} --> ${timeText(index * LINE_EVERY + LINE_LENGTH)}\n${line}\n`,
  );
  writeFileSync(path, blocks.join('\n'));
}

/** Stops the film that is studied at a second, however far it has come by itself. */
export async function stopFilm(page: Page, seconds: number): Promise<void> {
  await page.waitForFunction(() => {
    const film = document.querySelector('video');
    // Until it has its first picture, it is still sent to where the learner stopped.
    return film && film.readyState > 1 && (!film.paused || film.ended);
  });
  await page.evaluate((seconds) => {
    const film = document.querySelector('video');
    film?.pause();
    if (film) film.currentTime = seconds;
  }, seconds);
}

/** Drops files of this machine on the middle of a page, as a user does. */
export async function dropFiles(page: Page, files: readonly string[]): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const { width = 800, height = 600 } = page.viewportSize() ?? {};
  const data = { items: [], files: [...files], dragOperationsMask: 1 };
  const drop = await page.evaluateHandle(() => {
    const drop = { isHeard: false };
    addEventListener('drop', () => Object.assign(drop, { isHeard: true }), true);
    return drop;
  });
  // A busy page may agree too late: then the browser takes the files away again.
  do {
    for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
      await session.send('Input.dispatchDragEvent', { type, x: width / 2, y: height / 2, data });
      await delay(50);
    }
  } while (!(await drop.evaluate(({ isHeard }) => isHeard)));
  await session.detach();
}
