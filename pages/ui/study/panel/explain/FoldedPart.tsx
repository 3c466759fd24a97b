/*
 * Folds the long fields of a note behind a summary made of their labels. Fields without text are
 * dropped first, so the summary promises nothing that is missing inside, and with none left
 * nothing is rendered. Example sentences go through ExampleLines, other text through NoteLines.
 */
import { UNFOLDED_AT_FIRST } from '../../../../../src/settings/allDefaults';
import { Disclosure } from '../../../kit';
import { ExampleLines, NoteLines } from '../../notes/NoteTexts';
import styles from './notes.module.css';

export interface NoteField {
  /**
   * Also the React key in both the summary and the body, so the labels of one note must differ.
   */
  readonly label: string;
  readonly text: string;
  /** Sentences, each with its translation. */
  readonly isExamples?: boolean;
}

/** The longer part of a note, behind a line that says what there is. */
export function FoldedPart({ fields }: { readonly fields: readonly NoteField[] }) {
  // With texts for 由来 and 例句 alone, the summary reads 由来 · 例句 and the body has two entries.
  const told = fields.filter(({ text }) => text);
  if (told.length === 0) return null;
  return (
    <Disclosure
      defaultOpen={UNFOLDED_AT_FIRST.longNotesOfExplanation}
      className={styles.details}
      summaryClassName={styles.summary}
      summary={
        <span>
          {told.map(({ label }, index) => (
            <span key={label}>
              {index > 0 && <span aria-hidden="true"> · </span>}
              <span>{label}</span>
            </span>
          ))}
        </span>
      }
    >
      {() => (
        <dl className={styles.fields}>
          {told.map(({ label, text, isExamples }) => (
            <div key={label}>
              <dt>{label}</dt>
              <dd>{isExamples ? <ExampleLines text={text} /> : <NoteLines text={text} />}</dd>
            </div>
          ))}
        </dl>
      )}
    </Disclosure>
  );
}
