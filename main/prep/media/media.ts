import { findSoundIn } from '../../../src/local/soundTracks';
import { isRecord, isText } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import type { MediaStream, Probed } from '../../../src/reader/records';
import { atomically } from './atomically';
import { run } from './run';
import type { Sidecars } from './sidecars';

export interface Media {
  probe(file: string, signal?: AbortSignal): Promise<Probed>;
  /** Puts an MP3 stream unchanged into an MP4, in which places are found exactly. */
  remux(from: string, to: string, signal?: AbortSignal): Promise<void>;
  /** 16 kHz, one channel: what recognisers hear. `track` counts the sound tracks of a film. */
  toWav(from: string, to: string, signal?: AbortSignal, track?: number): Promise<void>;
  /** Keeps the picture and makes a sound track playable. Tells how many milliseconds are done. */
  fixAudio(
    from: string,
    to: string,
    onMs: (ms: number) => void,
    signal: AbortSignal,
    track: number,
  ): Promise<void>;
}

const QUIET = ['-v', 'error'];
/** Enough for long films on slow disks, of which little is read until then. */
const ANSWER_MS = 300_000;
/**
 * All kinds of sound and film that we open. Others are lists that name further files: an "episode" of
 * that kind would bring in whatever lies on this disk.
 */
const CONTAINERS = [
  ...['mp3', 'mov', 'aac', 'ogg', 'wav', 'flac', 'matroska'],
  ...['mpegts', 'avi', 'asf', 'flv', 'rm', 'mpeg', 'mpegvideo'],
];
const readFrom = (file: string) => ['-format_whitelist', CONTAINERS.join(), '-i', file];

/** A file of nothing but zeros, or of noise, is still an MP3 by its name. */
const isRecognised = ({ sample_rate: rate }: Readonly<Record<string, unknown>>) => rate !== '0';

function readStream({
  tags,
  sample_rate,
  ...stream
}: Readonly<Record<string, unknown>>): MediaStream {
  const language = isRecord(tags) ? tags.language : undefined;
  return { ...stream, ...(isText(language) && language !== 'und' && { language }) };
}

function readProbe(text: string): Probed {
  const answer = parseJson(text);
  const { format, streams } = isRecord(answer) ? answer : {};
  const seconds = isRecord(format) ? Number(format.duration) : Number.NaN;
  return {
    durationMs: Number.isFinite(seconds) ? Math.round(seconds * 1000) : 0,
    streams: Array.isArray(streams)
      ? streams.filter(isRecord).filter(isRecognised).map(readStream)
      : [],
  };
}

export function createMedia({ bin }: Sidecars): Media {
  const convert = (
    from: string,
    to: string,
    args: readonly string[],
    signal?: AbortSignal,
    onOutput?: (text: string) => void,
  ) =>
    atomically(to, (draft) =>
      run(bin('ffmpeg'), {
        args: ['-y', ...QUIET, ...PROGRESS, ...readFrom(from), ...args, draft],
        signal,
        answerMs: ANSWER_MS,
        onOutput,
      }),
    );

  return {
    async probe(file, signal) {
      const shown = 'format=duration:stream=codec_type,codec_name,sample_rate:stream_tags=language';
      const args = [...QUIET, '-show_entries', shown, '-of', 'json', ...readFrom(file)];
      return readProbe(await run(bin('ffprobe'), { args, signal, answerMs: ANSWER_MS }));
    },
    remux: (from, to, signal) => convert(from, to, REMUX, signal),
    toWav: (from, to, signal, track = 0) =>
      convert(from, to, [...soundTrack(track), ...TO_WAV], signal),
    fixAudio: (from, to, onMs, signal, track) =>
      convert(from, to, [...PICTURE, ...soundTrack(track), ...FIX_AUDIO], signal, (text) => {
        for (const [, us] of text.matchAll(/out_time_us=(\d+)/g)) onMs(Number(us) / 1000);
      }),
  };
}

const PROGRESS = ['-nostats', '-progress', 'pipe:1'];
const PICTURE = ['-map', '0:v:0'];
const soundTrack = (track: number) => ['-map', `0:a:${track}`];
const INDEX_FIRST = ['-movflags', '+faststart'];
// Chapters would become a track of their own.
const REMUX = [
  ...[...soundTrack(0), '-map_chapters', '-1', '-c:a', 'copy', ...INDEX_FIRST],
  // No standard knows MP4 files of 8 or 11 kHz, which many talks have. Players do.
  ...['-strict', 'unofficial'],
];
const FIX_AUDIO = ['-c:v', 'copy', '-c:a', 'aac', '-b:a', '192k', ...INDEX_FIRST];
const TO_WAV = [
  // Long show notes in the tags would push the sound far back in the file.
  ...['-map_metadata', '-1'],
  // Whatever cannot be heard still takes its time in a player: a picture inside glued files, or the
  // moments of a film before its sound begins.
  ...['-af', 'aresample=async=1:first_pts=0'],
  // No WAV holds much more. By its times a small hostile file lasts for years, and would fill the disk.
  ...['-t', '36:00:00'],
  ...['-ar', '16000', '-ac', '1', '-c:a', 'pcm_s16le'],
];

/**
 * Which sound track of a film is in a language. The first, where the film names none or nothing here
 * can tell.
 */
export async function soundTrackIn(
  { probe }: Pick<Media, 'probe'>,
  file: string,
  lang: string,
  signal?: AbortSignal,
): Promise<number> {
  const { streams } = await probe(file, signal).catch(() => ({ streams: [] }));
  return Math.max(0, findSoundIn(streams, lang));
}
