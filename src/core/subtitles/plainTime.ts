const [ZERO, COLON, BLANK] = [48, 58, 32];

const digit = (text: string, at: number) => {
  const value = text.charCodeAt(at) - ZERO;
  return value >= 0 && value <= 9 ? value : Number.NaN;
};
const twoDigits = (text: string, at: number) => digit(text, at) * 10 + digit(text, at + 1);

/**
 * Milliseconds of "00:00:01,500" or "00:00:01.500" at the start; any other shape is not a number.
 * Nearly all times look like this, and an expression would take most of the time of reading a file.
 */
export function plainTime(text: string): number {
  const at = text.charCodeAt(0) === BLANK ? 1 : 0;
  const point = text[at + 8];
  if (point !== ',' && point !== '.') return Number.NaN;
  if (text.charCodeAt(at + 2) !== COLON || text.charCodeAt(at + 5) !== COLON) return Number.NaN;
  const minutes = twoDigits(text, at) * 60 + twoDigits(text, at + 3);
  const seconds = minutes * 60 + twoDigits(text, at + 6);
  return seconds * 1000 + digit(text, at + 9) * 100 + twoDigits(text, at + 10);
}
