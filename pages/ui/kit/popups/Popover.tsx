import { type ReactNode, type RefObject, useRef } from 'react';
import { useEscape } from '../keys/useEscape';
import { HIDES_VIEWS } from './overHostViews';
import { type Align, placeBeside, type Side } from './placePopup';
import styles from './popups.module.css';
import { usePlace, useTopLayer } from './topLayer';
import { usePressElsewhere } from './usePressElsewhere';

interface PopoverProps {
  /** What opened it. A press there is left to the opener itself. */
  readonly opener: RefObject<Element | null>;
  readonly label: string;
  readonly onClose: () => void;
  readonly side?: Side;
  readonly align?: Align;
  readonly className?: string;
  readonly children: ReactNode;
}

/**
 * A small surface beside its opener, for as long as it is rendered. Render it right after the
 * opener, so that Tab leads into it.
 */
export function Popover({
  opener,
  label,
  onClose,
  side = 'below',
  align = 'center',
  className = '',
  children,
}: PopoverProps) {
  const popup = useRef<HTMLDivElement>(null);
  useTopLayer(popup);
  usePlace(popup, (size, window) => {
    const box = opener.current?.getBoundingClientRect() ?? new DOMRect();
    return placeBeside(box, size, window, { side, align });
  });
  useEscape(true, onClose);
  usePressElsewhere(() => [popup.current, opener.current], onClose);

  return (
    <div
      ref={popup}
      {...HIDES_VIEWS}
      popover="manual"
      role="dialog"
      aria-label={label}
      className={`${styles.popup} ${styles.appearing} ${styles.surface} ${className}`}
    >
      {children}
    </div>
  );
}
