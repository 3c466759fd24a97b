import type { Bridge } from '../../../../src/bridge/channels';
import type { StoredItem } from '../../../../src/reader/records';
import { createObservable, type Observable } from '../../../../src/state/observable';

interface FilmSoundDeps {
  readonly reader: Pick<Bridge['reader'], 'fixAudio' | 'onFixProgress' | 'onAudio'>;
  readonly video: HTMLVideoElement;
  /** The episode that is studied, where it came from a subscription. */
  readonly item: Observable<StoredItem | null>;
  /** Opens the film again, with a sound that plays here. */
  readonly open: (paths: readonly string[]) => Promise<unknown>;
  readonly tell: (text: string) => void;
}

/** What the film's sound is waiting for; null while nothing is wrong with it. */
export interface FilmSound extends Observable<{ readonly waiting: string | null }> {
  /** Converts the sound, which this player can't play. */
  convert(): Promise<void>;
}

export function createFilmSound(deps: FilmSoundDeps): FilmSound {
  const { reader, video, item, open, tell } = deps;
  const state = createObservable<{ readonly waiting: string | null }>({ waiting: null });
  let converted: number | null = null;
  let arrived: { readonly key: string; readonly percent: number } | null = null;

  function follow() {
    const isMissing = arrived !== null && arrived.key === item.get()?.key && arrived.percent < 100;
    const isStuck = !video.paused && video.readyState < HTMLMediaElement.HAVE_FUTURE_DATA;
    if (converted !== null) state.patch({ waiting: `正在转音轨 ${converted}%` });
    else if (isMissing && isStuck) state.patch({ waiting: `正在下载音频 ${arrived?.percent}%` });
    else state.patch({ waiting: null });
  }

  reader.onFixProgress((percent) => {
    if (converted === null) return;
    converted = percent;
    follow();
  });
  reader.onAudio((progress) => {
    arrived = progress;
    follow();
  });
  for (const event of ['waiting', 'playing', 'pause', 'emptied']) {
    video.addEventListener(event, follow);
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    async convert() {
      if (converted !== null) return;
      const address = video.currentSrc;
      converted = 0;
      follow();
      try {
        const files = await reader.fixAudio(address);
        if (!files.ok) tell(files.reason);
        // Another film may play by now.
        else if (video.currentSrc === address) await open(files.paths);
      } catch (error) {
        console.error('[Tessaline] 音轨没转成：', error);
        tell('没做成，再试一次');
      } finally {
        converted = null;
        follow();
      }
    },
  };
}
