/*
 * Sums up a finished run from its state: how many expressions ended with each result, which lines
 * were saved, and how long it took. The saved lines are listed with their text and can be handed
 * to onListen as cue indexes in the order of the groups. Skipped expressions can be drilled again
 * through the run, which replaces this page with a card, because `at` returns to 0. KeptLine looks
 * up its cue and analysis in the study by index, since the run holds only the number.
 */
import { formatClock } from '../../../../src/core/minutesAndSeconds';
import { Button, HelpMark, StudyText, useObservable } from '../../kit';
import { type EpisodeExpression, useStudyState } from '../../session';
import { LineInLists } from '../line/LineInLists';
import { CategoryStamp } from '../panel';
import styles from './QuickEnd.module.css';
import type { QuickResult, QuickRun } from './quickRun';
import { elapsedText, lineNumber, type QuickKind } from './quickTexts';
import { ResultLabel } from './ResultLabel';

interface QuickEndProps {
  readonly run: QuickRun;
  readonly kind: QuickKind;
  readonly backText: string;
  readonly onBack: () => void;
  readonly onListen: (lines: readonly number[]) => void;
}

const KNOWN_HELP =
  '熟了的说法以后不再出现在速刷里，文稿和讲解照样标；在口语点里点「撤回」能放回来。';
/**
 * Also the order in which the counts are shown.
 */
const RESULTS: readonly QuickResult[] = ['known', 'saved', 'skip'];

/** What came of the run. */
export function QuickEnd({ run, kind, backText, onBack, onListen }: QuickEndProps) {
  const { groups, results, kept, elapsedMs } = useObservable(run);
  // Counts groups and not entries of the map, so the figures belong to the expressions of this
  // run.
  const countOf = (wanted: QuickResult) =>
    groups.filter(({ key }) => results.get(key) === wanted).length;
  const saved = groups.flatMap((group) => {
    const line = kept.get(group.key);
    return line === undefined || results.get(group.key) !== 'saved' ? [] : [{ group, line }];
  });
  const skipped = countOf('skip');
  return (
    <div className={styles.end}>
      <h2>{`刷完 ${groups.length} 个`}</h2>
      <p className={styles.time}>{`用了 ${elapsedText(elapsedMs)}`}</p>
      {/* biome-ignore lint/a11y/useSemanticElements: no fields */}
      <div role="group" aria-label="这次的结果" className={styles.results}>
        {RESULTS.map((result) => (
          <span key={result}>
            <ResultLabel result={result} />
            <b data-no-i18n="">{countOf(result)}</b>
            {result === 'known' && <HelpMark label="熟了的说法去哪了" text={KNOWN_HELP} />}
          </span>
        ))}
      </div>
      {saved.length > 0 && (
        <section>
          <h3 className={styles.kept}>
            {`收的 ${saved.length} 句`}
            <small>在收藏里</small>
          </h3>
          <ul className={styles.lines}>
            {saved.map(({ group, line }) => (
              <KeptLine key={group.key} kind={kind} group={group} line={line} />
            ))}
          </ul>
        </section>
      )}
      <footer className={styles.actions}>
        {saved.length > 0 && (
          <Button
            kind="primary"
            icon="headphones"
            onClick={() => onListen(saved.map(({ line }) => line))}
          >
            {`精听这 ${saved.length} 句`}
          </Button>
        )}
        {skipped > 0 && <Button onClick={run.redoSkipped}>{`再刷跳过的 ${skipped} 个`}</Button>}
        <Button kind="link" onClick={onBack}>
          {backText}
        </Button>
      </footer>
    </div>
  );
}

interface KeptLineProps extends Pick<QuickEndProps, 'kind'> {
  readonly group: EpisodeExpression;
  /** The index of its cue. */
  readonly line: number;
}

function KeptLine({ kind, group, line }: KeptLineProps) {
  // Undefined if the list has no cue at this index; the row then renders nothing, after the hooks
  // have run.
  const cue = useStudyState(({ list }) => list.cues[line]);
  // May be missing as well; the plain text of the cue is then shown alone.
  const analysis = useStudyState(({ list }) => list.analyses[line]);
  const display = useStudyState((study) => study.display);
  if (!cue) return null;
  return (
    <li>
      <div className={styles.place}>
        <span data-no-i18n="">{`${lineNumber(kind, line)} · ${formatClock(cue.begin)}`}</span>
        <CategoryStamp hit={group.sample} />
      </div>
      <div>
        {analysis && <LineInLists analysis={analysis} display={display} only={group.key} />}
        <p className={styles.plain}>
          <StudyText>{cue.text}</StudyText>
        </p>
      </div>
    </li>
  );
}
