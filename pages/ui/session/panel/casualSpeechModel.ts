/*
 * Holds which episode the list of expressions is about, how far it was played, and the scope and
 * category chosen. The lines are not filtered here; readers of the store do that.
 */
import { CASUAL_SPEECH_AT_FIRST } from '../../../../src/settings/allDefaults';
import { createObservable } from '../../../../src/state/observable';
import { episodeKeyOf } from '../../../../src/studyRecords';
import type { CasualSpeechModel, CasualSpeechState, LineTarget } from '../../stores/study';

/** The expressions of the whole episode, or only of what was played already. */
export function createCasualSpeechModel(events: {
  onPlay(target: LineTarget): void;
}): CasualSpeechModel {
  const { get, subscribe, patch } = createObservable<CasualSpeechState>({
    episode: null,
    seen: 0,
    ...CASUAL_SPEECH_AT_FIRST,
  });
  const shownKey = () => {
    const { episode } = get();
    return episode && episodeKeyOf(episode);
  };

  return {
    store: { get, subscribe },
    setEpisode(episode) {
      // The same episode may be set again, for instance with more lines, and keeps its position.
      // Another one starts at 0.
      const isSame = episode !== null && episodeKeyOf(episode) === shownKey();
      patch({ episode, ...(!isSame && { seen: 0 }) });
    },
    setSeen(episodeKey, seen) {
      // A position that was loaded for an episode no longer shown is ignored.
      if (episodeKey === shownKey()) patch({ seen });
    },
    actions: {
      setScope: (scope) => patch({ scope }),
      setCat: (cat) => patch({ cat }),
      play: events.onPlay,
    },
  };
}
