import { type ReactNode, useEffect, useRef, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { createObservable } from '../../../../src/state/observable';
import { VIEW_PLACE, watchSizes } from '../../kit';
import { CaptionWindow } from './CaptionWindow';
import { freeStageRect, type StageBox } from './freeStageRect';
import styles from './SiteStage.module.css';

interface SiteStageProps {
  readonly bridge: Pick<Bridge, 'web' | 'stage'>;
  /** A video is studied here; else the site is browsed. */
  readonly isStudy?: boolean;
  /** Pixels; all there is when absent. */
  readonly height?: number;
  /** Lies over the video. */
  readonly caption?: ReactNode;
  /** The study goes by its keys in the caption's window, too. Returns its undo. */
  readonly listenTo?: (child: Window) => () => void;
}

/** What can open, close or move something over the view. */
const CHANGES = {
  childList: true,
  subtree: true,
  attributes: true,
  attributeFilter: ['style', 'class', 'data-over-views', 'aria-modal'],
};

/** Calls back once for each frame in which the page may have moved something. Returns its undo. */
function watchLayout(element: Element, onChange: () => void): () => void {
  let frame = 0;
  const wake = () => {
    frame ||= requestAnimationFrame(() => {
      frame = 0;
      onChange();
    });
  };
  const observer = new MutationObserver(wake);
  observer.observe(document.body, CHANGES);
  const unwatch = watchSizes([element, document.documentElement], wake);
  onChange();
  return () => {
    cancelAnimationFrame(frame);
    observer.disconnect();
    unwatch();
  };
}

/** Keeps a place on the page, over which the host lays its view of the video site. */
export function SiteStage(props: SiteStageProps) {
  const { bridge, isStudy = false, height, caption, listenTo } = props;
  const place = useRef<HTMLDivElement>(null);
  const [free] = useState(() => createObservable<StageBox | null>(null));
  const { web, stage } = bridge;
  useEffect(() => {
    const element = place.current;
    if (!element) return;
    let sent = '';
    const unwatch = watchLayout(element, () => {
      const box = element.getBoundingClientRect();
      const { x, y, width, height: high } = box;
      const room = freeStageRect(box);
      const whole = width > 0 && high > 0 ? { x, y, width, height: high } : null;
      const rect = whole && { ...(room ?? whole), covered: room === null, study: isStudy };
      const text = JSON.stringify(rect);
      if (text === sent) return;
      sent = text;
      web.stage(rect);
      free.set(room);
    });
    return () => {
      unwatch();
      web.stage(null);
    };
  }, [web, isStudy, free]);

  return (
    <>
      <div
        className={styles.room}
        data-plate={isStudy ? (caption ? 'cinema' : 'page') : undefined}
        style={height === undefined ? undefined : { height, flex: 'none' }}
      >
        <div ref={place} role="img" aria-label="视频画面" {...VIEW_PLACE} />
      </div>
      {caption && (
        <CaptionWindow stage={stage} area={free} listenTo={listenTo}>
          {caption}
        </CaptionWindow>
      )}
    </>
  );
}
