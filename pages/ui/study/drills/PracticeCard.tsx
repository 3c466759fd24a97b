import { useEffect, useState } from 'react';
import { DRILL_ICONS, IconButton, UNIT_BUBBLE_MS, useObservable } from '../../kit';
import type { StudyHost } from '../../session';
import type { PracticeProgress, StudyStore, TargetGroup } from '../../stores/study';
import { DrillSheet } from './DrillSheet';
import styles from './PracticeCard.module.css';
import { type KeyLabel, PracticeUnits } from './PracticeUnits';

interface PracticeCardProps {
  readonly store: StudyStore;
  readonly host: Pick<StudyHost, 'emit'>;
  readonly groups: readonly TargetGroup[];
  readonly flashText: string | null;
}

/** The keys of a finished unit stay for a moment. */
function useKeyLabel(typed: PracticeProgress): KeyLabel | null {
  const [faded, setFaded] = useState<PracticeProgress | null>(null);
  useEffect(() => {
    if (!typed.doneKeys) return;
    const timer = setTimeout(() => setFaded(typed), UNIT_BUBBLE_MS);
    return () => clearTimeout(timer);
  }, [typed]);
  const { pos, error, passed, doneKeys } = typed;
  const keys = typed.keys || typed.pending;
  if (passed) return null;
  if (keys) return { unit: pos, text: keys, tone: error ? 'bad' : 'plain' };
  if (error || !doneKeys || faded === typed) return null;
  return { unit: pos - 1, text: doneKeys, tone: 'ok' };
}

/** Drawn anew for every key; its surroundings are not. */
function PracticeLine({ store, groups }: Pick<PracticeCardProps, 'store' | 'groups'>) {
  const typed = useObservable(store, (state) => state.typed);
  const { pos, error, passed } = typed;
  return <PracticeUnits {...{ groups, pos, error, passed }} label={useKeyLabel(typed)} />;
}

/** The line is typed while it is heard. */
export function PracticeCard({ store, host, groups, flashText }: PracticeCardProps) {
  const tone = useObservable(store, ({ typed }) =>
    typed.passed ? 'ok' : typed.error ? 'bad' : undefined,
  );
  const hasSound = useObservable(store, ({ toggles }) => toggles.practiceSound === true);
  const isInFlow = useObservable(store, ({ flow }) => flow.on);
  return (
    <DrillSheet
      mode="practice"
      label="练习：边听边照读音打假名"
      help="照着亮出来的读音打，打对变绿；汉字只在下面提示，不用打。Esc 退出"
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
