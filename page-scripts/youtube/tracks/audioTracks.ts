import { isRecord } from '../../../src/outsideData/checks';
import { isTraditionalChinese } from '../../../src/outsideData/isTraditionalChinese';

/** The spoken languages of a video. */
export interface AudioInfo {
  /** Null when it can't be told which track is the original. */
  readonly original: string | null;
  readonly others: readonly string[];
}

export const NO_AUDIO: AudioInfo = { original: null, others: [] };

/** How the site's interface languages mark the original track. */
// no-i18n: names on the video site
const ORIGINAL_LABEL = /original|原始|原声|原聲|オリジナル|원본|оригинал/i;

/** One code for each script of Chinese; other codes stay as they are. */
export function normLang(code: string): string {
  const lower = code.toLowerCase();
  if (lower === 'ja-jp') return 'ja';
  if (lower.split('-', 1)[0] !== 'zh') return code;
  return isTraditionalChinese(code) ? 'zh-Hant' : 'zh-Hans';
}

export const langBase = (code: string): string => code.toLowerCase().split(/[-_]/, 1)[0] ?? '';

/** Joins what two sources say. The first one's original counts. */
export function mergeAudioInfo(first: AudioInfo, second: AudioInfo): AudioInfo {
  const original = first.original || second.original || null;
  const others = [...new Set([...first.others, ...second.others])];
  return {
    original,
    others: original ? others.filter((code) => langBase(code) !== langBase(original)) : others,
  };
}

/** What a track's `xtags` (base64url) say about its sound. */
export function xtagsAcont(xtags: unknown): 'dubbed' | 'original' | null {
  if (typeof xtags !== 'string' || !xtags) return null;
  // The `=` at its end may be written %3d, as in addresses.
  const plain = xtags.replace(/(?:=|%3d)+$/i, '');
  const base64 = plain.replaceAll('-', '+').replaceAll('_', '/');
  let tags: string;
  try {
    tags = atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, '='));
  } catch {
    return null;
  }
  if (!tags.includes('acont')) return null;
  if (tags.includes('dubbed')) return 'dubbed';
  return tags.includes('original') ? 'original' : null;
}

interface SoundTrack {
  readonly lang: string;
  readonly isDub: boolean;
  readonly isOriginal: boolean;
}

/** Dubs, and whatever else isn't the original's language. */
function othersThan(original: string | null, tracks: readonly SoundTrack[]): readonly string[] {
  const isOther = ({ lang }: SoundTrack) => langBase(lang) !== langBase(original ?? '');
  const others = tracks.filter((track) => (original ? isOther(track) : track.isDub));
  return [...new Set(others.map(({ lang }) => lang))];
}

/** Reads the sound tracks from the media formats of a player response. */
export function audioTracksOf(formats: unknown): AudioInfo {
  if (!Array.isArray(formats)) return NO_AUDIO;
  const tracks = formats.filter(isRecord).flatMap(({ audioTrack, xtags }): SoundTrack[] => {
    if (!isRecord(audioTrack) || typeof audioTrack.id !== 'string') return [];
    const { id, displayName, isAutoDubbed } = audioTrack;
    const content = xtagsAcont(xtags);
    const isDub = isAutoDubbed === true || content === 'dubbed';
    const isNamed = typeof displayName === 'string' && ORIGINAL_LABEL.test(displayName);
    const isOriginal = !isDub && (isNamed || content === 'original');
    return [{ lang: normLang(id.split('.', 1)[0] ?? ''), isDub, isOriginal }];
  });
  const undubbed = new Set(tracks.filter(({ isDub }) => !isDub).map(({ lang }) => lang));
  // What is not dubbed must be the original, when it is one language alone.
  const [only = null] = tracks.some(({ isDub }) => isDub) && undubbed.size === 1 ? undubbed : [];
  const original = tracks.find(({ isOriginal }) => isOriginal)?.lang ?? only;
  return { original, others: othersThan(original, tracks) };
}

const ORIGINAL = '4';
const DUBS = ['3', '10'];

/** Reads them from the caption list, whose ids end in the kind of the track. */
export function captionAudioTracksOf(audioTracks: unknown): AudioInfo {
  if (!Array.isArray(audioTracks)) return NO_AUDIO;
  const tracks = audioTracks.filter(isRecord).flatMap(({ audioTrackId }): SoundTrack[] => {
    const [, code, kind = ''] = String(audioTrackId ?? '').match(/^(.+)\.([^.]*)$/) ?? [];
    if (!code) return [];
    return [{ lang: normLang(code), isDub: DUBS.includes(kind), isOriginal: kind === ORIGINAL }];
  });
  // The mark of the original says nothing while there is nothing else.
  if (!tracks.some(({ isDub }) => isDub)) return NO_AUDIO;
  const original = tracks.find(({ isOriginal }) => isOriginal)?.lang ?? null;
  return { original, others: othersThan(original, tracks) };
}
