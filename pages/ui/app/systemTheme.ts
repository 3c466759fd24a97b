/** Keeps the class `light` or `dark` on the document's root as the system asks. */
export function followSystemTheme(root: HTMLElement): void {
  const dark = matchMedia('(prefers-color-scheme: dark)');
  const apply = () => {
    root.classList.toggle('dark', dark.matches);
    root.classList.toggle('light', !dark.matches);
  };
  apply();
  dark.addEventListener('change', apply);
}
