import { timeAtPointer } from '../../kit';

export interface SeekDrag {
  start(x: number): void;
  move(x: number): void;
  /** Goes to the last place. */
  end(): void;
  cancel(): void;
}

interface SeekDragOptions {
  /** The bar on the screen, in pixels. */
  measure(): { readonly left: number; readonly width: number };
  durationMs(): number;
  /** Null when the drag is over. */
  onPreview(ms: number | null): void;
  onSeek(ms: number): void;
}

/** Follows the pointer along a progress bar. */
export function createSeekDrag(options: SeekDragOptions): SeekDrag {
  const { measure, durationMs, onPreview, onSeek } = options;
  let last: number | null = null;

  function preview(x: number) {
    const { left, width } = measure();
    last = timeAtPointer(x, left, width, durationMs());
    onPreview(last);
  }

  function stop(): number | null {
    const ms = last;
    last = null;
    if (ms !== null) onPreview(null);
    return ms;
  }

  return {
    start(x) {
      if (durationMs() > 0) preview(x);
    },
    move(x) {
      if (last !== null) preview(x);
    },
    end() {
      const ms = stop();
      if (ms !== null) onSeek(ms);
    },
    cancel: () => void stop(),
  };
}
