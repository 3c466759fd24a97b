import { useEffect, useMemo } from 'react';
import { useObservable } from '../../../kit';
import { type EpisodeExpressions, expressionsOfEpisode } from '../../../session';
import type { CasualSpeechModel, CasualSpeechState } from '../../../stores/study';

const NO_LINES: NonNullable<CasualSpeechState['episode']>['lines'] = [];

/** The expressions to list. A category that has none any more gives way to all of them. */
export function useExpressions({ store, actions }: CasualSpeechModel): EpisodeExpressions {
  const { episode, seen, scope, cat } = useObservable(store);
  const lines = episode?.lines ?? NO_LINES;
  // Only another line makes another book, not every moment.
  const played = lines.reduce(
    (last, { begin }) => (begin <= seen ? Math.max(last, begin) : last),
    -1,
  );
  const groups = useMemo(() => {
    const wanted = expressionsOfEpisode(lines, { seen: played, scope, cat });
    return cat === 'all' || wanted.counts.has(cat)
      ? wanted
      : expressionsOfEpisode(lines, { seen: played, scope, cat: 'all' });
  }, [lines, played, scope, cat]);

  const isGone = cat !== 'all' && !groups.counts.has(cat);
  useEffect(() => {
    if (isGone) actions.setCat('all');
  }, [isGone, actions]);
  return groups;
}
