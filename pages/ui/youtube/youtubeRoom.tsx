import { resumePosition } from '../../../src/core/whereToGoOn';
import { normalizeLangCode } from '../../../src/settings/languagesToStudy';
import { parseYoutubeUrl } from '../../../src/youtube/address';
import type { AppFrame, Page, PageView, Room, Shown } from '../frame';
import { useObservable } from '../kit';
import { VideoAndArticleStudyPage } from '../study';
import { parseYoutubeLink } from './page/pastedLink';
import { YoutubePage } from './page/YoutubePage';
import { startYoutubeStudy } from './startYoutubeStudy';
import { videoStudy } from './study/videoStudy';
import { createViewControl, type ViewControl } from './view/viewControl';
import { createWatchedVideo } from './watchedVideo';

declare module '../frame/page' {
  interface Routes {
    /** The video that the site shows is studied. */
    watch: undefined;
  }
}

/** The video site: the learner looks around in it, and studies the video that is opened there. */
export function youtubeRoom(frame: AppFrame): Room {
  const { bridge, navigation, study, appearance, opener } = frame;
  const view = createViewControl(bridge);
  const pageName = () => navigation.get().page.name;
  const watched = createWatchedVideo({
    ...frame,
    view,
    isWatching: () => pageName() === 'watch',
  });
  /** The video that can be studied. */
  const playable = () => {
    const { watchId, hasFailed } = view.get();
    return hasFailed ? null : watchId;
  };

  /** A video that a page of the application has opened, until it is there. */
  let awaited: { readonly id: string; readonly from: Shown } | null = null;
  /** Back leads to the site, and not to a page of the application. */
  let isFromSite = true;
  let isReturning = false;
  let shown: string | null = null;

  /** Shows the site as it stands. */
  function returnToSite() {
    isReturning = true;
    navigation.go('youtube');
    isReturning = false;
  }

  function follow() {
    const before = shown;
    shown = playable();
    const { hasFailed, isAsking } = view.get();
    if (awaited !== null && (hasFailed || isAsking)) {
      awaited = null;
      returnToSite();
    } else if (shown === null) {
      if (pageName() === 'watch') returnToSite();
    } else if (shown === awaited?.id || (shown !== before && pageName() === 'youtube')) {
      isFromSite = shown !== awaited?.id;
      awaited = null;
      if (pageName() !== 'watch') navigation.go('watch');
    } else if (shown !== before && awaited === null && pageName() !== 'watch') {
      // It came so late that the learner has gone on to something else.
      view.leave();
    }
  }
  view.subscribe(follow);
  navigation.subscribe(() => {
    const { page, route } = navigation.get();
    if (awaited === null || (page === awaited.from.page && route === awaited.from.route)) return;
    // Who has gone on to something else is not called away from it.
    awaited = null;
    view.leave();
  });

  const sitePage: Page<'youtube'> = {
    name: 'youtube',
    session: 'youtube',
    keyOf: () => null,
    open() {
      if (!isReturning) view.home();
    },
    back() {
      const { canBack } = view.get();
      if (canBack) view.back();
      return canBack;
    },
    render: (_route, { lights, sidebar }) => (
      <YoutubePage
        view={view}
        bridge={bridge}
        lights={lights}
        onSidebar={sidebar && !sidebar.isOn ? sidebar.toggle : undefined}
      />
    ),
  };

  const watchPage: Page<'watch'> = {
    name: 'watch',
    session: 'youtube',
    media: view.media,
    subject: view,
    open() {
      frame.player.pause();
      view.captions.setWatching(true);
    },
    leave() {
      study.host.emit.stopDrill();
      watched.end();
      view.captions.setWatching(false);
      if (playable() !== null) view.leave();
    },
    back() {
      if (isFromSite) returnToSite();
      return isFromSite;
    },
    render: (_route, place) => (
      <WatchPage frame={frame} view={view} place={place} onOpen={openHere} />
    ),
  };

  /** Another video of the same channel. */
  function openHere(address: string, itemKey: string) {
    void opener.open({ kind: 'video', url: address, itemKey });
  }

  return {
    pages: [sitePage, watchPage],
    media: [view.media],
    sessions: {
      youtube: () => startYoutubeStudy({ host: study.host, view, appearance, opener }),
    },
    openers: {
      async video({ url, itemKey }, { ms, line, lang }, signal) {
        const link = parseYoutubeLink(url);
        const target = link && parseYoutubeUrl(link);
        if (!link || !target || !('videoId' in target)) return '这个视频找不到了';
        const item = itemKey === undefined ? null : await bridge.reader.item(itemKey);
        if (signal.aborted) return null;
        if (line !== undefined) {
          view.captions.lookAt({ videoId: target.videoId, lang: normalizeLangCode(lang) });
        }
        const isOpen = pageName() === 'watch' && playable() === target.videoId;
        if (isOpen && ms !== undefined) {
          view.media.currentTime = ms / 1000;
          return null;
        }

        const address = new URL(link);
        const wanted =
          ms ?? (item && resumePosition(item.positionSec, item.durationSec) * 1000) ?? 0;
        const seconds = Math.floor(wanted / 1000);
        // Without a time the site goes on where its own record says.
        if (seconds > 0 || ms !== undefined) address.searchParams.set('t', `${seconds}s`);
        frame.player.pause();
        watched.expect(target.videoId, itemKey);
        // The site itself is one of the places to come back to.
        const isThere = pageName() === 'youtube' || pageName() === 'watch';
        awaited = isThere ? null : { id: target.videoId, from: navigation.get() };
        view.open(address.href, { id: target.videoId, ms: wanted });
        return null;
      },
    },
  };
}

interface WatchPageProps {
  readonly frame: AppFrame;
  readonly view: ViewControl;
  readonly place: PageView;
  readonly onOpen: (address: string, itemKey: string) => void;
}

function WatchPage({ frame, view, place, onOpen }: WatchPageProps) {
  const state = useObservable(view);
  const { listenTo } = frame.studyParts;
  const source = videoStudy({ ...frame, view, state, onOpen, listenTo });
  return (
    <VideoAndArticleStudyPage
      source={source}
      {...frame.studyParts}
      {...place}
      onBack={frame.navigation.back}
    />
  );
}
