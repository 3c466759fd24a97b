import { useEffect, useState } from 'react';
import { translateSavedLine } from '../../stores/library';

/** Lines that only fly past are not worth a request. */
const DWELL_MS = 300;

interface LineTranslationProps {
  readonly text: string;
  /** What it is written in. */
  readonly lang: string;
  /** Waits until the line has been in sight for a moment. */
  readonly isLazy?: boolean;
  readonly className?: string | undefined;
}

/** A line in the learner's own language, once that is known. */
export function LineTranslation({ text, lang, isLazy, className }: LineTranslationProps) {
  const [answer, setAnswer] = useState({ text, translation: '' });
  useEffect(() => {
    let isCurrent = true;
    async function load() {
      const translation = await translateSavedLine(text, lang);
      if (isCurrent && translation) setAnswer({ text, translation });
    }
    const timer = setTimeout(load, isLazy ? DWELL_MS : 0);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [text, lang, isLazy]);
  if (answer.text !== text || !answer.translation) return null;
  return (
    <span dir="auto" data-no-i18n="" className={className}>
      {answer.translation}
    </span>
  );
}
