import { useState } from 'react';
import { useMaterialLang } from '../../kit';
import { translateLongText } from '../../stores/opened';

export interface DescriptionTranslation {
  /** The learner wants the translation. */
  readonly on: boolean;
  /** What the text itself is written in. */
  readonly lang: string;
  /** The text itself, until there is a translation. */
  readonly shown: string;
  /** What is shown is a translation: it carries no marks of study material. */
  readonly isTranslated: boolean;
  /** What the button does next. */
  readonly label: string;
  flip(): void;
}

/** Shows a description in the learner's own language and back. */
export function useDescriptionTranslation(text: string, known?: string): DescriptionTranslation {
  const around = useMaterialLang();
  const lang = known ?? around;
  const [state, setState] = useState({ text, on: false, translation: '' });
  const { on, translation } = state.text === text ? state : { on: false, translation: '' };
  const isTranslated = on && translation !== '';

  async function translate() {
    const answer = await translateLongText(text, lang);
    if (answer === null) return;
    setState((now) => (now.text === text ? { ...now, translation: answer } : now));
  }
  return {
    on,
    lang,
    shown: isTranslated ? translation : text,
    isTranslated,
    label: on ? '看原文' : '看中文',
    flip() {
      setState({ text, on: !on, translation });
      if (!on && translation === '') void translate();
    },
  };
}
