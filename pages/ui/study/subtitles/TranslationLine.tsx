/*
 * Draws one of three things for the current line: its translation, a button in place of a masked
 * one, or the row for a line without any. Everything comes from the study store except `problem`,
 * which the parent works out. The component changes nothing itself: a click on the mask goes out
 * as the `reveal` command.
 */
import { effectiveNativeLang } from '../../../../src/settings/nativePacks';
import { EXTRA_ICONS, Icon, useObservable, useStudyLang } from '../../kit';
import type { StudyCommands } from '../../session';
import type { StudyStore } from '../../stores/study';
import styles from './TranslationLine.module.css';

interface TranslationLineProps {
  readonly store: StudyStore;
  readonly emit: Pick<StudyCommands, 'control'>;
  /** Why there is none. */
  readonly problem: string | null;
}

/** The line in the learner's own language. Its row stays where a line has none. */
export function TranslationLine({ store, emit, problem }: TranslationLineProps) {
  // All hooks stand above the early returns, because React needs the same ones in each render.
  const view = useObservable(store, (state) => state.view);
  const isReserved = useObservable(store, ({ display }) => display.reserve.secondary);
  const nativeLang = useObservable(store, ({ display }) => display.settings?.nativeLang);
  const mtSource = useObservable(store, (state) => state.mtSource);
  const isPointedAt = useObservable(store, (state) => state.revealHint);
  const studyLang = useStudyLang();
  const { secondary = null, secondaryMt = false, secondaryMasked = false } = view ?? {};
  if (!secondary) {
    // A problem is shown even where no row is reserved. Without one, the empty row needs both the
    // reservation and a primary text.
    const hasRow = problem !== null || (isReserved && Boolean(view?.primary));
    return hasRow && <p className={`${styles.row} ${styles.problem}`}>{problem}</p>;
  }

  const lang = nativeLang && effectiveNativeLang(nativeLang, studyLang);
  // While the text is masked the robot keeps its label, but the tooltip with the source is left
  // out.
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
  return (
    <p className={styles.row}>
      <span>
        {robot}
        <span lang={lang} dir="auto" data-no-i18n="">
          {secondary}
        </span>
      </span>
    </p>
  );
}
