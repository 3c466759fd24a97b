import { localizeWith } from '../../i18n';
import { cleanName, trimSeparators } from './cleanNames';
import { episodeOfStem, foldDigits, isOnlyMarker } from './episodeNumber';
import { stemOf } from './fileKinds';

const isNumber = (text: string) => /^\d{1,3}$/.test(text);

/** Cuts the show's name off, unless that would cut through a word or a number. */
function withoutShowName(cleaned: string, show: string): string {
  if (!cleaned.toLowerCase().startsWith(show.toLowerCase())) return cleaned;
  const edge = cleaned.slice(0, show.length).slice(-1) + cleaned.charAt(show.length);
  if (/^(?:\p{L}\p{L}|\p{N}[\p{L}\p{N}])$/u.test(edge)) return cleaned;
  return trimSeparators(cleaned.slice(show.length));
}

/** The number that only the raw name tells, for example one in brackets. */
function numberLostByCleaning(stem: string, cleaned: string): number | null {
  const number = episodeOfStem(stem)?.episode ?? null;
  return number === episodeOfStem(cleaned)?.episode ? null : number;
}

/** Names the folder before the title, where there are several. */
function folderPrefix(folderPath: string | undefined): string {
  const folder = folderPath?.split('/').at(-1);
  return folder ? `${cleanName(folder) || folder} · ` : '';
}

/** The short label for lists under the show's name, in the language that the interface speaks then. */
export function episodeLabel(name: string, showName: string, folderPath?: string): () => string {
  const stem = stemOf(name);
  const cleaned = cleanName(stem);
  const rest = withoutShowName(cleaned, cleanName(showName));
  const lost = numberLostByCleaning(stem, cleaned);
  const digits = foldDigits(rest);
  const prefix = folderPrefix(folderPath);
  if (lost === null && !isNumber(digits)) return () => prefix + (rest || cleaned || stem || name);
  const n = lost ?? Number(digits);
  const after = lost !== null && rest ? ` ${rest}` : '';
  return () => `${prefix}${localizeWith('第 {n} 集', { n })}${after}`;
}

export const episodeDisplayTitle = (name: string, showName: string, folderPath?: string): string =>
  episodeLabel(name, showName, folderPath)();

// no-i18n: stored with the episode, so it stays as it is in every interface language
/** The title that stands alone. */
export function episodeFullTitle(name: string, showName: string, folderPath?: string): string {
  const stem = stemOf(name);
  const cleaned = cleanName(stem);
  const show = cleanName(showName);
  const lost = numberLostByCleaning(stem, cleaned);

  function title() {
    if (lost !== null) return `${cleaned || show} 第 ${lost} 集`.trim();
    if (!cleaned) return stem || name;
    const digits = foldDigits(cleaned);
    const label = isNumber(digits) ? `第 ${Number(digits)} 集` : cleaned;
    return show && isOnlyMarker(cleaned) ? `${show} ${label}` : label;
  }
  return folderPrefix(folderPath) + title();
}
