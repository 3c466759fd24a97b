import {
  type ComponentProps,
  type MouseEvent,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import { flushSync } from 'react-dom';
import { Icon } from '../icons/Icon';
import { baseDuration, easeOut, prefersReducedMotion } from '../motion';
import styles from './Disclosure.module.css';

interface DisclosureProps {
  readonly summary: ReactNode;
  /** Builds the body, at the first opening unless `eager`. */
  readonly children: (isOpen: boolean) => ReactNode;
  readonly eager?: boolean;
  readonly defaultOpen?: boolean;
  readonly className?: string;
  readonly summaryClassName?: string;
  readonly bodyClassName?: string;
  readonly dataKey?: string;
  readonly hidden?: boolean;
  readonly chevron?: boolean;
  readonly onToggle?: (isOpen: boolean) => void;
  /** More attributes of the outer element. */
  readonly attrs?: ComponentProps<'details'>;
}

/** How much longer than planned a closing animation may take. */
const PATIENCE_MS = 150;

function animateHeight(body: HTMLElement, from: number, to: number): Animation {
  return body.animate(
    [
      { height: `${from}px`, overflow: 'clip' },
      { height: `${to}px`, overflow: 'clip' },
    ],
    { duration: baseDuration(body), easing: easeOut(body), fill: 'forwards' },
  );
}

async function animateClosing(body: HTMLElement): Promise<Animation> {
  const animation = animateHeight(body, body.offsetHeight, 0);
  const limit = new Promise((end) => setTimeout(end, baseDuration(body) + PATIENCE_MS));
  await Promise.race([animation.finished.catch(() => undefined), limit]);
  return animation;
}

/** A line that opens and closes what stands below it. */
export function Disclosure({
  summary,
  children,
  eager = false,
  defaultOpen = false,
  className = '',
  summaryClassName = '',
  bodyClassName = '',
  dataKey,
  hidden,
  chevron = true,
  onToggle,
  attrs,
}: DisclosureProps) {
  const details = useRef<HTMLDetailsElement>(null);
  const body = useRef<HTMLDivElement>(null);
  const isClosing = useRef(false);
  const [isOpen, setIsOpen] = useState(defaultOpen);
  const [isLeaving, setIsLeaving] = useState(false);

  /** Before the next paint, so that nothing is seen in between. */
  function change(next: boolean) {
    flushSync(() => setIsOpen(next));
    onToggle?.(next);
  }

  const openByOwner = useEffectEvent(() => {
    if (isOpen) return;
    setIsOpen(true);
    onToggle?.(true);
  });
  useEffect(() => {
    if (defaultOpen) openByOwner();
  }, [defaultOpen]);

  async function toggle() {
    if (isClosing.current) return;
    if (!isOpen) {
      change(true);
      if (body.current && !prefersReducedMotion()) {
        const animation = animateHeight(body.current, 0, body.current.scrollHeight);
        animation.onfinish = () => animation.cancel();
      }
      return;
    }
    if (!body.current || prefersReducedMotion()) {
      change(false);
      return;
    }
    isClosing.current = true;
    setIsLeaving(true);
    const animation = await animateClosing(body.current);
    isClosing.current = false;
    if (!details.current) return;
    setIsLeaving(false);
    change(false);
    animation.cancel();
  }

  function press(event: MouseEvent) {
    // A summary inside the body belongs to a disclosure of its own.
    const pressed = (event.target as Element).closest('summary');
    if (pressed?.parentElement !== details.current) return;
    event.preventDefault();
    void toggle();
  }

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: keys arrive as clicks on the summary
    <details
      {...attrs}
      ref={details}
      open={isOpen}
      hidden={hidden}
      data-key={dataKey}
      className={className}
      onClick={press}
      onToggle={(event) => {
        // Find-in-page opens it by itself.
        const { open } = event.currentTarget;
        if (event.target === details.current && open !== isOpen) change(open);
      }}
    >
      {/* biome-ignore lint/a11y/noStaticElementInteractions: a summary is a control of its own */}
      <summary
        className={`${styles.summary} ${summaryClassName}`}
        onMouseDown={(event) => event.preventDefault()}
      >
        {summary}
        {chevron && (
          <span className={`${styles.chevron} ${isOpen && !isLeaving ? styles.turned : ''}`}>
            <Icon name="chev" />
          </span>
        )}
      </summary>
      <div ref={body} className={bodyClassName}>
        {(isOpen || eager) && children(isOpen)}
      </div>
    </details>
  );
}
