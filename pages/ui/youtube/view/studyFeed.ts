import type { Episode } from '../../../../src/core/episode';
import type { MediaPlayer, SourceAdapter } from '../../session';

/** What a study session hears of the video. */
interface Listeners {
  episode(episode: Episode): void;
  status(text: string): void;
  notice(text: string): void;
  clear(): void;
  absent(): void;
  ad(on: boolean): void;
}

const DEAF: Listeners = {
  episode: () => {},
  status: () => {},
  notice: () => {},
  clear: () => {},
  absent: () => {},
  ad: () => {},
};

/** Brings what the view shows to the study session that began last. */
export interface StudyFeed {
  /** Whoever studies at the moment. */
  tell(): Listeners;
  createAdapter(options: {
    /** Tells the listeners what is there already. */
    readonly onStart: (listeners: Listeners) => void;
    readonly onReload: () => void;
  }): SourceAdapter;
}

export function createStudyFeed(player: MediaPlayer): StudyFeed {
  let session = DEAF;
  return {
    tell: () => session,
    createAdapter({ onStart, onReload }) {
      const own = { ...DEAF };
      return {
        player,
        onEpisode(listener) {
          own.episode = listener;
        },
        onStatus(listener) {
          own.status = listener;
        },
        onNotice(listener) {
          own.notice = listener;
        },
        onClear(listener) {
          own.clear = listener;
        },
        onAbsent(listener) {
          own.absent = () => listener('');
        },
        onAd(listener) {
          own.ad = (on) => listener(on, null);
        },
        start() {
          session = own;
          onStart(own);
        },
        stop() {
          if (session === own) session = DEAF;
        },
        reload: onReload,
      };
    },
  };
}
