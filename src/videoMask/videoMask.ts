/*
 * Lays a movable bar over the picture of a video and reports where the learner drags it. While the
 * bar is on, a timer and several page events lead to `place`, which finds the picture and a home
 * for the bar, builds the bar on first need and positions it from `box`, whose numbers are
 * percentages of the picture. A press starts a drag; until it ends, `place` stands back and each
 * move is reckoned from the state at the press. `update` sets box and switch, and after `destroy`
 * it does nothing.
 */
import { localizeDom } from '../i18n/dom';
import { VIDEO_MASK_DEFAULT } from '../settings/allDefaults';
import {
  normalizeVideoMaskBox,
  type Rect,
  type VideoMaskBox,
  videoMaskRect,
} from '../settings/videoMaskBox';
import { findPicture } from './maskedPicture';
import { VIDEO_MASK_CSS } from './maskStyles';
import { type MaskZone, videoMaskBoxAfterDrag, videoMaskZoneAt } from './maskZones';

export interface VideoMaskEvents {
  /** `isFinal` is false while the learner still drags. */
  onChange(box: VideoMaskBox, isFinal: boolean): void;
  /**
   * Only a request: the bar stays until `update` comes with `on` false.
   */
  onClose(): void;
}

/**
 * A blurred bar over subtitles that are burnt into the picture. It may stand in a stranger's page,
 * whose scripts must not reach into it or press it in the learner's place.
 */
export interface VideoMask {
  update(state: VideoMaskBox & { readonly on: boolean }): void;
  destroy(): void;
}

const CLOSE_LABEL = '关闭视频遮挡条';
/**
 * Milliseconds between two runs of `place`, which catch shifts of the layout that fire none of the
 * events listened to.
 */
const PLACE_MS = 300;

const CURSORS: Readonly<Record<MaskZone, string>> = {
  move: 'grab',
  n: 'ns-resize',
  s: 'ns-resize',
  e: 'ew-resize',
  w: 'ew-resize',
  ne: 'nesw-resize',
  sw: 'nesw-resize',
  nw: 'nwse-resize',
  se: 'nwse-resize',
};

interface Drag {
  readonly zone: MaskZone;
  readonly pointerId: number;
  readonly x: number;
  readonly y: number;
  /**
   * The box at the press. Moves are measured from it, not from the last box, so errors don't add
   * up.
   */
  readonly box: VideoMaskBox;
  /** The picture as it was when the drag began. */
  readonly picture: Rect;
  /** Ends with the drag. */
  readonly listeners: AbortController;
  /**
   * Stays true once set, so a drag that returns to its start is still reported, while a plain
   * press reports nothing.
   */
  hasMoved: boolean;
}

interface BuiltMask {
  readonly host: HTMLElement;
  readonly bar: HTMLElement;
  readonly stopLocalizing: () => void;
}

/** The cross, element by element: some sites refuse markup that comes as text. */
function drawCross(document: Document): SVGElement {
  const svgElement = (name: string, attributes: Readonly<Record<string, string>>) => {
    const element = document.createElementNS('http://www.w3.org/2000/svg', name);
    for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, value);
    return element as SVGElement;
  };
  const cross = svgElement('svg', { viewBox: '0 0 12 12', 'aria-hidden': 'true' });
  cross.append(
    svgElement('path', {
      d: 'M2.6 2.6 9.4 9.4M9.4 2.6 2.6 9.4',
      fill: 'none',
      stroke: 'currentColor',
      'stroke-width': '1.6',
      'stroke-linecap': 'round',
    }),
  );
  return cross;
}

/** Where the bar can be seen; null where only a bare video fills the screen. */
function findHome(document: Document): Element | null {
  const full = document.fullscreenElement;
  // In fullscreen only what is inside the fullscreen element is shown, so the body serves only
  // when it contains that element or there is none.
  if (!full || full === document.body || full === document.documentElement) return document.body;
  return full instanceof HTMLVideoElement ? null : full;
}

