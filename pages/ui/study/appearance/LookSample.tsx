import { type CSSProperties, useMemo } from 'react';
import { isJapanese } from '../../../../src/settings/languagesToStudy';
import { useStudyLang } from '../../kit';
import { INITIAL_SUBTITLES } from '../../stores/study';
import { LineInLists } from '../line/LineInLists';
import styles from './Appearance.module.css';
import { ownNameLine, sampleLine } from './sampleLine';

// no-i18n: study material to look at
const STUDIED = sampleLine('さそってくれる/誘ってくれる うれしい/嬉しい');
// no-i18n: the same
const READ = sampleLine('きんじょの/近所の せんとうに/銭湯に');
const { display } = INITIAL_SUBTITLES;

/** A few words in the size and the brightness that are chosen. */
export function LookSample({ isArticle }: { readonly isArticle: boolean }) {
  const lang = useStudyLang();
  const japanese = isArticle ? READ : STUDIED;
  const analysis = useMemo(
    () => (isJapanese(lang) ? japanese : ownNameLine(lang)),
    [lang, japanese],
  );
  return (
    <div className={styles.sample} style={{ fontSize: 'var(--read-size)' } as CSSProperties}>
      <LineInLists analysis={analysis} display={display} hasTails />
    </div>
  );
}
