import type { Episode } from '../../../src/core/episode';
import type { MediaPlayer, SourceAdapter } from './sourceAdapter';

/** What a study session hears of a source. */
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

/** Brings what a source shows to the study session that began last. */
export interface StudyFeed {
  /** Whoever studies at the moment. */
  tell(): Listeners;
  /** For one session. */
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
      let isStopped = false;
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
          if (isStopped) return;
          session = own;
          onStart(own);
        },
        stop() {
          isStopped = true;
          if (session === own) session = DEAF;
        },
        reload() {
          if (!isStopped) onReload();
        },
      };
    },
  };
}
