// Makes the short film that the first start lists, with its subtitles: `npm run film`. Debian's
// open-jtalk speaks (with open-jtalk-mecab-naist-jdic and hts-voice-nitech-jp-atr503-m001), ffmpeg
// puts picture and sound together.
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { openBrowserPage } from '../fixtures/browser';
import { EVENING_PICTURE } from '../pages/ui/gallery/study/eveningPicture';
import type { Cue } from '../src/core/cue';
import { cuesToSrt } from '../src/core/subtitles';

const DICTIONARY = '/var/lib/mecab/dic/open-jtalk/naist-jdic';
const VOICE = '/usr/share/hts-voice/nitech-jp-atr503-m001/nitech_jp_atr503_m001.htsvoice';
const NAME = '夕方の港';
/**
 * NAME serves as the folder here and as the stem of the film and subtitle files. The URL
 * percent-encodes its Japanese characters, and fileURLToPath turns them back into a plain path.
 */
const TARGET = fileURLToPath(new URL(`../fixtures/films/${NAME}/`, import.meta.url));

/** One voice for both: he speaks as it is, she higher and with a smaller head. */
const SPEAKERS = {
  he: ['-fm', '-1', '-r', '1.02'],
  she: ['-fm', '7', '-a', '0.5', '-r', '1.05'],
} as const;

/**
 * Only `ja` is spoken; `zh` and `en` appear in subtitles alone, at the times of the Japanese
 * voice.
 */
interface Line {
  readonly who: keyof typeof SPEAKERS;
  readonly ja: string;
  readonly zh: string;
  readonly en: string;
  /** Seconds of silence before it. */
  readonly after: number;
}

/**
 * In the order of the film. A line's position also names its WAV file, numbers its cue and finds
 * its translations.
 */
const LINES: readonly Line[] = [
  {
    who: 'he',
    ja: 'ごめん、待った？',
    zh: '抱歉，等很久了？',
    en: 'Sorry, have you been waiting?',
    after: 1.5,
  },
  {
    who: 'she',
    ja: 'ううん、今来たとこ。',
    zh: '没有，我也刚到。',
    en: 'No, I just got here.',
    after: 0.6,
  },
  {
    who: 'he',
    ja: 'わあ、めっちゃきれいじゃん。',
    zh: '哇，好漂亮啊。',
    en: "Wow, it's so beautiful.",
    after: 0.9,
  },
  {
    who: 'she',
    ja: 'でしょ？夕日、もうすぐ沈んじゃうよ。',
    zh: '是吧？夕阳马上就要落下去了。',
    en: "Isn't it? The sun's about to go down.",
    after: 0.6,
  },
  {
    who: 'he',
    ja: '写真撮っとこうかな。',
    zh: '要不先拍张照吧。',
    en: 'Maybe I should take a photo.',
    after: 0.8,
  },
  {
    who: 'she',
    ja: '船、六時に出るんだけど、切符買った？',
    zh: '船六点开，票买了吗？',
    en: 'The ferry leaves at six. Did you get a ticket?',
    after: 1.2,
  },
  {
    who: 'he',
    ja: 'え、まじで？まだ買ってない。',
    zh: '诶，真的？我还没买。',
    en: "Oh, seriously? I haven't yet.",
    after: 0.5,
  },
  {
    who: 'she',
    ja: '大丈夫、二人分買っといたから。',
    zh: '没事，两个人的我都买好了。',
    en: "It's fine, I got tickets for both of us.",
    after: 0.6,
  },
  {
    who: 'he',
    ja: '助かる！今度、ご飯おごるよ。',
    zh: '帮大忙了！下次我请你吃饭。',
    en: "You're a lifesaver! Dinner's on me next time.",
    after: 0.6,
  },
  {
    who: 'she',
    ja: 'ほんとに？この前もそう言ってたけど。',
    zh: '真的？你上次也是这么说的。',
    en: 'Really? You said that last time, too.',
    after: 0.7,
  },
  { who: 'he', ja: 'あれ、そうだっけ？', zh: '咦，是吗？', en: 'Huh, did I?', after: 0.8 },
  {
    who: 'she',
    ja: 'ほら、急がなきゃ。船、行っちゃうよ！',
    zh: '快，得赶紧了。船要开走了！',
    en: "Come on, we have to hurry. The ferry's leaving!",
    after: 0.7,
  },
];
/**
 * How long the picture stays after the last voice has ended.
 */
const LAST_SECONDS = 2;

interface Spoken {
  readonly file: string;
  /** Seconds in the file. */
  readonly begin: number;
  /**
   * Where the last sound ends, which leaves out the silence that closes the recording.
   */
  readonly end: number;
}

