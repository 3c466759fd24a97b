/*
 * Shows a show's text cut to a few lines, with controls below to unfold and to translate it. One
 * translation state is made here and handed to both controls, so the paragraph and they work from
 * the same text.
 */
import {
  DESCRIPTION_LINES,
  TranslationSwitch,
  UnfoldDescription,
  useDescriptionTranslation,
} from '../../items';
import { StudyText } from '../../kit';
import { useShowTools } from '../../shows';
import styles from './Description.module.css';

interface DescriptionProps {
  readonly title: string;
  readonly text: string;
}

/** The first lines of what a show says about itself; the rest is a press away. */
export function Description({ title, text }: DescriptionProps) {
  const { openUrl } = useShowTools();
  const translation = useDescriptionTranslation(text);
  // Untranslated text goes through StudyText; a translation is shown as plain text.
  const { shown, isTranslated } = translation;
  return (
    <>
      <p className={styles.text} style={{ WebkitLineClamp: DESCRIPTION_LINES.page }}>
        {isTranslated ? shown : <StudyText>{shown}</StudyText>}
      </p>
      <div className={styles.tools}>
        <UnfoldDescription title={title} translation={translation} onOpenUrl={openUrl} />
        <TranslationSwitch translation={translation} />
      </div>
    </>
  );
}
