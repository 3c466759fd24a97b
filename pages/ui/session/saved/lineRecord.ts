import type { Cue } from '../../../../src/core/cue';
import type { Episode } from '../../../../src/core/episode';
import { refTimeOf } from '../../../../src/core/referenceTime';
import { cueSentence, findSavedCue } from '../../../../src/core/savedCue';
import type { LineToKeep, SavedLine } from '../../../../src/saved';
import { isJapanese } from '../../../../src/settings/langPacks';
import type { Study } from '../study';

/** A line as the stores of saved and hard lines keep it. */
export function lineRecordOf(
  { config, pack }: Pick<Study, 'config' | 'pack'>,
  { id: episodeId, title }: Episode,
  cue: Cue,
): LineToKeep {
  const { id: lang } = pack();
  return {
    platform: config.platform,
    episodeId,
    title,
    index: cue.index,
    begin: refTimeOf(cue),
    text: cueSentence(cue),
    ...(!isJapanese(lang) && { lang }),
  };
}

/** Where those of the lines that belong to this episode are now, in the order of the episode. */
export function placesOf(
  lines: readonly SavedLine[],
  platform: string,
  { id, primary }: Episode,
): readonly number[] {
  const places = lines
    .filter((line) => line.platform === platform && line.episodeId === id)
    .map((line) => findSavedCue(primary.cues, line))
    .filter((index) => index >= 0);
  return [...new Set(places)].sort((a, b) => a - b);
}
