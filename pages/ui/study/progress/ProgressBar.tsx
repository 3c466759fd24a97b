/*
 * Draws a seek bar that works as a slider for pointer and keys. Pointer events feed a drag from
 * createSeekDrag, which reports previews on the way and calls onSeek once at the release; arrow
 * keys call onSeek directly. Two times are kept apart: preview is where a drag would lead, null
 * outside of one, and pointed is where the pointer is. While there is a preview, it replaces the
 * played time on the bar and the pointed time in the tip.
 */
import { type CSSProperties, type KeyboardEvent, useMemo, useRef, useState } from 'react';
import { formatClockSafe } from '../../../../src/core/minutesAndSeconds';
import type { FileTime } from '../../../../src/core/times';
import { ARROW_JUMP_SECONDS, fractionOf, StudyText, shortLine, timeAtPointer } from '../../kit';
import styles from './ProgressBar.module.css';
import { createSeekDrag } from './seekDrag';
import type { TimelineMark } from './timelineMarks';

interface ProgressBarProps {
  readonly nowMs: FileTime;
  /** 0 while it is unknown. */
  readonly durationMs: number;
  /** What is said at a time. */
  readonly textAt?: (time: FileTime) => string | undefined;
  readonly marks?: readonly TimelineMark[];
  readonly onSeek: (time: FileTime) => void;
}

const STEP_MS = ARROW_JUMP_SECONDS * 1000;
const STEPS: Readonly<Record<string, number>> = {
  ArrowRight: STEP_MS,
  ArrowUp: STEP_MS,
  ArrowLeft: -STEP_MS,
  ArrowDown: -STEP_MS,
};

/** The line along the top of the control bar: how far the episode is, and the way to elsewhere. */
export function ProgressBar({ nowMs, durationMs, textAt, marks = [], onSeek }: ProgressBarProps) {
  const bar = useRef<HTMLDivElement>(null);
  const [preview, setPreview] = useState<number | null>(null);
  const [pointed, setPointed] = useState<number | null>(null);
  // The drag is made once and outlives many renders, so it reads the newest duration and callback
  // here. Closing over the props would leave it with those of the first render, when the duration
  // can still be 0.
  const latest = useRef({ durationMs, onSeek });
  latest.current = { durationMs, onSeek };
  const drag = useMemo(
    () =>
      createSeekDrag({
        // Measured again for each preview, so a bar that changes its size during a drag still
        // gives the right time.
        measure: () => bar.current?.getBoundingClientRect() ?? new DOMRect(),
        durationMs: () => latest.current.durationMs,
        onPreview: setPreview,
        onSeek: (ms) => latest.current.onSeek(ms),
      }),
    [],
  );

  const timeAt = (x: number) => {
    const { left, width } = bar.current?.getBoundingClientRect() ?? new DOMRect();
    return timeAtPointer(x, left, width, durationMs);
  };
  function step(event: KeyboardEvent) {
    const change = STEPS[event.key];
    // Other keys keep their usual effect, and so do the arrows while the duration is unknown.
    if (!change || durationMs === 0) return;
    event.preventDefault();
    // Counts from the played time and is held in range: a step past either end lands on 0 or on
    // durationMs.
    onSeek(Math.min(durationMs, Math.max(0, nowMs + change)));
  }

  // Needs ?? and not ||, since a preview of 0 is a drag to the very start.
  const shownMs = preview ?? nowMs;
  const clock = `${formatClockSafe(shownMs)} / ${formatClockSafe(durationMs)}`;
  return (
    <div
      ref={bar}
      role="slider"
      tabIndex={0}
      aria-label="播放进度"
      aria-valuemin={0}
      aria-valuemax={Math.floor(durationMs / 1000)}
      aria-valuenow={Math.floor(shownMs / 1000)}
      aria-valuetext={clock}
      aria-disabled={durationMs === 0 || undefined}
      className={styles.bar}
      style={{ '--done': fractionOf(shownMs, durationMs) } as CSSProperties}
      // Else the next key would show its frame, across the window. Tab still leads here.
      onMouseDown={(event) => event.preventDefault()}
      onPointerDown={(event) => {
        // A touch reports button 0 as the main mouse button does, so this turns away the other
        // buttons only.
        if (event.button !== 0) return;
        // Without the capture, a pointer that slips off the bar would send it no more moves, nor
        // the release that ends the drag.
        event.currentTarget.setPointerCapture(event.pointerId);
        drag.start(event.clientX);
      }}
      onPointerMove={({ clientX }) => {
        // Does nothing unless a drag is running, so mere hovering moves only the tip.
        drag.move(clientX);
        if (durationMs > 0) setPointed(timeAt(clientX));
      }}
      onPointerUp={drag.end}
      onPointerCancel={drag.cancel}
      onPointerLeave={() => setPointed(null)}
      onKeyDown={step}
    >
      <span className={styles.track}>
        <span className={styles.done} />
      </span>
      {marks.map(({ x, color }, index) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: several lines can begin at one time
          key={index}
          className={styles.mark}
          style={{ '--at': x, background: color } as CSSProperties}
        />
      ))}
      {durationMs > 0 && <span className={styles.head} />}
      {pointed !== null && <Tip ms={preview ?? pointed} durationMs={durationMs} textAt={textAt} />}
    </div>
  );
}

/** The time under the pointer, and what is said there. */
function Tip({
  ms,
  durationMs,
  textAt,
}: { readonly ms: FileTime } & Pick<ProgressBarProps, 'durationMs' | 'textAt'>) {
  // EpisodeProgress leaves textAt out while the lines are masked; the tip then shows the time
  // alone.
  const text = textAt?.(ms);
  return (
    <span
      className={styles.tip}
      style={{ '--at': fractionOf(ms, durationMs) } as CSSProperties}
      data-no-i18n=""
    >
      <b>{formatClockSafe(ms)}</b>
      {text && <StudyText>{shortLine(text)}</StudyText>}
    </span>
  );
}
