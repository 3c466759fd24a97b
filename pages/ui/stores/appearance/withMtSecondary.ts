import type { Episode } from '../../../../src/core/episode';
import type { AppearanceSettings } from './appearance';

interface EpisodeSource {
  onEpisode(listener: (episode: Episode) => void): unknown;
}

/**
 * The same source of episodes, but without their second subtitles while the learner wants a
 * machine's translation in their place.
 */
export function withMtSecondary<Source extends EpisodeSource>(
  source: Source,
  appearance: { get(): Pick<AppearanceSettings, 'subZh'> },
): Source {
  return {
    ...source,
    onEpisode: (listener: (episode: Episode) => void) =>
      source.onEpisode((episode) =>
        listener(appearance.get().subZh === 'mt' ? { ...episode, secondary: null } : episode),
      ),
  };
}
