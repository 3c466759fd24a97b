/*
 * Changes the setting behind the subtitle area's height by dragging, arrow keys or a double click.
 * A drag lives in a ref from pointer down to pointer up: its moves emit passing values with
 * `false`, and its end emits the last one with `true`. Keys and the double click have no passing
 * values and emit `true` at once.
 */
import { type KeyboardEvent, type PointerEvent, useRef } from 'react';
import { DEFAULT_SETTINGS } from '../../../../src/settings/allDefaults';
import {
  BAR_PERCENTS,
  barPercentOf,
  dragBarHeight,
  stepBarHeight,
} from '../../../../src/settings/choices/subtitleBarHeight';

import { useStudy } from '../../session';
import styles from './BarHeightGrip.module.css';

interface BarHeightGripProps {
  /** The height that the area really has, as the setting for it. */
  readonly fontVw: number;
  /** What the area shares with the picture, in pixels. */
  readonly pageHeight: number;
}

interface Drag {
  readonly startY: number;
  readonly startVw: number;
  lastVw: number;
}

/** Between the picture and the subtitles: gives one of them more room. */
export function BarHeightGrip({ fontVw, pageHeight }: BarHeightGripProps) {
  const { emit } = useStudy();
  const drag = useRef<Drag | null>(null);
  const percent = barPercentOf(fontVw);

  function start(event: PointerEvent<HTMLElement>) {
    if (event.button !== 0) return;
    // With the pointer captured, moves still arrive here after it has left the narrow grip.
    event.currentTarget.setPointerCapture(event.pointerId);
    drag.current = { startY: event.clientY, startVw: fontVw, lastVw: fontVw };
  }

  function move({ clientY }: PointerEvent) {
    const { current } = drag;
    if (!current) return;
    // Reckoned from where the drag began, not from the last move, so that roundings can't add up.
    const next = dragBarHeight(current.startVw, clientY - current.startY, pageHeight);
    if (next === current.lastVw) return;
    current.lastVw = next;
    emit.barHeight(next, false);
  }

  function end() {
    const { current } = drag;
    drag.current = null;
    // A press without a change emits nothing. A cancelled drag ends here too and keeps the last
    // value.
    if (current && current.lastVw !== current.startVw) emit.barHeight(current.lastVw, true);
  }

  function step(event: KeyboardEvent) {
    // Other keys give undefined and go on to whoever handles them; the arrows stop here.
    const change = { ArrowUp: 1, ArrowDown: -1 }[event.key];
    if (!change) return;
    event.preventDefault();
    event.stopPropagation();
    emit.barHeight(stepBarHeight(fontVw, change), true);
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: a rule cannot be moved
    <div
      role="separator"
      tabIndex={0}
      aria-label="字幕栏高度"
      aria-orientation="horizontal"
      aria-valuemin={BAR_PERCENTS.min}
      aria-valuemax={BAR_PERCENTS.max}
      aria-valuenow={percent}
      aria-valuetext={`${percent}%`}
      title="拖动调整字幕栏高度，双击恢复默认"
      className={styles.grip}
      onPointerDown={start}
      onPointerMove={move}
      onPointerUp={end}
      onPointerCancel={end}
      onDoubleClick={() => emit.barHeight(DEFAULT_SETTINGS.fontVw, true)}
      onKeyDown={step}
    />
  );
}
