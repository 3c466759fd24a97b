import { colorsSizesDurationsCss, typefacesCss } from '../kit';

/**
 * The application's colours and sizes for an element with the class `island` in a shadow root. The
 * element takes nothing over from the page around it; its theme is the system's, like that of the
 * programs it lies upon.
 */
export const ISLAND_CSS = `
:where(.island, .island *) { box-sizing: border-box; margin: 0; }
.island {
  all: initial;
  font: 400 var(--fs-body) / 20px var(--wq-font-ui);
  color: var(--t1);
  -webkit-font-smoothing: antialiased;
}
${(typefacesCss + colorsSizesDurationsCss).replaceAll(':root', '.island')}
:where(.island) button { all: unset; box-sizing: border-box; }
.tool {
  display: flex;
  flex: none;
  align-items: center;
  justify-content: center;
  width: 28px;
  height: 26px;
  border-radius: 6px;
  cursor: pointer;
}
.tool svg { display: block; width: 17px; height: 17px; }
.tool:hover { background: var(--hover); }
.tool[aria-pressed="true"] { background: var(--cur); color: var(--t1); }
.tool:disabled { background: none; color: var(--t4); cursor: default; }
.island button:focus-visible { outline: 2px solid var(--focus); outline-offset: -2px; }
.island[hidden], .island [hidden] { display: none !important; }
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
