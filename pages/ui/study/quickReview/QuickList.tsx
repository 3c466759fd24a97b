/*
 * Shows the expressions of the run in order beside the card, each with its result, and lets the
 * learner jump to one. It keeps no state: a click calls run.go, and the list is drawn again from
 * what the run publishes. Jumping away from an expression without a result marks it as skipped,
 * and clicking the current one plays its line from the start.
 */
import { StudyText, useObservable } from '../../kit';
import { usualSpellings } from '../panel';
import styles from './QuickList.module.css';
import type { QuickRun } from './quickRun';
import { estimateText } from './quickTexts';
import { ResultLabel } from './ResultLabel';

interface QuickListProps {
  readonly run: QuickRun;
  /** Pixels. */
  readonly width: number;
}

/** All expressions of the run, and what became of them. */
export function QuickList({ run, width }: QuickListProps) {
  const { groups, at, results } = useObservable(run);
  // `at` equals groups.length after the last expression; no row is current then, and the estimate
  // goes away.
  const isOver = at >= groups.length;
  // The current one is not counted: with 10 groups and `at` 3, 6 are to come. At the last group
  // this is 0 and at the end -1, but the divider that shows it needs a row at `at` + 1, so neither
  // appears.
  const coming = groups.length - at - 1;
  return (
    <aside aria-label="这次刷的说法" className={styles.side} style={{ width }}>
      <header className={styles.head}>
        <h2>这次刷的</h2>
        <span data-no-i18n="">{groups.length}</span>
        {!isOver && <span className={styles.estimate}>{estimateText(groups.length)}</span>}
      </header>
      <ol className={styles.list}>
        {groups.map((group, index) => {
          const result = results.get(group.key);
          // The current row says so even if it has a result from an earlier visit; that result
          // shows again once the learner moves on.
          const isNow = index === at;
          return (
            <li key={group.key}>
              {index === at + 1 && (
                <p className={styles.divider}>
                  <span>还没刷</span>
                  <span data-no-i18n="">{coming}</span>
                </p>
              )}
              <button
                type="button"
                aria-current={isNow ? 'step' : undefined}
                data-past={index < at || undefined}
                className={styles.row}
                onClick={() => run.go(index)}
              >
                <span data-no-i18n="">{String(index + 1).padStart(2, '0')}</span>
                <StudyText isCut className={styles.expression}>
                  {usualSpellings(group)}
                  {group.sample.to && (
                    <>
                      <i> → </i>
                      <span>{group.sample.to}</span>
                    </>
                  )}
                </StudyText>
                {result && !isNow ? (
                  <ResultLabel result={result} />
                ) : (
                  <span>{isNow ? '当前' : '·'}</span>
                )}
              </button>
            </li>
          );
        })}
      </ol>
    </aside>
  );
}
