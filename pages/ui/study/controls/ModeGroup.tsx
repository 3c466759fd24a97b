/*
 * Draws one button for each way to study that the capabilities allow, and marks the one that runs.
 * A click emits the id of the mode whether it is on or not, so the same button enters and leaves;
 * the tooltip tells which of the two it will be.
 */
import { keysOf } from '../../../../src/keys/appKeys';
import { useStudy, useStudyState } from '../../session';
import { activeStudyMode } from '../../stores/study';
import { BarButton } from './BarButton';
import { ControlGroup } from './ControlGroup';
import { STUDY_MODES } from './waysToStudy';

interface ModeGroupProps {
  /** Their names stand beside the icons. */
  readonly hasText: boolean;
}

/** Switches between the ways to study, those that the study language has. */
export function ModeGroup({ hasText }: ModeGroupProps) {
  const { emit } = useStudy();
  const active = useStudyState(activeStudyMode);
  // While this is missing no mode passes the filter and the group is empty. The mode 'shadow' has
  // its capability under the name 'practice', and other ids are looked up as they are.
  const caps = useStudyState((state) => state.caps);
  const flow = useStudyState((state) => state.flow);
  return (
    <ControlGroup label="学习模式">
      {STUDY_MODES.filter(({ id }) => caps?.[id === 'shadow' ? 'practice' : id]).map(
        ({ id, label, icon }) => {
          const isOn = id === active;
          // Progress is shown for a flow that is on and past step 0, such as "3/8". It appears
          // even without `hasText`, so the button can be wider than its icon.
          const place = id === 'flow' && flow.on && flow.step > 0 && `${flow.step}/${flow.total}`;
          return (
            <BarButton
              key={id}
              label={label}
              title={isOn ? `退出${label}` : (id === 'flow' && flow.title) || label}
              shortcut={keysOf(id)}
              icon={icon}
              text={
                hasText || place ? (
                  <>
                    {hasText && label}
                    {place && <span data-no-i18n="">{place}</span>}
                  </>
                ) : undefined
              }
              isOn={isOn}
              onClick={() => emit.mode(id)}
            />
          );
        },
      )}
    </ControlGroup>
  );
}
