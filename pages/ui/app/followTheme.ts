import type { AppearanceStore } from '../stores/appearance';

/** The first frame of the next start comes before the settings: index.html reads it there. */
const STORED_KEY = 'wq-color';

/** Keeps the class `light` or `dark` on the document's root, as the learner or the system asks. */
export function followTheme(
  root: HTMLElement,
  appearance: Pick<AppearanceStore, 'get' | 'subscribe' | 'load'>,
): void {
  const system = matchMedia('(prefers-color-scheme: dark)');
  const apply = () => {
    const { color } = appearance.get();
    const isDark = color === 'dark' || system.matches;
    root.classList.toggle('dark', isDark);
    root.classList.toggle('light', !isDark);
    localStorage.setItem(STORED_KEY, color);
  };
  appearance.load().then(apply, apply);
  appearance.subscribe(apply);
  system.addEventListener('change', apply);
}
