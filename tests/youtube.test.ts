/*
 * Drives the launched application against the sites of a made-up world and watches the embedded
 * video view from two sides: the site's page inside it, and the events that the application's own
 * page hears about it. Commands go through `tessaline.web` on that page, and what it answers is
 * collected there in a global list, which the tests poll. One world and one app serve all tests,
 * so the view's place, its history and the heard events carry over from one test to the next.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createFullWorld, makeVideos, type Video, videos, type World } from '../fixtures/world';
import type { StageRect, WebCommand, WebEvent, WebNav } from '../src/youtube/viewMessages';
import { launchApp, type RunningApp } from './support/launchApp';

const SITE = 'https://www.youtube.com';
const PLACE: StageRect = { x: 100, y: 60, width: 960, height: 540, covered: false, study: false };

let world: World;
let app: RunningApp;
beforeAll(async () => {
  world = await createFullWorld();
  await makeVideos(called('This clock stopped'));
  app = await launchApp({ env: { ...world.env, TESSALINE_DEV_SKIP_LOGIN: '1' } });
  const page = await app.page('app');
  // The application itself would lead the view back from videos that nobody waits for.
  await page.goto(new URL('/ui/empty', page.url()).href);
  // Must come after `goto`, since a navigation throws away the globals and listeners of the page.
  // Both sources fill one list in the order of arrival, and a nav gets a `type` so that `heard`
  // can pick it out.
  await page.evaluate(() => {
    const heard: unknown[] = [];
    Object.assign(globalThis, { heard });
    tessaline.web.onEvent((event) => heard.push(event));
    tessaline.web.onNav((nav) => heard.push({ type: 'nav', ...nav }));
  });
});
afterAll(async () => {
  // If the setup failed halfway, `app` or `world` is still undefined. The optional calls then
  // close what there is, and no second error hides the first.
  await app?.close();
  await world?.close();
});

/**
 * The setup above may use this constant although it is declared later, because hooks run only once
 * the whole module has been evaluated.
 */
const called = (title: string) => videos.find((video) => video.title.startsWith(title)) as Video;

type Heard = WebEvent | ({ readonly type: 'nav' } & WebNav);

/**
 * Gives the newest event of a kind, or undefined while none has come. The list outlives the single
 * test, so expected values must tell a new event from an old one, or the list must be emptied
 * first.
 */
async function heard<Type extends Heard['type']>(type: Type) {
  const page = await app.page('app');
  const all = await page.evaluate(() => (globalThis as unknown as { heard: Heard[] }).heard);
  return all.findLast((event) => event.type === type) as Extract<Heard, { type: Type }> | undefined;
}

/**
 * The wish is handed over as an argument, because the inner function runs in the page and cannot
 * see the variables of the test.
 */
async function command(wish: WebCommand) {
  const page = await app.page('app');
  await page.evaluate((given) => tessaline.web.command(given), wish);
}

async function stage(place: StageRect | null) {
  const page = await app.page('app');
  await page.evaluate((given) => tessaline.web.stage(given), place);
}

/**
 * Returns once the newest nav bears the address, whether or not the page failed to load. When the
 * view is already at that address, the older event can satisfy the wait, and the caller has to
 * look for something else that changes.
 */
async function open(address: string) {
  const page = await app.page('app');
  await page.evaluate((given) => tessaline.web.open(given), address);
  await expect.poll(() => heard('nav')).toMatchObject({ url: address });
  return app.page('view');
}

// First, since an address may follow a click for a while.
test('a page that tries everything stays in its view', async () => {
  const opened = async () =>
    (await app.control('calls')).filter(({ call }) => call === 'shell.openExternal');
  // Earlier calls stay in the record, so later lists are compared with this one rather than with
  // an empty one.
  const before = await opened();
  await stage({ ...PLACE, study: true });
  const view = await open(`${SITE}/escape`);
  // The title tells that the page has finished its attempts. Only then does an unchanged list of
  // opened addresses mean anything.
  await expect.poll(() => view.title()).toBe('Tried everything: still here');
  expect(await opened()).toEqual(before);
  // A click opens one address, in the system's browser.
  await view.evaluate(() => {
    document.body.innerHTML = '';
    for (const [name, href] of [
      ['shop', 'https://shop.example/'],
      ['mail', 'mailto:a@shop.example'],
    ] as const) {
      const link = Object.assign(document.createElement('a'), { href, textContent: name });
      document.body.append(link, document.createElement('p'));
    }
  });
  // The mail link goes first: had it opened anything, its address would stand before the shop's
  // and the exact comparison below would fail.
  await view.getByText('mail').click();
  await view.getByText('shop').click();
  const openedShop = { call: 'shell.openExternal', args: ['https://shop.example/'] };
  await expect.poll(opened).toEqual([...before, openedShop]);
  // A link of our own page that leads elsewhere is refused, and the view stays.
  const page = await app.page('app');
  await page.evaluate(() => {
    location.href = 'https://shop.example/';
  });
  // A tap opens one, too, though not at once.
  const { x = 0, y = 0 } = (await view.getByText('shop').boundingBox()) ?? {};
  const fingers = await view.context().newCDPSession(view);
  await fingers.send('Emulation.setTouchEmulationEnabled', { enabled: true });
  // Taps again in each round of the poll, since an early tap may open nothing. The poll ends when
  // exactly one more shop address stands in the list.
  const tap = async () => {
    // Five pixels in from the corner, so that the finger lands on the link and not on its edge.
    const touchPoints = [{ x: x + 5, y: y + 5 }];
    await fingers.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    await fingers.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    return opened();
  };
  await expect.poll(tap).toEqual([...before, openedShop, openedShop]);
  expect(view.url()).toBe(`${SITE}/escape`);
});

