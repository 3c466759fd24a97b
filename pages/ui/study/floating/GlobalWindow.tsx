import {
  type CSSProperties,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { floatThemeOf } from '../../../../src/settings/choices/subtitleColors';
import { PopoutWindow, useObservable, watchPointer } from '../../kit';
import { GlobalCaption, type GlobalCaptionProps } from './GlobalCaption';
import styles from './GlobalWindow.module.css';
import type { OnWindowDrag } from './useWindowDrag';
import { watchCaption } from './watchCaption';

/** The host's side of the window. */
export interface GlobalWindowHost extends Members {
  /** It lays a frosted pane behind whatever needs a ground; else the page paints one. */
  readonly hasPanes: boolean;
}
type Members = Bridge['global'];

interface GlobalWindowProps
  extends Omit<GlobalCaptionProps, 'onDrag' | 'onDragReset' | 'onGlobal'> {
  readonly place: GlobalWindowHost;
  /** The line is shown in the application again. */
  readonly onClose: () => void;
  /** Takes the study's keys from here too: a drill in this window is typed. Returns its undo. */
  readonly listenTo: ((child: Window) => () => void) | undefined;
}

/** The host gives it its place. */
const SIZE = { width: 800, height: 160 };

/** The current line in a window of its own, over every other application. */
export function GlobalWindow({ place, onClose, listenTo, ...caption }: GlobalWindowProps) {
  const { look } = caption;
  const [isOpen, setIsOpen] = useState(false);
  const widthRatio = useObservable(look, ({ globalWidth }) => globalWidth);

  /** Only a place that the learner chose is kept: another width may push the window aside. */
  const isDragged = useRef(false);

  const configure = useEffectEvent(() => {
    isDragged.current = false;
    const { globalPos: saved = {}, globalDisplay: display } = look.get();
    place.configure({ widthRatio, saved, display });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another width is another place
  useEffect(() => {
    if (isOpen) configure();
  }, [isOpen, widthRatio]);
  useEffect(
    () =>
      place.onPlaced((display, { x, y }) => {
        if (!isDragged.current) return;
        const { globalPos = {}, globalDisplay } = look.get();
        const before = globalPos[display];
        if (display === globalDisplay && before?.x === x && before.y === y) return;
        look.set({ globalPos: { ...globalPos, [display]: { x, y } }, globalDisplay: display });
      }),
    [place, look],
  );

  function reset() {
    look.set({ globalPos: {}, globalDisplay: undefined });
    configure();
  }
  const drag: OnWindowDrag = (dx, dy, phase) => {
    if (phase === 'end') return;
    isDragged.current = true;
    place.move(dx, dy);
  };
  function follow(child: Window) {
    const { document: page } = child;
    const focus = () => place.focus(true);
    const blur = ({ relatedTarget }: FocusEvent) => relatedTarget ?? place.focus(false);
    page.addEventListener('focusin', focus);
    page.addEventListener('focusout', blur);
    const unwatch = watchPointer(page, place.hover);
    const unlisten = listenTo?.(child);
    setIsOpen(true);
    return () => {
      setIsOpen(false);
      page.removeEventListener('focusin', focus);
      page.removeEventListener('focusout', blur);
      unwatch();
      unlisten?.();
    };
  }
  return (
    <PopoutWindow
      title="全局字幕"
      frame="tessaline-global"
      size={SIZE}
      isClear
      onClose={onClose}
      onOpen={follow}
    >
      <Ground place={place} look={look}>
        <GlobalCaption {...caption} onGlobal={onClose} onDrag={drag} onDragReset={reset} />
      </Ground>
    </PopoutWindow>
  );
}

interface GroundProps extends Pick<GlobalWindowProps, 'place' | 'look'> {
  readonly children: ReactNode;
}

/** Tells the host how high the window has to be, and what needs a ground. */
function Ground({ place, look, children }: GroundProps) {
  const ground = useRef<HTMLDivElement>(null);
  const { tint, scheme } = floatThemeOf(useObservable(look, ({ globalTheme }) => globalTheme));
  useEffect(() => (ground.current ? watchCaption(ground.current, place) : undefined), [place]);
  return (
    <div
      ref={ground}
      data-tint={tint}
      className={`${scheme} ${styles.ground}`}
      style={place.hasPanes ? undefined : ({ '--gc-tint': tint } as CSSProperties)}
    >
      {children}
    </div>
  );
}
