import { useEffect, useRef } from 'react';
import styles from './popups.module.css';
import { createTooltips } from './tooltips';

/** One tooltip for every title in the document. Rendered once per document. */
export function TooltipLayer() {
  const tip = useRef<HTMLDivElement>(null);
  useEffect(() => (tip.current ? createTooltips(tip.current) : undefined), []);
  // Titles are in the interface language already.
  return (
    <div
      ref={tip}
      popover="manual"
      role="tooltip"
      data-no-i18n=""
      className={`${styles.popup} ${styles.tooltip}`}
    />
  );
}
