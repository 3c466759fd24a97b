/*
 * Shows two sliders, one for text size and one for the brightness of kanji, both bound to the
 * appearance store. A move goes to the store with set, and the store's news brings the new value
 * back to the slider and to the text beside the label. The sample characters at both ends are
 * hidden from screen readers, which get the label and value text instead.
 */
import { isJapanese } from '../../../../src/settings/langPacks';
import { RangeSlider, useObservable, useStudyLang } from '../../kit';
import { type AppearanceStore, readingSizes } from '../../stores/appearance';
import { SettingsRow } from '../rows';
import styles from './ReadingLookRows.module.css';

interface ReadingLookRowsProps {
  /**
   * Asks for three methods only, so any object that can read, follow and set the appearance will
   * do.
   */
  readonly appearance: Pick<AppearanceStore, 'get' | 'subscribe' | 'set'>;
  readonly kanjiLabel: string;
  /** What the search of the settings finds the rows by. */
  readonly marks?: { readonly size: string; readonly kanji: string };
}

/** How large study texts are, and how bright their written forms. */
export function ReadingLookRows({ appearance, kanjiLabel, marks }: ReadingLookRowsProps) {
  // An index into readingSizes, not a size in pixels.
  const level = useObservable(appearance, (value) => value.level);
  const kanji = useObservable(appearance, (value) => value.kanji);
  const sizeLabel = isJapanese(useStudyLang()) ? '日文字号' : '原文字号';
  // An index outside the list gives an empty text instead of an error.
  const size = readingSizes[level]?.label ?? '';
  // The size slider runs from 0 to the last index with one tick for each size: five sizes would
  // give 0 to 4 and five ticks. Brightness is a percentage in steps of 5, so it has 21 positions.
  // Without marks, the mark property is left out of both rows altogether.
  return (
    <>
      <SettingsRow
        icon="letterCase"
        label={sizeLabel}
        {...(marks && { mark: marks.size })}
        value={size}
        isStacked
      >
        <div className={styles.slider}>
          <span lang="ja" aria-hidden="true" className={styles.small}>
            あ
          </span>
          <RangeSlider
            label={sizeLabel}
            text={size}
            value={level}
            min={0}
            max={readingSizes.length - 1}
            step={1}
            ticks={readingSizes.length}
            onChange={(chosen) => appearance.set({ level: chosen })}
          />
          <span lang="ja" aria-hidden="true" className={styles.large}>
            あ
          </span>
        </div>
      </SettingsRow>
      <SettingsRow
        icon="kana"
        label={kanjiLabel}
        {...(marks && { mark: marks.kanji })}
        value={`${kanji}%`}
        isStacked
      >
        <div className={styles.slider}>
          <span lang="ja" aria-hidden="true" className={styles.dim}>
            漢
          </span>
          <RangeSlider
            label={kanjiLabel}
            text={`${kanji}%`}
            value={kanji}
            min={0}
            max={100}
            step={5}
            onChange={(chosen) => appearance.set({ kanji: chosen })}
          />
          <span lang="ja" aria-hidden="true" className={styles.bright}>
            漢
          </span>
        </div>
      </SettingsRow>
    </>
  );
}
