/*
 * Reads and keeps the settings of the floating and the global subtitles. `parseFloatSettings`
 * checks each field by itself: a bad one falls back or is left out without harming the rest, and
 * numbers beyond their range move to its edge. `createFloatSettingsStore` hands this parser to the
 * desktop record, which runs it on loading and on each change, so the same limits hold for both.
 */
import { clamp } from '../../../../src/core/clamp';
import { isOneOf, isRecord } from '../../../../src/outsideData/checks';
import { DEFAULT_FLOAT } from '../../../../src/settings/allDefaults';
import { floatThemeOf } from '../../../../src/settings/choices/subtitleColors';
import {
  GLOBAL_SUBTITLE_SIZES,
  GLOBAL_SUBTITLE_WIDTHS,
} from '../../../../src/settings/choices/textSizeRanges';
import {
  createDesktopRecord,
  type DesktopRecord,
  type Fields,
  type SettingAccess,
} from './desktopRecord';

export interface FloatBackground {
  readonly kind: 'none' | 'solid' | 'glass';
  /** `#` and six hexadecimal digits. */
  readonly color: string;
  /**
   * From 0 to 1; stored numbers beyond that are clamped.
   */
  readonly alpha: number;
}

interface Point {
  readonly x: number;
  readonly y: number;
}

/** The middle of the caption on the stage, as parts of it; `y` counts from the bottom. */
export type StagePoint = Point;

/**
 * The middle of the caption stays out of the top tenth of the stage: 1.5 and 0.95 become 1 and
 * 0.9.
 */
export const withinStage = ({ x, y }: StagePoint): StagePoint => ({
  x: clamp(x, 0, 1),
  y: clamp(y, 0, 0.9),
});

/** The look and place of the floating and the global subtitles. */
export interface FloatSettings {
  readonly bg: FloatBackground;
  readonly toolsBg: FloatBackground;
  /** Part of the screen's width. */
  readonly globalWidth: number;
  /**
   * Kept to one decimal: 1.04 becomes 1.
   */
  readonly globalScale: number;
  readonly globalTheme: string;
  /** Absent where the learner has not moved it. */
  readonly stagePos?: StagePoint;
  /** Where the global window stood last, in screen pixels, by display. */
  readonly globalPos?: Readonly<Record<string, Point>>;
  /** The display that it stood on last. */
  readonly globalDisplay?: string;
}

/**
 * NaN, infinities and numeric strings take the fallback and never reach `limit`.
 */
const numberOr = (value: unknown, fallback: number, limit: (value: number) => number) =>
  typeof value === 'number' && Number.isFinite(value) ? limit(value) : fallback;

/**
 * Each part falls back alone: a bad `kind` leaves a good `color` in place.
 */
function parseBackground(stored: unknown, usual: FloatBackground): FloatBackground {
  const { kind, color, alpha } = isRecord(stored) ? stored : {};
  return {
    kind: isOneOf(['none', 'solid', 'glass'] as const, kind) ? kind : usual.kind,
    color: typeof color === 'string' && /^#[0-9a-f]{6}$/i.test(color) ? color : usual.color,
    alpha: numberOr(alpha, usual.alpha, (value) => clamp(value, 0, 1)),
  };
}

/**
 * Both coordinates must be finite numbers, or there is no point at all. `Number` is there for the
 * types: `Number.isFinite` has already turned strings away.
 */
function parsePoint(stored: unknown): Point | undefined {
  const { x, y } = isRecord(stored) ? stored : {};
  const isPoint = [x, y].every(Number.isFinite);
  return isPoint ? { x: Number(x), y: Number(y) } : undefined;
}

/**
 * Drops the displays whose point is bad and keeps the others, unclamped.
 */
function parsePlaces(stored: Record<string, unknown>): Record<string, Point> {
  const places = Object.entries(stored).map(([name, value]) => [name, parsePoint(value)] as const);
  return Object.fromEntries(places.filter((place): place is [string, Point] => Boolean(place[1])));
}

/** Any input gives a whole record. */
export function parseFloatSettings(fields: Fields): FloatSettings {
  const { bg, toolsBg, globalWidth, globalScale, globalTheme, stagePos, globalPos } = fields;
  const { globalDisplay } = fields;
  const [sizes, widths] = [GLOBAL_SUBTITLE_SIZES, GLOBAL_SUBTITLE_WIDTHS];
  // Undefined where nothing usable is stored; the spread below then adds no `stagePos`, so it
  // stays absent.
  const place = parsePoint(stagePos);
  return {
    bg: parseBackground(bg, DEFAULT_FLOAT.bg),
    toolsBg: parseBackground(toolsBg, DEFAULT_FLOAT.toolsBg),
    globalWidth: numberOr(globalWidth, DEFAULT_FLOAT.globalWidth, (value) =>
      clamp(value, widths.min, widths.max),
    ),
    globalScale: numberOr(globalScale, DEFAULT_FLOAT.globalScale, (value) =>
      clamp(Math.round(value * 10) / 10, sizes.min, sizes.max),
    ),
    globalTheme: floatThemeOf(globalTheme).id,
    ...(place && { stagePos: withinStage(place) }),
    ...(isRecord(globalPos) && { globalPos: parsePlaces(globalPos) }),
    ...(typeof globalDisplay === 'string' && { globalDisplay }),
  };
}

/**
 * A change replaces top-level fields whole, so a new `globalPos` must carry the places on other
 * displays along.
 */
export const createFloatSettingsStore = (reader: SettingAccess): DesktopRecord<FloatSettings> =>
  createDesktopRecord({ reader, name: 'float', parse: parseFloatSettings });
