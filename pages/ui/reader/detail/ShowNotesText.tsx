/*
 * Shows the description of an episode, in the original or translated, with a switch between the
 * two and an optional note at the foot.
 */
import { TranslationSwitch, useDescriptionTranslation } from '../../items';
import { StudyText } from '../../kit';
import styles from './Detail.module.css';

interface ShowNotesTextProps {
  readonly text: string;
  /** What it is written in; the studied language when nobody knows. */
  readonly lang: string | undefined;
  /**
   * Left out when undefined; the switch stays in the footer either way.
   */
  readonly foot: string | undefined;
}

/** What the makers write about an episode. */
export function ShowNotesText({ text, lang, foot }: ShowNotesTextProps) {
  // One state feeds both the paragraph and the switch below. The translation is drawn without
  // StudyText, since it is no longer in the given language.
  const translation = useDescriptionTranslation(text, lang);
  return (
    <section className={styles.section}>
      <h3>这集的简介</h3>
      {translation.isTranslated ? (
        <p className={styles.translatedNotes}>{translation.shown}</p>
      ) : (
        <p className={styles.notes}>
          <StudyText lang={lang} className={styles.notesText}>
            {text}
          </StudyText>
        </p>
      )}
      <footer className={styles.foot}>
        <TranslationSwitch translation={translation} />
        {foot && <span>{foot}</span>}
      </footer>
    </section>
  );
}
