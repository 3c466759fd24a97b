/*
 * Lists the casual expressions found in a line, then the saved words that stand in it. Hits come
 * from the analysis and bring their own meaning and examples. Words bring only a short meaning,
 * which ShortMeaning picks from the Chinese glosses or from what was saved. The same list serves
 * callers that pass no words.
 */
import { headOf, type SavedWord } from '../../../../src/saved';
import type { LineAnnotations } from '../../../../src/text/annotation';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { categoryLabelOf } from '../../../../src/text/rules';
import { Stamp, StudyText } from '../../kit';
import { chineseMeaning } from '../../stores/saved';
import { PointExamples } from '../../study';
import { SavedMeaning } from '../words/SavedMeaning';
import { useChineseGlosses } from '../words/useChineseGlosses';
import { soundOf } from '../words/wordOrder';
import styles from './Detail.module.css';

/** The casual speech of a line, and what the learner has saved of it. */
export function Points({
  analysis,
  colors,
  words = [],
}: {
  readonly analysis: CueAnalysis | undefined;
  /**
   * Looked up by the category of a hit, to give its stamp a color.
   */
  readonly colors: LineAnnotations['colors'];
  /**
   * Already filtered and cut by the caller; every word given here is listed.
   */
  readonly words?: readonly SavedWord[];
}) {
  // A missing analysis counts as no hits, so saved words can be listed before it arrives, and the
  // heading changes once hits are there. One rule can hit twice in a line, which is why a row is
  // keyed by rule and start together.
  const hits = analysis?.hits ?? [];
  // Without this a heading would stand above an empty list.
  if (hits.length === 0 && words.length === 0) return null;
  return (
    <section className={styles.points}>
      <h3>{hits.length > 0 ? '这句的口语点' : '单词'}</h3>
      <ul>
        {hits.map((hit) => (
          <li key={`${hit.ruleId} ${hit.start}`}>
            <span title={hit.catLabel}>
              <Stamp color={colors[hit.cat]}>{categoryLabelOf(hit)}</Stamp>
            </span>
            <div>
              <p className={styles.point}>
                <StudyText lang="ja" className={styles.said}>
                  {hit.text}
                </StudyText>
                {hit.to && (
                  <>
                    <span className={styles.arrow}>→</span>
                    <StudyText lang="ja" className={styles.said}>
                      {hit.to}
                    </StudyText>
                  </>
                )}
                <span data-i18n-content="">{hit.mean}</span>
              </p>
              {hit.ex && <PointExamples hit={hit} />}
            </div>
          </li>
        ))}
        {words.map((word) => (
          <li key={word.id}>
            <span>
              <Stamp>已收藏</Stamp>
            </span>
            <p className={styles.point}>
              <StudyText lang={word.lang ?? 'ja'} className={styles.said}>
                {soundOf(word)}
              </StudyText>
              {soundOf(word) !== headOf(word) && (
                <StudyText lang={word.lang ?? 'ja'} className={styles.written}>
                  {headOf(word)}
                </StudyText>
              )}
              <ShortMeaning word={word} />
            </p>
          </li>
        ))}
      </ul>
    </section>
  );
}

/** In Chinese for who reads it, else what was saved with the word. */
function ShortMeaning({ word }: { readonly word: SavedWord }) {
  // The hook runs on each render, before the early return, as hooks must. Being a component of its
  // own lets each word in the list call it.
  const chinese = chineseMeaning(useChineseGlosses(), word);
  // SavedMeaning takes over when there is no Chinese for this word, or none for this learner.
  if (!chinese) return <SavedMeaning word={word} />;
  return (
    <span lang="zh-Hans" data-i18n-content="">
      {chinese}
    </span>
  );
}
