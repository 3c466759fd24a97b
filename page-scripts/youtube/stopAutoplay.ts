import { SELECTORS } from '../../src/youtube/siteNames';

const CLICK_AGAIN_MS = 1000;

/** After a video, the site would go on to one of its own choice. */
export function createAutoplayStopper(): () => void {
  let clickedAt = 0;
  return () => {
    const toggle = document.querySelector(SELECTORS.autoplay);
    const isOn = toggle?.getAttribute('aria-checked') === 'true';
    if (!isOn || Date.now() - clickedAt < CLICK_AGAIN_MS) return;
    const button = toggle.closest('button');
    // While the site hides it, it is always on, and no click changes it. Our own styles hide the
    // controls around it.
    if (!button || getComputedStyle(button).display === 'none') return;
    clickedAt = Date.now();
    button.click();
  };
}
