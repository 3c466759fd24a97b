import { type ReactNode, useEffect } from 'react';
import { PANEL_WIDTH, useEscape, useObservable, type WindowLayout } from '../kit';
import { useStudy, useStudyState } from '../session';
import { isLineTyped, isPanelOut } from '../stores/study';
import type { LearningPanelProps, PanelActions } from './panel';
import { PANEL_OUT_EVENT, usePageEvent } from './studyEvents';

/** Draws the learning panel with the buttons that suit the place where it stands. */
export type RenderPanel = (
  place: PanelActions & Pick<LearningPanelProps, 'isLoading' | 'emptyText' | 'isArticle'>,
) => ReactNode;

interface PanelOptions {
  readonly panel?: RenderPanel;
  readonly layout: WindowLayout;
  readonly width: number;
  /** The line lies over the picture: no drawer covers it. */
  readonly isCinema: boolean;
}

const LEAST_BESIDE_DRAWER = 48;

/** The learning panel stands beside the page, over it where the window is narrow, or in its own. */
export function usePanel({ panel, layout, width, isCinema }: PanelOptions) {
  const { emit } = useStudy();
  const isDrawer = layout.panel.mode === 'drawer';
  const isOn = useStudyState(({ drawer, list }) => (isDrawer ? drawer && !isCinema : list.visible));
  const isOut = useObservable(isPanelOut);
  usePageEvent(PANEL_OUT_EVENT, () => isPanelOut.set(!isOut));
  // Its window closes with the page.
  useEffect(() => () => isPanelOut.set(false), []);
  const isShown = panel !== undefined && isOn && !isOut;
  // Escape ends a drill first, as its help says.
  const isTyping = useStudyState(isLineTyped);
  useEscape(isShown && isDrawer && !isTyping, () => emit.drawer(false));
  const toggle = () => (isDrawer ? emit.drawer(!isOn) : emit.control('sidebar'));
  return {
    isDrawer,
    isShown,
    /** In a window of its own. */
    isOut: panel !== undefined && isOut,
    toggle,
    popOut: () => isPanelOut.set(true),
    dock: () => isPanelOut.set(false),
    width:
      layout.panel.mode === 'docked'
        ? layout.panel.width
        : Math.min(PANEL_WIDTH, width - LEAST_BESIDE_DRAWER),
  };
}
