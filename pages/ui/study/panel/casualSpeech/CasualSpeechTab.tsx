/*
 * Puts the quick drill and the notice about explanations above the list of expressions. All three
 * draw on the same models, and the state of the explain model also tells the list whether
 * explanations must wait. Signing in and starting the drill are left to the caller.
 */
import { Button, useObservable } from '../../../kit';
import type { MasteredExpressions } from '../../../stores/masteredExpressions';
import type { StudyState } from '../../../stores/study';
import { beginText } from '../../quickReview/quickTexts';
import { ExplainNotice, isLater } from '../explain/ExplainNotice';
import { CasualSpeechList } from './CasualSpeechList';
import styles from './CasualSpeechTab.module.css';

interface CasualSpeechTabProps {
  readonly models: NonNullable<StudyState['models']>;
  readonly known: MasteredExpressions;
  readonly onSignIn: () => void;
  /**
   * When undefined, the drill button is not drawn at all.
   */
  readonly onQuickDrill: (() => void) | undefined;
}

/** The expressions of the episode, under what begins with it. */
export function CasualSpeechTab({ models, known, onSignIn, onQuickDrill }: CasualSpeechTabProps) {
  const isNoteLater = useObservable(models.explain.store, isLater);
  return (
    <>
      {onQuickDrill && <QuickDrill models={models} known={known} onStart={onQuickDrill} />}
      <ExplainNotice model={models.explain} onSignIn={onSignIn} />
      <CasualSpeechList model={models.book} known={known} isLater={isNoteLater} />
    </>
  );
}

function QuickDrill({
  models: { book },
  known,
  onStart,
}: Pick<CasualSpeechTabProps, 'models' | 'known'> & { readonly onStart: () => void }) {
  const episode = useObservable(book.store, (state) => state.episode);
  const knownKeys = useObservable(known);
  // An expression that occurs on several lines counts once. Without an episode the set is empty,
  // and the button disappears below.
  const keys = new Set(episode?.lines.flatMap(({ hits }) => hits.map((hit) => hit.groupKey)));
  // Of a, b and c with b mastered, 2 remain. The whole episode counts, whatever scope the list
  // shows.
  const count = keys.difference(knownKeys).size;
  if (count === 0) return null;
  return (
    <Button icon="play" title="这集没熟的说法一个个过" className={styles.drill} onClick={onStart}>
      {beginText(count)}
    </Button>
  );
}
