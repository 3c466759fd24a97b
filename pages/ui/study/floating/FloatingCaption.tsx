/*
 * Draws the current line inside the picture, together with its toolbar and the place where word
 * cards open. The drag hook turns the stored or dragged position into the style variables `--x`
 * and `--y`, and its handle goes to the toolbar, so the caption is moved by its tools. Display
 * state comes from the study session, while the backgrounds of line and tools come from `look` and
 * change with it. The outer layer is the frame of reference for both dragging and card placement.
 */
import { type CSSProperties, useRef } from 'react';
import { DEFAULT_SETTINGS } from '../../../../src/settings/allDefaults';
import { type PlayedMedia, preventButtonFocus, useObservable, usePausedState } from '../../kit';
import { useStudyState } from '../../session';
import type { FloatBackground } from '../../stores/appearance';
import { type PlaceWordCard, placeByLine, WordCardPlace } from '../../wordCard';
import { SubtitleBody } from '../subtitles/SubtitleBody';
import { subtitleBarStyle } from '../subtitles/subtitleBarStyle';
import styles from './FloatingCaption.module.css';
import { FloatToolbar, type FloatTools } from './FloatToolbar';
import { lineFades } from './howSoonItFades';
import { type CaptionLook, useCaptionDrag } from './useCaptionDrag';

export interface FloatingCaptionProps extends FloatTools {
  readonly media: PlayedMedia;
  readonly look: CaptionLook;
}

/** At least 14 pixels, and usually 4 % of the height of the picture that it lies over. */
const textSize = (scale: number) => `max(14px, ${4 * scale}cqh)`;

/**
 * Takes `alpha` as a share of one: 0.55 mixes 55 % of the colour with transparent. Only glass
 * blurs what is behind it, and with 'none' no background is set here at all.
 */
const boxStyle = ({ kind, color, alpha }: FloatBackground): CSSProperties =>
  kind === 'none'
    ? {}
    : {
        background: `color-mix(in srgb, ${color} ${Math.round(alpha * 100)}%, transparent)`,
        ...(kind === 'glass' && { backdropFilter: 'blur(16px) saturate(1.4)' }),
      };

/** The current line over the picture, with its own tools. */
export function FloatingCaption({ media, look, ...tools }: FloatingCaptionProps) {
  const display = useStudyState((state) => state.display);
  const { bg, toolsBg } = useObservable(look);
  const isPaused = usePausedState(media);
  const layer = useRef<HTMLDivElement>(null);
  const caption = useRef<HTMLDivElement>(null);
  // Measures when it is called, so a caption that was dragged meanwhile is found where it is now.
  // The foot of the line is counted from the top of the layer: 620 in the viewport with the layer
  // at 100 gives 520.
  const placeCard: PlaceWordCard = (...sizes) => {
    const [line, top] = [caption, layer].map(({ current }) => current?.getBoundingClientRect());
    return placeByLine((line?.bottom ?? 0) - (top?.top ?? 0))(...sizes);
  };
  // The hook measures the first child element of the layer as the caption, so the section has to
  // stay first in it.
  const { place, handle } = useCaptionDrag(layer, look);
  return (
    <div ref={layer} className={styles.layer}>
      {/* The picture is dark in both themes. */}
      <section
        aria-label="当前字幕"
        data-paused={isPaused || undefined}
        data-idle={display.idle || undefined}
        className={`dark ${styles.card}`}
        // A tool that was pressed would keep them all over the picture.
        onMouseDown={preventButtonFocus}
        style={
          {
            '--x': place.x,
            '--y': place.y,
            ...subtitleBarStyle(display, undefined, true),
            ...lineFades,
            '--cb-size': textSize((display.settings ?? DEFAULT_SETTINGS).insideScale),
          } as CSSProperties
        }
      >
        <FloatToolbar {...tools} where="stage" handle={handle} style={boxStyle(toolsBg)} />
        <div ref={caption} className={styles.caption} style={boxStyle(bg)}>
          <SubtitleBody isFloating />
        </div>
      </section>
      <WordCardPlace area={layer} placeCard={placeCard} />
    </div>
  );
}
