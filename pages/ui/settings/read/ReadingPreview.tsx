/*
 * Draws sample words in the current reading style, with the translation line shown, masked or left
 * out according to the mode. Japanese gets two fixed study lines and a Chinese sentence; other
 * languages get a line from ownNameLine and the label of their language pack. Size and kanji
 * colour arrive through CSS variables, so only the mode and the language are read here.
 */
import { useMemo } from 'react';
import { DEFAULT_SETTINGS } from '../../../../src/settings/allDefaults';
import { isJapanese, langPackOf } from '../../../../src/settings/languagesToStudy';
import { Icon, useStudyLang } from '../../kit';
import type { SecondaryLineMode } from '../../stores/appearance';
import { ownNameLine, StudiedLine, sampleLine, subtitleBarStyle } from '../../study';
import { Sample } from '../sample/Sample';
import styles from './ReadingPreview.module.css';

// no-i18n: study material
const LINES = [sampleLine('さそってくれる/誘ってくれる'), sampleLine('うれしい/嬉しい')];

/**
 * Fixed display options built on the default scales, so the sample does not follow the user's own
 * scale settings.
 */
const DISPLAY = {
  sentence: {
    furigana: true,
    kanji: true,
    colloquial: false,
    kanaScale: DEFAULT_SETTINGS.kanaScale,
    bottomScale: DEFAULT_SETTINGS.bottomScale,
    sense: 'word',
  },
  colors: {},
} as const;

/**
 * The later keys override those from subtitleBarStyle, so their place after the spread matters.
 * With --read-size at 40px the sample uses 34px; at 20px it stays at 20px.
 */
const STYLE = {
  ...subtitleBarStyle({ settings: null, sentence: DISPLAY.sentence }),
  // The longest word stays within the sample.
  '--cb-size': 'min(var(--read-size), 34px)',
  '--cb-tone-bottom': 'var(--read-kanji-color)',
};

/** A few words and their translation as the choices below have them. */
export function ReadingPreview({ mode }: { readonly mode: SecondaryLineMode }) {
  const lang = useStudyLang();
  const twoRows = isJapanese(lang);
  // Keeps the same array until the language changes, so the lines are not built anew at each
  // render.
  const lines = useMemo(() => (twoRows ? LINES : [ownNameLine(lang)]), [twoRows, lang]);
  const translation = twoRows ? '你约我，我真的超开心' : langPackOf(lang).label;
  // lit is -1 for the first line and 0 for the second; a single line gets -1. Room for a
  // translation is reserved in all modes. When masked, the text is still drawn but hidden from
  // screen readers, which read the cover's words instead.
  return (
    <Sample style={STYLE}>
      {lines.map((analysis, index) => (
        <StudiedLine
          key={analysis.text}
          analysis={analysis}
          display={{ ...DISPLAY, reserve: { twoRows, secondary: true } }}
          lit={index - 1}
        />
      ))}
      {mode === 'always' && <p className={styles.translation}>{translation}</p>}
      {mode === 'mask' && (
        <p className={styles.translation}>
          <span aria-hidden="true" className={styles.masked}>
            {translation}
          </span>
          <span className={styles.cover}>
            <Icon name="maskSecondary" size={14} />
            点一下看中文
          </span>
        </p>
      )}
    </Sample>
  );
}
