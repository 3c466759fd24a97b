/*
 * Draws the line, its toolbar and its word cards for a window of their own, where the theme picked
 * in `look` replaces the page's colours. Dragging moves that window and not the caption in it: the
 * movement goes out through `onDrag`, and a double click calls `onDragReset`. The size is worked
 * out in pixels from the learner's scale.
 */
import { useRef } from 'react';
import { DEFAULT_FLOAT } from '../../../../src/settings/allDefaults';
import { floatThemeOf } from '../../../../src/settings/choices/subtitleColors';
import { type PlayedMedia, useObservable, usePausedState } from '../../kit';
import { useStudyState } from '../../session';
import { placeOverCaption, WordCardPlace } from '../../wordCard';
import { SubtitleBody } from '../subtitles/SubtitleBody';
import { subtitleBarStyle } from '../subtitles/subtitleBarStyle';
import { FloatToolbar, type FloatTools } from './FloatToolbar';
import styles from './GlobalCaption.module.css';
import { globalCaptionStyle } from './globalCaptionStyle';
import { ThemeTools } from './ThemeTools';
import type { CaptionLook } from './useCaptionDrag';
import { type OnWindowDrag, useWindowDrag } from './useWindowDrag';

export interface GlobalCaptionProps extends FloatTools {
  readonly media: PlayedMedia;
  readonly look: CaptionLook;
  readonly onDrag: OnWindowDrag;
  /** Brings the window back to its usual place. */
  readonly onDragReset: () => void;
}

/**
 * The floor for the text size: a default of 30 at a scale of 0.5 would give 15, and 16 is used
 * instead.
 */
const LEAST_PX = 16;

/**
 * The current line over other applications, with its own tools. Its window draws the ground, or
 * has it drawn here by setting `--gc-tint`.
 */
export function GlobalCaption(props: GlobalCaptionProps) {
  // The two drag callbacks are taken out here, so that `tools` passes only what is left on to the
  // toolbar.
  const { media, look, onDrag, onDragReset, ...tools } = props;
  const display = useStudyState((state) => state.display);
  const { bg, globalScale, globalTheme } = useObservable(look);
  const isPaused = usePausedState(media);
  const card = useRef<HTMLElement>(null);
  // Two sets of handlers for one drag: `handle` for the toolbar, `ground` for the box of the line,
  // which lets presses on buttons and links through.
  const { handle, ground } = useWindowDrag(onDrag, onDragReset);
  // `watchCaption` takes the first two children of this section for the tools and the line's box,
  // and reads `data-bg` from the second. Their order matters.
  return (
    <section
      ref={card}
      aria-label="当前字幕"
      data-paused={isPaused || undefined}
      className={styles.card}
      style={{
        ...subtitleBarStyle(display, Math.max(LEAST_PX, DEFAULT_FLOAT.globalPx * globalScale)),
        ...globalCaptionStyle(floatThemeOf(globalTheme)),
      }}
    >
      <FloatToolbar {...tools} where="global" handle={handle}>
        <ThemeTools look={look} />
      </FloatToolbar>
      <div data-bg={bg.kind} className={styles.caption} {...ground}>
        <SubtitleBody isFloating from="global" />
      </div>
      <WordCardPlace area={card} from="global" placeCard={placeOverCaption} />
    </section>
  );
}
