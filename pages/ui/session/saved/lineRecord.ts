import { type Cue, cueSentence } from '../../../../src/core/cue';
import type { Episode } from '../../../../src/core/episode';
import { findSavedLine } from '../../../../src/core/findSavedLine';
import { refTimeOf } from '../../../../src/core/referenceTime';
import type { LineToKeep, SavedLine } from '../../../../src/saved';
import { isJapanese } from '../../../../src/settings/languagesToStudy';
import type { Study } from '../study';

/** The language of a line, as it is kept with it: Japanese goes without saying. */
export const keptLangOf = ({ pack }: Pick<Study, 'pack'>): Pick<SavedLine, 'lang'> => {
  const { id: lang } = pack();
  return isJapanese(lang) ? {} : { lang };
};

/** A line as the stores of saved and hard lines keep it. */
export function lineRecordOf(
  { config, pack }: Pick<Study, 'config' | 'pack'>,
  { id: episodeId, title }: Episode,
  cue: Cue,
): LineToKeep {
  return {
    platform: config.platform,
    episodeId,
    title,
    index: cue.index,
    begin: refTimeOf(cue),
    text: cueSentence(cue),
    ...keptLangOf({ pack }),
  };
}

/** Those of the lines that this episode still has, by the index of their cue. */
export function linesByCue<Line extends SavedLine>(
  lines: readonly Line[],
  platform: string,
  episode: Episode,
): ReadonlyMap<number, Line> {
  const places = lines
    .filter((line) => line.platform === platform && line.episodeId === episode.id)
    .map((line) => [findSavedLine(episode, line), line] as const)
    .filter(([index]) => index >= 0);
  return new Map(places.sort(([a], [b]) => a - b));
}