test('a page that closes itself leaves the view to the next one', async () => {
  const view = await open(`${SITE}/results?search_query=harbour`);
  // The timer lets `evaluate` return before the page goes away. Closing at once could end the page
  // in the middle of the call and fail the test there.
  await view.evaluate(() => void setTimeout(() => window.close()));
  await expect.poll(() => heard('nav')).toMatchObject({ failed: true });
  await open(`${SITE}/results?search_query=clock`);
  // The page is asked for anew, because `view` still stands for the one that closed itself.
  await expect.poll(async () => (await app.page('view')).title()).toContain('clock');
});

test('a video becomes an episode, obeys, and leads back to the page before it', async () => {
  const video = called('This clock stopped');
  // The preferences are sent before the video is opened. They are what the episode below is
  // checked against: English as its primary line, Chinese as its secondary.
  await command({ type: 'prefs', prefs: { nativeLang: 'zh-Hans', studyLang: 'en' } });
  await stage(PLACE);
  const view = await open(`${SITE}/results?search_query=clock`);
  const link = view.locator(`a[href="/watch?v=${video.id}"]`);
  // A click instead of `open` leaves the results page in the history, which `canBack` and the way
  // back further down depend on.
  await link.click();
  await expect.poll(() => heard('nav')).toMatchObject({ watchId: video.id, canBack: true });
  await expect
    .poll(() => heard('episode'))
    .toMatchObject({
      episode: {
        id: video.id,
        title: video.title,
        primary: { lang: 'en', kind: 'manual' },
        secondary: { lang: 'zh-Hans' },
      },
    });
  // The player fills the view, and nothing else of the page is left.
  const { width, height } = PLACE;
  // The box is measured within the view, so a player that fills it begins at 0, 0 and not at the
  // 100, 60 where the view lies in the window.
  const playerBox = () => view.locator('#movie_player').boundingBox();
  await expect.poll(playerBox).toEqual({ x: 0, y: 0, width, height });
  await view.locator('#masthead-container').waitFor({ state: 'hidden' });

  // Until a tick has brought a duration the value is undefined, which does not pass. So the seek
  // is sent only to a video that has loaded.
  await expect.poll(async () => (await heard('tick'))?.dur).toBeGreaterThan(10);
  await command({ type: 'seek', ms: 9000 });
  await command({ type: 'rate', rate: 1.5 });
  await expect.poll(() => heard('tick')).toMatchObject({ rate: 1.5, paused: false });
  // Accepts a position up to 100 ms before the 9000 asked for.
  await expect.poll(async () => (await heard('tick'))?.t).toBeGreaterThan(8900);
  await command({ type: 'pause' });
  await expect.poll(() => heard('tick')).toMatchObject({ paused: true, channel: 'Quiet Workshop' });

  // The player had to load captions of its own for that, and remembers nothing of it.
  const remembered = () => view.evaluate(() => Object.keys(localStorage).join());
  // The names of all keys are joined into one string, so a single search covers them.
  await expect.poll(remembered).not.toContain('caption');

  const page = await app.page('app');
  await page.evaluate(() => tessaline.web.leave());
  await expect.poll(() => heard('nav')).toMatchObject({ watchId: null, failed: false });
  await expect.poll(() => heard('tick')).toMatchObject({ id: null });
  await view.locator('#masthead-container').waitFor();

  // Whoever leaves by mistake and comes straight back finds everything there again.
  await link.click();
  await expect.poll(() => heard('nav')).toMatchObject({ watchId: video.id });
  await expect.poll(() => heard('tick')).toMatchObject({ id: video.id });
  await page.evaluate(() => tessaline.web.leave());
  await expect.poll(() => heard('nav')).toMatchObject({ watchId: null });
  // Empties the list in place, because the listeners hold this very array and would not fill a new
  // one. Whatever episode or quality is found afterwards must have come since.
  await page.evaluate(() => (globalThis as unknown as { heard: unknown[] }).heard.splice(0));
  await link.click();
  await expect.poll(() => heard('episode')).toBeDefined();
  await expect.poll(() => heard('quality')).toBeDefined();
});

