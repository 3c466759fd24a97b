/*
 * Draws the row below the line in one of three forms: a problem or an empty row where there is no
 * translation, a button while it is masked, or the text itself. The mark for machine translation
 * stands before both the button and the text.
 */
import type { ReactNode } from 'react';
import { effectiveNativeLang } from '../../../../src/settings/languagesToTranslateInto';
import { EXTRA_ICONS, Icon, useStudyLang } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import styles from './StudiedLineTranslation.module.css';

interface StudiedLineTranslationProps {
  /** Why there is none. */
  readonly problem: string | null;
}

/** The line in the learner's own language. Its row stays where a line has none. */
export function StudiedLineTranslation({ problem }: StudiedLineTranslationProps) {
  const { emit } = useStudy();
  const view = useStudyState((state) => state.view);
  const isReserved = useStudyState(({ display }) => display.reserve.secondary);
  const nativeLang = useStudyState(({ display }) => display.settings?.nativeLang);
  const mtSource = useStudyState((state) => state.mtSource);
  const isPointedAt = useStudyState((state) => state.revealHint);
  const studyLang = useStudyLang();
  // Without a view the defaults apply, which leads to the branch without a translation.
  const { secondary = null, secondaryMt = false, secondaryMasked = false } = view ?? {};
  if (!secondary) {
    // A reserved row is drawn even with nothing to say, so that the line above keeps its place. It
    // needs a primary line; a problem gets its row regardless.
    const hasRow = problem !== null || (isReserved && Boolean(view?.primary));
    return hasRow && <p className={`${styles.row} ${styles.problem}`}>{problem}</p>;
  }

  // Stays undefined until the settings are there, and then the text has no `lang` attribute.
  const lang = nativeLang && effectiveNativeLang(nativeLang, studyLang);
  const robot = secondaryMt && (
    <span
      role="img"
      aria-label="机翻"
      title={secondaryMasked ? undefined : `由 ${mtSource} 机翻`}
      className={styles.robot}
    >
      <Icon d={EXTRA_ICONS.mtRobot} size={15} />
    </span>
  );
  // The masked text never gets into the document; the button only asks for it to be revealed.
  if (secondaryMasked) {
    return (
      <p className={styles.row}>
        {robot}
        <button
          type="button"
          className={`${styles.mask} ${isPointedAt ? styles.pointedAt : ''}`}
          onClick={() => emit.control('reveal')}
        >
          点一下看翻译
        </button>
      </p>
    );
  }
  return <Translation text={secondary} lang={lang} mark={robot} />;
}

interface TranslationProps {
  readonly text: string;
  readonly lang?: string;
  /** Stands before the text. */
  readonly mark?: ReactNode;
}

export const Translation = ({ text, lang, mark }: TranslationProps) => (
  <p className={styles.row}>
    <span>
      {mark}
      <span lang={lang} dir="auto" data-no-i18n="">
        {text}
      </span>
    </span>
  </p>
);
