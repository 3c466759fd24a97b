/*
 * Lets the learner choose, name, build and delete study flows. One editor holds the flows and
 * whether saving failed, and follows the store while this is mounted. The controls below pass a
 * change function to `edit`, which tells whether it was accepted; limits are also checked
 * beforehand, so that a button that is off can say why. Deleting a flow or a step takes two
 * presses.
 */
import { useEffect, useState } from 'react';
import {
  activeFlowOf,
  addFlow,
  addStep,
  addStepBlocker,
  copyActiveFlow,
  deleteActiveFlow,
  type FlowStepKind,
  type FlowsEdit,
  LONGEST_FLOW_NAME,
  loadFlows,
  MOST_FLOWS,
  missingPresets,
  renameFlow,
  restorePresets,
  STEP_KIND_LABELS,
  type StudyFlow,
  type StudyFlows,
  saveFlows,
  setActiveFlow,
  watchFlows,
} from '../../../../src/flows';
import { localize } from '../../../../src/i18n';
import { keysOf } from '../../../../src/keys/appKeys';
import {
  Button,
  HelpMark,
  Icon,
  Problem,
  Select,
  TextField,
  useObservable,
  useUiLang,
} from '../../kit';
import { SettingsBlock, SettingsRow } from '../rows';
import { FLOWS_NOT_SAVED } from '../settingsErrors';
import styles from './FlowEditor.module.css';
import { FlowStepRow, STEP_ICONS } from './FlowStepRow';
import { createFlowsEditor } from './keepEditedFlows';
import { useDoublePress } from './pressTwiceToDelete';

/**
 * Stands outside the component because it never changes, in the shape that `createFlowsEditor`
 * takes.
 */
const STORE = { load: loadFlows, save: saveFlows, setActive: setActiveFlow, watch: watchFlows };
/**
 * Also the order of the buttons that add a step.
 */
const KINDS: readonly FlowStepKind[] = ['listen', 'read', 'shadow', 'practice', 'dictation'];
const NO_ROOM = `最多 ${MOST_FLOWS} 套`;

/** The learner's study flows: the steps that every line goes through. */
export function FlowEditor() {
  // The function form makes the editor once for each mount; a plain call would build a new one at
  // every draw.
  const [editor] = useState(() => createFlowsEditor(STORE));
  useEffect(() => editor.follow(), [editor]);
  const { flows, hasFailed } = useObservable(editor);
  // A flow is armed by its id, a step by its index. After an edit the same index may mean another
  // step, so accepted edits take the first press back.
  const flowToDelete = useDoublePress<string>();
  const stepToDelete = useDoublePress<number>();
  // Has to stay below the hooks, since React needs the same hooks at every draw. Nothing shows
  // until the flows were read.
  if (!flows) return null;

  function settle() {
    flowToDelete.reset();
    stepToDelete.reset();
  }
  // A refused change leaves an armed delete as it was. The answer is passed on because the name
  // field needs it to put the old name back.
  const edit = (change: FlowsEdit) => {
    const isDone = editor.edit(change);
    if (isDone) settle();
    return isDone;
  };
  // May find no flow, and then the section offers to make one or to restore the presets.
  const flow = activeFlowOf(flows);
  const shortcut = keysOf('flow');
  return (
    <section data-setting="flow" aria-label="学习流">
      <h3 className={styles.title}>
        学习流
        <HelpMark
          label="学习流怎么用"
          text={`打开播放条的「学习流」（${shortcut}），每一句按这套步骤自动走；改完下次打开时生效。练习 / 听写只能放在最后一步。`}
        />
      </h3>
      {flow ? (
        <>
          <SettingsBlock>
            <FlowRows
              flow={flow}
              flows={flows}
              edit={edit}
              isArmed={flowToDelete.armed === flow.id}
              onChoose={(id) => {
                // Disarms first: a press on the second step of this flow must not count for the
                // second step of the next.
                settle();
                editor.choose(id);
              }}
              onDelete={() => flowToDelete.press(flow.id, () => edit(deleteActiveFlow))}
            />
          </SettingsBlock>
          <ol aria-label="步骤" className={styles.steps}>
            {flow.steps.map((step, index) => (
              <FlowStepRow
                // biome-ignore lint/suspicious/noArrayIndexKey: steps are nothing but their places
                key={index}
                flow={flow}
                step={step}
                index={index}
                edit={edit}
                isArmed={stepToDelete.armed === index}
                onDelete={stepToDelete.press}
              />
            ))}
          </ol>
          <AddRow flow={flow} flows={flows} edit={edit} />
        </>
      ) : (
        <SettingsBlock>
          <SettingsRow label="还没有学习流">
            <NewButton flows={flows} edit={edit} />
            <RestoreButton flows={flows} edit={edit} />
          </SettingsRow>
        </SettingsBlock>
      )}
      {hasFailed && <Problem text={FLOWS_NOT_SAVED} />}
    </section>
  );
}

interface FlowsProps {
  readonly flows: StudyFlows;
  /** False where the change makes no sense. */
  readonly edit: (change: FlowsEdit) => boolean;
}

