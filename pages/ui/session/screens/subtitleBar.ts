/*
 * Turns the session's calls about the subtitles into patches of the study store. Views pass
 * through `showView`, which may strip the translation and reuses parts of the view already shown.
 * Records such as toggles and display go through `merge`, which stays silent when no member
 * differs. The last full view and the hint timer live outside the store, so `destroy` has to clear
 * them as well as reset the state.
 */
import { keepSame } from '../../../../src/state/keepSame';
import { INITIAL_STUDY_STATE, type StudyStore, type SubtitleView } from '../../stores/study';
import { MASK_HINT_MS } from './howLongNoticesStay';
import type { createShortNotice } from './shortNotice';
import type { SubtitleBar } from './studyHost';

/** The view of someone who wants the line in the study language alone. */
const withoutTranslation = (view: SubtitleView): SubtitleView => ({
  ...view,
  secondary: null,
  secondaryMt: false,
  secondaryMasked: false,
  gist: null,
});

/** The same highlight counts from when it was painted first. */
function withOlderTimes(before: SubtitleView, next: SubtitleView): SubtitleView {
  // While analysis, mode and colour are unchanged, the earlier highlight object is kept with its
  // times, so showing the line again does not restart it.
  const [old, painted] = [before.phraseHighlight, next.phraseHighlight];
  const isSame = old?.mode === painted?.mode && old?.color === painted?.color;
  return isSame && before.analysis === next.analysis ? { ...next, phraseHighlight: old } : next;
}

export interface HostSubtitleBar extends SubtitleBar {
  /** Shows the last view again, after a change of what is shown at all. */
  refreshView(): void;
}

export function createHostSubtitleBar(
  store: StudyStore,
  flash: ReturnType<typeof createShortNotice>,
  monoOnly: () => boolean,
): HostSubtitleBar {
  // Kept as the session gave it, with its translation, so that `refreshView` can bring the
  // translation back once `monoOnly` turns false.
  let lastView: SubtitleView | null = null;
  let hintTimer: ReturnType<typeof setTimeout> | undefined;

  function showView() {
    const mono = monoOnly();
    const next = lastView && mono ? withoutTranslation(lastView) : lastView;
    const before = store.get().view;
    const view = next && before ? keepSame(before, withOlderTimes(before, next)) : next;
    // Dictation follows the view here, so each new or refreshed view replaces what `setDictation`
    // wrote before.
    store.patch({ view, mono, dictation: view?.dictation ?? null });
  }

  /** Patches a member that is a record, when one of its own members changes. */
  function merge<Key extends 'flow' | 'display' | 'repeat' | 'toggles'>(
    key: Key,
    change: Partial<ReturnType<StudyStore['get']>[Key]>,
  ) {
    const value = store.get()[key];
    const names = Object.keys(change) as (keyof typeof value)[];
    // Only the members named in the change are compared, by identity; the rest of the record is
    // carried over.
    if (names.some((name) => !Object.is(value[name], change[name]))) {
      store.patch({ [key]: { ...value, ...change } });
    }
  }

  return {
    setView(view) {
      lastView = view;
      showView();
    },
    refreshView: showView,
    setStatus: (status) => store.patch({ status }),
    flash: flash.show,
    setAd: (on, remainingMs) => store.patch({ ad: on ? { remainingMs } : null }),
    setGate: (gate) => store.patch({ gate }),
    setToggle: (id, on) => merge('toggles', { [id]: on }),
    setRepeat(on, count) {
      merge('toggles', { repeat: on });
      merge('repeat', { count });
    },
    setRepeatPass: (pass, count) => merge('repeat', { pass, count }),
    setSpeed: (speed) => store.patch({ speed }),
    setMtSource: (mtSource) => store.patch({ mtSource }),
    setLineSaved: (lineSaved) => store.patch({ lineSaved }),
    showRevealHint() {
      // A second hint within the three seconds gets its full time instead of ending with the
      // first.
      clearTimeout(hintTimer);
      store.patch({ revealHint: true });
      hintTimer = setTimeout(() => store.patch({ revealHint: false }), MASK_HINT_MS);
    },
    highlight: (highlight) => store.patch({ highlight }),
    setDisplay(change) {
      // They are worked out anew at every step of a slider that changes something else.
      const { sentence, reserve, colors } = store.get().display;
      // `merge` compares by identity, so records worked out anew are first matched against the
      // present ones. Members absent from the change are not added, which leaves their present
      // values alone.
      merge('display', {
        ...change,
        ...(change.sentence && { sentence: keepSame(sentence, change.sentence) }),
        ...(change.reserve && { reserve: keepSame(reserve, change.reserve) }),
        ...(change.colors && { colors: keepSame(colors, change.colors) }),
      });
    },
    setPracticeProgress: (typed) => store.patch({ typed }),
    setDictation: (dictation) => store.patch({ dictation }),
    setFlow: (flow) => merge('flow', flow),
    setFlowNow(steps) {
      // Steps are compared by label and state, in order, since the caller may build them anew.
      // Null after null counts as the same, but null and an empty list do not: their lengths are
      // undefined and 0.
      const shown = store.get().flowNow;
      const isSame =
        shown?.items.length === steps?.items.length &&
        (shown?.items ?? []).every((item, at) => {
          const other = steps?.items[at];
          return item.label === other?.label && item.state === other.state;
        });
      if (!isSame) store.patch({ flowNow: steps });
    },
    setShadow: (shadow) => store.patch({ shadow }),
    setHeard: (line) => store.patch({ heard: line === null ? null : { line } }),
    destroy() {
      // Both timers stop before the reset, so neither can write into the state of a later session.
      flash.stop();
      clearTimeout(hintTimer);
      lastView = null;
      const { display, drawer, list } = store.get();
      const { tab, visible } = list;
      // This resets the whole store, including the cues and saved words that the sidebar wrote;
      // only display, drawer, tab and visibility are carried over.
      store.patch({
        ...INITIAL_STUDY_STATE,
        display,
        drawer,
        list: { ...INITIAL_STUDY_STATE.list, tab, visible },
      });
    },
  };
}
