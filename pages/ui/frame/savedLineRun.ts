import { refTimeOf } from '../../../src/core/referenceTime';
import { langOfSavedLine, type SavedLine } from '../../../src/saved';
import { createObservable, type Observable } from '../../../src/state/observable';
import { markLineSeen } from '../stores/saved';
import type { LineRun, LineRunControl, StudyStore } from '../stores/study';
import type { Navigation } from './navigation';
import { type LinePlace, type Opener, placeOfLine } from './opener';

export interface SavedLineRun extends LineRunControl {
  /** Plays lines in their order. */
  listen(lines: readonly SavedLine[]): void;
}

interface LineRunDeps {
  readonly opener: Pick<Opener, 'open' | 'canOpen'>;
  readonly navigation: Pick<Navigation, 'get' | 'subscribe' | 'go'>;
  readonly store: Pick<StudyStore, 'get' | 'subscribe'>;
  /** A study that plays on without its page. */
  readonly parked: Observable<unknown>;
  /** Remembers that a line was listened to. */
  readonly markSeen?: (id: string) => Promise<void>;
}

/** The line that is studied just now. */
function currentLine({ list: { ctx, cues, active } }: ReturnType<StudyStore['get']>) {
  const cue = cues[active];
  const [, platform, episodeId] = /^([^:]+):(.+)$/s.exec(ctx?.current ?? '') ?? [];
  if (!cue || !platform || !episodeId) return null;
  return { platform, episodeId, ms: refTimeOf(cue), line: active };
}

const spotOf = (line: SavedLine): LinePlace => ({
  platform: line.platform,
  episodeId: line.episodeId,
  ms: line.begin,
  line: line.index,
  text: line.text,
  lang: langOfSavedLine(line),
});

export function createLineRun({
  opener,
  navigation,
  store,
  parked,
  markSeen = markLineSeen,
}: LineRunDeps): SavedLineRun {
  const run = createObservable<LineRun | null>(null);
  let lines: readonly SavedLine[] = [];
  let back: (LinePlace & { readonly line: number }) | null = null;
  /** What is being opened: its page is still to come. */
  let opening: object | null = null;
  /** The episode of the line that is heard, once it is studied. */
  let heard: string | null = null;

  /** A film that was left is still open, but nobody wants to go back to it. */
  const isPlaying = () => navigation.get().page.media !== undefined || parked.get() !== null;

  async function hear(place: LinePlace): Promise<boolean> {
    const target = placeOfLine(place);
    if (!target || !opener.canOpen(target.kind)) return false;
    const { ms, line, text, lang } = place;
    return opener.open(target, { ms, line, text, lang, isHeard: true });
  }

  /** The learner goes on there: with both its time and its line it would be a look at a saved one. */
  function goBackTo(place: LinePlace) {
    const target = placeOfLine(place);
    if (!target) return;
    const isText = target.kind === 'article' || target.kind === 'chapter';
    void opener.open(target, isText ? { line: place.line } : { ms: place.ms });
  }

  /** Lines whose episode is gone are passed over. */
  async function go(from: number, step: 1 | -1) {
    const own = {};
    const before = run.get()?.at ?? 0;
    opening = own;
    heard = null;
    for (let at = Math.max(0, from); ; at += step) {
      const line = lines[at];
      if (!line) {
        if (step < 0) void go(before, 1);
        else end();
        return;
      }
      run.set({ at, count: lines.length, backTo: back?.line ?? null });
      markSeen(line.id).catch((error) => console.warn('[Tessaline] 听过的句子没记上：', error));
      const isOpened = await hear(spotOf(line));
      if (opening !== own) return;
      if (isOpened) break;
    }
    opening = null;
  }

  function drop() {
    opening = null;
    lines = [];
    back = null;
    run.set(null);
  }

  function end() {
    const place = back;
    drop();
    if (place) goBackTo(place);
    else navigation.go('saved');
  }

  navigation.subscribe(() => {
    if (run.get() && !opening && !navigation.get().page.media) drop();
  });
  // The learner, or the end of a film, may lead to another one.
  store.subscribe(() => {
    const line = lines[run.get()?.at ?? -1];
    if (!line) return;
    const studied = store.get().list.ctx?.current ?? null;
    if (studied === `${line.platform}:${line.episodeId}`) heard = studied;
    else if (heard && !opening) drop();
  });

  return {
    get: run.get,
    subscribe: run.subscribe,
    listen(wanted) {
      if (wanted.length === 0) return;
      if (!run.get()) back = isPlaying() ? currentLine(store.get()) : null;
      lines = wanted;
      void go(0, 1);
    },
    previous: () => void go((run.get()?.at ?? 0) - 1, -1),
    next: () => void go((run.get()?.at ?? -1) + 1, 1),
    end,
  };
}
