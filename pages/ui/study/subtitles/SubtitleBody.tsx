/*
 * Decides what stands in the subtitle area, whether in the page or in a floating card. Dictation
 * comes first, then typing practice, then the usual line with its translation and notes; an
 * advertisement takes the place of all three. The word being said and the opened card are read
 * only in the inner component for the line, so their changes don't redraw the rest. For that to
 * hold, the display settings must reach it as an object that stays the same.
 */
import { memo, type ReactNode, useMemo } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { useStudy, useStudyState } from '../../session';
import type { CardAnchor, LineDisplay } from '../../stores/study';
import { isLineTyped } from '../../stores/study';
import { DictationCard } from '../drills/DictationCard';
import { FlowRail } from '../drills/FlowRail';
import { ShadowRow } from '../drills/ShadowRow';
import { TypingCard } from '../drills/TypingCard';
import { FlashText } from '../FlashText';
import { PlainLine, StudiedLine } from '../line/StudiedLine';
import { AdBadge } from './AdBadge';
import { RealMeaning } from './RealMeaning';
import { StudiedLineTranslation } from './StudiedLineTranslation';
import styles from './SubtitleBody.module.css';
import { translationProblem } from './translationTexts';

interface SubtitleBodyProps {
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
export function SubtitleBody({ gate, help, isQuiet, isFloating, from = 'app' }: SubtitleBodyProps) {
  const view = useStudyState((state) => state.view);
  const ad = useStudyState((state) => state.ad);
  const status = useStudyState((state) => state.status);
  const flashText = useStudyState((state) => state.flashText);
  const isTyped = useStudyState(isLineTyped);
  const dictation = useStudyState((state) => state.dictation);
  const problem = useStudyState(translationProblem);
  const display = useLineDisplay();
  const { primary = null, analysis = null, gist = null, practice = null } = view ?? {};
  // A floating card gives no reason for a missing translation, just as it leaves out the status
  // below.
  const translation = <StudiedLineTranslation problem={isFloating ? null : problem} />;
  // Returns without the translation, unlike typing practice, which keeps it below its card.
  if (!ad && dictation) {
    return (
      <>
        <FlowRail />
        <DictationCard flashText={flashText} view={dictation} />
      </>
    );
  }
  if (!ad && practice) {
    return (
      <>
        <FlowRail />
        <TypingCard flashText={flashText} groups={practice.groups} />
        {translation}
      </>
    );
  }
  // An analysis without blocks counts as none, and the line is then shown plain. With neither
  // analysis nor primary text only the surroundings are left, and the status is styled as a
  // message instead of a note.
  return (
    <>
      <FlashText text={flashText} />
      <FlowRail />
      {ad ? (
        <AdBadge remainingMs={ad.remainingMs} />
      ) : (
        <>
          {analysis?.blocks.length ? (
            // Another line is another element, so that nothing of the old one moves into it.
            <CurrentLine key={analysis.text} from={from} analysis={analysis} display={display} />
          ) : (
            primary && <PlainLine text={primary} display={display} />
          )}
          {gate}
          {translation}
          <ShadowRow />
        </>
      )}
      {gist && !ad && !isTyped && <RealMeaning key={gist} text={gist} />}
      {!isQuiet && !isFloating && (status || help) && (
        <div className={primary ? styles.note : styles.message}>
          <p>{status}</p>
          {help}
        </div>
      )}
    </>
  );
}

/**
 * Takes only the settings that a line is drawn by. Opening or closing the subtitle area, for one,
 * changes none of them.
 */
function useLineDisplay(): LineDisplay {
  const furigana = useStudyState(({ display }) => display.sentence.furigana);
  const kanji = useStudyState(({ display }) => display.sentence.kanji);
  const colloquial = useStudyState(({ display }) => display.sentence.colloquial);
  const sense = useStudyState(({ display }) => display.sentence.sense);
  const colors = useStudyState(({ display }) => display.colors);
  const reserve = useStudyState(({ display }) => display.reserve);
  // The memoised line compares its props by identity; a new object at each render would have it
  // drawn anew every time.
  return useMemo(
    () => ({ sentence: { furigana, kanji, colloquial, sense }, colors, reserve }),
    [furigana, kanji, colloquial, sense, colors, reserve],
  );
}

/**
 * `from` must be given here, as the default for it is set one level up.
 */
interface CurrentLineProps extends Required<Pick<SubtitleBodyProps, 'from'>> {
  readonly analysis: CueAnalysis;
  readonly display: LineDisplay;
}

/** Drawn anew for every word that is said; its surroundings are not. */
const CurrentLine = memo(function CurrentLine(props: CurrentLineProps) {
  const { emit } = useStudy();
  const { from, analysis, display } = props;
  const lit = useStudyState((state) => state.highlight);
  // The block whose card is open, or -1 if there is none or it was opened from another window.
  // Thus, with the same line in two windows, the word is marked only where it was clicked.
  const opened = useStudyState(({ card, cardAt }) =>
    card && cardAt?.from === from ? cardAt.block : -1,
  );
  // A click on the word whose card is open closes the card. Any other word is emitted with its
  // rectangle and window, which is how `cardAt` can later tell the windows apart.
  return (
    <StudiedLine
      analysis={analysis}
      display={display}
      lit={lit}
      opened={opened}
      onWord={(block, rect) => (block === opened ? emit.cardClose() : emit.word(block, rect, from))}
    />
  );
});