/** The trace has a row for each sound, with its times in tenths of a microsecond. */
function soundTimes(trace: string) {
  // Only rows with two times and a sound between `-` and `+` match, so the rest of the trace is
  // passed over. A time of 3100000 becomes 0.31 seconds. Silence marked `sil` is dropped, so the
  // first and last rows left bound the voice.
  const sounds = [...trace.matchAll(/^(\d+) (\d+) \S+\^\S+?-(\w+)\+/gm)]
    .map(([, begin, end, sound]) => ({ begin: Number(begin) / 1e7, end: Number(end) / 1e7, sound }))
    .filter(({ sound }) => sound !== 'sil');
  return { begin: sounds[0]?.begin ?? 0, end: sounds.at(-1)?.end ?? 0 };
}

function speak({ ja, who }: Line, file: string): Spoken {
  const trace = `${file}.txt`;
  // This waits for the program and throws when it fails, so the trace is complete when it is read
  // below. The subtitles keep the commas, since only the input loses them.
  execFileSync(
    'open_jtalk',
    ['-x', DICTIONARY, '-m', VOICE, ...SPEAKERS[who], '-ow', file, '-ot', trace],
    // A comma would be a long pause, and friends make none.
    { input: ja.replaceAll('、', '') },
  );
  return { file, ...soundTimes(readFileSync(trace, 'utf8')) };
}

/** The film's picture, and a small one for lists. */
async function paint(file: string, cover: string) {
  const { page, close } = await openBrowserPage('', '');
  for (const [path, width, height] of [
    [file, 1280, 720],
    [cover, 320, 320],
  ] as const) {
    await page.setViewportSize({ width, height });
    await page.setContent(`<style>
      body { margin: 0 }
      img { display: block; width: ${width}px; height: ${height}px; object-fit: cover }
    </style><img src="${EVENING_PICTURE}">`);
    // The ending of the path decides the format: PNG for the film's picture, JPEG for the cover.
    await page.screenshot({ path });
  }
  await close();
}

const folder = mkdtempSync(join(tmpdir(), 'tessaline-film-'));
mkdirSync(TARGET, { recursive: true });
/**
 * Seconds into the film at which the latest voice ends.
 */
let now = 0;
const cues: Cue[] = [];
/**
 * Each line starts from where the one before ended, so they must be handled in order. If the first
 * voice lies at 0.3 to 1.4 in its file, it begins at 1.5 in the film and `now` becomes 2.6; the
 * second, 0.6 later, begins at 3.2.
 */
const spoken = LINES.map((line, index) => {
  const voice = speak(line, join(folder, `${index}.wav`));
  const begin = now + line.after;
  now = begin + voice.end - voice.begin;
  const inMs = (seconds: number) => Math.round(seconds * 1000);
  // The subtitle stays 0.2 seconds longer than the voice. The shortest pause in LINES is 0.5, so
  // it is gone before the next one comes.
  cues.push({ index, begin: inMs(begin), end: inMs(now + 0.2), text: line.ja, ruby: [] });
  return { ...voice, at: inMs(begin) };
});

const picture = join(folder, 'picture.png');
await paint(picture, join(TARGET, 'cover.jpg'));
/**
 * Input 0 is the picture, so the voices count from 1. Each is cut to its sounds, and its clock is
 * set back to zero before the delay in milliseconds moves it to its place.
 */
const parts = spoken.map(
  ({ begin, end, at }, index) =>
    `[${index + 1}]atrim=${begin}:${end + 0.05},asetpts=PTS-STARTPTS,adelay=${at}:all=1[${index}s]`,
);
/**
 * Without `normalize=0`, amix would turn each voice down for the number of inputs. apad goes on
 * with silence forever.
 */
const mix = `${spoken.map((_, index) => `[${index}s]`).join('')}amix=${spoken.length}:normalize=0,apad`;
// Picture and sound are both endless, so `-t` alone ends the film. With 5 frames a second, `-g 25`
// puts at most 5 seconds between key frames.
execFileSync('ffmpeg', [
  ...['-v', 'error', '-y', '-loop', '1', '-framerate', '5', '-i', picture],
  ...spoken.flatMap(({ file }) => ['-i', file]),
  ...['-filter_complex', `${parts.join(';')};${mix}[sound]`, '-map', '0:v', '-map', '[sound]'],
  ...['-c:v', 'libvpx-vp9', '-crf', '36', '-b:v', '0', '-g', '25', '-pix_fmt', 'yuv420p'],
  ...['-c:a', 'libopus', '-b:a', '32k', '-ac', '1'],
  // The same film every time.
  ...['-map_metadata', '-1', '-fflags', '+bitexact', '-t', `${now + LAST_SECONDS}`],
  join(TARGET, `${NAME}.webm`),
]);
writeFileSync(join(TARGET, `${NAME}.ja.srt`), cuesToSrt(cues));
for (const language of ['zh', 'en'] as const) {
  // Same times as the Japanese cues, only with other text.
  const translated = cues.map((cue, index) => ({ ...cue, text: LINES[index]?.[language] ?? '' }));
  writeFileSync(join(TARGET, `${NAME}.${language}.srt`), cuesToSrt(translated));
}
rmSync(folder, { recursive: true });
