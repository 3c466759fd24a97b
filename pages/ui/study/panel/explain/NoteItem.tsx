/*
 * Shows the note on one expression: number, category, standard form and short meaning, with the
 * longer parts folded. Two buttons act on it, one to mark the expression as mastered and one to
 * report a wrong mark. Whether it is mastered or reported comes from outside; the progress of a
 * report being sent is the one state kept here.
 */
import { useState } from 'react';
import type { RuleHit } from '../../../../../src/text/rules';
import { Button, expressionNumber } from '../../../kit';
import { LATER_TEXT } from '../../notes/laterText';
import { NoteLines } from '../../notes/NoteTexts';
import { splitNoteHead } from '../../notes/noteParsing';
import { CategoryStamp } from '../CategoryStamp';
import { FoldedPart } from './FoldedPart';
import styles from './notes.module.css';
import { ReportButton } from './ReportButton';
import { StandardFormPair } from './StandardFormPair';

interface NoteItemProps {
  readonly hit: RuleHit;
  /** Its place among the expressions of the line, from 0 on. */
  readonly index: number;
  /** Explanations are out of reach for now. */
  readonly isLater: boolean;
  readonly isKnown: boolean;
  /**
   * Gets the state that is wanted, the opposite of isKnown.
   */
  readonly onKnown: (isKnown: boolean) => void;
  readonly isReported: boolean;
  /** Fails when the report was not stored. */
  readonly onReport: () => Promise<void>;
}

/** One expression of the line: what it stands for and how it feels. */
export function NoteItem(props: NoteItemProps) {
  const { hit, index, isLater, isKnown, isReported, onReport } = props;
  // Has no value for done: once sending is idle again, isReported decides between done and idle.
  // Pending and failed go before isReported, so a failed attempt shows the retry link even if the
  // hit counts as reported.
  const [sending, setSending] = useState<'idle' | 'pending' | 'failed'>('idle');
  // The head stands in the open, noted or not. The rest goes into the folded part, which a hit
  // without a note does not get.
  const { head, rest } = splitNoteHead(hit.mean);

  // Both outcomes are handled inside then, so a rejected report turns into the failed state and
  // not into an unhandled rejection. The caller can therefore drop the promise. A retry runs
  // through here again and replaces failed with pending.
  async function report() {
    setSending('pending');
    await onReport().then(
      () => setSending('idle'),
      () => setSending('failed'),
    );
  }

  return (
    <li className={styles.note}>
      <div className={styles.head}>
        <span className={styles.number}>{expressionNumber(index)}</span>
        <CategoryStamp hit={hit} />
        <span className={styles.tools}>
          <Button
            kind="quiet"
            size="small"
            aria-pressed={isKnown}
            title="熟了的说法不再出现在速刷里，字幕和讲解照样标；在口语本里点「撤回」能放回来"
            className={styles.known}
            onClick={() => props.onKnown(!isKnown)}
          >
            熟了
          </Button>
          <ReportButton
            state={sending === 'idle' && isReported ? 'done' : sending}
            icon="flag"
            label="标错了"
            title="这条标注不对：记下原句和规则编号，之后用来修规则库"
            onReport={() => void report()}
          />
        </span>
      </div>
      <div className={styles.told}>
        <StandardFormPair hit={hit} />
        {head && (
          <p className={styles.meaning}>
            <NoteLines text={head} />
          </p>
        )}
      </div>
      {!hit.noted && isLater && <p className={styles.later}>{LATER_TEXT}</p>}
      {hit.noted && (
        <FoldedPart
          fields={[
            { label: '意思', text: rest.join('\n') },
            { label: '由来', text: hit.origin },
            { label: '语感', text: hit.feel },
            { label: '例句', text: hit.ex, isExamples: true },
          ]}
        />
      )}
    </li>
  );
}
