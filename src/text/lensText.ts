import { truncate } from '../core/truncate';
import { withoutUnseen } from './characters';

/** What is converted at once, in UTF-16 units. */
export const LONGEST_LENS_TEXT = 2000;
export const CUT_OFF = '只转了前 2,000 字';

/** Text as another program or a field gave it, ready to be converted. */
export function tidyPickedText(given: string): {
  readonly text: string;
  readonly truncated: boolean;
} {
  const whole = withoutUnseen(given).replace(/\r\n?/g, '\n').replaceAll('\u00a0', ' ').trim();
  const text = truncate(whole, LONGEST_LENS_TEXT);
  return { text, truncated: text.length < whole.length };
}
