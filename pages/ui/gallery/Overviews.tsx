/*
 * Shows whole sets side by side: sample quotes as study lines, two analysed lines, all language
 * badges and all icons. Badges and icons come from the kit's own tables, so a new entry appears
 * here without a change.
 */
import { categoryColors, currentRules } from '../../../src/text/rules';
import { ICONS, Icon, type IconName, LanguageBadge, languageBadgeColors, StudyText } from '../kit';
import { INITIAL_STUDY_STATE } from '../stores/study';
import { LineInLists } from '../study';
import styles from './Gallery.module.css';
import { Piece } from './Piece';
import { SAMPLES } from './samples';
import { SAMPLE_LINES } from './study/sampleLines';

/**
 * An array, because the iterator from keys can be run through only once, and the badges go through
 * the codes four times: two sizes on light and on dark.
 */
const LANGUAGES = [...languageBadgeColors.keys()];

/**
 * The colours come last, so they replace those of the initial display.
 */
const display = { ...INITIAL_STUDY_STATE.display, colors: categoryColors(currentRules()) };

/**
 * Without Japanese sample lines the optional call gives undefined, and that piece stays empty.
 */
export const Overviews = () => (
  <>
    <Piece name="StudyText: line">
      {SAMPLES.map(({ lang, quote }) => (
        <StudyText key={lang} lang={lang} look="line" className={styles.line}>
          {quote}
        </StudyText>
      ))}
    </Piece>
    <Piece name="LineInLists">
      {SAMPLE_LINES.ja?.slice(0, 2).map(({ analysis }) => (
        <LineInLists key={analysis.text} analysis={analysis} display={display} lit={5} hasTails />
      ))}
    </Piece>
    <Piece name="LanguageBadge">
      {(['light', 'dark'] as const).map((on) => (
        <div key={on} className={`${on} ${styles.badges}`}>
          {LANGUAGES.map((code) => (
            <LanguageBadge key={code} code={code} size={32} on={on} />
          ))}
          <span className={styles.line} />
          {LANGUAGES.map((code) => (
            <LanguageBadge key={code} code={code} size={18} on={on} micro />
          ))}
        </div>
      ))}
    </Piece>
    <Piece name="Icon">
      <ul className={styles.icons}>
        {(Object.keys(ICONS) as IconName[]).map((name) => (
          <li key={name} data-no-i18n="">
            <Icon name={name} size={18} />
            {name}
          </li>
        ))}
      </ul>
    </Piece>
  </>
);
