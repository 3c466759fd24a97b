/*
 * Offers a switch between a description and its translation, and a retry when translating failed.
 * The translation's state and actions come from the caller; only the check of the language is made
 * here.
 */
import { Button, useLoaded } from '../../kit';
import { isOwnLanguage } from '../../stores/translateIntoOwnLanguage';
import styles from './TranslationSwitch.module.css';
import type { DescriptionTranslation } from './useDescriptionTranslation';

interface TranslationSwitchProps {
  readonly translation: DescriptionTranslation;
}

/** Shows a description in the learner's own language and back, unless it is written in that. */
export function TranslationSwitch({ translation }: TranslationSwitchProps) {
  const { lang, label, isTranslated, hasFailed, flip, retry } = translation;
  const isOwn = useLoaded(() => isOwnLanguage(lang), [lang], { of: lang });
  // Compared with false because the answer is loaded: until it is known, the switch stays hidden
  // and doesn't flash up.
  if (isOwn !== false) return null;
  return (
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
}
