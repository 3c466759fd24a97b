/*
 * Runs the app host against a real study store, with fake parts and recorded events standing in
 * for the session. Tests send commands through `host.emit`, as the screens do, or call the panel,
 * list and card, as the session does. They then check the store or the control ids that reached
 * `onControl`. Nothing answers those ids, so a toggle or the list's visibility changes only when a
 * test sets it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import { DEFAULT_SETTINGS } from '../../../../src/settings/allDefaults';
import { GENERIC_CAPS } from '../../../../src/settings/languagesToStudy';
import {
  createStudyStore,
  INITIAL_STUDY_STATE,
  isPanelOut,
  type StudyState,
  type WordCardData,
} from '../../stores/study';
import { layoutOverride } from '../../stores/subtitlePlace';
import { createFakeParts } from '../testing/fakeParts';
import { createAppHost } from './appHost';
import type { SidebarEvents, SubtitleBarEvents, WordCardEvents } from './studyHost';

beforeEach(() => {
  vi.useFakeTimers();
  installMemoryStorage();
});
afterEach(() => void vi.useRealTimers());

/**
 * Any member that a test leaves out reads as a function that does nothing, so the host can call
 * every event while the test names only those it checks.
 */
const heard = <T extends object>(members: Partial<T> = {}) =>
  new Proxy(members, {
    get: (target, name) => Reflect.get(target, name) ?? (() => undefined),
  }) as T;

function open({ drawer = false } = {}) {
  const store = createStudyStore();
  const parts = createFakeParts();
  const host = createAppHost(store, {
    ...parts,
    keyTarget: new EventTarget(),
    drawerMode: () => drawer,
    active: () => true,
    openUrl() {},
    version: '1.0.0',
  });
  const controls: string[] = [];
  const panel = host.createPanel(
    heard<SubtitleBarEvents>({ onControl: (id) => void controls.push(id) }),
  );
  const list = host.createSidebar(heard<SidebarEvents>(), GENERIC_CAPS);
  const card = host.createCard(heard<WordCardEvents>());
  panel.setDisplay({ settings: { ...DEFAULT_SETTINGS, layout: 'below' } });
  return { store, host, panel, list, card, controls, parts };
}

test.each([
  { on: 'dictation', asked: 'practice', sent: ['practice'] }, // the session changes over by itself
  { on: 'practice', asked: 'shadow', sent: ['practice', 'shadow'] },
  { on: 'shadow', asked: 'shadow', sent: ['shadow'] },
] as const)('with $on on, asking for $asked sends $sent', ({ on, asked, sent }) => {
  const { host, panel, controls } = open();
  // The mode counts as on through its toggle alone. Practice to shadow sends two ids, since the
  // old mode must be switched off first; shadow to shadow sends one, which the session takes as
  // its own toggle.
  panel.setToggle(on, true);
  host.emit.mode(asked);
  expect(controls).toEqual(sent);
});

test('until the learner signs in, lines can be played and nothing else', () => {
  const { host, panel, store, controls, list } = open();
  const action = vi.fn();
  host.bindKeys({ enabled: () => false, action, typing: () => false, flowStep: () => false });
  // One cue is needed here: the bound handlers say they are not enabled, and a gated study takes
  // actions only when its list has cues.
  list.transcript.setCues([{ index: 0, begin: 0, end: 1, text: '', ruby: [] }], []);
  panel.setGate({ label: 'Sign in', hint: '' });
  for (const id of ['next', 'saveLine', 'cinema'] as const) host.emit.action(id);
  host.emit.mode('cinema');
  // Only `next` gets through. The other two actions end in the notice, `mode` returns at once, and
  // the bound `action` is not reached by any of them.
  expect([controls, action.mock.calls]).toEqual([['next'], []]);
  expect(store.get().flashText).toBe('登录后才能用');
  vi.advanceTimersByTime(1500);
  expect(store.get().flashText).toBeNull();
});

test('the explanation comes up wherever the panel is', () => {
  const docked = open();
  docked.list.setVisible(false);
  docked.panel.setDisplay({ settings: { ...DEFAULT_SETTINGS, layout: 'overlay' } });
  // With the list hidden and the overlay layout on, opening the tab has to do both: leave the
  // overlay and ask for the sidebar.
  docked.host.emit.openTab('explain');
  expect([layoutOverride.get(), docked.controls]).toEqual(['below', ['sidebar']]);

  // In a window of its own it only turns to it.
  isPanelOut.set(true);
  docked.host.emit.tab('cues');
  // No keys are bound to this host, so the action falls through to `openTab`. The list is still
  // hidden, and a second `sidebar` would show that the early return for a separate window was
  // lost.
  docked.host.emit.action('explain');
  // This flag is shared by every host in the module; left on, the drawer below would not open.
  isPanelOut.set(false);
  expect([docked.store.get().list.tab, docked.controls]).toEqual(['explain', ['sidebar']]);

  const { store, host } = open({ drawer: true });
  host.bindKeys({
    enabled: () => true,
    action() {},
    typing: () => false,
    flowStep: () => false,
  });
  host.emit.action('explain');
  expect(store.get().drawer).toBe(true);
  // The same action closes the drawer only because it is open on this very tab.
  host.emit.action('explain');
  expect(store.get().drawer).toBe(false);
});

test('a card that closes stops speaking', async () => {
  const { host, store, card, parts } = open();
  const word = { lemma: '猫', reading: 'ねこ', saved: false } as WordCardData;
  const rect = { left: 1, top: 1, right: 2, bottom: 2, width: 1, height: 1 };
  host.emit.word(3, rect);
  card.open(word, rect);
  host.emit.say();
  expect(store.get()).toMatchObject({ card: { saying: true }, cardAt: { block: 3, from: 'app' } });
  host.emit.cardClose();
  expect([parts.heard.spoken, parts.createWordSpeaker().playing()]).toEqual([['ねこ'], false]);
  // A late answer about saving must not bring a closed card back.
  card.setSaved(true);
  expect(store.get().card).toBeNull();
});

test('the end of a session leaves what the learner arranged', () => {
  const { store, panel, list, host } = open();
  list.setVisible(false);
  list.setTab('cues');
  host.emit.drawer(true);
  panel.setStatus('…');
  panel.setToggle('repeat', true);
  // Taken before the teardown, because `display` has to come through it unchanged.
  const { display } = store.get();
  list.destroy();
  panel.destroy();
  expect(store.get()).toEqual<StudyState>({
    ...INITIAL_STUDY_STATE,
    display,
    drawer: true,
    list: { ...INITIAL_STUDY_STATE.list, tab: 'cues', visible: false },
  });
});

test('screens hear of real changes only', () => {
  const { store, panel } = open();
  // Built anew on each call, so the two lists are equal in content but not the same object.
  const steps = () => ({ items: [{ label: '听 3 遍', state: 'now' as const }] });
  panel.setFlowNow(steps());
  const listener = vi.fn();
  store.subscribe(listener);
  panel.setFlowNow(steps());
  panel.setRepeatPass(0, 3);
  panel.setDisplay({ idle: false });
  expect(listener).not.toHaveBeenCalled();
});
