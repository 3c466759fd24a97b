import type { CSSProperties } from 'react';
import { INITIAL_SUBTITLES } from '../../stores/study';
import { WordRows } from '../line/WordRows';
import styles from './Appearance.module.css';
import { sampleLine } from './sampleLine';

// no-i18n: study material to look at
const STUDIED = sampleLine('さそってくれる/誘ってくれる うれしい/嬉しい');
// no-i18n: the same
const READ = sampleLine('きんじょの/近所の せんとうに/銭湯に');
const { display } = INITIAL_SUBTITLES;

/** Two words in the size and the brightness that are chosen. */
export const LookSample = ({ isArticle }: { readonly isArticle: boolean }) => (
  <div className={styles.sample} style={{ fontSize: 'var(--read-size)' } as CSSProperties}>
    <WordRows analysis={isArticle ? READ : STUDIED} display={display} lang="ja" hasTails />
  </div>
);
