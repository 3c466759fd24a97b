import { type ReactNode, useEffect } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import type { Observable } from '../../../../src/state/observable';
import { isEditableTarget, PopoutWindow } from '../../kit';
import type { StageBox } from './freeStageRect';

interface CaptionWindowProps {
  readonly stage: Bridge['stage'];
  /** The part of the video that can be seen. */
  readonly area: Observable<StageBox | null>;
  readonly children: ReactNode;
}

/** The host gives it its place. */
const SIZE = { width: 10, height: 10 };
/** The pointer may only cross a gap between two buttons. */
const RELEASE_MS = 100;

const ignore = () => {};

/** A transparent window over the view, which no element of this page could cover. */
export function CaptionWindow({ stage, area, children }: CaptionWindowProps) {
  useEffect(() => {
    const place = () => stage.place(area.get());
    place();
    const unwatch = area.subscribe(place);
    return () => {
      unwatch();
      stage.place(null);
    };
  }, [stage, area]);
  return (
    <PopoutWindow
      title="画面字幕"
      frame="tessaline-stage"
      size={SIZE}
      onClose={ignore}
      onOpen={(child) => prepare(child, stage)}
    >
      {children}
    </PopoutWindow>
  );
}

/** Presses beside the caption belong to the video below. */
function prepare(child: Window, stage: Bridge['stage']): () => void {
  const { document: page } = child;
  const style = page.createElement('style');
  style.textContent = 'html, body { background: transparent !important; overflow: hidden; }';
  page.head.append(style);

  let isOver = false;
  let isTyped = false;
  let release: ReturnType<typeof setTimeout> | undefined;
  function hover(on: boolean) {
    if (on) clearTimeout(release);
    if (on === isOver) return;
    isOver = on;
    if (on) stage.hover(true);
    else release = setTimeout(() => stage.hover(false), RELEASE_MS);
  }
  function type(on: boolean) {
    if (on === isTyped) return;
    isTyped = on;
    stage.focus(on);
  }
  // All that takes the pointer at all is part of the caption.
  const isBare = (target: EventTarget | null) =>
    target === null || target === page || target === page.documentElement || target === page.body;

  page.addEventListener('pointermove', ({ target }) => hover(!isBare(target)));
  page.documentElement.addEventListener('pointerleave', () => hover(false));
  page.addEventListener('focusin', ({ target }) => type(isEditableTarget(target)));
  page.addEventListener('focusout', ({ relatedTarget }) => type(isEditableTarget(relatedTarget)));
  return () => {
    clearTimeout(release);
    if (isOver) stage.hover(false);
    type(false);
  };
}
