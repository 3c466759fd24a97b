/*
 * Presses keys in a browser page and checks who hears them. `CODE` binds the study keys and the
 * player keys there, and their handlers push a word into `heard`. A listener on the body adds
 * `page:` and the key when no binding has consumed it. `take()` joins what was heard and empties
 * the list, so an expectation covers the presses since the last call. The tests share one page:
 * the flags given to `set`, the focus and the typing state last until something changes them.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../../fixtures/browser';

/** The study's host over a page with a field, with a flow and a drill that can take keys. */
const CODE = `
import { createStudyStore } from './pages/ui/stores/study';
import { createAppHost } from './pages/ui/session/screens/appHost';
import { bindPlayerKeys } from './pages/ui/session/keys';
import { createFakeParts } from './pages/ui/session/testing/fakeParts';

const study = { flow: false, drill: false, gate: false, escape: false, active: true, silent: false };
const heard = [];
globalThis.take = () => heard.splice(0).join(' ');
globalThis.set = (change) => void Object.assign(study, change);

const host = createAppHost(createStudyStore(), {
  ...createFakeParts(),
  drawerMode: () => false,
  active: () => study.active,
  escapeHeld: () => study.escape,
  openUrl() {},
  version: '1.0.0',
});
host.bindKeys({
  enabled: () => !study.drill,
  action: (id) => heard.push(id),
  flowStep: (key) => study.flow && heard.push('flow' + key) > 0,
  typing: ({ key }) => study.drill && heard.push('typed:' + key) > 0,
});
globalThis.setTyping = host.setTyping;
const player = Object.fromEntries(
  ['togglePlay', 'seekBy', 'toggleMute', 'toggleFullscreen'].map((name) => [
    name,
    (value = '') => heard.push(name + value),
  ]),
);
bindPlayerKeys(window, { ...player, canPlay: () => !study.silent }, () => true);
document.body.addEventListener('keydown', ({ key }) => heard.push('page:' + key));
globalThis.openChild = () => {
  const child = window.open('about:blank', 'child', 'popup');
  bindPlayerKeys(child, player, () => true);
  return host.listenTo(child);
};
`;

/**
 * Opened once for the whole file, so a test that leaves focus or typing behind changes what the
 * next one hears.
 */
let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(
    '<!doctype html><body><input><p>text</p><div role=tablist><button role=tab></div><button>x</button></body>',
    CODE,
  );
});
afterAll(() => browser?.close());

/**
 * Reading empties the list as well, so a second call tells only what came in between.
 */
const take = () => browser.page.evaluate<string>('take()');

// Where Space reaches the page, `page: ` ends in a space itself and the join adds another, hence
// the two spaces before `toggleMute`.
test.each([
  { given: {}, keys: ['s', 'd'], heard: 'replay next' },
  {
    given: {},
    keys: ['Shift+S', 'Control+s', 'x'],
    heard: 'page:Shift page:S page:Control page:s page:x',
  },
  { given: {}, keys: [']'], heard: 'page:]' },
  { given: { flow: true, drill: true }, keys: [']', 's'], heard: 'flow] typed:s' },
  { given: { escape: true, drill: true }, keys: ['Escape'], heard: 'page:Escape' },
  { given: { active: false }, keys: ['s'], heard: 'page:s' },
  { given: { silent: true }, keys: [' ', 'm'], heard: 'page:  toggleMute' },
  { given: {}, keys: [' ', 'ArrowRight', 'm'], heard: 'togglePlay seekBy5 toggleMute' },
])('with $given the keys $keys do "$heard"', async ({ given, keys, heard }) => {
  const { page } = browser;
  // The defaults come before `given`, so a flag that an earlier row switched on does not reach
  // this one.
  await page.evaluate(
    `set(${JSON.stringify({ flow: false, drill: false, escape: false, active: true, silent: false, ...given })})`,
  );
  // A combination presses its modifier first, which the page hears as a key of its own: `Shift+S`
  // gives `page:Shift page:S`.
  for (const key of keys) await page.keyboard.press(key);
  expect(await take()).toBe(heard);
});

test('keys typed into a field stay there, unless a drill takes them', async () => {
  const { page } = browser;
  // With a flow on, `]` would be taken outside a field. In the input it is not free, `typing`
  // declines because no drill runs, and the key goes on to the page.
  await page.evaluate('set({ flow: true, drill: false, escape: false, active: true })');
  await page.focus('input');
  await page.keyboard.type('sd] m');
  expect([await page.inputValue('input'), await take()]).toEqual([
    'sd] m',
    'page:s page:d page:] page:  page:m',
  ]);
  await page.evaluate('document.activeElement.blur()');
});

