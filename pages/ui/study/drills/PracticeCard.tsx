/*
 * Joins the practice drill to a store and host given as props. The card reads tone, sound and flow
 * from the store by narrow selectors, while `PracticeLine` alone takes the whole `typed` progress.
 */
import { isJapanese } from '../../../../src/settings/langPacks';
import { DRILL_ICONS, IconButton, useObservable, useStudyLang } from '../../kit';
import type { StudyHost } from '../../session';
import type { StudyStore, TargetGroup } from '../../stores/study';
import { DrillSheet } from './DrillSheet';
import styles from './PracticeCard.module.css';
import { TypedUnits } from './TypedUnits';

interface PracticeCardProps {
  readonly store: StudyStore;
  readonly host: Pick<StudyHost, 'emit'>;
  readonly groups: readonly TargetGroup[];
  readonly flashText: string | null;
}

/** Drawn anew for every key; its surroundings are not. */
function PracticeLine({ store, groups }: Pick<PracticeCardProps, 'store' | 'groups'>) {
  // The whole progress is selected here, in a component of its own; read in the card, it would tie
  // the sheet and its tools to each key.
  return <TypedUnits groups={groups} typed={useObservable(store, ({ typed }) => typed)} />;
}

/** The line is typed while it is heard. */
export function PracticeCard({ store, host, groups, flashText }: PracticeCardProps) {
  // Passed is asked first, so a line with both `passed` and `error` set is 'ok'. With neither, the
  // tone is undefined.
  const tone = useObservable(store, ({ typed }) =>
    typed.passed ? 'ok' : typed.error ? 'bad' : undefined,
  );
  // A toggle that was never set counts as off.
  const hasSound = useObservable(store, ({ toggles }) => toggles.practiceSound === true);
  const isKana = isJapanese(useStudyLang());
  const isInFlow = useObservable(store, ({ flow }) => flow.on);
  return (
    <DrillSheet
      mode="practice"
      label={isKana ? '练习：边听边照读音打假名' : '练习'}
      tone={tone}
      isInFlow={isInFlow}
      flashText={flashText}
      emit={host.emit}
      tools={
        <IconButton
          label="打字音效"
          title={hasSound ? '打字音效开着' : '打字音效关着'}
          icon={hasSound ? DRILL_ICONS.soundOn : DRILL_ICONS.soundOff}
          size="small"
          isOn={hasSound}
          onClick={() => host.emit.control('practiceSound')}
        />
      }
    >
      <div className={styles.field}>
        <PracticeLine store={store} groups={groups} />
      </div>
    </DrillSheet>
  );
}
