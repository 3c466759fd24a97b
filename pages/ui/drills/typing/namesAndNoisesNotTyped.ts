// Subtitles also name who speaks and what else is heard. Nobody says that, so nobody types it.
import type { RubyBlock } from '../../../../src/text/words';
import type { TypingTarget } from './typingTarget';

/** Stands for what isn't said while a line is cut into what is typed. No language types it. */
const UNSAID = '\ue000';

/** The innermost brackets, as in （太郎）, and names before a colon, as in GRACE (laughs): */
const ASIDES = new RegExp(
  String.raw`[（(［[][^（(［[）)］\]]*[）)］\]]` +
    String.raw`|(?<![^\s>–—-])(?:(?:MRS?|MS|DR)\. )?\p{Lu}[\p{Lu}\d'’#-]+(?: [\p{Lu}\d'’#-]+)*[ ${UNSAID}]*:(?!\S)`,
  'gu',
);

function hideAsides(text: string): string {
  const hidden = text.replace(ASIDES, (aside) => UNSAID.repeat(aside.length));
  return hidden === text ? text : hideAsides(hidden);
}

/** Has `build` make the target of what is said in a line. The rest is only shown. */
export function withAsides(
  blocks: readonly RubyBlock[],
  build: (said: readonly RubyBlock[]) => TypingTarget,
): TypingTarget {
  const line = hideAsides(blocks.map(({ top }) => top).join(''));
  if (!line.includes(UNSAID)) return build(blocks);
  const asides: string[] = [];
  let at = 0;
  const said = blocks.map((block) => {
    const start = at;
    at += block.top.length;
    const top = line
      .slice(start, at)
      .replace(new RegExp(`${UNSAID}+`, 'g'), (run, from: number) => {
        asides.push(block.top.slice(from, from + run.length));
        return UNSAID;
      });
    return { ...block, top };
  });
  const target = build(said);
  const groups = target.groups.map((group) => ({
    ...group,
    chars: group.chars.map((char) =>
      char.ch === UNSAID ? { ...char, ch: asides.shift() ?? '' } : char,
    ),
  }));
  return { ...target, groups };
}
