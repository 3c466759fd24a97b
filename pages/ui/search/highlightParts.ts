interface TextPart {
  readonly text: string;
  readonly isMatch?: true;
}

/** Characters that stay before the first match. */
const LEAD_IN = 40;

/** A text from shortly before the first match on, cut at each of its matches. */
export function highlightParts(text: string, query: string): readonly TextPart[] {
  const [within, wanted] = [text.toLowerCase(), query.toLowerCase()];
  let match = wanted ? within.indexOf(wanted) : -1;
  // Some letters change their length with their case.
  if (match < 0 || within.length !== text.length) return [{ text }];
  let at = Math.max(0, match - LEAD_IN);
  if (at > 0 && isLowSurrogate(text, at)) at -= 1;
  const parts: TextPart[] = at > 0 ? [{ text: '…' }] : [];
  while (match >= 0) {
    if (match > at) parts.push({ text: text.slice(at, match) });
    at = match + wanted.length;
    parts.push({ text: text.slice(match, at), isMatch: true });
    match = within.indexOf(wanted, at);
  }
  return at < text.length ? [...parts, { text: text.slice(at) }] : parts;
}

const isLowSurrogate = (text: string, at: number) => /[\udc00-\udfff]/.test(text[at] ?? '');
