export type MediaKind = 'video' | 'audio' | 'subtitle' | 'image' | 'archive';

const EXTENSIONS: Readonly<Record<MediaKind, string>> = {
  video: 'mp4 m4v mkv webm mov avi wmv flv rmvb rm ts m2ts mts mpg mpeg vob',
  audio: 'mp3 m4a aac flac ogg oga opus wav',
  subtitle: 'srt ass ssa vtt',
  image: 'jpg jpeg png webp',
  archive: 'zip rar 7z',
};

const KINDS = new Map(
  (Object.keys(EXTENSIONS) as MediaKind[]).flatMap((kind) =>
    EXTENSIONS[kind].split(' ').map((extension) => [extension, kind] as const),
  ),
);

/** What a file is, by its last extension. */
export function kindOf(name: string): MediaKind | null {
  const dot = name.lastIndexOf('.');
  return dot > 0 ? (KINDS.get(name.slice(dot + 1).toLowerCase()) ?? null) : null;
}

/** Subtitles and lyrics in a format that nothing here reads. */
export const isOtherSubtitle = (name: string): boolean =>
  /\.(?:lrc|sbv|ttml|dfxp|smi|sami|sub|idx|sup|stl)$/i.test(name);

/** A film, or a recording to listen to. */
export const isMediaFile = (name: string): boolean =>
  ['video', 'audio'].includes(kindOf(name) ?? '');

/** The name without its last extension. */
export function stemOf(name: string): string {
  const dot = name.lastIndexOf('.');
  return (dot > 0 ? name.slice(0, dot) : name).normalize('NFC');
}

/** The folder part of a path joined by "/", empty at the top. */
export const folderOf = (path: string) =>
  path.slice(0, Math.max(path.lastIndexOf('/'), 0)).normalize('NFC');

export const spansFolders = (paths: readonly string[]) => new Set(paths.map(folderOf)).size > 1;

export const isCoverName = (name: string) =>
  /(?<![a-z])(?:cover|folder|front|poster)(?![a-z])|封面|表紙/.test(stemOf(name).toLowerCase());

const SYSTEM_FOLDERS = ['$recycle.bin', 'system volume information'];

/** Files and folders that are nobody's films. */
export const isHiddenName = (name: string): boolean =>
  name.startsWith('.') || SYSTEM_FOLDERS.includes(name.toLowerCase());
