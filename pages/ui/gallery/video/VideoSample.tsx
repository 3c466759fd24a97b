// no-i18n: the names of a video and its channel
import { useMemo, useState, useSyncExternalStore } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { createObservable } from '../../../../src/state/observable';
import type { WebEvent, WebTick } from '../../../../src/youtube/viewMessages';
import type { AppFrame } from '../../frame';
import { layoutForWindow, TooltipLayer, useObservable } from '../../kit';
import { StudyContext } from '../../session';
import { parseFloatSettings } from '../../stores/appearance';
import { createMasteredExpressions } from '../../stores/masteredExpressions';
import { VideoAndArticleStudyPage } from '../../study';
import { createViewControl, videoStudy, YoutubePage } from '../../youtube';
import { createSampleStudy } from '../study/sampleStudy';

/**
 * The ticks, the tracks, the episode and the navigation all carry this id, so that they tell of
 * one and the same video.
 */
const VIDEO = 'abcdefghijk';
const CUE = { index: 0, begin: 0, end: 4000, text: '', ruby: [] };
const TICK: WebTick = {
  type: 'tick',
  t: 161_000,
  at: 0,
  paused: true,
  rate: 1,
  ad: false,
  dur: 511,
  id: VIDEO,
  muted: false,
  volume: 1,
  blocked: false,
  channel: '台所の実験室',
  channelId: 'UC1',
};
/**
 * Two tracks with the same language and label, which only their kind tells apart.
 */
const TRACKS = [
  { lang: 'ja', kind: 'manual', label: 'Japanese' },
  { lang: 'ja', kind: 'asr', label: 'Japanese' },
] as const;
const track = { lang: 'ja', label: 'Japanese', kind: 'asr', cues: [CUE] } as const;
const EPISODE = { platform: 'youtube', id: VIDEO, title: '味噌汁が冷めにくいのはなぜ？' };

/** What the view has told by then. */
const STATES: Readonly<Record<string, readonly WebEvent[]>> = {
  loading: [],
  ready: [{ type: 'episode', episode: { ...EPISODE, primary: track, secondary: null } }],
  absent: [{ type: 'absent' }],
  failed: [{ type: 'status', text: '字幕加载失败：超时' }],
  blocked: [{ ...TICK, blocked: true }],
};

const nothing = () => {};
/**
 * A subscription that never calls its listener. It returns a function, since callers expect one to
 * unsubscribe with.
 */
const deaf = () => nothing;

/**
 * Plays the part of the web view: the bridge keeps the listeners it is given, and the sample then
 * calls them with made-up events. The view control must subscribe before the first event is told,
 * because until then tell and go do nothing and the event would be lost.
 */
function openSample(state: string) {
  let tell: (event: WebEvent) => void = nothing;
  let go: Parameters<Bridge['web']['onNav']>[0] = nothing;
  const bridge = {
    openPage: nothing,
    stage: { place: nothing, hover: nothing, focus: nothing },
    web: {
      open: nothing,
      home: nothing,
      leave: nothing,
      back: nothing,
      stage: nothing,
      command: nothing,
      onEvent(listener: typeof tell) {
        tell = listener;
        return nothing;
      },
      onNav(listener: typeof go) {
        go = listener;
        return nothing;
      },
    },
    reader: {
      ytTranscript: async () => ({ state: 'none' }),
      onYtTranscript: deaf,
      sourceItems: async () => [],
    },
  } as unknown as Bridge;
  const view = createViewControl(bridge);
  const { title } = EPISODE;
  // Navigation that failed has no video id. VideoSample checks for the same state name to show the
  // site's page in place of the study page.
  const hasFailed = state === 'broken';
  tell(TICK);
  go({ url: '', watchId: hasFailed ? null : VIDEO, title, failed: hasFailed, canBack: true });
  tell({ type: 'tracks', id: VIDEO, tracks: TRACKS });
  // Told last, on top of the common start: for blocked, a second tick follows that differs from
  // the first only in that flag. A state not listed, such as site, adds nothing.
  for (const event of STATES[state] ?? []) tell(event);
  // A video element without a source is paused, so the sample study stands still until something
  // plays it.
  const study = createSampleStudy('ja', document.createElement('video'));
  // Only this state has subtitles to show. It opens on the second line, the one marked as saved in
  // the transcript.
  if (state === 'ready') study.show(1);
  return { bridge, view, study };
}

/**
 * Returns the function that unsubscribes, as useSyncExternalStore asks. Defined outside the
 * component, it stays the same function, so React doesn't subscribe again at each render.
 */
const watchSize = (listener: () => void) => {
  addEventListener('resize', listener);
  return () => removeEventListener('resize', listener);
};

/** A video of the video site; the host lays its picture over the black place. */
export function VideoSample({ state }: { readonly state: string }) {
  // Without the memo each render would build another study, and every study starts its own timer.
  // A new state name builds everything afresh.
  const { bridge, view, study, looks } = useMemo(() => {
    const look = createObservable(parseFloatSettings({}));
    const looks = {
      appearance: createObservable({ level: 3, progress: 'bar' as const, context: false }),
      captionLook: { ...look, set: look.patch },
      known: createMasteredExpressions({ known: async () => [], setKnown: async () => {} }),
    };
    return { ...openSample(state), looks };
  }, [state]);
  // Kept as state and not as a ref: the div below exists only after the first render, and setting
  // it causes another one that hands it to the page.
  const [foot, setFoot] = useState<HTMLElement | null>(null);
  const width = useSyncExternalStore(watchSize, () => innerWidth);
  const height = useSyncExternalStore(watchSize, () => innerHeight);
  // All hooks come before the early return below, since React needs the same hooks in the same
  // order at each render.
  const now = useObservable(view);
  if (state === 'site' || state === 'broken') {
    return (
      <div style={{ display: 'grid', height }}>
        <YoutubePage view={view} bridge={bridge} lights={false} onSidebar={nothing} />
      </div>
    );
  }
  const source = videoStudy({
    view,
    bridge,
    state: now,
    onOpen: nothing,
    subscriptions: createObservable({ sources: [] }) as unknown as AppFrame['subscriptions'],
    transcriber: {
      holder: createObservable(null),
      // The casts hide that only these few members exist. Should the study come to read another
      // one, it would find undefined here without a type error.
      modelBytes: async () => 0,
    } as unknown as AppFrame['transcriber'],
  });
  return (
    <StudyContext value={study}>
      <VideoAndArticleStudyPage
        source={source}
        width={width}
        height={height}
        foot={foot}
        {...looks}
        layout={layoutForWindow(width, height)}
        copyText={(text) => navigator.clipboard.writeText(text)}
        onBack={nothing}
      />
      <div ref={setFoot} />
      <TooltipLayer />
    </StudyContext>
  );
}
