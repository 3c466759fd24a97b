// The lens stands in windows and shadow roots that have none of the page's styles: what its parts
// share of colours and type is here.

const LENS_PALETTES = {
  light: {
    bg: '#f7f6f3',
    bar: '#f4f3f0',
    tabOn: '#dcdad4',
    block: '#f3f2ef',
    current: '#f1f0ec',
    text: '#1b1a18',
    muted: '#6f6d68',
    rule: '#e4e2dc',
    on: '#2a2927',
    off: '#aaa8a3',
    hover: 'rgba(27, 26, 24, 0.06)',
    lit: 'rgba(27, 26, 24, 0.12)',
  },
  dark: {
    bg: '#232323',
    bar: '#2a2a2a',
    tabOn: '#3a3a3a',
    block: '#2c2c2c',
    current: '#2e2e2e',
    text: '#ececec',
    muted: '#9a9a9a',
    rule: '#333333',
    on: '#d9d9d9',
    off: '#5a5a5a',
    hover: 'rgba(255, 255, 255, 0.1)',
    lit: 'rgba(255, 255, 255, 0.22)',
  },
} as const;

export type LensColor = keyof typeof LENS_PALETTES.light;

/** A colour for style sheets. It follows the `color-scheme` of the element that it is used on. */
export const lensColor = (name: LensColor): string =>
  `light-dark(${LENS_PALETTES.light[name]}, ${LENS_PALETTES.dark[name]})`;

export const LENS_FONT =
  'var(--wq-font-ui, "PingFang SC", "Microsoft YaHei", "Hiragino Sans", "Noto Sans JP", sans-serif)';

/** What can be seen of a window, without its scroll bars. */
export function viewportSize(
  { scrollingElement }: Document,
  { innerWidth, innerHeight }: Window,
): { readonly width: number; readonly height: number } {
  const { clientWidth = 0, clientHeight = 0 } = scrollingElement ?? {};
  return {
    width: Math.min(clientWidth || innerWidth, innerWidth),
    height: Math.min(clientHeight || innerHeight, innerHeight),
  };
}
