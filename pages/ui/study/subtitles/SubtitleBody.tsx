import { memo, type ReactNode, useMemo } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { useObservable } from '../../kit';
import type { StudyHost } from '../../session';
import type { CardAnchor, LineDisplay, StudyStore } from '../../stores/study';
import { DictationCard } from '../drills/DictationCard';
import { FlowRail } from '../drills/FlowRail';
import { PracticeCard } from '../drills/PracticeCard';
import { ShadowRow } from '../drills/ShadowRow';
import { PlainLine, WordLine } from '../line/WordLine';
import { Gist } from './Gist';
import styles from './SubtitleBody.module.css';
import { TranslationLine } from './TranslationLine';
import { isDrilled, translationProblem } from './translationProblem';

interface SubtitleBodyProps {
  readonly store: StudyStore;
  readonly host: Pick<StudyHost, 'emit'>;
  /** Stands after the line where something must be done first. */
  readonly gate?: ReactNode;
  /** What the learner can do about a line that will not come. */
  readonly help?: ReactNode;
  /** Says nothing about the source. */
  readonly isQuiet?: boolean;
  /** In a card that floats over the picture. */
  readonly isFloating?: boolean;
  /** The window that shows it. */
  readonly from?: CardAnchor['from'];
}

/** The current line with its translation and all that is said about it. */
export function SubtitleBody({
  store,
  host,
  gate,
  help,
  isQuiet,
  isFloating,
  from = 'app',
}: SubtitleBodyProps) {
  const view = useObservable(store, (state) => state.view);
  const ad = useObservable(store, (state) => state.ad);
  const status = useObservable(store, (state) => state.status);
  const flashText = useObservable(store, (state) => state.flashText);
  const isTyped = useObservable(store, isDrilled);
  const dictation = useObservable(store, (state) => state.dictation);
  const problem = useObservable(store, translationProblem);
  const display = useLineDisplay(store);
  const { primary = null, analysis = null, gist = null, practice = null } = view ?? {};
  const translation = (
    <TranslationLine store={store} emit={host.emit} problem={isFloating ? null : problem} />
  );
  if (!ad && dictation) {
    return (
      <>
        <FlowRail store={store} />
        <DictationCard {...{ store, host, flashText }} view={dictation} />
      </>
    );
  }
  if (!ad && practice) {
    return (
      <>
        <FlowRail store={store} />
        <PracticeCard {...{ store, host, flashText }} groups={practice.groups} />
        {translation}
      </>
    );
  }
  return (
    <>
      {flashText && (
        <p role="status" className={styles.flash}>
          {flashText}
        </p>
      )}
      <FlowRail store={store} />
      {ad ? (
        <AdBadge remainingMs={ad.remainingMs} />
      ) : (
        <>
          {analysis?.blocks.length ? (
            // Another line is another element, so that nothing of the old one moves into it.
            <CurrentLine key={analysis.text} {...{ store, host, from, analysis, display }} />
          ) : (
            primary && <PlainLine text={primary} display={display} />
          )}
          {gate}
          {translation}
          <ShadowRow store={store} host={host} />
        </>
      )}
      {gist && !ad && !isTyped && <Gist key={gist} store={store} text={gist} />}
      {!isQuiet && !isFloating && (status || help) && (
        <div className={primary ? styles.note : styles.message}>
          <p>{status}</p>
          {help}
        </div>
      )}
    </>
  );
}

function useLineDisplay(store: StudyStore): LineDisplay {
  const furigana = useObservable(store, ({ display }) => display.sentence.furigana);
  const kanji = useObservable(store, ({ display }) => display.sentence.kanji);
  const colloquial = useObservable(store, ({ display }) => display.sentence.colloquial);
  const sense = useObservable(store, ({ display }) => display.sentence.sense);
  const colors = useObservable(store, ({ display }) => display.colors);
  const reserve = useObservable(store, ({ display }) => display.reserve);
  return useMemo(
    () => ({ sentence: { furigana, kanji, colloquial, sense }, colors, reserve }),
    [furigana, kanji, colloquial, sense, colors, reserve],
  );
}

interface CurrentLineProps extends Required<Pick<SubtitleBodyProps, 'store' | 'host' | 'from'>> {
  readonly analysis: CueAnalysis;
  readonly display: LineDisplay;
}

/** Drawn anew for every word that is said; its surroundings are not. */
const CurrentLine = memo(function CurrentLine(props: CurrentLineProps) {
  const { store, host, from, analysis, display } = props;
  const lit = useObservable(store, (state) => state.highlight);
  const opened = useObservable(store, ({ card, cardAt }) =>
    card && cardAt?.from === from ? cardAt.block : -1,
  );
  return (
    <WordLine
      {...{ analysis, display, lit, opened }}
      onWord={(block, rect) =>
        block === opened ? host.emit.cardClose() : host.emit.word(block, rect, from)
      }
    />
  );
});

const LAST_SECONDS_MS = 5000;

function AdBadge({ remainingMs }: { readonly remainingMs: number | null }) {
  const isEnding = remainingMs !== null && remainingMs <= LAST_SECONDS_MS;
  return (
    <p className={`${styles.ad} ${isEnding ? styles.adEnding : ''}`}>
      广告
      {remainingMs !== null && <span>{Math.max(0, Math.ceil(remainingMs / 1000))}</span>}
    </p>
  );
}
