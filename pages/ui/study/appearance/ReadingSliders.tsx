/*
 * Offers two sliders, for text size and kanji brightness, that hold no state of their own. Each
 * subscribes to one field of the appearance, shows it, and sends a change back through
 * `appearance.set`, which brings the new value round again. The letters at both ends are samples
 * hidden from screen readers, which get the label and the text instead.
 */
import { RangeSlider, useObservable } from '../../kit';
import { readingSizes } from '../../stores/appearance';
import styles from './Appearance.module.css';
import type { ReadingLook } from './readingLook';

interface SliderProps extends Pick<ReadingLook, 'appearance'> {
  readonly label: string;
}

/**
 * A level is an index into the sizes, not a size; one outside the list gives an empty name instead
 * of failing.
 */
export const readingSizeName = (level: number): string => readingSizes[level]?.label ?? '';

export function ReadingSizeSlider({ appearance, label }: SliderProps) {
  // With five sizes the slider would run from 0 to 4 with five ticks, so the list alone sets the
  // range.
  const level = useObservable(appearance, (look) => look.level);
  return (
    <span className={styles.slider}>
      <span lang="ja" aria-hidden="true" className={styles.small}>
        あ
      </span>
      <RangeSlider
        {...{ label, value: level, min: 0, max: readingSizes.length - 1, step: 1 }}
        ticks={readingSizes.length}
        text={readingSizeName(level)}
        onChange={(next) => appearance.set({ level: next })}
      />
      <span lang="ja" aria-hidden="true" className={styles.large}>
        あ
      </span>
    </span>
  );
}

export function KanjiSlider({ appearance, label }: SliderProps) {
  // Kept as a percentage from 0 to 100 in steps of 5, and shown with its sign, such as 35 as
  // "35%".
  const kanji = useObservable(appearance, (look) => look.kanji);
  return (
    <span className={styles.slider}>
      <span lang="ja" aria-hidden="true" className={styles.dim}>
        漢
      </span>
      <RangeSlider
        {...{ label, value: kanji, min: 0, max: 100, step: 5 }}
        text={`${kanji}%`}
        onChange={(next) => appearance.set({ kanji: next })}
      />
      <span lang="ja" aria-hidden="true" className={styles.bright}>
        漢
      </span>
    </span>
  );
}
