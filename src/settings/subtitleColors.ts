/** Colours of subtitles drawn inside the video. */
export interface InsideTheme {
  readonly id: string;
  readonly label: string;
  /** Red, green and blue of the backing, for `rgba()`. */
  readonly tint: string;
  readonly fg: string;
  /** The text colour in the form of `tint`. */
  readonly fgRgb: string;
  readonly light?: true;
}

export const INSIDE_THEMES = [
  { id: 'graphite', label: '石墨', tint: '0, 0, 0', fg: '#ececec', fgRgb: '255, 255, 255' },
  { id: 'amber', label: '夜金', tint: '32, 22, 4', fg: '#FFD66B', fgRgb: '255, 214, 107' },
  { id: 'mint', label: '薄荷', tint: '4, 40, 33', fg: '#7CF3CF', fgRgb: '124, 243, 207' },
  { id: 'ocean', label: '深海', tint: '6, 22, 54', fg: '#8FD4FF', fgRgb: '143, 212, 255' },
  { id: 'sakura', label: '樱夜', tint: '48, 8, 30', fg: '#FFA8CB', fgRgb: '255, 168, 203' },
  {
    id: 'paper',
    label: '纸白',
    tint: '250, 248, 242',
    fg: '#1C1C1E',
    fgRgb: '28, 28, 30',
    light: true,
  },
] as const satisfies readonly InsideTheme[];

export type InsideThemeId = (typeof INSIDE_THEMES)[number]['id'];
