import type { LensOcrResult, LensRect } from '../../../../src/bridge/channels/lens';
import { hasJapanese } from '../hasJapanese';
import { inReadingOrder, type WrittenLine } from './readingOrder';

/** The Japanese lines of a recognised region as one reads them, with their places on the screen. */
export function recognisedLines({
  lines,
  region,
}: Extract<LensOcrResult, { ok: true }>): readonly WrittenLine[] {
  const onScreen = (box: LensRect): LensRect => ({
    x: region.x + box.x * region.width,
    y: region.y + box.y * region.height,
    width: box.width * region.width,
    height: box.height * region.height,
  });
  return inReadingOrder(
    lines.flatMap((line) =>
      hasJapanese(line.text)
        ? [{ text: line.text.trim().replace(/(?<!\s)\s*[\r\n]+\s*/g, ' '), box: onScreen(line) }]
        : [],
    ),
  );
}
