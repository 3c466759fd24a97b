import { type ReactNode, useEffect } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import type { Observable } from '../../../../src/state/observable';
import { isEditableTarget, PopoutWindow, watchPointer } from '../../kit';
import type { StageBox } from './freeStageRect';

interface CaptionWindowProps {
  readonly stage: Bridge['stage'];
  /** The part of the video that can be seen. */
  readonly area: Observable<StageBox | null>;
  /** The study goes by its keys there, too. Returns its undo. */
  readonly listenTo?: (child: Window) => () => void;
  readonly children: ReactNode;
}

/** The host gives it its place. */
const SIZE = { width: 10, height: 10 };

const ignore = () => {};

/** A transparent window over the view, which no element of this page could cover. */
export function CaptionWindow({ stage, area, listenTo, children }: CaptionWindowProps) {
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
      isClear
      onClose={ignore}
      onOpen={(child) => {
        const undo = [prepare(child, stage), listenTo?.(child)];
        return () => {
          for (const each of undo) each?.();
        };
      }}
    >
      {children}
    </PopoutWindow>
  );
}

/** Presses beside the caption belong to the video below. */
function prepare(child: Window, stage: Bridge['stage']): () => void {
  const { document: page } = child;
  const unwatch = watchPointer(page, stage.hover);
  let isTyped = false;
  function type(on: boolean) {
    if (on === isTyped) return;
    isTyped = on;
    stage.focus(on);
  }
  page.addEventListener('focusin', ({ target }) => type(isEditableTarget(target)));
  page.addEventListener('focusout', ({ relatedTarget }) => type(isEditableTarget(relatedTarget)));
  return () => {
    unwatch();
    type(false);
  };
}
