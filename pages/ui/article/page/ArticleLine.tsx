import { memo, type ReactNode } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { Icon, StudyText, useObservable } from '../../kit';
import type { StudyHost } from '../../session';
import type { StudyDisplay, StudyStore } from '../../stores/study';
import { TranslationLine, translationProblem, WordRows } from '../../study';
import styles from './ArticleView.module.css';

interface ArticleLineProps {
  readonly index: number;
  readonly text: string;
  /** Given where the line shows its readings. */
  readonly analysis: CueAnalysis | undefined;
  readonly display: Pick<StudyDisplay, 'sentence' | 'colors'>;
  readonly isActive: boolean;
  readonly isSaved: boolean;
  /** A summary's lines are not translated. */
  readonly hasTranslation: boolean;
  readonly store: StudyStore;
  readonly host: Pick<StudyHost, 'emit'>;
}

/** One sentence. A press on it makes it the current one, whose words can be looked up. */
export const ArticleLine = memo(function ArticleLine(props: ArticleLineProps) {
  const { index, text, analysis, display, isActive, isSaved, store, host } = props;
  return (
    <div data-line={index} aria-current={isActive || undefined} className={styles.line}>
      <span className={styles.number}>
        <span data-no-i18n="">{String(index + 1).padStart(2, '0')}</span>
        {isSaved && <Icon name="saved" size={11} />}
      </span>
      {isActive ? (
        <div className={styles.text}>
          {analysis ? (
            <CurrentWords {...{ analysis, display, store, host }} />
          ) : (
            <StudyText className={styles.plain ?? ''}>{text}</StudyText>
          )}
          {props.hasTranslation && <Translation store={store} host={host} />}
        </div>
      ) : (
        <button
          type="button"
          aria-label={`第 ${index + 1} 句：${text}`}
          className={styles.text}
          onClick={() => host.emit.line(index)}
        >
          {analysis ? (
            <WordRows analysis={analysis} display={display} hasTails />
          ) : (
            <StudyText className={styles.plain ?? ''}>{text}</StudyText>
          )}
        </button>
      )}
    </div>
  );
});

type Studied = Pick<ArticleLineProps, 'store' | 'host'>;

function CurrentWords({
  analysis,
  display,
  store,
  host,
}: Studied & Pick<ArticleLineProps, 'display'> & { readonly analysis: CueAnalysis }): ReactNode {
  const opened = useObservable(store, ({ card, cardAt }) =>
    card && cardAt?.from === 'app' ? cardAt.block : -1,
  );
  return (
    <WordRows
      {...{ analysis, display, opened }}
      hasTails
      onWord={(block, rect) =>
        block === opened ? host.emit.cardClose() : host.emit.word(block, rect)
      }
    />
  );
}

function Translation({ store, host }: Studied) {
  const problem = useObservable(store, translationProblem);
  return (
    <div className={styles.translation}>
      <TranslationLine store={store} emit={host.emit} problem={problem} />
    </div>
  );
}
