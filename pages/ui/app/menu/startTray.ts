import type { Bridge } from '../../../../src/bridge/channels';
import { cueSentence } from '../../../../src/core/cue';
import type { GlobalKeyId } from '../../../../src/keys/globalKeys';
import type { Observable } from '../../../../src/state/observable';
import type { Navigation } from '../../frame';
import { type PlayedMedia, togglePlayback } from '../../kit';
import type { PodcastPlayer } from '../../listening';
import type { AppHost } from '../../session';
import type { StudyStore } from '../../stores/study';
import { GLOBAL_TOGGLE_EVENT, type ParkedStudy } from '../../study';

type Control = Parameters<AppHost['emit']['control']>[0];
const CONTROLS: readonly string[] = [
  'replay',
  'prev',
  'next',
  'saveLine',
  'repeat',
] satisfies Control[];

type Command = GlobalKeyId | 'repeat';

/**
 * Shows the studied line in the tray, and obeys the tray and the global shortcuts. Answers what
 * carries out their commands.
 */
export function startTray(
  bridge: Pick<Bridge, 'trayState' | 'onGlobalKey'>,
  deps: {
    readonly navigation: Navigation;
    readonly study: { readonly store: StudyStore; readonly host: Pick<AppHost, 'emit'> };
    /** A study that goes on while another page is shown. */
    readonly parked: Observable<ParkedStudy | null>;
    readonly player: Pick<PodcastPlayer, 'status' | 'toggle'>;
    /** Whatever can be heard. */
    readonly media: readonly PlayedMedia[];
    /** Something stands before the window: a key pressed now would act later. */
    readonly isCovered: Observable<boolean>;
  },
): (command: Command) => void {
  const { navigation, study, parked, player } = deps;
  const { store, host } = study;

  const studied = () => navigation.get().page.media ?? parked.get()?.media;

  function look() {
    const media = studied();
    const { page } = navigation.get();
    const subject = page.media ? page.subject?.get() : parked.get()?.item;
    const { list, view, lineSaved } = store.get();
    const cue = list.cues[list.active];
    if (!media || !cue) return null;
    // What the learner has covered in the application stays covered here.
    const isTranslationShown = !list.masked && !view?.secondaryMasked;
    return {
      title: subject?.title ?? '',
      line: list.masked ? '' : cueSentence(cue),
      zh: (isTranslationShown && view?.secondary) || '',
      playing: !media.paused,
      saved: lineSaved === true,
    };
  }

  let told = '';
  function report() {
    const state = look();
    const text = JSON.stringify(state);
    if (text === told) return;
    told = text;
    bridge.trayState(state);
  }
  // After a reload the tray still shows the line from before.
  report();
  store.subscribe(report);
  navigation.subscribe(report);
  parked.subscribe(report);
  for (const each of deps.media) {
    each.addEventListener('play', report);
    each.addEventListener('pause', report);
  }

  function act(id: Command) {
    if (deps.isCovered.get()) return;
    const media = studied();
    if (id === 'global') dispatchEvent(new Event(GLOBAL_TOGGLE_EVENT));
    else if (!media) {
      if (id === 'play' && player.status.get().item) player.toggle();
    } else if (id === 'play') togglePlayback(media);
    else if (CONTROLS.includes(id)) host.emit.control(id as Control);
  }
  bridge.onGlobalKey(act);
  return act;
}
