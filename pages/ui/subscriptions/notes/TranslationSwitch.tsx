/*
 * Draws the link button that flips a description between its own text and the translation. The
 * label follows what was asked for, while aria-pressed waits until a translation is shown, so the
 * two differ in between.
 */
import { Button } from '../../kit';
import type { DescriptionTranslation } from '../items/useDescriptionTranslation';
import styles from './TranslationSwitch.module.css';

/** Shows a description in the learner's own language and back. */
export const TranslationSwitch = ({
  translation: { label, isTranslated, hasFailed, flip, retry },
}: {
  readonly translation: DescriptionTranslation;
}) => (
  <span className={styles.switch}>
    <Button kind="link" aria-label="用机翻看中文简介" aria-pressed={isTranslated} onClick={flip}>
      {label}
    </Button>
    <span role="status">
      {hasFailed && (
        <Button kind="link" onClick={retry}>
          没翻出来，再试一次
        </Button>
      )}
    </span>
  </span>
);
