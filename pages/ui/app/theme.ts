import type { Observable } from '../../../src/state/observable';
import type { AppearanceSettings } from '../stores/appearance';

/** Keeps the class `light` or `dark` on the document's root, as the learner or the system asks. */
export function followTheme(
  root: HTMLElement,
  appearance: Observable<Pick<AppearanceSettings, 'color'>>,
): void {
  const system = matchMedia('(prefers-color-scheme: dark)');
  const apply = () => {
    const isDark = appearance.get().color === 'dark' || system.matches;
    root.classList.toggle('dark', isDark);
    root.classList.toggle('light', !isDark);
  };
  apply();
  appearance.subscribe(apply);
  system.addEventListener('change', apply);
}
