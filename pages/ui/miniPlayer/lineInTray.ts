import type { Bridge } from '../../../src/bridge/channels';
import { cueSentence } from '../../../src/core/cue';
import type { Observable } from '../../../src/state/observable';
import type { Navigation } from '../frame';
import type { PlayedMedia } from '../kit';
import type { StudyStore } from '../stores/study';
import type { ParkedStudy } from '../study';

/** Tells the tray's menu which line is studied, now and at every change. */
export function showLineInTray(
  bridge: Pick<Bridge, 'trayState'>,
  deps: {
    readonly navigation: Navigation;
    readonly study: { readonly store: StudyStore };
    /** A study that goes on while another page is shown. */
    readonly parked: Observable<ParkedStudy | null>;
    /** Whatever can be heard. */
    readonly media: readonly PlayedMedia[];
  },
): void {
  const { navigation, parked } = deps;
  const { store } = deps.study;

  function look() {
    const { page } = navigation.get();
    const media = page.media ?? parked.get()?.media;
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
}
