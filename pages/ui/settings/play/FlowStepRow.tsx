/*
 * Draws one step of a study flow as a list item: its number, icon and name, buttons to move or
 * delete it, and below them the fields its kind can change. The row keeps no state of its own.
 * Each press or new value is turned into a change by moveStep, deleteStep or changeStep with this
 * row's index, and handed to the edit prop. Deleting goes through onDelete first, so the parent
 * decides whether a press only arms the button or carries the deletion out.
 */
import {
  changeStep,
  deleteStep,
  FLOW_SUBS_LABELS,
  type FlowStep,
  type FlowStepKind,
  type FlowSubs,
  type FlowsEdit,
  isFinalStep,
  lastMovableStep,
  moveStep,
  STEP_KIND_LABELS,
  STEP_LIMITS,
  type StudyFlow,
} from '../../../../src/flows';
import { Button, Icon, IconButton, type IconName, Segmented } from '../../kit';
import { FlowRateChoice, NumberStepper } from '../rows';
import styles from './FlowEditor.module.css';

/**
 * The Record type demands an icon for each FlowStepKind, so a new kind does not compile until it
 * has one here.
 */
export const STEP_ICONS: Readonly<Record<FlowStepKind, IconName>> = {
  listen: 'volume',
  read: 'speak',
  shadow: 'mic',
  practice: 'keyboard',
  dictation: 'headphones',
};

interface FlowStepRowProps {
  readonly flow: StudyFlow;
  readonly step: FlowStep;
  readonly index: number;
  /**
   * Takes a change, not a finished flow: the moves and field edits below pass what the src/flows
   * helpers return. The boolean it answers is not used in this row.
   */
  readonly edit: (change: FlowsEdit) => boolean;
  /** The next press deletes it. */
  readonly isArmed: boolean;
  /**
   * Gets the deletion as a closure and must hold it back until the press that confirms. Calling it
   * on the first press would skip the question.
   */
  readonly onDelete: (index: number, action: () => void) => void;
}

export function FlowStepRow({ flow, step, index, edit, isArmed, onDelete }: FlowStepRowProps) {
  // Labels count from 1 while the edits count from 0: the row at index 2 reads 第 3 步 but calls
  // moveStep(2, -1) to go up.
  const number = index + 1;
  // The last remaining step cannot be deleted. Its button is marked with aria-disabled, which does
  // not stop clicks by itself, so onClick also checks isOnly before it calls onDelete.
  const isOnly = flow.steps.length === 1;
  // A final step gets no move buttons. The others stop at index 0 going up and at lastMovableStep
  // going down, which is worked out from the current steps at each render.
  return (
    <li className={styles.step}>
      <div className={styles.stepHead}>
        <span className={styles.number}>{number}</span>
        <Icon name={STEP_ICONS[step.kind]} size={16} />
        <b>{STEP_KIND_LABELS[step.kind]}</b>
        <span className={styles.moves}>
          {!isFinalStep(step) && (
            <>
              <IconButton
                size="small"
                icon="up"
                label={`第 ${number} 步上移`}
                isOff={index === 0}
                onClick={() => edit(moveStep(index, -1))}
              />
              <IconButton
                size="small"
                icon="down"
                label={`第 ${number} 步下移`}
                isOff={index >= lastMovableStep(flow.steps)}
                onClick={() => edit(moveStep(index, 1))}
              />
            </>
          )}
          {/* One button for both presses, so that the keyboard stays on it. */}
          <Button
            size="small"
            kind={isArmed ? 'danger' : 'quiet'}
            aria-label={isArmed ? `确认删除第 ${number} 步` : `删除第 ${number} 步`}
            title={isArmed ? '再点一下删掉这一步' : `删除第 ${number} 步`}
            aria-disabled={isOnly || undefined}
            className={isArmed ? '' : styles.delete}
            onClick={() => isOnly || onDelete(index, () => edit(deleteStep(index)))}
          >
            {isArmed ? '删除？' : <Icon name="delete" size={16} />}
          </Button>
        </span>
      </div>
      <StepFields step={step} number={number} change={(part) => edit(changeStep(index, part))} />
    </li>
  );
}

interface StepFieldsProps {
  readonly step: FlowStep;
  readonly number: number;
  readonly change: (part: Partial<FlowStep>) => void;
}

/**
 * Object.keys is typed as plain strings, hence the cast. The choices appear in the order in which
 * FLOW_SUBS_LABELS lists its keys.
 */
const SUBS = (Object.keys(FLOW_SUBS_LABELS) as FlowSubs[]).map((value) => ({
  value,
  label: FLOW_SUBS_LABELS[value],
}));

/**
 * Fields for one step. Each control sends only the part it changes, such as { plays: 3 }, and the
 * row wraps that in changeStep.
 */
function StepFields({ step, number, change }: StepFieldsProps) {
  // These two kinds show only a sentence on how they move on. Leaving here also narrows the type
  // of step to the kinds with subs and rate, which the controls at the end read without a check.
  if (step.kind === 'practice') return <p className={styles.final}>整句打对进下一句</p>;
  if (step.kind === 'dictation') return <p className={styles.final}>打完或看答案进下一句</p>;
  const limits = (name: 'plays' | 'times' | 'pauseSec') => {
    // Each kind has its own set of limits, so the wider Record type lets one helper look up a name
    // that a given kind may lack.
    const all: Readonly<Record<string, readonly [number, number]>> = STEP_LIMITS[step.kind];
    // A name without limits gives an empty array, and both ends fall back to 1, which leaves the
    // stepper a single value. A pair such as [1, 9] would pass through as min 1 and max 9.
    const [min = 1, max = 1] = all[name] ?? [];
    return { min, max };
  };
  return (
    <>
      <div className={styles.counts}>
        {step.kind === 'listen' && (
          <NumberStepper
            label={`第 ${number} 步听几遍`}
            unit="遍"
            value={step.plays}
            {...limits('plays')}
            onChange={(plays) => change({ plays })}
          />
        )}
        {step.kind === 'read' && (
          <>
            <NumberStepper
              label={`第 ${number} 步朗读遍数`}
              unit="遍"
              value={step.times}
              {...limits('times')}
              onChange={(times) => change({ times })}
            />
            <NumberStepper
              label={`第 ${number} 步每遍停几秒`}
              unit="秒"
              value={step.pauseSec}
              {...limits('pauseSec')}
              onChange={(pauseSec) => change({ pauseSec })}
            />
          </>
        )}
        {step.kind === 'shadow' && (
          <NumberStepper
            label={`第 ${number} 步跟读遍数`}
            unit="遍"
            value={step.times}
            {...limits('times')}
            onChange={(times) => change({ times })}
          />
        )}
      </div>
      <Segmented
        label={`第 ${number} 步字幕`}
        choices={SUBS}
        value={step.subs}
        onChoose={(subs) => change({ subs })}
      />
      <FlowRateChoice
        label={`第 ${number} 步语速`}
        value={step.rate}
        onChange={(rate) => change({ rate })}
      />
    </>
  );
}
