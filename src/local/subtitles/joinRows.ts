import type { Cue, RubySpan } from '../../core/cue';

type Line = Pick<Cue, 'text' | 'ruby'>;

/** Puts lines below one another, with their readings. Drawn letters have a line for each layer. */
export function joinLines(lines: readonly Line[]): Line {
  const ruby: RubySpan[] = [];
  let text = '';
  for (const line of new Map(lines.map((each) => [each.text, each])).values()) {
    if (text !== '') text += '\n';
    const at = text.length;
    ruby.push(
      ...line.ruby.map((span) => ({ ...span, start: at + span.start, end: at + span.end })),
    );
    text += line.text;
  }
  return { text, ruby };
}

/**
 * Television captions have a cue for each row. Only one cue is shown at a time, so those that come
 * and go together become one.
 */
export function joinRows(cues: readonly Cue[]): readonly Cue[] {
  const shown = Map.groupBy(cues, ({ begin, end }) => `${begin} ${end}`);
  return Array.from(shown.values(), ([first, ...others], index) => {
    const cue = { ...(first as Cue), index };
    if (others.length === 0) return cue;
    const { begin, end } = cue;
    return { index, begin, end, ...joinLines([cue, ...others]) };
  });
}
