import { event, send } from '../channel';

export interface ScreenPoint {
  readonly x: number;
  readonly y: number;
}

/** In pixels of the window's page. */
export interface PageBox extends ScreenPoint {
  readonly width: number;
  readonly height: number;
}

/** Where the window stood last: the left and the bottom edge, by display. */
export type SavedPlaces = Readonly<Record<string, ScreenPoint>>;

export interface GlobalWindowPlace {
  /** Part of the display's width. */
  readonly widthRatio: number;
  readonly saved: SavedPlaces;
  /** The display that it stood on last. */
  readonly display?: string;
}

/** The window that shows the current line over other applications. */
export const global = {
  /** Places the window and shows it. */
  configure: send<[place: GlobalWindowPlace]>('global:configure'),
  /** The window grows upward. */
  size: send<[height: number]>('global:size'),
  /** What needs a ground behind it, and the colour of that. */
  backdrops: send<[boxes: readonly PageBox[], tint: string]>('global:backdrops'),
  /** The pointer is over the line: else presses go to what lies below. */
  hover: send<[on: boolean]>('global:hover'),
  focus: send<[on: boolean]>('global:focus'),
  move: send<[dx: number, dy: number]>('global:move'),
  /** Where the window stands now: its left and its bottom edge. */
  onPlaced: event<[displayId: string, place: ScreenPoint]>('global:placed'),
};
