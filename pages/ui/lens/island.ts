import tokens from '../kit/tokens.css?inline';

/**
 * The application's colours and sizes for an element with the class `island` in a shadow root. The
 * element takes nothing over from the page around it; its theme is the system's, like that of the
 * programs it lies upon.
 */
export const ISLAND_CSS = `
.island, .island * { box-sizing: border-box; }
.island {
  all: initial;
  font: 400 var(--fs-body) / 20px var(--wq-font-ui);
  color: var(--t1);
  -webkit-font-smoothing: antialiased;
}
${tokens.replaceAll(':root', '.island')}
.island button { all: unset; box-sizing: border-box; }
.island button:focus-visible { outline: 2px solid var(--focus); outline-offset: -2px; }
.island [hidden] { display: none !important; }
`;

/** Keeps the class `light` or `dark` on the element for as long as its window lives. */
export function followSystemTheme(element: HTMLElement): void {
  const system = element.ownerDocument.defaultView?.matchMedia('(prefers-color-scheme: dark)');
  const apply = () => {
    element.classList.toggle('dark', system?.matches === true);
    element.classList.toggle('light', system?.matches !== true);
  };
  apply();
  system?.addEventListener('change', apply);
}
