/** The spoken languages of a video. */
export interface AudioInfo {
  /** Null when it can't be told which track is the original. */
  readonly original: string | null;
  readonly others: readonly string[];
}

/** How the site's interface languages mark the original track. */
// no-i18n: names on the video site
export const ORIGINAL_LABEL = /original|原始|原声|原聲|オリジナル|원본|оригинал/i;

/** One code for each script of Chinese; other codes stay as they are. */
export function normLang(code: string): string {
  const lower = code.toLowerCase();
  if (lower === 'ja-jp') return 'ja';
  const [language, ...pieces] = lower.split('-');
  if (language !== 'zh') return code;
  if (pieces.includes('hans')) return 'zh-Hans';
  const isTraditional = ['hant', 'tw', 'hk', 'mo'].some((piece) => pieces.includes(piece));
  return isTraditional ? 'zh-Hant' : 'zh-Hans';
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
  const base64 = xtags.replaceAll('-', '+').replaceAll('_', '/');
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
