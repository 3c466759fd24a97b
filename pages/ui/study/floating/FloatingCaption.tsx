import { type CSSProperties, useRef } from 'react';
import { type PlayedMedia, useObservable, usePausedState } from '../../kit';
import type { StudyHost } from '../../session';
import type { FloatBackground } from '../../stores/appearance';
import type { StudyStore } from '../../stores/study';
import { WordCardPlace } from '../../wordCard';
import type { BarSwitch } from '../controls/StudyControls';
import { SubtitleBody } from '../subtitles/SubtitleBody';
import { subtitleBarStyle } from '../subtitles/subtitleBarStyle';
import styles from './FloatingCaption.module.css';
import { FloatToolbar } from './FloatToolbar';
import { type CaptionLook, useCaptionDrag } from './useCaptionDrag';

export interface FloatingCaptionProps {
  readonly store: StudyStore;
  readonly host: Pick<StudyHost, 'emit'>;
  readonly media: PlayedMedia;
  /** The height of the picture that it lies over, in pixels. */
  readonly height: number;
  readonly look: CaptionLook;
  /** The learning panel, where it can stand beside the picture. */
  readonly panel?: BarSwitch;
}

const LEAST_SIZE = 14;
/** The part of the picture's height that the text has. */
const TEXT_SHARE = 0.04;

const boxStyle = ({ kind, color, alpha }: FloatBackground): CSSProperties =>
  kind === 'none'
    ? {}
    : {
        background: `color-mix(in srgb, ${color} ${Math.round(alpha * 100)}%, transparent)`,
        ...(kind === 'glass' && { backdropFilter: 'blur(16px) saturate(1.4)' }),
      };

/** The current line over the picture, with its own tools. */
export function FloatingCaption(props: FloatingCaptionProps) {
  const { store, host, media, height, look, panel } = props;
  const display = useObservable(store, (state) => state.display);
  const { bg, toolsBg } = useObservable(look);
  const isPaused = usePausedState(media);
  const layer = useRef<HTMLDivElement>(null);
  const { place, handle } = useCaptionDrag(layer, look);
  const size = Math.max(LEAST_SIZE, TEXT_SHARE * height * (display.settings?.insideScale ?? 1));
  return (
    <div ref={layer} className={styles.layer}>
      {/* The picture is dark in both themes. */}
      <section
        aria-label="当前字幕"
        data-paused={isPaused || undefined}
        data-idle={display.idle || undefined}
        className={`dark ${styles.card}`}
        style={{
          left: `${place.x * 100}%`,
          bottom: `${place.y * 100}%`,
          ...subtitleBarStyle(display, size, true),
        }}
      >
        <FloatToolbar {...{ store, host, handle }} style={boxStyle(toolsBg)} panel={panel} />
        <div className={styles.caption} style={boxStyle(bg)}>
          <SubtitleBody store={store} host={host} isFloating />
        </div>
      </section>
      <WordCardPlace store={store} emit={host.emit} area={layer} />
    </div>
  );
}
