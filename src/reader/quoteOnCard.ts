import { isDense } from '../text/isDense';

/** Long enough to mean something by itself, short enough for a card. */
function isQuotable(text: string): boolean {
  const [least, most] = isDense(text) ? [10, 32] : [20, 80];
  return text.length >= least && text.length <= most;
}

/** The line that an episode's card shows, if one fits. Openings are mostly greetings. */
export function quoteOf(lines: readonly string[]): string | undefined {
  const fitting = lines.filter(isQuotable);
  return fitting[Math.floor(fitting.length / 2)];
}
