/*
 * Lets the learner drag out a rectangle and hands the result to `onBox` once per drag. `begin`
 * shows the empty layer, a press puts a frame in it that follows the pointer, and letting go or a
 * cancelled pointer reports. The layer does not hide itself then: it keeps its frame and takes no
 * new press until the owner calls `end` or `begin`.
 */
import type { LensRect } from '../../../../src/bridge/channels/lens';
import { SMALLEST_LENS_BOX } from '../../../../src/settings/smallestLensBox';

export const SNIP_CSS = `
.snip { position: fixed; inset: 0; overflow: hidden; background: var(--veil); cursor: crosshair; }
.snip.dragging { background: none; }
.snip .frame {
  position: absolute;
  outline: 1.5px solid #ffffff;
  box-shadow: 0 0 0 1.5px rgba(0, 0, 0, 0.4), 0 0 0 100vmax rgba(0, 0, 0, 0.45);
}
`;

/** Lies over the whole display while the learner drags a box around some text. */
export interface DrawnBox {
  begin(): void;
  end(): void;
}

export function createDrawnBox(
  parent: HTMLElement,
  /** Null for a click, or a box too small for a text. */
  onBox: (box: LensRect | null) => void,
): DrawnBox {
  const { ownerDocument: document } = parent;
  const el = document.createElement('div');
  el.className = 'snip';
  el.hidden = true;
  el.role = 'application';
  el.ariaLabel = '拖出要认字的一块，单击取消';
  parent.append(el);

  const end = () => {
    el.hidden = true;
    el.classList.remove('dragging');
    el.replaceChildren();
  };

  el.addEventListener('pointerdown', (press) => {
    // A second finger or button can't start another frame while one is drawn.
    if (press.button !== 0 || el.classList.contains('dragging')) return;
    press.preventDefault();
    // With the pointer captured, moves and the release still arrive here when it leaves the layer.
    el.setPointerCapture(press.pointerId);
    el.classList.add('dragging');
    const frame = document.createElement('div');
    frame.className = 'frame';
    el.replaceChildren(frame);
    // The smaller coordinate becomes the corner, so a drag may go in any direction. Both edges are
    // rounded before they are subtracted: from x 120.4 back to 80.6 gives x 81 and width 120 − 81
    // = 39.
    const boxTo = ({ clientX, clientY }: PointerEvent): LensRect => {
      const x = Math.round(Math.min(press.clientX, clientX));
      const y = Math.round(Math.min(press.clientY, clientY));
      return {
        x,
        y,
        width: Math.round(Math.max(press.clientX, clientX)) - x,
        height: Math.round(Math.max(press.clientY, clientY)) - y,
      };
    };
    const draw = (event: PointerEvent) => {
      const { x, y, width, height } = boxTo(event);
      Object.assign(frame.style, {
        left: `${x}px`,
        top: `${y}px`,
        width: `${width}px`,
        height: `${height}px`,
      });
    };
    draw(press);
    // One signal takes off the three listeners of this drag, so the next one can't move an old
    // frame or report twice.
    const over = new AbortController();
    const { signal } = over;
    el.addEventListener('pointermove', draw, { signal });
    el.addEventListener(
      'pointerup',
      (event) => {
        over.abort();
        const box = boxTo(event);
        // The shorter side decides: a long but very flat box counts as a click.
        onBox(Math.min(box.width, box.height) < SMALLEST_LENS_BOX ? null : box);
      },
      { signal },
    );
    el.addEventListener(
      'pointercancel',
      () => {
        over.abort();
        onBox(null);
      },
      { signal },
    );
  });

  return {
    begin() {
      end();
      el.hidden = false;
    },
    end,
  };
}
