/*
 * Cuts a line into plain pieces and marked expressions by walking through its hits once from left
 * to right. In the annotated form a mark also gets its standard form as ruby and its number;
 * otherwise the colour of the category is all it shows.
 */
import type { RecentHit } from '../../../../../src/studyRecords';
import { dottedLine, expressionNumber } from '../../../kit';
import { standardFormText } from '../../notes/noteParsing';
import { useCategoryColor } from '../useCategoryColor';
import styles from './MarkedText.module.css';

type Hit = Pick<RecentHit, 'start' | 'end' | 'cat' | 'to'>;

interface MarkedTextProps {
  readonly text: string;
  readonly hits: readonly Hit[];
  /** With the standard forms above the expressions and their numbers behind. */
  readonly isAnnotated?: boolean;
}

/** A line of the film with its expressions marked. Of two that overlap the first one is. */
export function MarkedText({ text, hits, isAnnotated }: MarkedTextProps) {
  // One character replaces one, so the start and end of the hits still fit the text.
  const line = text.replaceAll('\n', ' ');
  const parts = [];
  let at = 0;
  // Expects hits sorted by start. For 0–3, 2–5 and 5–7 the second is skipped, as 2 lies before 3.
  // The third keeps its index 2, so its number still agrees with the one NoteItem shows for the
  // same hit.
  for (const [index, hit] of hits.entries()) {
    if (hit.start < at) continue;
    parts.push(line.slice(at, hit.start));
    const said = line.slice(hit.start, hit.end);
    parts.push(<Expression key={index} said={said} hit={hit} index={isAnnotated ? index : null} />);
    at = hit.end;
  }
  parts.push(line.slice(at));
  return <span lang="ja">{parts}</span>;
}

interface ExpressionProps {
  readonly said: string;
  readonly hit: Hit;
  readonly index: number | null;
}

function Expression({ said, hit, index }: ExpressionProps) {
  // A category without a colour keeps its mark, but with an invisible line.
  const color = useCategoryColor(hit.cat) ?? 'transparent';
  const marked = (
    <mark className={styles.mark} style={dottedLine('explained', color)}>
      {said}
    </mark>
  );
  if (index === null) return marked;
  const form = standardFormText(hit.to);
  return (
    <span className={styles.numbered}>
      {form ? (
        <ruby>
          {marked}
          <rt>{form}</rt>
        </ruby>
      ) : (
        marked
      )}
      <sup className={styles.number}>{expressionNumber(index)}</sup>
    </span>
  );
}
