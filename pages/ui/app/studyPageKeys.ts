import type { Navigation } from '../frame';
import { isModalOpen } from '../kit';
import { type AppHost, bindPlayerKeys, keyedPlayerOf } from '../session';
import type { StudyStore } from '../stores/study';
import { leaveByEscape } from './escapeLeavesStudy';

export interface StudyPageKeys {
  /** The study goes by its keys in a child window too. Returns its undo. */
  listenTo(child: Window): () => void;
}

/** The keys of the player, and Escape. */
export function bindStudyPageKeys({
  navigation,
  store,
  host,
}: {
  readonly navigation: Navigation;
  readonly store: StudyStore;
  readonly host: Pick<AppHost, 'emit' | 'listenTo'>;
}): StudyPageKeys {
  const media = () => navigation.get().page.media ?? null;
  const isActive = () => media() !== null && !isModalOpen();
  const keyed = keyedPlayerOf(media);
  const player = {
    ...keyed,
    togglePlay() {
      keyed.togglePlay();
      // Whoever plays on has read the word's card.
      if (media()?.paused === false) host.emit.cardClose();
    },
  };
  bindPlayerKeys(window, player, isActive);

  leaveByEscape({ navigation, store, host, isActive });

  return {
    listenTo(child) {
      const undo = [host.listenTo(child), bindPlayerKeys(child, player, isActive)];
      return () => {
        for (const each of undo) each();
      };
    },
  };
}
