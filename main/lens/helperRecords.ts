/*
 * Turns the helper's raw records into typed values. A selection ends as one of four kinds, so that
 * a refusal by the system, an empty selection and a failure stay apart; recognised lines come as a
 * list, or as null. Odd details get a neutral value or cost just their own line, and the rest of
 * the record still counts.
 */
import type { LensRect, OcrLine, SelectionPick } from '../../src/bridge/channels/lens';
import { isRecord } from '../../src/outsideData/checks';
import { tidyPickedText } from '../../src/text/lensText';

export type Selection =
  | { readonly kind: 'picked'; readonly pick: SelectionPick }
  | { readonly kind: 'nothing' }
  /** The system doesn't let the helper read other programs. */
  | { readonly kind: 'denied' }
  | { readonly kind: 'failed'; readonly reason: string };

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** A rectangle of finite numbers. Its sides may be negative. */
export function readRect(value: unknown): LensRect | null {
  if (!isRecord(value)) return null;
  const { x, y, width, height } = value;
  // `Number.isFinite` converts nothing, so a missing side fails, and so does a text such as
  // `'12'`.
  return [x, y, width, height].every(Number.isFinite)
    ? ({ x, y, width, height } as LensRect)
    : null;
}

/**
 * A negative side costs the rectangle but not the picked text. Zero passes: 0 by 16 is kept.
 */
function readSelectionRect(value: unknown): LensRect | null {
  const rect = readRect(value);
  return rect && rect.width >= 0 && rect.height >= 0 ? rect : null;
}

export function readSelection(record: unknown): Selection {
  if (!isRecord(record)) return { kind: 'failed', reason: '小帮手没有回应' };
  // Stands before the look at `ok`, or a refusal would end as a common failure with
  // `accessibility` as its reason.
  if (record.error === 'accessibility' || record.trusted === false) return { kind: 'denied' };
  if (record.ok !== true) {
    return { kind: 'failed', reason: textOf(record.error) || '小帮手出错了' };
  }
  const tidied = tidyPickedText(textOf(record.text));
  // Judged after tidying, so a selection of which nothing remains counts as none.
  if (!tidied.text) return { kind: 'nothing' };
  // Only the text is required. Other missing texts become empty, and `via` is `ax` for anything
  // but `copy`.
  return {
    kind: 'picked',
    pick: {
      ...tidied,
      rect: readSelectionRect(record.rect),
      before: textOf(record.before),
      after: textOf(record.after),
      app: textOf(record.app),
      bundleId: textOf(record.bundleId),
      window: textOf(record.window),
      via: record.via === 'copy' ? 'copy' : 'ax',
    },
  };
}

/**
 * 1.2 becomes 1 and -0.1 becomes 0. What is no number stays NaN through both limits, and
 * `readOcrLines` drops the line for it.
 */
const asFraction = (value: unknown) => Math.min(1, Math.max(0, Number(value)));

/** The recognised lines; null when the recognition failed. */
export function readOcrLines(record: unknown): readonly OcrLine[] | null {
  // A success without lines gives an empty list, not null.
  if (!isRecord(record) || record.ok !== true || !Array.isArray(record.lines)) return null;
  return record.lines.filter(isRecord).flatMap((line) => {
    const { text, confidence } = line;
    const box = {
      x: asFraction(line.x),
      y: asFraction(line.y),
      width: asFraction(line.width),
      height: asFraction(line.height),
    };
    if (typeof text !== 'string' || !text.trim() || Object.values(box).some(Number.isNaN)) {
      return [];
    }
    // A missing confidence counts as 1. Unlike the box, a given one isn't limited to 0 to 1.
    return [{ text, ...box, confidence: Number.isFinite(confidence) ? Number(confidence) : 1 }];
  });
}
