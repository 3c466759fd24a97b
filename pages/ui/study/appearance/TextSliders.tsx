/*
 * Offers the sliders for text size and kanji brightness on study pages. Both are controlled: the
 * value comes from the observable appearance, and a move goes back through `appearance.set` with
 * just the field that changed. Ranges come from the shared settings, so a change of the choices
 * there reaches the sliders without an edit here.
 */
import { KANJI_BRIGHTNESS } from '../../../../src/settings/choices/brightnessAndOpacityRanges';
import { READING_SIZES } from '../../../../src/settings/choices/textSizeRanges';
import { isJapanese } from '../../../../src/settings/languagesToStudy';
import { RangeSlider, useObservable, useStudyLang } from '../../kit';
import styles from './Appearance.module.css';
import type { TextLook } from './textLook';

interface SliderProps extends Pick<TextLook, 'appearance'> {
  readonly label: string;
}

/**
 * Looks the level up as an index; a level without an entry gives an empty string, which callers
 * can show as no name.
 */
export const textSizeName = (level: number): string => READING_SIZES[level]?.label ?? '';

export function TextSizeSlider({ appearance, label }: SliderProps) {
  const level = useObservable(appearance, (look) => look.level);
  const lang = useStudyLang();
  // The sample letter follows the study language, and the `lang` attribute beside it lets the
  // browser pick a fitting font.
  const letter = isJapanese(lang) ? 'あ' : 'A';
  return (
    <span className={styles.slider}>
      <span lang={lang} aria-hidden="true" className={styles.small}>
        {letter}
      </span>
      <RangeSlider
        label={label}
        value={level}
        min={0}
        max={READING_SIZES.length - 1}
        step={1}
        ticks={READING_SIZES.length}
        text={textSizeName(level)}
        onChange={(next) => appearance.set({ level: next })}
      />
      <span lang={lang} aria-hidden="true" className={styles.large}>
        {letter}
      </span>
    </span>
  );
}

export function KanjiSlider({ appearance, label }: SliderProps) {
  // The bounds are spread in from KANJI_BRIGHTNESS after the value, so that object must not carry
  // a `value` or `label` of its own, or it would replace the one given here.
  const kanji = useObservable(appearance, (look) => look.kanji);
  return (
    <span className={styles.slider}>
      <span lang="ja" aria-hidden="true" className={styles.dim}>
        漢
      </span>
      <RangeSlider
        label={label}
        value={kanji}
        {...KANJI_BRIGHTNESS}
        text={`${kanji}%`}
        onChange={(next) => appearance.set({ kanji: next })}
      />
      <span lang="ja" aria-hidden="true" className={styles.bright}>
        漢
      </span>
    </span>
  );
}
