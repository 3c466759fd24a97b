/*
 * Lets the learner pick a language to study, from five rows or from a select with the others, and
 * a native language below them. It holds no choice of its own: each change goes out through
 * onChange, and the check mark, the tab stop and the notes follow from the value that comes back.
 * The rows behave as one radio group, in which the arrow keys move the choice and the focus
 * together.
 */
import { type KeyboardEvent, useEffect, useRef } from 'react';
import { LANG_PACKS, langPackOf, type StudyLang } from '../../../src/settings/languagesToStudy';
import { isNativeLang, NATIVE_PACKS } from '../../../src/settings/languagesToTranslateInto';
import { Icon, Select, studyLangProps } from '../kit';
import type { Languages } from './keptWhileSigningIn';
import styles from './LanguageChoice.module.css';

/**
 * This is the order of the rows and of the arrow keys too. What is listed here is left out of the
 * select, so that no language is offered twice.
 */
const WELCOME_LANGS: readonly StudyLang[] = ['ja', 'en', 'ko', 'fr', 'es'];
const OTHERS = LANG_PACKS.filter(({ id }) => !WELCOME_LANGS.includes(id));

/**
 * A key without an entry, such as Tab or Space, is left to the browser.
 */
const STEPS: Readonly<Record<string, number>> = {
  ArrowRight: 1,
  ArrowDown: 1,
  ArrowLeft: -1,
  ArrowUp: -1,
};

/** What the application can do with a language, where that isn't everything. */
function noteOf(lang: StudyLang, nativeLang: string): string | undefined {
  // Has to come first: it also holds for 'ja', which the next line would leave without a note.
  if (lang === nativeLang) return '和母语相同，只显示原文';
  return lang === 'ja' ? undefined : '仅双语字幕';
}

interface LanguageChoiceProps {
  readonly value: Languages;
  /** The value is the learner's own, rather than the first guess. */
  readonly isKnown: boolean;
  /**
   * Gets only the field that has changed, so the receiver has to merge it into the rest.
   */
  readonly onChange: (change: Partial<Languages>) => void;
}

/** The language to learn, and the one that it is explained in. */
export function LanguageChoice({ value, isKnown, onChange }: LanguageChoiceProps) {
  const { studyLang, nativeLang } = value;
  const rows = useRef<HTMLDivElement>(null);
  const more = useRef<HTMLSelectElement>(null);
  // It is -1 for a language from the select. Then no row is checked, and the select's label takes
  // the name and the check mark.
  const at = WELCOME_LANGS.indexOf(studyLang);
  // Finds a row by its position, which works because the rows are rendered from WELCOME_LANGS in
  // the same order.
  const rowAt = (index: number) =>
    rows.current?.querySelectorAll<HTMLElement>('[role="radio"]')[index];

  // biome-ignore lint/correctness/useExhaustiveDependencies: later the focus is the learner's own
  useEffect(() => {
    // Runs at the start and again when isKnown changes, as the stored language may be another than
    // the first guess. Focus that is neither on the first row nor on the body was put there by
    // somebody and stays.
    const first = rowAt(0);
    const { activeElement: focused } = document;
    if (focused !== first && focused !== document.body) return;
    // Nobody has used the keyboard yet, and the chosen row is marked anyway.
    (at < 0 ? more.current : rowAt(at))?.focus({ focusVisible: false });
  }, [isKnown]);

  function move(event: KeyboardEvent) {
    const step = STEPS[event.key];
    if (step === undefined) return;
    event.preventDefault();
    // With a language from the select, the arrows count from the first row, which has the tab stop
    // then.
    const focused = Math.max(0, WELCOME_LANGS.indexOf(studyLang));
    // The added length keeps the remainder from going negative. ArrowUp on the first row gives (0
    // - 1 + 5) % 5 = 4, the last one; ArrowDown on the last gives (4 + 1 + 5) % 5 = 0.
    const next = (focused + step + WELCOME_LANGS.length) % WELCOME_LANGS.length;
    onChange({ studyLang: WELCOME_LANGS[next] });
    // Needn't wait for the next render: a row whose tabIndex is still -1 can be focused from code.
    rowAt(next)?.focus();
  }

  return (
    <>
      <div ref={rows} role="radiogroup" aria-label="目标语言" onKeyDown={move}>
        {WELCOME_LANGS.map((lang, index) => (
          // biome-ignore lint/a11y/useSemanticElements: a row with its own look and keys
          <button
            key={lang}
            type="button"
            role="radio"
            aria-checked={lang === studyLang}
            tabIndex={index === Math.max(0, at) ? 0 : -1}
            title={noteOf(lang, nativeLang)}
            className={styles.tongue}
            onClick={() => onChange({ studyLang: lang })}
          >
            <span {...studyLangProps(lang)}>{langPackOf(lang).nativeName}</span>
            {lang === studyLang && <Icon name="check" size={20} />}
          </button>
        ))}
      </div>
      <label className={styles.more} data-chosen={at < 0 || undefined}>
        {at < 0 ? (
          <span {...studyLangProps(studyLang)}>{langPackOf(studyLang).nativeName}</span>
        ) : (
          <span>更多</span>
        )}
        <Icon name={at < 0 ? 'check' : 'choose'} size={at < 0 ? 20 : 16} />
        <select
          ref={more}
          aria-label="更多语言"
          title={at < 0 ? noteOf(studyLang, nativeLang) : undefined}
          value={at < 0 ? studyLang : ''}
          onChange={({ target }) => {
            // Turns the plain string of the select back into a typed id. The hidden empty option
            // finds nothing and changes nothing.
            const chosen = OTHERS.find(({ id }) => id === target.value);
            if (chosen) onChange({ studyLang: chosen.id });
          }}
        >
          <option value="" hidden />
          {OTHERS.map(({ id, nativeName }) => (
            <option key={id} value={id} data-no-i18n="">
              {nativeName}
            </option>
          ))}
        </select>
      </label>
      <div className={styles.native}>
        <span>母语</span>
        <Select
          label="母语"
          value={nativeLang}
          options={NATIVE_PACKS.map(({ id, label }) => ({ value: id, label, isOwnName: true }))}
          onChoose={(id) => isNativeLang(id) && onChange({ nativeLang: id })}
        />
      </div>
    </>
  );
}
