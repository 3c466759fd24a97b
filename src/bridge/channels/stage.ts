import { send } from '../channel';

/** In pixels of the application window's content. */
export interface StageSlot {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** The window that lays subtitles over a video whose picture no page can draw on. */
export const stage = {
  /** Null hides it. */
  place: send<[slot: StageSlot | null]>('stage:place'),
  /** The pointer is over something that can be pressed: else presses go to what lies below. */
  hover: send<[on: boolean]>('stage:hover'),
  /** Something in it is typed into. */
  focus: send<[on: boolean]>('stage:focus'),
};
