import type { Bridge } from '../../../../../src/bridge/channels';
import { localizeWith } from '../../../../../src/i18n';
import type { StoredItem } from '../../../../../src/reader/records';
import { createObservable, type Observable } from '../../../../../src/state/observable';
import type { LocalSession } from '../localSession';

interface FilmSoundDeps {
  readonly reader: Pick<Bridge['reader'], 'fixAudio' | 'onFixProgress' | 'onAudio'>;
  readonly video: HTMLVideoElement;
  readonly session: LocalSession;
  /** The episode that is studied, where it came from a subscription. */
  readonly item: Observable<StoredItem | null>;
  /** The learner has the film before them. */
  isStudying(): boolean;
  readonly tell: (text: string) => void;
}

export interface FilmSoundState {
  /** What the sound of the film that is open waits for; null while nothing is wrong with it. */
  readonly waiting: string | null;
  /** Percent, by the paths of the films whose sound is being converted. */
  readonly converting: ReadonlyMap<string, number>;
}

export interface FilmSound extends Observable<FilmSoundState> {
  /** Converts the sound of the film that is open, which this player can't play. */
  convert(): Promise<void>;
}

export const convertingText = (percent: number): string => `正在转音轨 ${percent}%`;

export function createFilmSound(deps: FilmSoundDeps): FilmSound {
  const { reader, video, session, item, isStudying, tell } = deps;
  const state = createObservable<FilmSoundState>({ waiting: null, converting: new Map() });
  let arrived: { readonly key: string; readonly percent: number } | null = null;

  function follow() {
    const isMissing = arrived !== null && arrived.key === item.get()?.key && arrived.percent < 100;
    const isStuck = !video.paused && video.readyState < HTMLMediaElement.HAVE_FUTURE_DATA;
    const converted = state.get().converting.get(session.playedSound()?.path ?? '');
    if (converted !== undefined) state.patch({ waiting: convertingText(converted) });
    else if (isMissing && isStuck) state.patch({ waiting: `正在下载音频 ${arrived?.percent}%` });
    else state.patch({ waiting: null });
  }

  function note(path: string, percent: number | null) {
    const converting = new Map(state.get().converting);
    if (percent === null) converting.delete(path);
    else converting.set(path, percent);
    state.patch({ converting });
    follow();
  }

  reader.onFixProgress((percent, path) => {
    if (state.get().converting.has(path)) note(path, percent);
  });
  reader.onAudio((progress) => {
    arrived = progress;
    follow();
  });
  session.subscribe(follow);
  for (const event of ['waiting', 'playing', 'pause', 'emptied']) {
    video.addEventListener(event, follow);
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    async convert() {
      const film = session.playedSound();
      if (!film || state.get().converting.has(film.path)) return;
      const { path, title, address, lang } = film;
      note(path, 0);
      try {
        const files = await reader.fixAudio(address, lang);
        const isOpen = session.playedSound()?.path === path;
        if (files.ok && isOpen) await session.followSound();
        // The learner may have gone on to something else, and isn't called back.
        if (!files.ok) tell(files.reason);
        else if (!isOpen || !isStudying()) tell(localizeWith('「{s}」的音轨转好了', { s: title }));
      } catch (error) {
        console.error('[Tessaline] 音轨没转成：', error);
        tell('没做成，再试一次');
      } finally {
        note(path, null);
      }
    },
  };
}
