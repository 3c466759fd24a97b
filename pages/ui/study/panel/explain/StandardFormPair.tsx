/*
 * Renders one rule hit as a single paragraph: the text as said, an arrow, the form it stands for
 * and, if noted, how that is written. The arrow is hidden from screen readers, which get words in
 * the `read-out` spans instead.
 */
import type { RuleHit } from '../../../../../src/text/rules';
import { JapaneseWithGloss } from '../../notes/NoteTexts';
import styles from './notes.module.css';

interface StandardFormPairProps {
  readonly hit: Pick<RuleHit, 'text' | 'to' | 'toLabel' | 'written' | 'noted'>;
}

/** What is said, what it stands for, and how one writes it. */
export function StandardFormPair({ hit }: StandardFormPairProps) {
  const { text, to, toLabel, written, noted } = hit;
  // `noted` gates both endings: without `written` the written form counts as equal to the full
  // one, with it that text is shown, and a hit that isn't noted gets neither.
  const isWrittenSame = noted && !written;
  // `||` and not `??`, so that an empty label gets the default too.
  const label = toLabel || '相当于';
  return (
    <p className={styles.pair}>
      <span>
        <span className="read-out">字幕里</span>
        <span lang="ja">{text}</span>
      </span>
      <span aria-hidden="true" className={styles.arrow}>
        →
      </span>
      <span>
        <span className="read-out">{label}</span>
        <JapaneseWithGloss text={to} isJapanese />
      </span>
      {isWrittenSame && (
        <span title="书面语与完整说法相同" className={styles.written}>
          <span aria-hidden="true">＝书面</span>
          <span className="read-out">书面语与完整说法相同</span>
        </span>
      )}
      {noted && written && (
        <span className={styles.written}>
          <span aria-hidden="true">书面</span>
          <span className="read-out">书面语</span>
          <JapaneseWithGloss text={written} isJapanese />
        </span>
      )}
    </p>
  );
}