test('arrow keys move among tabs, while the others go on controlling the player', async () => {
  const { page } = browser;
  // A focused tab needs the arrows for itself, so ArrowRight goes to the page, while `m` still
  // mutes.
  await page.focus('[role="tab"]');
  for (const key of ['ArrowRight', 'm']) await page.keyboard.press(key);
  expect(await take()).toBe('page:ArrowRight toggleMute');
  await page.evaluate('document.activeElement.blur()');
});

test('Space presses the button that the keyboard has gone to, and plays after a click', async () => {
  const { page } = browser;
  await page.focus('[role="tab"]');
  // Tab moves the focus from the tab to the button by keyboard. Space then belongs to the button
  // and is heard as `page: `.
  await page.keyboard.press('Tab');
  for (const key of [' ', 'm']) await page.keyboard.press(key);
  expect(await take()).toBe('page:Tab page:  toggleMute');
  // The match is exact because `x` also occurs in the paragraph's `text`. After this click Space
  // plays, although the same button was left to Space a moment ago.
  await page.getByText('x', { exact: true }).click();
  for (const key of [' ', ' ']) await page.keyboard.press(key);
  // As a closed dialog gives it back.
  await page.focus('[role="tab"]');
  // Focus that a script sets after the click does not count as keyboard movement, so this is the
  // third `togglePlay`.
  await page.keyboard.press(' ');
  expect(await take()).toBe('togglePlay togglePlay togglePlay');
  await page.evaluate('document.activeElement.blur()');
});

test('a held key acts once, and arrows go on', async () => {
  const { page } = browser;
  await page.evaluate('set({ flow: false, drill: false })');
  for (const key of ['s', ' ', 'ArrowLeft']) {
    await page.keyboard.down(key);
    // A second down without an up arrives with `repeat` set. The repeated `s` falls through to the
    // page, the repeated Space does nothing and is kept from the page, and the arrow seeks again.
    await page.keyboard.down(key);
    await page.keyboard.up(key);
  }
  expect(await take()).toBe('replay page:s togglePlay seekBy-5 seekBy-5');
});

test('every keyboard has the keys of the study', async () => {
  const { page } = browser;
  await page.evaluate('set({ flow: true, drill: false })');
  // The protocol session sends `key` and `code` separately, which gives the presses of other
  // keyboard layouts.
  const session = await page.context().newCDPSession(page);
  const press = (key: string, code: string, modifiers = 0) =>
    session.send('Input.dispatchKeyEvent', { type: 'keyDown', key, code, modifiers });
  // Modifiers are bits that add up: 1 + 2 is Alt with Ctrl, the way AltGr arrives.
  const [alt, control] = [1, 2];
  await press('ы', 'KeyS'); // Russian
  await press('ь', 'KeyM');
  await press(']', 'Digit9', alt + control); // German, with AltGr
  // Ctrl without Alt writes no text, so `writesText` is false and the flow does not get this
  // bracket.
  await press(']', 'BracketRight', control);
  expect(await take()).toBe('replay toggleMute flow] page:]');
});

test('the player leaves its keys to somebody who types', async () => {
  const { page } = browser;
  await page.evaluate('setTyping(true)');
  await page.keyboard.press('m');
  expect(await take()).toBe('page:m');
  await page.evaluate('setTyping(false)');

  // A flow comes to its drill by itself, whatever the learner writes meanwhile.
  await page.focus('input');
  // The input has the focus already, and the start of typing must not take it away.
  await page.evaluate('setTyping(true)');
  expect(await page.evaluate('document.activeElement.tagName')).toBe('INPUT');
  await page.evaluate('setTyping(false)');
  await page.evaluate('document.activeElement.blur()');
});

test('keys work in a child window too, and made-up ones nowhere', async () => {
  const { page } = browser;
  // The wait for the popup starts before the page opens it, or the event could be missed. `&& 0`
  // gives back a plain number in place of what `openChild` returns.
  const [child] = await Promise.all([
    page.waitForEvent('popup'),
    page.evaluate('openChild() && 0'),
  ]);
  await child.keyboard.press('d');
  await child.keyboard.press('m');
  await page.evaluate('setTyping(true)');
  // The body listener belongs to the first page, so this press in the child leaves no word at all
  // when the player declines it.
  await child.keyboard.press('m');
  await page.evaluate('setTyping(false)');
  // A scripted event has `isTrusted` false, and `listenToKeys` drops it; a real `a` would be heard
  // as `prev`.
  await page.evaluate("window.dispatchEvent(new KeyboardEvent('keydown', { key: 'a' }))");
  expect(await take()).toBe('next toggleMute');
});
