import { DEFAULT_FLOAT } from '../allDefaults';

/** The colours that subtitles over other applications can have, as CSS values. */
export interface FloatTheme {
  readonly id: string;
  readonly label: string;
  /** The page's own colours that go with it. */
  readonly scheme: 'light' | 'dark';
  /** Behind everything. */
  readonly tint: string;
  /** The main line, and pressed buttons. */
  readonly top: string;
  /** The lower row of the main line. */
  readonly bottom: string;
  /** The translation. */
  readonly second: string;
  readonly rule: string;
  /** Under the pointer, and the highlight. */
  readonly lit: string;
  readonly icon: string;
  /** A pressed button and its icon. */
  readonly onBg: string;
  readonly onFg: string;
}

const DARK_INK = '#1C1C1E';

/** A theme with light text. `line` is the text's red, green and blue. */
function night(
  id: string,
  label: string,
  tint: string,
  line: string,
  top: string,
  second: string,
): FloatTheme {
  return {
    id,
    label,
    scheme: 'dark',
    tint: `rgba(${tint}, .86)`,
    top,
    bottom: `rgba(${line}, .62)`,
    second,
    rule: `rgba(${line}, .35)`,
    lit: `rgba(${line}, .18)`,
    icon: top,
    onBg: top,
    onFg: DARK_INK,
  };
}

const GRAPHITE: FloatTheme = {
  ...night('graphite', '石墨', '22, 22, 24', '255, 255, 255', '#FFFFFF', 'rgba(255, 255, 255, .8)'),
  icon: 'rgba(255, 255, 255, .92)',
  onBg: 'rgba(255, 255, 255, .9)',
};

export const floatThemes: readonly FloatTheme[] = [
  GRAPHITE,
  night('amber', '夜金', '32, 22, 4', '255, 214, 107', '#FFD66B', '#F5E6BC'),
  night('mint', '薄荷', '4, 40, 33', '124, 243, 207', '#7CF3CF', '#D2F8EC'),
  night('ocean', '深海', '6, 22, 54', '143, 212, 255', '#8FD4FF', '#D6EDFF'),
  night('sakura', '樱夜', '48, 8, 30', '255, 168, 203', '#FFA8CB', '#FFE2EE'),
  {
    id: 'paper',
    label: '纸白',
    scheme: 'light',
    tint: 'rgba(250, 248, 242, .88)',
    top: DARK_INK,
    bottom: 'rgba(28, 28, 30, .58)',
    second: 'rgba(28, 28, 30, .78)',
    rule: 'rgba(28, 28, 30, .28)',
    lit: 'rgba(28, 28, 30, .2)',
    icon: 'rgba(28, 28, 30, .86)',
    onBg: DARK_INK,
    onFg: '#FFFFFF',
  },
];

const find = (id: unknown) => floatThemes.find((theme) => theme.id === id);

export const floatThemeOf = (id: unknown): FloatTheme =>
  find(id) ?? find(DEFAULT_FLOAT.globalTheme) ?? GRAPHITE;
