import type { SavedLine, SavedWord } from '../../../../src/saved';
import { useLoaded } from '../../kit';
import { translateSavedWord, translationOfLine } from '../../stores/translateIntoOwnLanguage';

/** Lines that only fly past are not worth a request. */
const DWELL_MS = 300;

interface LineTranslationProps {
  readonly text: string;
  /** What it is written in. */
  readonly lang: string;
  /** What its episode says. */
  readonly own?: SavedLine['translation'];
  /** The text is this English word. */
  readonly word?: SavedWord;
  /** Waits until the line has been in sight for a moment. */
  readonly isLazy?: boolean;
  readonly className?: string;
}

/** A line in the learner's own language, once that is known. */
export function LineTranslation({
  text,
  lang,
  own,
  word,
  isLazy,
  className,
}: LineTranslationProps) {
  const translation = useLoaded(
    async () =>
      (await (word
        ? translateSavedWord(word)
        : translationOfLine({ text, lang, translation: own }))) || undefined,
    [text, lang, own, word],
    { of: text, waitMs: isLazy ? DWELL_MS : 0 },
  );
  if (!translation) return null;
  return (
    <span dir="auto" data-no-i18n="" className={className}>
      {translation}
    </span>
  );
}
