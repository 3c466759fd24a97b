/*
 * Checks the study store, the choice of mode, the panel tabs and the session switcher, all through
 * the folder's index.
 */
import { expect, test, vi } from 'vitest';
import { DEFAULT_SETTINGS, type Settings } from '../../../../src/settings/allDefaults';
import {
  activeStudyMode,
  createPanelTabsStore,
  createSessionSwitcher,
  createStudyStore,
  INITIAL_STUDY_STATE,
  pickPanelTab,
  type StudyState,
} from '.';

test('the study store tells its listeners only about changes', () => {
  const store = createStudyStore();
  const listener = vi.fn();
  store.subscribe(listener);
  const { repeat } = store.get();

  // Neither value is new: the speed is 1 from the start, and `repeat` is the very object the store
  // holds.
  store.patch({ speed: 1, repeat });
  expect(listener).not.toHaveBeenCalled();
  // A copy with equal contents counts as a change, because objects are compared by identity.
  store.patch({ repeat: { ...repeat } });
  expect(listener).toHaveBeenCalledOnce();
});

const showing = (layout: Settings['layout']): Partial<StudyState> => ({
  display: { ...INITIAL_STUDY_STATE.display, settings: { ...DEFAULT_SETTINGS, layout } },
});

// Dictation goes before practice, any drill before cinema, and a gate rules cinema out even in the
// overlay layout.
test.each<[Partial<StudyState>, string | null]>([
  [{ toggles: { practice: true, dictation: true } }, 'dictation'],
  [{ ...showing('overlay'), toggles: { shadow: true } }, 'shadow'],
  [showing('overlay'), 'cinema'],
  [{ ...showing('overlay'), gate: { label: '登录', hint: '' } }, null],
  [showing('below'), null],
])('tells the mode that the study is in (%#)', (part, mode) => {
  expect(activeStudyMode({ ...INITIAL_STUDY_STATE, ...part })).toBe(mode);
});

test('the panel shows known tabs once, and never none of them', () => {
  const tabs = createPanelTabsStore();
  // Leaves `saved` and `book`: the second `saved` is a duplicate, and `cues` and `words` are not
  // among the optional tabs.
  tabs.set(['saved', 'cues', 'book', 'saved', 'words']);
  expect(tabs.get()).toEqual(['saved', 'book']);
  // No known tab remains here, so the earlier choice stays.
  tabs.set(['cues']);
  expect(tabs.get()).toEqual(['saved', 'book']);

  expect(pickPanelTab('book', ['explain'])).toBe('explain');
  expect(pickPanelTab('book', [])).toBe('cues');
});

test('one study session runs at a time, and a failed one can be asked for again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const events: string[] = [];
  let isBroken = true;
  const starter = (kind: string) => async () => {
    if (kind === 'article' && isBroken) throw new Error('offline');
    events.push(`start ${kind}`);
    return { stop: () => void events.push(`stop ${kind}`) };
  };
  const switcher = createSessionSwitcher({
    local: starter('local'),
    youtube: starter('youtube'),
    article: starter('article'),
  });

  switcher.use('local');
  switcher.use('youtube');
  // Has no effect, as this kind is already the current one.
  switcher.use('youtube');
  switcher.use('article');
  // The failure must be logged before the next request: only then is the current kind cleared, and
  // until then `article` would be ignored as a repeat.
  await vi.waitFor(() => expect(console.error).toHaveBeenCalledOnce());
  isBroken = false;
  switcher.use('article');
  // `stop youtube` comes once: the failed start left no session behind that the second attempt
  // would have to stop.
  await vi.waitFor(() =>
    expect(events).toEqual([
      'start local',
      'stop local',
      'start youtube',
      'stop youtube',
      'start article',
    ]),
  );
});