interface VideoMaskPlace {
  /**
   * The box that the bar stands in, over the picture and under what else lies on it. Without it,
   * the bar lies over everything.
   */
  readonly homeOf?: (video: HTMLVideoElement) => Element | null;
}

export function createVideoMask(
  document: Document,
  events: VideoMaskEvents,
  { homeOf }: VideoMaskPlace = {},
): VideoMask {
  const end = new AbortController();
  const { signal } = end;
  const window = document.defaultView;
  let box = VIDEO_MASK_DEFAULT;
  let built: BuiltMask | undefined;
  let drag: Drag | undefined;
  /** Runs while the bar is on. */
  let timer: ReturnType<typeof setInterval> | undefined;
  // Id of the waiting animation frame; 0 when none waits.
  let frame = 0;

  const isOn = () => timer !== undefined;

  function build() {
    const host = document.createElement('kiv-video-mask');
    host.hidden = true;
    // Absolute, so `placeOver` must reckon from the parent's corner instead of the window's.
    if (homeOf) Object.assign(host.style, { position: 'absolute', zIndex: '0' });
    // Closed, so `host.shadowRoot` is null for the page's scripts.
    const root = host.attachShadow({ mode: 'closed' });
    const style = document.createElement('style');
    style.textContent = VIDEO_MASK_CSS;
    const bar = document.createElement('div');
    bar.className = 'bar';
    const close = document.createElement('button');
    close.type = 'button';
    close.className = 'x';
    close.title = CLOSE_LABEL;
    close.setAttribute('aria-label', CLOSE_LABEL);
    close.append(drawCross(document));
    // Otherwise the press would bubble to the bar and start a drag.
    close.addEventListener('pointerdown', (event) => event.stopPropagation());
    close.addEventListener('click', (event) => {
      event.stopPropagation();
      // False for a click that a script makes, `close.click()` included.
      if (event.isTrusted) events.onClose();
    });
    bar.append(close);
    root.append(style, bar);
    const stopLocalizing = localizeDom(root);

    bar.addEventListener('pointerdown', startDrag);
    bar.addEventListener('pointermove', (event) => {
      // During a drag the cursor keeps to the zone that was pressed, wherever the pointer is.
      if (!drag) showZone(zoneAt(event));
    });
    bar.addEventListener('pointerleave', () => {
      if (!drag) showZone(null);
    });
    // Below the bar a press would pause the film or open its menu.
    for (const name of ['click', 'dblclick', 'contextmenu'] as const) {
      bar.addEventListener(name, (event) => isOn() && event.stopPropagation());
    }
    built = { host, bar, stopLocalizing };
    return built;
  }

  const zoneAt = ({ clientX, clientY }: PointerEvent) =>
    built && videoMaskZoneAt(clientX, clientY, built.bar.getBoundingClientRect());

  function showZone(zone: MaskZone | null | undefined) {
    if (!built) return;
    built.bar.style.cursor = zone ? (drag && zone === 'move' ? 'grabbing' : CURSORS[zone]) : '';
    if (zone) built.bar.dataset.zone = zone;
    else delete built.bar.dataset.zone;
  }

  function placeOver(picture: Rect) {
    if (!built) return;
    const { left, top, width, height } = videoMaskRect(picture, box);
    const { style, parentElement } = built.host;
    // The mask's rectangle is turned into the parent's coordinates: left 260 in a parent that
    // begins at 100 gives 160px. Without `homeOf` nothing is subtracted.
    const origin = homeOf && parentElement?.getBoundingClientRect();
    style.left = `${left - (origin?.left ?? 0)}px`;
    style.top = `${top - (origin?.top ?? 0)}px`;
    style.width = `${width}px`;
    style.height = `${height}px`;
  }

  function place() {
    // A drag holds to the picture it began with; placing by a fresh one in between would make the
    // bar jump.
    if (!isOn() || drag) return;
    const picture = findPicture(document);
    const home = picture && (homeOf ? homeOf(picture.video) : findHome(document));
    if (!home) {
      if (built) built.host.hidden = true;
      return;
    }
    const { host } = built ?? build();
    // Attached before it is placed, since `placeOver` measures the parent. The check spares the
    // page a new insertion at every tick, and moves the bar when its home changes.
    if (host.parentNode !== home) home.append(host);
    placeOver(picture.rect);
    host.hidden = false;
  }

  function placeSoon() {
    // Scrolling fires many events; one waiting frame serves them all.
    if (frame || !isOn()) return;
    frame = requestAnimationFrame(() => {
      frame = 0;
      place();
    });
  }

  function startDrag(event: PointerEvent) {
    const isPress = isOn() && event.isTrusted && event.button === 0;
    const picture = isPress && findPicture(document)?.rect;
    const zone = picture && zoneAt(event);
    if (!picture || !zone || !built) return;
    event.preventDefault();
    event.stopPropagation();
    const { pointerId, clientX: x, clientY: y } = event;
    const listeners = new AbortController();
    // Set before `showZone`, which shows the grabbing hand only when there is a drag.
    drag = { zone, pointerId, x, y, box, picture, listeners, hasMoved: false };
    built.bar.setPointerCapture(pointerId);
    built.host.toggleAttribute('data-dragging', true);
    showZone(zone);
    // Capturing on the window, the handlers run before listeners deeper in the page, and their
    // `stopPropagation` keeps the event from those.
    const options = { capture: true, signal: listeners.signal };
    window?.addEventListener('pointermove', moveDrag, options);
    window?.addEventListener('pointerup', endDrag, options);
    window?.addEventListener('pointercancel', endDrag, options);
  }

  function moveDrag(event: PointerEvent) {
    // Without a drag the ids differ too, as `drag?.pointerId` is undefined. A second finger has
    // another id.
    if (!event.isTrusted || event.pointerId !== drag?.pointerId) return;
    event.stopPropagation();
    const { picture, zone } = drag;
    // Pixels become percent of the picture: 32 pixels on a width of 640 are 5.
    const dx = ((event.clientX - drag.x) / picture.width) * 100;
    const dy = ((event.clientY - drag.y) / picture.height) * 100;
    if (dx === 0 && dy === 0 && !drag.hasMoved) return;
    drag.hasMoved = true;
    box = videoMaskBoxAfterDrag(drag.box, dx, dy, zone);
    placeOver(picture);
    events.onChange(box, false);
  }

  function stopDrag() {
    drag?.listeners.abort();
    drag = undefined;
    built?.host.removeAttribute('data-dragging');
    showZone(null);
  }

  function endDrag(event: PointerEvent) {
    if (!event.isTrusted || event.pointerId !== drag?.pointerId) return;
    event.stopPropagation();
    const { hasMoved } = drag;
    // The drag ends before the report, so an `update` called from within `onChange` can already
    // set the box again.
    stopDrag();
    if (hasMoved) events.onChange(box, true);
    // Catches up on what the picture did during the drag, when `place` was idle.
    place();
  }

  // Ends a running drag without a final report. `built` is kept, so the same bar returns when it
  // is switched on again.
  function turnOff() {
    clearInterval(timer);
    timer = undefined;
    if (drag) stopDrag();
    built?.host.remove();
  }

  window?.addEventListener('resize', placeSoon, { signal });
  // These events don't bubble from an element, so the document hears them only while capturing.
  for (const name of ['scroll', 'loadedmetadata', 'emptied']) {
    document.addEventListener(name, placeSoon, { capture: true, signal });
  }
  document.addEventListener('fullscreenchange', place, { signal });

  return {
    update({ on, ...next }) {
      if (signal.aborted) return;
      // What the learner holds is newer than what comes back of it.
      if (!drag) box = normalizeVideoMaskBox(next);
      if (!on) {
        turnOff();
        return;
      }
      // Repeated updates keep the one timer.
      timer ??= setInterval(place, PLACE_MS);
      place();
    },
    destroy() {
      end.abort();
      cancelAnimationFrame(frame);
      turnOff();
      built?.stopLocalizing();
    },
  };
}
