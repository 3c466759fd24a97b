/*
 * Puts together the page that follows playback: notice, current line, notes on it, recent lines
 * and the footer for reports. ExplainTab reads the shown line from the model's store and hands it
 * down; the notes appear once the line is ready. Clicks go back through the model's actions, and
 * marks for mastered expressions go to a store of their own. Both stores are observed, so a change
 * made by a click returns as new props.
 */
import { episodeKeyOf } from '../../../../../src/studyRecords';
import { useObservable } from '../../../kit';
import type { MasteredExpressions } from '../../../stores/masteredExpressions';
import type { ExplainModel } from '../../../stores/study';
import { Section } from '../Section';
import { BetweenTheLines } from './BetweenTheLines';
import { CurrentLine } from './CurrentLine';
import { ExplainNotice, isLater } from './ExplainNotice';
import { NoteItem } from './NoteItem';
import styles from './notes.module.css';
import { RecentLines } from './RecentLines';
import { ReportButton } from './ReportButton';
import { ReportsFooter } from './ReportsFooter';
import { SpeakingStyle } from './SpeakingStyle';

interface ExplainTabProps {
  readonly model: ExplainModel;
  readonly known: MasteredExpressions;
  readonly onSignIn: () => void;
}

/** Follows the film: what is said in the line on show, and how. */
export function ExplainTab({ model, known, onSignIn }: ExplainTabProps) {
  const { store, actions } = model;
  const line = useObservable(store, ({ shown }) => shown);
  // The key and the lines come from the same record, so a replay names the episode the list
  // belongs to. Without a key a click on a recent line does nothing.
  const { episodeKey, items } = useObservable(store, ({ recent }) => recent);
  const reports = useObservable(store, (state) => state.reports);
  // What the learner has opened stays open while the same line is played again.
  const key = line ? `${episodeKeyOf(line)}|${line.index}|${line.begin}` : '';
  // Both keyed children depend on the same line, and the prefix keeps their keys apart, as React
  // needs among siblings. When the line changes both are mounted anew, which resets the open
  // translation, the unfolded notes and a failed report.
  return (
    <>
      <ExplainNotice model={model} onSignIn={onSignIn} />
      <CurrentLine key={`line ${key}`} line={line} onReplay={actions.replay} />
      {line?.state === 'ready' && <LineNotes key={key} model={model} known={known} line={line} />}
      <RecentLines
        lines={items}
        onPlay={(recent) => episodeKey && actions.playRecent(episodeKey, recent)}
      />
      <ReportsFooter reports={reports} actions={actions} />
    </>
  );
}

interface LineNotesProps extends Pick<ExplainTabProps, 'model' | 'known'> {
  /**
   * The type of the store's shown line without null, taken from the model so that it follows any
   * change there.
   */
  readonly line: NonNullable<ReturnType<ExplainModel['store']['get']>['shown']>;
}

/**
 * Draws up to three sections: style, expressions and hidden meaning. The first and the last are
 * left out when they have no entries. The middle one stays even without hits, because it holds the
 * button for reporting an expression that was missed.
 */
function LineNotes({ model, known, line }: LineNotesProps) {
  const { store, actions } = model;
  // Holds keys of reports, not hits. They have to be looked up with the model's reportKeyOf, from
  // the line and the hit together.
  const reported = useObservable(store, (state) => state.reported);
  const missing = useObservable(store, (state) => state.missing);
  const isNoteLater = useObservable(store, isLater);
  // Mastery goes by the group of an expression. Two hits of the line with the same groupKey
  // therefore change together when one of them is marked.
  const knownKeys = useObservable(known);
  return (
    <>
      {line.styles.length > 0 && (
        <Section title="说话风格" hint="整句">
          <SpeakingStyle tags={line.styles} />
        </Section>
      )}
      <Section
        title="口语表达"
        hint="逐词"
        tools={
          <ReportButton
            state={missing}
            label="有漏标？"
            title="这句有口语表达没标出来：记下原句，之后补规则"
            onReport={actions.reportMissing}
          />
        }
      >
        {line.hits.length === 0 && <p className={styles.later}>这句没有识别到口语表达。</p>}
        <ul className={styles.notes}>
          {line.hits.map((hit, index) => (
            <NoteItem
              key={`${hit.ruleId} ${hit.start}`}
              hit={hit}
              index={index}
              isLater={isNoteLater}
              isKnown={knownKeys.has(hit.groupKey)}
              onKnown={(isKnown) => known.set(hit.groupKey, isKnown)}
              isReported={reported.has(model.reportKeyOf(line, hit))}
              onReport={() => actions.reportWrong(hit)}
            />
          ))}
        </ul>
      </Section>
      {line.subtext.length > 0 && (
        <Section title="话里有话" hint="言外之意">
          <ul className={styles.notes}>
            {line.subtext.map((hit) => (
              <BetweenTheLines key={`${hit.ruleId} ${hit.start}`} hit={hit} isLater={isNoteLater} />
            ))}
          </ul>
        </Section>
      )}
    </>
  );
}
