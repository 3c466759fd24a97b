/*
 * Draws one numbered sentence of an article in one of two forms. A line that isn't current is a
 * single button that emits its index; the current one is a plain block, whose words can be pressed
 * one by one if it has an analysis, with a translation beneath where there is one. Study state is
 * subscribed to only in the two small components of the current line, so a change in it doesn't by
 * itself redraw the other lines.
 */
import { memo, type ReactNode } from 'react';
import { localizeWith } from '../../../../src/i18n';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { Icon, StudyText } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import type { StudyDisplay } from '../../stores/study';
import { LineInLists, StudiedLineTranslation, translationProblem } from '../../study';
import styles from './ArticleView.module.css';

interface ArticleLineProps {
  readonly index: number;
  readonly text: string;
  /** Given where the line shows its readings. */
  readonly analysis: CueAnalysis | undefined;
  /**
   * memo compares props by identity, so this object and the analysis have to stay the same ones
   * between renders, or the line is drawn again.
   */
  readonly display: Pick<StudyDisplay, 'sentence' | 'colors'>;
  readonly isActive: boolean;
  readonly isSaved: boolean;
  /** A summary's lines are not translated. */
  readonly hasTranslation: boolean;
}

/** One sentence. A press on it makes it the current one, whose words can be looked up. */
export const ArticleLine = memo(function ArticleLine(props: ArticleLineProps) {
  const { emit } = useStudy();
  const { index, text, analysis, display, isActive, isSaved } = props;
  return (
    <div data-line={index} aria-current={isActive || undefined} className={styles.line}>
      <span className={styles.number}>
        <span data-no-i18n="">{String(index + 1).padStart(2, '0')}</span>
        {isSaved && <Icon name="saved" size={11} />}
      </span>
      {isActive ? (
        <div className={styles.text}>
          {analysis ? (
            <CurrentWords analysis={analysis} display={display} />
          ) : (
            <StudyText className={styles.plain}>{text}</StudyText>
          )}
          {props.hasTranslation && <Translation />}
        </div>
      ) : (
        <button
          type="button"
          aria-label={localizeWith('第 {n} 句：{s}', { n: index + 1, s: text })}
          className={styles.text}
          onClick={() => emit.line(index)}
        >
          {analysis ? (
            <LineInLists analysis={analysis} display={display} hasTails />
          ) : (
            <StudyText className={styles.plain}>{text}</StudyText>
          )}
        </button>
      )}
    </div>
  );
});

function CurrentWords({
  analysis,
  display,
}: Pick<ArticleLineProps, 'display'> & { readonly analysis: CueAnalysis }): ReactNode {
  const { emit } = useStudy();
  // -1 means that no word here is opened: there is no card, or it came from somewhere other than
  // 'app'. A press on a word then emits word; only a press on the opened one emits cardClose.
  const opened = useStudyState(({ card, cardAt }) =>
    card && cardAt?.from === 'app' ? cardAt.block : -1,
  );
  return (
    <LineInLists
      analysis={analysis}
      display={display}
      opened={opened}
      hasTails
      onWord={(block, rect) => (block === opened ? emit.cardClose() : emit.word(block, rect))}
    />
  );
}

/**
 * A component of its own because a hook can't be called on condition: this way the problem is
 * followed only while the current line shows a translation.
 */
function Translation() {
  const problem = useStudyState(translationProblem);
  return (
    <div className={styles.translation}>
      <StudiedLineTranslation problem={problem} />
    </div>
  );
}
