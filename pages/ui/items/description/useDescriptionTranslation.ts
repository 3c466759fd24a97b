import { useState } from 'react';
import { useMaterialLang } from '../../kit';
import { translateLongText } from '../../stores/translateIntoOwnLanguage';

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
  /** The learner wants the translation, and no translator gave one. */
  readonly hasFailed: boolean;
  retry(): void;
}

const UNASKED = { on: false, translation: '', hasFailed: false };

/** Shows a description in the learner's own language and back. */
export function useDescriptionTranslation(text: string, known?: string): DescriptionTranslation {
  const around = useMaterialLang();
  const lang = known ?? around;
  const [state, setState] = useState({ text, ...UNASKED });
  const { on, translation, hasFailed } = state.text === text ? state : UNASKED;
  const isTranslated = on && translation !== '';

  async function translate() {
    setState({ text, on: true, translation: '', hasFailed: false });
    const answer = await translateLongText(text, lang);
    const news = answer === null ? { hasFailed: true } : { translation: answer };
    setState((now) => (now.text === text ? { ...now, ...news } : now));
  }
  return {
    on,
    lang,
    shown: isTranslated ? translation : text,
    isTranslated,
    label: on ? '看原文' : '看中文',
    hasFailed: on && hasFailed,
    flip() {
      if (!on && translation === '') void translate();
      else setState({ text, on: !on, translation, hasFailed });
    },
    retry: () => void translate(),
  };
}
