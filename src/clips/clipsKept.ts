// How much is kept of texts from elsewhere, and what goes when it gets too much.
import { newestFirst } from '../saved';
import type { Clip } from './clipRecords';

const MOST_CLIPS = 500;
const MOST_FROM_ONE_PLACE = 100;
/** Of what stands before a clip, and of what stands after it. */
export const CONTEXT_LENGTH = 32;

/** The oldest of too many. What is in a folder stays, and so does what was just added. */
function excessOf(clips: readonly Clip[], most: number, added: ReadonlySet<Clip>) {
  const loose = newestFirst(clips)
    .toReversed()
    .filter((clip) => clip.folderId === undefined && !added.has(clip));
  return new Set(loose.slice(0, Math.max(0, clips.length - most)));
}

/** A deleted folder can leave far too many clips. Each new one takes the place of one of them. */
export function clipsToKeep(before: readonly Clip[], added: ReadonlySet<Clip>): readonly Clip[] {
  let clips = [...before, ...added];
  for (const url of new Set([...added].map((clip) => clip.url))) {
    const isFromThere = (clip: Clip) => clip.url === url;
    const most = Math.max(MOST_FROM_ONE_PLACE, before.filter(isFromThere).length);
    const excess = excessOf(clips.filter(isFromThere), most, added);
    clips = clips.filter((clip) => !excess.has(clip));
  }
  const excess = excessOf(clips, Math.max(MOST_CLIPS, before.length), added);
  return clips.filter((clip) => !excess.has(clip));
}
