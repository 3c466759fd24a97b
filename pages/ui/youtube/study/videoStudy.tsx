/*
 * Turns the state of the view into what the study page takes: media, flags, stage, notice and side
 * of one video. It is all computed from the state passed in, so it must be called again whenever
 * that state changes. The controls act on the view itself, and the phase decides which notice and
 * which side stand there.
 */
import { watchUrl } from '../../../../src/youtube/address';
import { HOME } from '../../../../src/youtube/siteNames';
import type { AppFrame } from '../../frame';
import { IconButton } from '../../kit';
import type { StudyPageSource } from '../../study';
import { SiteStage } from '../stage/SiteStage';
import type { ViewControl } from '../view/viewControl';
import type { ViewState } from '../view/viewState';
import { ChannelVideos } from './ChannelVideos';
import { TrackChooser } from './TrackChooser';
import { BlockedVideo, FailedSubtitles, NoSubtitles } from './VideoNotices';

interface VideoStudyOptions extends Pick<AppFrame, 'bridge' | 'transcriber' | 'subscriptions'> {
  readonly view: ViewControl;
  readonly state: ViewState;
  readonly onOpen: (address: string, itemKey: string) => void;
  /** The study goes by its keys in a child window, too. Returns its undo. */
  readonly listenTo?: (child: Window) => () => void;
}

/** A video of the video site, as the study page takes it. */
export function videoStudy(options: VideoStudyOptions): StudyPageSource {
  const { view, state, bridge, transcriber, subscriptions, onOpen, listenTo } = options;
  const { phase, title, channel, watchId, quality } = state;
  // In both cases the channel's other videos take the side; a failed load leaves it undefined, as
  // its notice offers another try.
  const hasNothing = phase === 'absent' || phase === 'blocked';

  function openInBrowser() {
    // Paused first, so that the video doesn't play on here as well. The address takes the place in
    // milliseconds: 12.5 seconds become 12500.
    view.media.pause();
    bridge.openPage(watchId === null ? HOME : watchUrl(watchId, view.media.currentTime * 1000));
  }
  function notice(height: number) {
    const place = { view, state, height };
    if (phase === 'absent') return <NoSubtitles {...place} transcriber={transcriber} />;
    if (phase === 'failed') return <FailedSubtitles {...place} />;
    // False for the other phases, such as loading and ready, so no notice is drawn.
    return phase === 'blocked' && <BlockedVideo height={height} onBrowser={openInBrowser} />;
  }
  // noSubs is true while loading, too, and not only where there are none. The quality can be
  // picked only where there are two levels or more.
  return {
    video: view.media,
    title,
    channel,
    loading: phase === 'loading',
    noSubs: phase !== 'ready',
    blocked: phase === 'blocked',
    panelEmpty: phase === 'failed' ? '字幕没拿到' : null,
    stage: (height, _fill, caption) => (
      <SiteStage bridge={bridge} isStudy height={height} caption={caption} listenTo={listenTo} />
    ),
    notice,
    side: hasNothing ? (
      <ChannelVideos
        channel={channel}
        watchId={watchId}
        subscriptions={subscriptions}
        onOpen={onOpen}
        reader={bridge.reader}
      />
    ) : undefined,
    actions: <IconButton icon="external" label="在浏览器打开" onClick={openInBrowser} />,
    tag: <TrackChooser view={view} transcriber={transcriber} />,
    quality: quality && quality.levels.length > 1 ? { ...quality, pick: view.setQuality } : null,
  };
}
