/*
 * Renders the note for a line that means more than it says: the gist up front, and the literal
 * sense, scene, cues, reply and examples folded away below. Missing subtext becomes empty strings,
 * which FoldedPart drops.
 */
import type { RuleHit } from '../../../../../src/text/rules';
import { Stamp } from '../../../kit';
import { LATER_TEXT } from '../../notes/laterText';
import { NoteLines } from '../../notes/NoteTexts';
import { FoldedPart } from './FoldedPart';
import styles from './notes.module.css';

interface BetweenTheLinesProps {
  readonly hit: RuleHit;
  readonly isLater: boolean;
}

/** What is said between the lines. */
export function BetweenTheLines({ hit, isLater }: BetweenTheLinesProps) {
  const { subtext, noted, to, ex } = hit;
  const fields = [
    { label: '字面', text: to },
    { label: '常见场景', text: subtext?.scene ?? '' },
    { label: '怎么听出来', text: subtext?.listen ?? '' },
    { label: '别人一般怎么接', text: subtext?.reply ?? '' },
    { label: '例句', text: ex, isExamples: true },
  ];
  // The head is either the gist or the text that explanations come later. Without both, one filled
  // field still keeps the item, for instance the literal sense alone; with none it renders
  // nothing.
  const hasHead = noted || isLater;
  if (!hasHead && fields.every(({ text }) => !text)) return null;
  return (
    <li className={styles.note}>
      {noted && (
        <div className={styles.gist}>
          <Stamp>其实</Stamp>
          <NoteLines text={subtext?.gist ?? ''} />
        </div>
      )}
      {!noted && isLater && <p className={styles.later}>{LATER_TEXT}</p>}
      <FoldedPart fields={fields} />
    </li>
  );
}