/**
 * Uses at least, not equal, so a list that is already over the limit counts as full too.
 */
const isFull = ({ flows }: StudyFlows) => flows.length >= MOST_FLOWS;

const NewButton = ({ flows, edit }: FlowsProps) => (
  <Button
    size="small"
    aria-label="新建学习流"
    title={isFull(flows) ? NO_ROOM : undefined}
    disabled={isFull(flows)}
    onClick={() => edit(addFlow)}
  >
    新建
  </Button>
);

function RestoreButton({ flows, edit }: FlowsProps) {
  // The first reason that holds wins, so a full list is named before the presets are looked at.
  // Undefined means that the button works: the same value sets both its title and whether it is
  // off.
  const problem = isFull(flows)
    ? NO_ROOM
    : missingPresets(flows).length === 0
      ? '默认模板都在'
      : undefined;
  return (
    <Button
      size="small"
      icon="reload"
      title={problem}
      disabled={problem !== undefined}
      onClick={() => edit(restorePresets)}
    >
      恢复默认模板
    </Button>
  );
}

interface FlowRowsProps extends FlowsProps {
  readonly flow: StudyFlow;
  /** The next press deletes it. */
  readonly isArmed: boolean;
  readonly onChoose: (id: string) => void;
  readonly onDelete: () => void;
}

function FlowRows({ flow, flows, edit, isArmed, onChoose, onDelete }: FlowRowsProps) {
  const full = isFull(flows);
  // `localize` is a plain call and wouldn't draw the name again by itself.
  useUiLang();
  // Those that the application named itself read in the interface's language.
  const name = localize(flow.name);
  return (
    <>
      <div className={styles.row}>
        <Select
          label="当前学习流"
          options={flows.flows.map(({ id, name }) => ({ value: id, label: name }))}
          value={flow.id}
          onChoose={onChoose}
        />
        <span className={styles.buttons}>
          <NewButton flows={flows} edit={edit} />
          <Button
            size="small"
            aria-label="复制当前学习流"
            title={full ? NO_ROOM : undefined}
            disabled={full}
            onClick={() => edit(copyActiveFlow)}
          >
            复制
          </Button>
          <Button
            size="small"
            kind={isArmed ? 'danger' : 'plain'}
            aria-label={isArmed ? `确认删除「${name}」` : `删除「${name}」`}
            title={isArmed ? '再点一下删掉这一套，删了不能撤销' : undefined}
            onClick={onDelete}
          >
            {isArmed ? '确定删除？' : '删除'}
          </Button>
        </span>
      </div>
      <div className={styles.row}>
        <NameField key={`${flow.id} ${name}`} name={name} edit={edit} />
      </div>
    </>
  );
}

/**
 * Keeps what is typed to itself until the field loses the focus. `FlowRows` gives it a key of flow
 * id and name, so another flow or a new name mounts a fresh field that starts from the right text.
 */
function NameField({ name, edit }: Pick<FlowsProps, 'edit'> & { readonly name: string }) {
  const [text, setText] = useState(name);
  return (
    <TextField
      label="学习流名称"
      // In some languages ours are longer. They can be typed as they were.
      maxLength={Math.max(LONGEST_FLOW_NAME, name.length)}
      value={text}
      className={styles.name}
      onChange={setText}
      onBlur={() => {
        // An untouched name is not sent, or the translated name of a built-in flow would be stored
        // in place of its own. If the edit is refused, the field goes back to the old name.
        if (text === name || !edit(renameFlow(text))) setText(name);
      }}
      onKeyDown={(event) => {
        // Enter only leaves the field, so saving happens in `onBlur` alone. While an input method
        // is composing, Enter confirms the characters and must not end the edit.
        if (event.key === 'Enter' && !event.nativeEvent.isComposing) event.currentTarget.blur();
      }}
    />
  );
}

function AddRow({ flow, flows, edit }: FlowsProps & { readonly flow: StudyFlow }) {
  // Beside the steps the restore button appears only when it can do something; without a flow it
  // stays visible and gives its reason.
  const canRestore = !isFull(flows) && missingPresets(flows).length > 0;
  return (
    // biome-ignore lint/a11y/useSemanticElements: no fields
    <div role="group" aria-label="加一步" className={styles.add}>
      <span className={styles.addLabel}>加一步</span>
      {KINDS.map((kind) => {
        // Null means that the step may be added. Otherwise it is the reason, shown as the title of
        // the disabled button.
        const problem = addStepBlocker(flow, kind);
        const label = STEP_KIND_LABELS[kind];
        return (
          <Button
            key={kind}
            size="small"
            aria-label={`加一步${label}`}
            title={problem ?? undefined}
            disabled={problem !== null}
            onClick={() => edit(addStep(kind))}
          >
            <Icon name={STEP_ICONS[kind]} size={14} />
            {label}
          </Button>
        );
      })}
      {canRestore && <RestoreButton flows={flows} edit={edit} />}
    </div>
  );
}
