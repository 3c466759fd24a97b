import { flowKeysText } from '../../../../src/keys/appKeys';
import { HelpMark, Icon } from '../../kit';
import { useStudyState } from '../../session';
import type { StudyState } from '../../stores/study';
import styles from './FlowRail.module.css';

/** The label of the study flow's present step; empty without one. */
const currentFlowStep = ({ flowNow }: Pick<StudyState, 'flowNow'>): string =>
  flowNow?.items.find(({ state }) => state === 'now')?.label ?? '';

/** The steps that the current line goes through. */
export function FlowRail() {
  const steps = useStudyState((state) => state.flowNow);
  const title = useStudyState(({ flow }) => flow.title);
  if (!steps?.items.length) return null;
  return (
    // biome-ignore lint/a11y/useSemanticElements: no fields
    <div
      role="group"
      data-rail=""
      aria-label={`学习流：${currentFlowStep({ flowNow: steps })}`}
      className={styles.rail}
    >
      <Icon name="flow" size={15} />
      {steps.items.map(({ label, state }, index) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: two steps can read alike
          key={index}
          data-state={state}
          aria-current={state === 'now' ? 'step' : undefined}
        >
          {state === 'done' && <Icon name="check" size={14} />}
          {label}
        </span>
      ))}
      <HelpMark label="学习流怎么走" text={flowKeysText(title)} />
    </div>
  );
}
