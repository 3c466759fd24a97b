import type { Bridge } from '../../../../src/bridge/channels';
import type { Cue } from '../../../../src/core/cue';
import { parseSrt, parseVtt } from '../../../../src/core/subtitles';

export interface PlayerHost {
  readonly reader: Pick<
    Bridge['reader'],
    'item' | 'listen' | 'savePosition' | 'onChanged' | 'onSubtitle'
  >;
  readonly fs: Pick<Bridge['fs'], 'read' | 'mediaUrl'>;
}

/** Sound on this machine, and the lines that tell its times in those of the standard recording. */
export interface PreparedCopy {
  readonly url: string;
  readonly cues: readonly Cue[];
}

export async function loadCues(
  files: PlayerHost['fs'],
  path: string | null,
): Promise<readonly Cue[]> {
  const ending = path?.toLowerCase().slice(-4) ?? '';
  const parse = { '.vtt': parseVtt, '.srt': parseSrt }[ending];
  if (!path || !parse) return [];
  const file = await files.read(path);
  return file.ok ? parse(new TextDecoder().decode(file.value)) : [];
}

/** Null where the episode was not prepared, or, unless any will do, only for other times. */
export async function findPreparedCopy(
  { reader, fs }: PlayerHost,
  itemKey: string,
  isAnyGood = false,
): Promise<PreparedCopy | null> {
  const files = await reader.listen(itemKey, isAnyGood);
  if (!files?.audio) return null;
  const address = await fs.mediaUrl(files.audio);
  if (!address.ok) return null;
  return { url: address.value, cues: await loadCues(fs, files.sub) };
}
