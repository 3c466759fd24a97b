import { useEffect, useState } from 'react';
import { translateSavedLine } from '../stores/library';

interface LineTranslationProps {
  readonly text: string;
  /** What it is written in. */
  readonly lang: string;
  readonly className?: string;
}

/** A line in the learner's own language, once that is known. */
export function LineTranslation({ text, lang, className }: LineTranslationProps) {
  const [answer, setAnswer] = useState({ text, translation: '' });
  useEffect(() => {
    let isCurrent = true;
    void translateSavedLine(text, lang).then((translation) => {
      if (isCurrent && translation) setAnswer({ text, translation });
    });
    return () => {
      isCurrent = false;
    };
  }, [text, lang]);
  if (answer.text !== text || !answer.translation) return null;
  return <span className={className}>{answer.translation}</span>;
}
