/*
 * Moves the light of a rendered line to the word being spoken. A layout stored for the line drives
 * the gliding box, while the class `on` marks the word itself. Both maps read here are reset when
 * the line is rendered.
 */
import {
  activeWordByLine,
  animateSenseHighlight,
  GROUP_HIGHLIGHT_PAD,
  type HighlightLayout,
  highlightLayoutByLine,
  WORD_HIGHLIGHT_PAD,
} from '../../kit';

function moveBox(line: HTMLElement, layout: HighlightLayout, index: number) {
  const { groups, box, words, st, owner, word } = layout;
  // An index of -1 finds no group, so the box gets null.
  const group = groups[index] ?? -1;
  animateSenseHighlight(
    line,
    box,
    group < 0 ? null : (words[index] ?? null),
    words.filter((_, block) => groups[block] === group),
    st,
    owner,
    true,
    word ? WORD_HIGHLIGHT_PAD : GROUP_HIGHLIGHT_PAD,
  );
  line.dataset.sense = group < 0 ? '' : String(group);
}

/** Lights the word of a rendered line that is being spoken; -1 for none. */
export function highlightReadingWord(line: HTMLElement, index: number): void {
  const layout = highlightLayoutByLine.get(line);
  if (layout) moveBox(line, layout, index);
  if (activeWordByLine.get(line) === index) return;
  activeWordByLine.set(line, index);
  // Grouped layouts light by the box alone.
  if (layout && !layout.word) return;
  line.querySelector('.w.on')?.classList.remove('on');
  line.querySelector(`.w[data-block="${index}"]`)?.classList.add('on');
}