test('a video that the site refuses for a moment has failed, and comes with the next try', async () => {
  const site = world.sites.get('www.youtube.com');
  if (!site) throw new Error('The site is missing');
  // Only the watch page is refused; other paths still reach the real handler, which `site` keeps
  // for putting back.
  world.sites.set('www.youtube.com', (request) =>
    request.path === '/watch' ? { status: 503, body: 'Sorry' } : site(request),
  );
  const address = `${SITE}/watch?v=${called('This clock stopped').id}`;
  await open(address);
  await expect.poll(() => heard('nav')).toMatchObject({ url: address, failed: true });
  // The world is shared, so the handler must be back for the second try and for the tests that
  // follow.
  world.sites.set('www.youtube.com', site);
  await open(address);
  // The address was already true of the failed try, so `failed: false` is what shows that the
  // second one has arrived.
  await expect.poll(() => heard('nav')).toMatchObject({ url: address, failed: false });
});

test('on the study page plain keys go to the study, and the site fills no screen', async () => {
  const view = await open(`${SITE}/watch?v=${called('This clock stopped').id}`);
  await stage({ ...PLACE, study: true });
  const page = await app.page('app');
  await page.evaluate(() => {
    const keys: string[] = [];
    Object.assign(globalThis, { keys });
    addEventListener(
      'keydown',
      (event) => keys.push(`${event.shiftKey ? '+' : ''}${event.key}`),
      true,
    );
    // The focused field shows which of the passed keys also write something: in the end it holds
    // the space and the Cyrillic letter.
    document.body.append(document.createElement('input'));
    document.querySelector('input')?.focus();
  });
  await view.locator('#movie_player').click();
  for (const key of ['ArrowLeft', 'Shift+ArrowRight', 'Space', 'Tab', 'Control+b']) {
    await view.keyboard.press(key);
  }
  const keys = () => page.evaluate(() => (globalThis as unknown as { keys: string[] }).keys);
  // Shift+ArrowRight is heard as two presses, since the keydown of Shift itself already has
  // `shiftKey` set. Tab and Control+b must be missing from the list.
  await expect.poll(keys).toEqual(['ArrowLeft', '+Shift', '+ArrowRight', ' ']);
  // A Russian keyboard has the keys of the study, too. Only letters are written where one can write.
  await view.bringToFront();
  const session = await view.context().newCDPSession(view);
  // The press carries the letter ы but the place of the S key. The listener is to hear `s`, while
  // the field receives the letter itself.
  await session.send('Input.dispatchKeyEvent', { type: 'keyDown', key: 'ы', code: 'KeyS' });
  await expect.poll(async () => (await keys()).at(-1)).toBe('s');
  expect(await page.locator('input').inputValue()).toBe(' ы');
  // Turns both outcomes into words, so that a refusal is an answer to compare and not an error
  // thrown out of `evaluate`.
  const fill = () =>
    view.evaluate(() =>
      document.body.requestFullscreen().then(
        () => 'full',
        () => 'refused',
      ),
    );
  // Browsers grant full screen only shortly after a user's gesture. Without this click a refusal
  // would say nothing about the study page.
  await view.mouse.click(10, 10);
  expect(await fill()).toBe('refused');
  await stage(PLACE);
  // The new place may take effect a little later, and a gesture serves only for a short time, so
  // each round clicks again before it asks.
  await expect
    .poll(async () => {
      await view.mouse.click(10, 10);
      return fill();
    })
    .toBe('full');
  // The window leaves it by itself.
  await app.control('focusWindow', 'Tessaline');
  // The window follows a little later, and a press that comes too early is lost.
  const toggle = async () => {
    await app.control('clickMenuItem', 'Enter Full Screen');
    await new Promise((resolve) => setTimeout(resolve, 500));
    return view.evaluate(() => document.fullscreenElement);
  };
  // A round takes at least half a second, so thirty seconds leave room for fewer than sixty
  // presses.
  await expect.poll(toggle, { timeout: 30_000 }).toBeNull();
});
