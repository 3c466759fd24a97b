const QUOTED = /^["“「『]*([\s\S]*?)["”」』]*$/;
const QUOTES = /["“”「」『』]/;

/** A translation without the quotation marks and line breaks that translators add. */
export function cleanMtText(text: string): string {
  const trimmed = text.trim();
  const inner = trimmed.match(QUOTED)?.[1] ?? '';
  // With marks left inside, the outer ones belong to the sentence: he said, "Go."
  return (QUOTES.test(inner) ? trimmed : inner).replace(/(?<!\s)\s*[\r\n]\s*/g, ' ').trim();
}
