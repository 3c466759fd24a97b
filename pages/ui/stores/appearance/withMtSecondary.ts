import type { Episode } from '../../../../src/core/episode';
import type { AppearanceSettings } from '../../../../src/settings/defaultSettings';
import type { Observable } from '../../../../src/state/observable';

interface EpisodeSource {
  onEpisode(listener: (episode: Episode) => void): unknown;
  onClear(listener: () => void): unknown;
  stop(): void;
}

/**
 * The same source of episodes, but without their second subtitles while the learner wants a
 * machine's translation in their place. After a change of mind the episode comes again.
 */
export function withMtSecondary<Source extends EpisodeSource>(
  source: Source,
  appearance: Observable<Pick<AppearanceSettings, 'subZh'>>,
): Source {
  let hear = (_: Episode) => {};
  let latest: Episode | null = null;
  let subZh = appearance.get().subZh;
  function tell() {
    subZh = appearance.get().subZh;
    if (latest) hear(subZh === 'mt' ? { ...latest, secondary: null } : latest);
  }
  const unwatch = appearance.subscribe(() => {
    if (appearance.get().subZh !== subZh) tell();
  });
  return {
    ...source,
    onEpisode(listener: typeof hear) {
      hear = listener;
      source.onEpisode((episode) => {
        latest = episode;
        tell();
      });
    },
    onClear(listener: () => void) {
      source.onClear(() => {
        latest = null;
        listener();
      });
    },
    stop() {
      unwatch();
      source.stop();
    },
  };
}
