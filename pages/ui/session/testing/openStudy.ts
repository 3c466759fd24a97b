/*
 * Starts a real study session on top of a fake player, source and background page, and returns the
 * handles a test needs to drive and inspect it. Storage and the `browser` runtime are set up
 * first, then the store and host, and the session comes last because it takes all of them. After
 * that a test calls `show` to bring an episode in, moves the player, and reads the store, `asked`,
 * `opened` or `heard`.
 */
import type { BackgroundMessage } from '../../../../src/background/callBackground';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import type { Cue } from '../../../../src/core/cue';
import type { Episode, Track } from '../../../../src/core/episode';
import type { StoredSettings } from '../../../../src/settings/allDefaults';
import { createStudyStore } from '../../stores/study';
import type { CreateDrills } from '../drillsInStudy';
import type { ShadowRecorder } from '../recording';
import { createAppHost } from '../screens/appHost';
import { startStudySession } from '../session';
import type { SourceAdapter } from '../sourceAdapter';
import { createFakeParts } from './fakeParts';
import { createFakePlayer } from './fakePlayer';

type Answer = (request: Record<string, unknown>) => unknown;

export const episodeOf = (
  id: string,
  cues: readonly Cue[],
  lang = 'en',
  secondary: Track | null = null,
): Episode => ({
  platform: 'local',
  id,
  title: `Film ${id}`,
  primary: { lang, label: '', cues },
  secondary,
});

/** A source that hands over what the test gives it. */
function createFakeSource(player: SourceAdapter['player']) {
  // Holds one listener for each event name; registering again replaces the earlier one.
  const listeners = new Map<string, (...args: never[]) => void>();
  const hear = (name: string) => (listener: (...args: never[]) => void) =>
    void listeners.set(name, listener);
  const calls: string[] = [];
  const adapter: SourceAdapter = {
    player,
    onEpisode: hear('episode'),
    onStatus: hear('status'),
    onNotice: hear('notice'),
    onClear: hear('clear'),
    onAbsent: hear('absent'),
    onAd: hear('ad'),
    start: () => void calls.push('start'),
    stop: () => void calls.push('stop'),
    reload: () => void calls.push('reload'),
  };
  // An event that nobody has registered for is dropped without an error.
  const emit = (name: string, ...args: unknown[]) => listeners.get(name)?.(...(args as never[]));
  return { adapter, emit, calls };
}

/** A whole study over a silent film, with a background page that answers from a table. */
export async function openStudy(
  options: {
    readonly platform?: 'local' | 'youtube';
    readonly settings?: StoredSettings;
    readonly stored?: Record<string, unknown>;
    readonly answers?: Readonly<Record<string, Answer>>;
    readonly delayMs?: number;
    readonly lengthMs?: number;
    readonly createDrills?: CreateDrills;
    readonly recorder?: ShadowRecorder;
  } = {},
) {
  const { local } = installMemoryStorage();
  const asked: BackgroundMessage[] = [];
  // The table is returned to the test and looked up at each request, so answers can be changed
  // while the study runs.
  const answers: Record<string, Answer> = { EN_BREAKS: () => [], ...options.answers };
  const runtime = {
    id: 'test',
    async sendMessage(request: BackgroundMessage) {
      // Telemetry is answered like the rest but not recorded, so that `asked` holds just the
      // requests of the study itself.
      if (!request.type.startsWith('TELEMETRY')) asked.push(request);
      // A type without an answer resolves to undefined. An answer that throws makes the request
      // reject, which is how a test can play a failing background page.
      return answers[request.type]?.(request);
    },
  };
  // Extends the `browser` object already there in place, so what it carries besides `runtime`
  // stays.
  Object.assign((globalThis as { browser?: object }).browser ?? {}, { runtime });
  // Must be stored before the session starts. `options.settings` changes single fields, but
  // `options.stored` is spread last, so a `settings` key in it replaces the whole object.
  await local.set({
    accountStatus: { state: 'signed-in' },
    settings: {
      v: 2,
      studyLang: 'en',
      nativeLang: 'zh-Hans',
      uiLang: 'zh-Hans',
      ...options.settings,
    },
    ...options.stored,
  });

  const store = createStudyStore();
  const parts = createFakeParts();
  const keyTarget = new EventTarget();
  const opened: string[] = [];
  const host = createAppHost(store, {
    ...parts,
    keyTarget,
    drawerMode: () => false,
    active: () => true,
    openUrl: (address) => void opened.push(address),
    version: '1.0.0',
    recorder: options.recorder,
  });
  const player = createFakePlayer(options.delayMs, options.lengthMs);
  const source = createFakeSource(player);
  // Null means that no episode is open. Both `isWatchPage` and `currentEpisodeId` read this field,
  // so they cannot disagree.
  const screen = { id: null as string | null };
  const session = await startStudySession(
    {
      platform: options.platform ?? 'local',
      host,
      createAdapter: () => source.adapter,
      isWatchPage: () => screen.id !== null,
      currentEpisodeId: () => screen.id,
      savedFrom: 'app',
      forceLang: () => null,
      watchForceLang: () => () => {},
      openEpisode: () => false,
    },
    {
      ...(options.createDrills && { createDrills: options.createDrills }),
      buildWordCardData: (word, { entry, error }, { savedIds }) => {
        const { lemma, reading, pos } = word;
        // Saved words are looked up by lemma and reading together, so the same lemma with another
        // reading counts as unsaved.
        const saved = savedIds.has(`${lemma}|${reading}`);
        const data = { lemma, reading, pos, entry, error, zh: [], hits: [], colors: {}, saved };
        // The draft's gloss joins the first sense alone: ['cat', 'pet'] becomes 'cat; pet'.
        // Without an entry it is ''.
        return { data, draft: { lemma, reading, pos, gloss: entry?.senses[0]?.join('; ') ?? '' } };
      },
    },
  );

  return {
    store,
    host,
    player,
    source,
    session,
    answers,
    asked,
    opened,
    local,
    heard: parts.heard,
    /** The source shows an episode and hands it over. */
    show(episode: Episode) {
      // Set before the event goes out, so that a listener asking for the current episode already
      // gets this one.
      screen.id = episode.id;
      source.emit('episode', episode);
    },
    leave() {
      // Changes only what the page answers; no event is sent.
      screen.id = null;
    },
  };
}
