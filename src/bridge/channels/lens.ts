import { call, event, send } from '../channel';

/** In points of the screen, or of the window where that is said. */
export interface LensRect {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Text that the learner picked outside the application. What is not known is empty. */
export interface SelectionPick {
  /** Tidied, and no longer than what is converted at once. */
  readonly text: string;
  /** There was more. */
  readonly truncated: boolean;
  /** Where the selection stands on the screen. */
  readonly rect: LensRect | null;
  /** The text around the selection. */
  readonly before: string;
  readonly after: string;
  /** The program that it was selected in, and the title of its window. */
  readonly app: string;
  readonly bundleId: string;
  readonly window: string;
  /** Read by the accessibility interface or by a copy; `typed` into the application itself. */
  readonly via: 'ax' | 'copy' | 'typed';
}

/** `area` is the display's, without menu bar and dock: the lens window covers it. */
export type LensShow =
  | {
      readonly mode: 'pick';
      /** Null when no text was selected. */
      readonly pick: SelectionPick | null;
      /** What the card stands beside. */
      readonly anchor: LensRect;
      readonly area: LensRect;
    }
  | { readonly mode: 'snip'; readonly area: LensRect };

/** A recognised line. Its box is given in fractions of the region, from the top left corner. */
export interface OcrLine extends LensRect {
  readonly text: string;
  /** From 0 to 1. */
  readonly confidence: number;
}

export type LensOcrResult =
  | {
      readonly ok: true;
      /** In the order of the recognition; none for a picture without text. */
      readonly lines: readonly OcrLine[];
      /** What was captured, in points of the screen. */
      readonly region: LensRect;
    }
  /** The reason is a text for the learner. */
  | { readonly ok: false; readonly reason: string };

export interface LensStatus {
  /** Text selected in other programs may be read. */
  readonly accessibility: boolean;
  /** The system's word for the right to capture the screen; `granted` when allowed. */
  readonly screen: string;
  /** The helper program is there. */
  readonly helper: boolean;
}

export type LensPermission = 'accessibility' | 'screen';

/** The reading aid for text in other programs. On other systems than macOS nothing answers it. */
export const lens = {
  /** A global shortcut asked for the lens. */
  onShow: event<[show: LensShow]>('lens:show'),
  /** The lens window lost the focus. */
  onBlur: event('lens:blur'),
  /** Lays the lens window over the display. With `capture` it takes the mouse everywhere. */
  present: send<[capture: boolean]>('lens:present'),
  /** The pointer is over something of the lens: else the mouse goes to the programs below. */
  hover: send<[on: boolean]>('lens:hover'),
  focus: send('lens:focus'),
  hide: send('lens:hide'),
  /** Hides the lens window and reads the text in a region of the screen. */
  ocr: call<[region: LensRect], LensOcrResult>('lens:ocr'),
  /** Where a field of the application window stands on the screen; null without a lens. */
  typed: call<[field: LensRect], { readonly anchor: LensRect; readonly area: LensRect } | null>(
    'lens:typed',
  ),
  status: call<[], LensStatus>('lens:status'),
  openPrivacy: call<[permission: LensPermission]>('lens:privacy'),
};
