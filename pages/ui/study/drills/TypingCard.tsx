/*
 * Joins the practice drill to the study session: state is read through `useStudyState`, and the
 * sound button answers through `emit`. The same `groups` are used twice, as the visible line with
 * its typing progress and as the text told to screen readers. The card itself selects only small
 * values from the state.
 */
import { isJapanese } from '../../../../src/settings/languagesToStudy';
import { DRILL_ICONS } from '../../drills';
import { IconButton, useStudyLang } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import type { TargetGroup } from '../../stores/study';
import { DrillSheet } from './DrillSheet';
import { TypedUnits } from './TypedUnits';
import styles from './TypingCard.module.css';
import { HeardLine } from './TypingField';

interface TypingCardProps {
  readonly groups: readonly TargetGroup[];
  readonly flashText: string | null;
}

/** Drawn anew for every key; its surroundings are not. */
function PracticeLine({ groups }: Pick<TypingCardProps, 'groups'>) {
  // Selecting `typed` here keeps the redrawing for a key down to the line.
  return <TypedUnits groups={groups} typed={useStudyState(({ typed }) => typed)} />;
}

/** The line is typed while it is heard. */
export function TypingCard({ groups, flashText }: TypingCardProps) {
  const { emit } = useStudy();
  // Yields a short word, not the progress object: several right keys in a row all give undefined,
  // and the sheet's tone stays as it is.
  const tone = useStudyState(({ typed }) =>
    typed.passed ? 'ok' : typed.error ? 'bad' : undefined,
  );
  const hasSound = useStudyState(({ toggles }) => toggles.practiceSound === true);
  const isKana = isJapanese(useStudyLang());
  // While a flow is on, the sheet leaves out the switch between practice and dictation.
  const isInFlow = useStudyState(({ flow }) => flow.on);
  return (
    <DrillSheet
      mode="practice"
      label={isKana ? '练习：边听边照读音打假名' : '练习'}
      tone={tone}
      isInFlow={isInFlow}
      flashText={flashText}
      heard={<HeardLine groups={groups} />}
      tools={
        <IconButton
          label="打字音效"
          title={hasSound ? '打字音效开着' : '打字音效关着'}
          icon={hasSound ? DRILL_ICONS.soundOn : DRILL_ICONS.soundOff}
          size="small"
          isOn={hasSound}
          onClick={() => emit.control('practiceSound')}
        />
      }
    >
      <div className={styles.field}>
        <PracticeLine groups={groups} />
      </div>
    </DrillSheet>
  );
}
